#pragma once
#include "economy/EconomySignals.h"
#include "economy/IChargeModificationProxy.h"
#include "economy/UnlockCriteriaSignals.h"
#include "gui/hud/HudElementHandler.h"
#include "playfield/ILocationProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/IAnalytics.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"
#include "shop/videos/WatchAds.h"

struct HudDiscountForAdsContext final : BindingContext {
  Property<bool> IsActive{this, "IsActive"};
  Property<float> TimeLeft{this, "TimeLeft"};  // seconds
  Action SelectDiscountForAds{this, "SelectDiscountForAds"};
};
struct HudWatchAdsContext final : BindingContext {
  Property<float> TotalDuration{this, "TotalDuration"};  // milliseconds
  Property<float> DurationLeft{this, "DurationLeft"};
  Action SelectWatchAds{this, "SelectWatchAds"};
};
struct HudSubscriptionContext final : BindingContext {
  Action SelectSubscription{this, "SelectSubscription"};
};

// Opens the discount for a video, and shows how long the present discount still runs at this location.
class HudDiscountForAdsHandler final : public HudElementHandler<HudDiscountForAdsContext, &HudContext::DiscountForAds> {
  void Begin() override;
  void Unregister() override;
  void Refresh();
  BoosterMenuPage Page() const;

  Inject<IChargeModificationProxy> discounts;
  Inject<ILocationProxy> location;
  Inject<IUpdateController> updates;
  Inject<OpenDiscountPopupSignal> openPopup;
  Inject<ActiveLocationChangedSignal> locationChanged;
  Inject<RegisterUnlockCriteriaSignal> registerUnlock;
  Inject<UnregisterUnlockCriteriaSignal> unregisterUnlock;
  Inject<ChargeModificationStartedSignal> started;
  Inject<ChargeModificationFinishedSignal> finished;
};

// Shows the gift for a video, which is there for half a minute.
class HudWatchAdsHandler final : public HudElementHandler<HudWatchAdsContext, &HudContext::WatchAds> {
  void Begin() override;
  void Refresh();

  Inject<WatchAdsController> gift;
  Inject<IUpdateController> updates;
  Inject<WatchAdsStateChangedSignal> stateChanged;
  Inject<OpenWatchAdsMenuSignal> openMenu;
};

// Leads to the membership menu. Hidden from members, and while no membership can be bought.
class HudSubscriptionHandler final : public HudElementHandler<HudSubscriptionContext, &HudContext::Subscription> {
  void Begin() override;
  Inject<ISubscriptionsController> subscriptions;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IUpdateController> updates;
  Inject<OpenSubscriptionMenuSignal> openMenu;
};
