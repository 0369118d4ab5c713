/*
 * Declares a store that keeps its own price list and its own record of sales. PriceList and Ledger
 * are built from small records, each with a Describe for Members, while callers get to see
 * StoreProduct entries instead. Purchase takes a product's id but Confirm takes a transaction,
 * which is why a Transaction in the ledger holds both its own id and the product.
 */
#pragma once
#include "base/Context.h"
#include "base/Members.h"
#include "engine/Assets.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/IAsyncOperationsResolver.h"
#include "services/IStore.h"
#include "services/PlaceholderSignals.h"

// Stands in for a platform's store where there is none: prices from assets/Services/Store.json, purchases and running
// subscriptions in the data folder. Nobody pays anything.
class LocalStore final : public IStore {
 public:
  bool IsTestStore() const override { return true; }
  void Initialize(std::vector<Registration> registrations) override;
  // Hands out the member itself and not a copy, so iterators and element pointers taken from it
  // end once the vector is refilled or grows.
  const std::vector<StoreProduct>& Products() const override { return products; }
  const StoreProduct* Find(const std::string& id) const override;
  std::optional<SubscriptionInformation> GetSubscription(const std::string& id) const override;
  void Purchase(const std::string& id) override;
  void Confirm(const std::string& transaction) override;
  void StartDeliveries() override;

 private:
  struct Price {
    std::string id;
    Decimal price;
    int32_t days = 0;  // a subscription's period
    void Describe(Members& m);
  };
  struct PriceList {
    std::string currency;
    std::string symbol;
    std::vector<Price> products;
    void Describe(Members& m);
  };
  struct Transaction {
    std::string id;
    std::string product;
    void Describe(Members& m);
  };
  struct Subscription {
    std::string product;
    // The start is in ticks but the length in seconds: multiply the length by
    // IClock::ticksPerSecond before adding the two.
    int64_t startTicks = 0;
    int64_t seconds = 0;
    void Describe(Members& m);
  };
  struct Ledger {
    int64_t lastTransaction = 0;
    std::vector<Transaction> unconfirmed;
    std::vector<Subscription> subscriptions;
    void Describe(Members& m);
  };

  void Open(const std::vector<Registration>& registrations);
  void UpdateReceipts();
  void Pay(const std::string& id);
  void Deliver(const Transaction& transaction);
  bool Save();
  const Subscription* FindSubscription(const std::string& id) const;

  Inject<Assets> assets;
  Inject<Files> files;
  Inject<IClock> clock;
  Inject<IAsyncOperationsResolver> resolver;
  Inject<ShowStoreDialogSignal> dialog;

  PriceList prices;
  Ledger ledger;
  std::vector<StoreProduct> products;
  bool initialized = false;
  bool delivering = false;
};
