#pragma once
#include <cstdint>

enum class EconomyType { StartingMoney };

class IEconomyConfiguration {
 public:
  static constexpr int FallbackPrice = 2147483647;
  virtual ~IEconomyConfiguration() = default;
  // Returns FallbackPrice when the sheets lack the value.
  virtual int64_t GetPrice(int level, EconomyType type) const = 0;
};

enum class IdleEconomyTypes { MaxIdleTimeHours, EachSegmentRequireCrane };

class IIdleEconomyConfiguration {
 public:
  virtual ~IIdleEconomyConfiguration() = default;
  // Returns 0 when the sheets lack the value.
  virtual float GetIdleEconomyValue(int level, IdleEconomyTypes type) const = 0;
};
