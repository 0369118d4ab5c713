/*
 * Offers a list of products that a test fills, and an adapter that is ready but ignores purchases.
 */
#pragma once
#include <limits>
#include <string>
#include <vector>

#include "runtime/IInAppListingProvider.h"
#include "runtime/IInAppStoreAdapter.h"

// A store that sells the products that the test adds.
struct StandInListings final : IInAppListingProvider {
  std::vector<StoreProduct> products;
  void Sell(const std::string& id, const std::string& price, bool isAvailable = true) {
    StoreProduct product;
    product.id = id;
    product.localizedPriceText = price;
    product.isAvailable = isAvailable;
    products.push_back(product);
  }
  // The span points into the vector, so a later Sell may invalidate it.
  std::span<const StoreProduct> GetAll() const override { return products; }
  // Whatever option is asked, the first product is returned. Without products, at() throws.
  const StoreProduct& GetSubscription(SubscriptionOption) const override { return products.at(0); }
  bool HasAvailableSubscription() const override { return false; }
};

// A store in which the player hasn't bought anything yet.
struct StandInStoreAdapter : IInAppStoreAdapter {
  // The 32-bit minimum leaves room in 64 bits: at frame 100, the distance is 100 + 2147483648 =
  // 2147483748. With the 64-bit minimum, that subtraction would overflow.
  int64_t lastPurchase = std::numeric_limits<int32_t>::min();
  int64_t LastActivityFrame() const override { return lastPurchase; }
  InAppStoreAdapterState State() const override { return InAppStoreAdapterState::Initialized; }
  void Purchase(const StoreProduct&) override {}
};
