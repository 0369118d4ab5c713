#pragma once
#include "architecture/items/ItemContexts.h"
#include "configuration/IBoostConfiguration.h"
#include "configuration/ISubscriptionConfiguration.h"
#include "economy/IResourceProxy.h"
#include "economy/IdleCashSignals.h"
#include "engine/Settings.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/IAppController.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/InAppSignals.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"
#include "shop/subscriptions/SubscriptionSignals.h"

// The second of the two memberships on sale is the monthly or the quarterly one, as the sheets say.
struct SubscriptionMenuContext final : BindingContext {
  using Offer = Property<std::shared_ptr<OfferDefinitionContext>>;

  Offer WeeklySubscriptionOfferDefinition{this, "WeeklySubscriptionOfferDefinition"};
  Offer MonthlySubscriptionOfferDefinition{this, "MonthlySubscriptionOfferDefinition"};
  Property<std::string> WeeklyLocalizedPrice{this, "WeeklyLocalizedPrice"};
  Property<std::string> MonthlyLocalizedPrice{this, "MonthlyLocalizedPrice"};
  Property<std::string> OldMonthlyLocalizedPrice{this, "OldMonthlyLocalizedPrice"};    // same time, paid week by week
  Property<std::string> SavedWeeklyLocalizedPrice{this, "SavedWeeklyLocalizedPrice"};  // one week of the longer offer
  Property<int32_t> SavedMonthlyPercentage{this, "SavedMonthlyPercentage"};
  Property<int32_t> SubscriptionIdleTimeExtendDuration{this, "SubscriptionIdleTimeExtendDuration"};  // seconds
  Property<int32_t> SuperSpeedBoostReloadDuration{this, "SuperSpeedBoostReloadDuration"};            // seconds
  Property<int32_t> SelectedSubscriptionOption{this, "SelectedSubscriptionOption"};
  Property<bool> IsSubscriptionPurchaseAvailable{this, "IsSubscriptionPurchaseAvailable"};
  Property<bool> IsIapAvailable{this, "IsIapAvailable"};
  Property<bool> IsRestoreFeatureAvailable{this, "IsRestoreFeatureAvailable"};
  Property<bool> IsAdsBoosterGetsRemoved{this, "IsAdsBoosterGetsRemoved"};
  Property<bool> IsTestStore{this, "IsTestStore"};
  Property<bool> HasTermsOfUse{this, "HasTermsOfUse"};
  Action ExecuteOnSubscriptionOptionWeeklyClicked{this, "ExecuteOnSubscriptionOptionWeeklyClicked"};
  Action ExecuteOnSubscriptionOptionMonthlyClicked{this, "ExecuteOnSubscriptionOptionMonthlyClicked"};
  Action ExecuteOnPurchaseSubscriptionClicked{this, "ExecuteOnPurchaseSubscriptionClicked"};
  Action ExecuteOnRestoreSubscriptionClicked{this, "ExecuteOnRestoreSubscriptionClicked"};
  Action ExecuteOnTermsOfUseClicked{this, "ExecuteOnTermsOfUseClicked"};
  Action ExecuteOnExitClicked{this, "ExecuteOnExitClicked"};
};

struct SubscriptionPopupContext final : BindingContext {
  Property<std::shared_ptr<OfferDefinitionContext>> OfferDefinition{this, "OfferDefinition"};
};

// The screen in which the player compares the memberships and buys one.
class SubscriptionMenuMediator {
 public:
  void PostConstruct();

 private:
  void Open(SubscriptionMenuSender opener);
  void Refresh();
  void ShowPrices(const StoreProduct& weekly, const StoreProduct& longer, float weeks);
  std::string ModifiedPrice(const StoreProduct& product, float factor);
  void Select(SubscriptionOption option);
  void Buy();
  void Leave();
  void Thank();
  SubscriptionOption LongerOption() const;

  Inject<IDefinitionManager> definitions;
  Inject<ISubscriptionConfiguration> configuration;
  Inject<IBoostConfiguration> boosts;
  Inject<ISubscriptionsController> subscriptions;
  Inject<ISubscriptionsSignals> signals;
  Inject<IInAppListingProvider> listings;
  Inject<IStore> store;
  Inject<IProfileModel> profile;
  Inject<IClock> clock;
  Inject<IResourceProxy> resources;
  Inject<IAppController> application;
  Inject<Settings> settings;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenSubscriptionMenuSignal> open;
  Inject<OpenSubscriptionPopupSignal> openPopup;
  Inject<InAppStoreInitializeSuccessSignal> storeInitialized;
  Inject<StartPurchaseSubscriptionSignal> purchase;
  Inject<InAppRestoreRequestSignal> restore;
  Inject<RequestModifiedLocalizedPriceStringSignal> modifyPrice;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseUIScreenSignal> closeScreen;
  Inject<AllUiScreensClosedSignal> allClosed;
  Inject<CreatePopupSignal> createPopup;
  Inject<OpenIdleCashSignal> openIdleCash;
  Inject<ProcessIdleGainsSignal> processIdleGains;

  std::shared_ptr<SubscriptionMenuContext> context;  // while the menu is open
  SubscriptionMenuSender sender = SubscriptionMenuSender::Default;
  bool idleCashWaits = false;  // the player came from the idle cash popup, and has neither returned nor become a member
  Connections connections;
};

// Adds the membership menu to the popups that greet the player, until the player has seen the menu once.
class SubscriptionMenuTriggerMediator {
 public:
  void PostConstruct();
  bool CanShowSubscriptionAdvertisement() const;

 private:
  void Advertise(SubscriptionConfigTypes occasion);

  Inject<ISubscriptionConfiguration> configuration;
  Inject<ISubscriptionsController> subscriptions;
  Inject<IProfileModel> profile;
  Inject<OpenSubscriptionMenuSignal> menuOpened;
  Inject<ProcessIdleGainsSignal> idleGainsProcessed;
  Inject<TutorialStateChangedSignal> tutorialStateChanged;
  Inject<AddSubscriptionToStartupPopupChainSignal> addToChain;
  Connections occasions;
  Connection seen;
};
