#pragma once
#include <cstdint>

class ResourceDefinition;

// The player's money: all that is earned and spent goes through it.
class IEconomyController {
 public:
  virtual ~IEconomyController() = default;

  // At the final price, after discounts. Without a currency the soft one is meant.
  virtual bool CanAfford(int64_t price, const ResourceDefinition* currency = nullptr) const = 0;
};
