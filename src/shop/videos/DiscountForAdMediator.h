/*
 * Declares the discount popup's data and the mediator that keeps it up to date. The mediator
 * writes to the context's properties, and the context's two actions call back into the mediator.
 * One context belongs to one opening of the popup.
 */
#pragma once
#include "configuration/ILocalizationController.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/EconomySignals.h"
#include "economy/IChargeModificationProxy.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

struct DiscountForAdContext final : BindingContext {
  // True while the player has at least one ticket. The text of the watch button is chosen by the
  // same condition.
  Property<bool> SkipAdsBannerActive{this, "SkipAdsBannerActive"};
  Property<int32_t> SkipAdsAmount{this, "SkipAdsAmount"};
  Property<std::string> DescriptionString{this, "DescriptionString"};
  Property<std::string> WatchForRVString{this, "WatchForRVString"};
  Property<bool> IsRewardedVideoAvailable{this, "IsRewardedVideoAvailable"};
  Property<float> RemainingDuration{this, "RemainingDuration"};  // seconds; 0 while no discount runs
  Action ExecuteOnWatchButtonClicked{this, "ExecuteOnWatchButtonClicked"};
  Action ExecuteOnClosedButtonClicked{this, "ExecuteOnClosedButtonClicked"};
};

// Offers a timed discount for a video. It applies to everything that costs the location's money, or the event's.
class DiscountForAdMediator {
 public:
  void PostConstruct();

 private:
  void Open(BoosterMenuPage openedPage);
  // Needs a context, as it writes to it without a test. Callers check for one first or have just
  // made it.
  void Refresh();
  void Watch();

  Inject<IChargeModificationProxy> discounts;
  Inject<ISkipAdsController> videos;
  Inject<ISkipAdsProxy> skipAds;
  Inject<IAdsController> ads;
  Inject<ILocalizationController> texts;
  Inject<IUISoundPlayer> sounds;
  Inject<IUpdateController> updates;
  Inject<OpenDiscountPopupSignal> openDiscount;
  Inject<CreatePopupSignal> createPopup;
  Inject<StartChargeModificationSignal> start;

  // Set by each Open. Refresh and Watch look for the discount of this page.
  BoosterMenuPage page = BoosterMenuPage::Global;
  std::shared_ptr<DiscountForAdContext> context;  // null while the popup is closed
  Connections connections;
  // Emptied together with the context when the popup closes, as Refresh must not run without one.
  Connection timer;
};
