#pragma once
#include <cstdint>

class ResourceDefinition;

// What the player's running boosters do to the income of a currency.
class IBoosterProxy {
 public:
  virtual ~IBoosterProxy() = default;

  // The sum of the factors, 0 while none runs.
  virtual float GetTotalBoostFactor(const ResourceDefinition& resource) const = 0;
  // A gain with the boosters, or unchanged.
  virtual int64_t GetBoostedGainAmount(int64_t gain, const ResourceDefinition& resource) const = 0;
  // Whole seconds until the first of them ends; 2147483647 when none ever does.
  virtual int32_t GetMinRemainingDuration(int64_t ticks, const ResourceDefinition& resource) const = 0;
};
