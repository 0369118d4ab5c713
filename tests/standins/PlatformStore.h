#pragma once
#include <map>
#include <string>
#include <vector>

#include "services/IStore.h"

// A platform's store that is controlled by the test. It remembers payments over all starts of the game.
struct StandInPlatformStore final : IStore {
  std::vector<StoreProduct> products;
  std::map<std::string, SubscriptionInformation> memberships;  // by product
  std::vector<std::string> asked;                              // a product for each time the player was asked to pay
  std::map<std::string, std::string> unconfirmed;              // products by transaction
  bool canRestore = false;
  int restores = 0;

  // Lets the store answer its initialization. Tests call this when the game has long begun.
  void Open() {
    for (StoreProduct& product : products) product.receipt = memberships.contains(product.id) ? "receipt" : "";
    Initialized.Dispatch();
    for (const auto& [transaction, product] : std::map(unconfirmed)) Paid.Dispatch(*Find(product), transaction);
  }
  void Pay(const std::string& product) {
    const std::string transaction = "T" + std::to_string(asked.size());
    unconfirmed[transaction] = product;
    Paid.Dispatch(*Find(product), transaction);
  }
  void Refuse(const std::string& product, PurchaseFailureReason reason) {
    PurchaseFailed.Dispatch(*Find(product), reason);
  }

  void Initialize(std::vector<Registration> registrations) override {
    products.clear();
    for (const Registration& wanted : registrations)
      products.push_back({wanted.id, wanted.storeId, wanted.kind, true, Decimal::FromDouble(1.99), "$1.99", "USD", {}});
  }
  const std::vector<StoreProduct>& Products() const override { return products; }
  const StoreProduct* Find(const std::string& id) const override {
    for (const StoreProduct& product : products)
      if (product.id == id) return &product;
    return nullptr;
  }
  std::optional<SubscriptionInformation> GetSubscription(const std::string& id) const override {
    const auto known = memberships.find(id);
    return known == memberships.end() ? std::nullopt : std::optional(known->second);
  }
  void Purchase(const std::string& id) override { asked.push_back(id); }
  void Confirm(const std::string& transaction) override { unconfirmed.erase(transaction); }
  void StartDeliveries() override {}
  bool CanRestore() const override { return canRestore; }
  void Restore() override { ++restores; }
};
