#pragma once
#include "base/Context.h"
#include "services/IStore.h"
#include "shop/purchases/InAppStoreAdapter.h"

// Binds the products for real money: the way to the store, and the records of purchases.
class InAppConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Parts of the session's start

class InitializeInAppShopCommand {
 public:
  void Execute() { adapter->Initialize(); }

 private:
  Inject<InAppStoreAdapter> adapter;
};

// Grants what was paid for in an earlier run, but not delivered. This begins a frame later, when the game can be saved.
class StartDeliveriesCommand {
 public:
  void Execute() { store->StartDeliveries(); }

 private:
  Inject<IStore> store;
};
