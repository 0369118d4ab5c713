#pragma once
#include <vector>

#include "base/Context.h"
#include "runtime/IInAppListingProvider.h"

// What the game sells for real money. An offer of the catalogue names the product by its payment identifier.
class InAppListingListingProvider final : public IInAppListingProvider {
 public:
  InAppListingListingProvider();
  std::span<const StoreProduct> GetAll() const override { return products; }
  const StoreProduct& GetSubscription(SubscriptionOption option) const override;
  bool HasAvailableSubscription() const override;
  bool IsTestStore() const override { return store->IsTestStore(); }

  // Replaces the product with the same identifier by the store's record of it.
  void Update(const StoreProduct& known);

 private:
  Inject<IStore> store;
  std::vector<StoreProduct> products;  // the subscriptions are last
};
