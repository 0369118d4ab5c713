#pragma once
#include "architecture/items/ItemContexts.h"
#include "economy/IIdleCashProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IOneTimeOfferProxy.h"
#include "economy/IResourceProxy.h"
#include "economy/IdleCashSignals.h"
#include "economy/InactiveLocationsIncome.h"
#include "engine/ITexts.h"
#include "gui/PopupMV.h"
#include "playfield/IBankController.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/IProfileModel.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

// The money that was earned while the player was away. All durations are in seconds.
struct IdleCashContext final : BindingContext {
  Property<int64_t> AccumulatedGains{this, "AccumulatedGains"};
  Property<int64_t> BoostedAccumulatedGains{this, "BoostedAccumulatedGains"};  // the part added by boosters
  Property<int64_t> TotalAccumulatedGains{this, "TotalAccumulatedGains"};
  Property<double> DurationInSeconds{this, "DurationInSeconds"};        // the paid time of all uncollected absences
  Property<double> MaxDurationInSeconds{this, "MaxDurationInSeconds"};  // the longest absence that is paid from now on
  Property<double> MaxSlideDurationInSeconds{this, "MaxSlideDurationInSeconds"};        // the filled part of the scale
  Property<double> MaxPossibleDurationInSeconds{this, "MaxPossibleDurationInSeconds"};  // with every bank at its top
  Property<bool> RvAvailable{this, "RvAvailable"};
  Property<bool> IsBankEnabled{this, "IsBankEnabled"};   // banks can still extend the paid duration
  List<int32_t> TimeIndicators{this, "TimeIndicators"};  // labels of the scale, in whole hours
  Property<bool> SkipAdsBannerActive{this, "SkipAdsBannerActive"};
  Property<int32_t> SkipAdsAmount{this, "SkipAdsAmount"};
  Property<std::string> WatchForRVString{this, "WatchForRVString"};
  Property<std::shared_ptr<ResourceItemContext>> IdleResource{this, "IdleResource"};

  // An advertised offer. It may be set later, or never.
  Property<std::shared_ptr<OfferDefinitionMenuContext>> SpecialOfferDefinition{this, "SpecialOfferDefinition"};

  Action ExecuteOnCollectClicked{this, "ExecuteOnCollectClicked"};
  Action ExecuteOnCollectRVBoostedClicked{this, "ExecuteOnCollectRVBoostedClicked"};
  Action ExecuteOnCollectRVBoostedNotAvailableClicked{this, "ExecuteOnCollectRVBoostedNotAvailableClicked"};
  Action ExecuteOnSpecialOfferClicked{this, "ExecuteOnSpecialOfferClicked"};
};

// Lets the shown amount count up.
class PopupIdleCashMV final : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;
  void ModelUpdate(float deltaTime) override;

  Property<int64_t> CountedGains{this, "CountedGains"};
  Property<bool> IsCounted{this, "IsCounted"};
  Action OnCloseSelected{this, "OnCloseSelected", [this] { InvokeCompleted(); }};

 private:
  std::shared_ptr<IdleCashContext> gains;
  float time = 0;
};

// Shows a returning player the money that was earned during the absence, and pays it. Money that the player doesn't
// collect is kept, and shown again after the next absence or when the player visits its location.
class IdleCashMediator {
 public:
  void PostConstruct();

 private:
  void Open(ResourceDefinition& resource);
  std::shared_ptr<IdleCashContext> MakeContext();
  void Fill();
  void Refresh();
  void Collect(ResourceDefinition& resource, bool isDoubled) { process->Dispatch(resource, isDoubled); }
  void CollectDoubled();
  void OpenSpecialOffer();

  Inject<IIdleCashProxy> idleCash;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<InactiveLocationsIncome> inactiveLocations;  // begins with the session
  Inject<IBankController> banks;
  Inject<ITutorialManager> tutorial;
  Inject<IResourceProxy> resources;
  Inject<IProfileModel> profile;
  Inject<IAdsController> ads;
  Inject<ISkipAdsController> videos;
  Inject<ISkipAdsProxy> skipAds;
  Inject<ITexts> texts;
  Inject<IUISoundPlayer> sounds;
  Inject<IUpdateController> updates;
  Inject<OpenIdleCashSignal> open;
  Inject<IOneTimeOfferProxy> oneTimeOffers;
  Inject<ISubscriptionsController> subscriptions;
  Inject<OpenOneTimeOfferSignal> openOneTimeOffer;
  Inject<OpenSubscriptionMenuSignal> openSubscriptionMenu;
  Inject<ProcessIdleGainsSignal> process;
  Inject<LocationSwitchedSignal> locationSwitched;
  Inject<SpecialEventCountdownStarted> countdownStarted;
  Inject<CreatePopupSignal> createPopup;
  Inject<ClosePopupSignal> closePopup;

  std::shared_ptr<IdleCashContext> context;  // null unless the popup is shown or queued
  ResourceDefinition* currency = nullptr;    // the currency that the popup shows
  Connection timer;
  Connections connections;
};
