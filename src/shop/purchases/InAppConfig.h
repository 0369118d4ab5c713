#pragma once
#include "base/Context.h"
#include "services/IStore.h"
#include "shop/purchases/InAppStoreAdapter.h"

// Products for real money: the way to the store, and what is recorded of purchases.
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

// What was paid for in an earlier run, and not granted, comes now: a frame later, when the game can be saved.
class StartDeliveriesCommand {
 public:
  void Execute() { store->StartDeliveries(); }

 private:
  Inject<IStore> store;
};
