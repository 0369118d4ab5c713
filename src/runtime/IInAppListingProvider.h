#pragma once
#include <span>

#include "services/IStore.h"

// The memberships that are for sale.
enum class SubscriptionOption { Weekly, Monthly, Quarterly };

// All products for real money, with the store's data about them. Until the store has answered, no product is available
// or has a price.
class IInAppListingProvider {
 public:
  virtual ~IInAppListingProvider() = default;
  virtual std::span<const StoreProduct> GetAll() const = 0;
  virtual const StoreProduct& GetSubscription(SubscriptionOption option) const = 0;
  // Returns true only when the store sells all memberships.
  virtual bool HasAvailableSubscription() const = 0;
  // In a test store nobody pays the prices, and whatever shows a price must say so.
  virtual bool IsTestStore() const { return false; }

  // Finds the product of an offer's payment identifier. Letter case doesn't count. Returns nullptr when there is none.
  const StoreProduct* Find(std::string_view id) const;
};
