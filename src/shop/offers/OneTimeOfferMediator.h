#pragma once
#include "architecture/IPriceFormatter.h"
#include "architecture/items/IOfferController.h"
#include "configuration/catalogue/CatalogueContexts.h"
#include "economy/IdleCashSignals.h"
#include "engine/ITexts.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/IAnalytics.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/IUpdateController.h"
#include "runtime/InAppSignals.h"
#include "runtime/PopupSignals.h"
#include "segments/train/TrainSignals.h"
#include "segments/trucks/TruckSignals.h"
#include "shop/offers/OneTimeOfferProxy.h"

struct OneTimeOfferContext final : BindingContext {
  Property<std::shared_ptr<OfferItemContext>> OfferItem{this, "OfferItem"};
  Property<std::shared_ptr<ExtendedRewardDefinitionContext>> MainRewardDefinition{this, "MainRewardDefinition"};
  List<std::shared_ptr<ExtendedRewardDefinitionContext>> SideRewardDefinitions{this, "SideRewardDefinitions"};
  Property<std::string> OldPrice{this, "OldPrice"};  // what the contents would cost one by one
  Property<int32_t> ValueFactor{this, "ValueFactor"};
  Property<double> RemainingDuration{this, "RemainingDuration"};  // seconds; 0 when it never ends
  Property<bool> IsAvailable{this, "IsAvailable"};                // false once its time is over
  Property<bool> IsTestStore{this, "IsTestStore"};
};

// Shows a bundle, sells it, and thanks the player for the purchase.
class OneTimeOfferMediator {
 public:
  void PostConstruct();

 private:
  void Open(std::string_view id);
  void ShowTime(OneTimeOfferContext& context, const std::string& id) const;
  void ConfirmPurchase(const std::shared_ptr<OfferItem>& offer);
  std::shared_ptr<OneTimeOfferContext> MakeContext(const std::shared_ptr<OfferItem>& offer,
                                                   const StoreProduct& product);
  std::shared_ptr<ExtendedRewardDefinitionContext> MakeReward(RewardDefinition& reward);
  std::string LabelOf(const RewardDefinition& reward) const;

  Inject<OneTimeOfferProxy> bundles;
  Inject<IOfferController> offers;
  Inject<IInAppStoreAdapter> store;
  Inject<IInAppListingProvider> listings;
  Inject<IProfileModel> profile;
  Inject<IClock> clock;
  Inject<ITexts> texts;
  Inject<IPriceFormatter> prices;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IUpdateController> updates;
  Inject<OpenOneTimeOfferSignal> open;
  Inject<InAppPurchaseOfferExecutedSignal> granted;
  Inject<ShopExecutePaymentOfferSignal> buy;
  Inject<RequestModifiedLocalizedPriceStringSignal> modifyPrice;
  Inject<CreatePopupSignal> createPopup;
  Inject<ClosePopupSignal> closePopup;

  std::vector<std::shared_ptr<ExtendedRewardDefinitionContext>> shownRewards;  // rewards in the last popup
  Connections connections;
};

// Adds a bundle to the startup popup chain as soon as the player fulfils its requirements.
class OneTimeOfferTriggerMediator {
 public:
  void PostConstruct();

 private:
  void Note();
  void Check();
  void OfferEventBundles();

  Inject<OneTimeOfferProxy> bundles;
  Inject<ISpecialEventProxy> events;
  Inject<IProfileModel> profile;
  Inject<IClock> clock;
  Inject<SegmentsChangedSignal> segmentsChanged;
  Inject<LanePurchasedSignal> lanePurchased;
  Inject<TrainCountChangedSignal> trainCountChanged;
  Inject<TutorialStateChangedSignal> tutorialStateChanged;
  Inject<LocationSwitchedSignal> locationSwitched;
  Inject<LocationVisitedFirstTimeSignal> visitedFirstTime;
  Inject<AddOneTimeOfferToStartupPopupChainSignal> addToChain;

  std::map<std::string, bool> fulfilled;  // by payment identifier
  bool isFirstVisit = false;              // from the event's first visit until the location switch that belongs to it
  Connections connections;
};
