#pragma once
#include <string>
#include <vector>

#include "runtime/IInAppListingProvider.h"

// The store sells what the test says.
struct StandInListings final : IInAppListingProvider {
  std::vector<StoreProduct> products;
  void Sell(const std::string& id, const std::string& price, bool isAvailable = true) {
    StoreProduct product;
    product.id = id;
    product.localizedPriceText = price;
    product.isAvailable = isAvailable;
    products.push_back(product);
  }
  std::span<const StoreProduct> GetAll() const override { return products; }
  const StoreProduct& GetSubscription(SubscriptionOption) const override { return products.at(0); }
  bool HasAvailableSubscription() const override { return false; }
};
