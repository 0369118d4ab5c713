/*
 * Lets callers read the length of a mock ad without knowing its column.
 */
#pragma once

enum class VariousTypes {
  CraneUnlockConditionTrucks,
  CraneUnlockConditionLanes,
  CraneSpeedUnloaded,
  CraneSpeedUnloadedBoosted,
  MockAdDurationInSeconds
};

class IAdConfiguration {
 public:
  virtual ~IAdConfiguration() = default;
  virtual int mockAdDurationInSeconds() const = 0;
};
