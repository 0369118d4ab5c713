#pragma once
#include <set>
#include <string>

#include "architecture/items/IItemManager.h"
#include "architecture/items/IOfferController.h"
#include "economy/EconomySignals.h"
#include "engine/GameTime.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/InAppSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/reachability/IInternetReachabilityProbe.h"
#include "services/IStore.h"
#include "shop/purchases/InAppListingListingProvider.h"

// Learns prices from the platform's store, starts purchases, and grants the player what was paid for.
//
// What the store reports as paid is granted exactly once, whatever fails. The profile keeps a mark of each transaction
// beside its goods, and the store hears that a transaction is done when both are on disk. Until then the store reports
// the same transaction again at each start, and the mark tells whether the player has the goods.
class InAppStoreAdapter final : public IInAppStoreAdapter {
 public:
  void PostConstruct();

  InAppStoreAdapterState State() const override { return state; }
  int64_t LastActivityFrame() const override { return lastActivityFrame; }
  // Called at the start, and again when the internet is back after a failure.
  void Initialize();
  void Purchase(const StoreProduct& product) override;

 private:
  void StoreInitialized();
  void Restore();
  void Fail(const StoreProduct& product, PurchaseFailureReason reason);
  void ProcessPurchase(const StoreProduct& product, const std::string& transaction);
  bool Grant(const StoreProduct& product);
  void SaveAndConfirm(const std::string& transaction);
  void Mark(const std::string& mark);

  Inject<IStore> store;
  Inject<InAppListingListingProvider> listings;
  Inject<IItemManager> items;
  Inject<IOfferController> offers;
  Inject<IProfileModel> profile;
  Inject<IProfileController> progress;
  Inject<IClock> clock;
  Inject<GameTime> time;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<EconomyExecuteOfferItemSignal> execute;
  Inject<InAppStoreInitializeSuccessSignal> initialized;
  Inject<InAppStoreInitializeFailSignal> initializationFailed;
  Inject<InAppOwnedProductsLoadedSignal> productsLoaded;
  Inject<InAppPurchaseStateSignal> purchaseState;
  Inject<InAppPurchaseOfferExecutedSignal> offerExecuted;
  Inject<InAppPurchaseDelayedSignal> delayed;
  Inject<InAppRestoreRequestSignal> restoreRequested;
  Inject<InAppAppleRestoreInitiatedSignal> restoreInitiated;
  Inject<InAppAppleRestoreResultSignal> restoreEnded;
  Inject<OpenLoadingIndicatorScreenSignal> openIndicator;
  Inject<CloseLoadingIndicatorScreenSignal> closeIndicator;
  Inject<InternetReachabilityStatusChangedSignal> reachability;

  Connections connections;
  InAppStoreAdapterState state = InAppStoreAdapterState::Initializing;
  int64_t lastActivityFrame = std::numeric_limits<int32_t>::min();
  std::set<std::string> unanswered;   // products whose purchase has begun, and has no result yet
  std::set<std::string> undelivered;  // paid products that could not be granted in this run
  std::set<std::string> granted;      // marks of the transactions that were granted in this run
  bool isRestoring = false;
};
