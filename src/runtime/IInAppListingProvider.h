#pragma once
#include <span>

#include "services/IStore.h"

// The memberships that are for sale.
enum class SubscriptionOption { Weekly, Monthly, Quarterly };

// All products for real money, with what the store has said about them: nothing is available, and nothing has a price,
// before it has.
class IInAppListingProvider {
 public:
  virtual ~IInAppListingProvider() = default;
  virtual std::span<const StoreProduct> GetAll() const = 0;
  virtual const StoreProduct& GetSubscription(SubscriptionOption option) const = 0;
  // Only when the store sells all of them.
  virtual bool HasAvailableSubscription() const = 0;
  // Whoever shows a price says so: nobody pays it.
  virtual bool IsTestStore() const { return false; }

  // By the payment identifier of an offer, whatever its letter case.
  const StoreProduct* Find(std::string_view id) const;
};
