#pragma once
#include <span>

#include "services/IStore.h"

// All products for real money, with what the store has said about them: nothing is available before it has.
class IInAppListingProvider {
 public:
  virtual ~IInAppListingProvider() = default;
  virtual std::span<const StoreProduct> GetAll() const = 0;
};
