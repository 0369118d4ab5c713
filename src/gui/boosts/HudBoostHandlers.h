#pragma once
#include "configuration/ISubscriptionConfiguration.h"
#include "economy/BoosterSignals.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/IResourceProxy.h"
#include "gui/hud/HudElementHandler.h"
#include "gui/hud/HudSignals.h"
#include "playfield/ILocationProxy.h"
#include "runtime/IAdsController.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"

// The speed boost when a bird offers it on the playfield, as configured. The HUD then only shows the remaining time,
// and offers the boost to members.
struct HudSpeedBoostBirdContext final : BindingContext {
  Property<bool> IsSubscriptionActive{this, "IsSubscriptionActive"};
  Property<bool> IsSpeedBoosted{this, "IsSpeedBoosted"};
  Property<bool> IsBoostInactive{this, "IsBoostInactive"};
  Property<bool> IsTropicalEventLocation{this, "IsTropicalEventLocation"};
  Property<int32_t> TimeLeft{this, "TimeLeft"};  // seconds until the boost ends, or until the next one is available
  Action SelectSpeedBoostBird{this, "SelectSpeedBoostBird"};
};
struct HudSpeedBoostNonBirdContext final : BindingContext {
  Property<bool> IsSpeedBoosted{this, "IsSpeedBoosted"};
  Property<bool> IsBoostInactive{this, "IsBoostInactive"};
  Property<int32_t> TimeLeft{this, "TimeLeft"};
  Action SelectSpeedBoost{this, "SelectSpeedBoost"};
};
struct HudRainbowBoostContext final : BindingContext {
  Property<bool> IsActive{this, "IsActive"};
  Property<float> TimeLeft{this, "TimeLeft"};
  Action SelectRainbowBoost{this, "SelectRainbowBoost"};
};

struct HudProfitBoostContext final : BindingContext {
  Action SelectProfitBoost{this, "SelectProfitBoost"};
};

// Handles both variants of the speed boost, with and without the bird. Only one is shown at a time.
class HudSpeedBoostHandler final : public HudElementHandler<HudSpeedBoostBirdContext, &HudContext::SpeedBoostBird> {
  static constexpr float updateInterval = 0.5f;
  void Begin() override;
  void Unregister() override;
  void Refresh();
  void Select();
  bool IsOnEvent() const { return location->CurrentLocationType() == LocationType::Event; }
  template <class Look>
  void Update(Look& look) const;

  Inject<ISpeedBoostManager> boost;
  Inject<IAdsController> ads;
  Inject<ISubscriptionsController> subscriptions;
  Inject<IUpdateController> updates;
  Inject<ITutorialManager> tutorial;
  Inject<ILocationProxy> location;
  Inject<OpenSpeedBoostScreenSignal> openPopup;
  Inject<StartSpeedBoosterSignal> start;

  const std::shared_ptr<HudSpeedBoostNonBirdContext> nonBird = std::make_shared<HudSpeedBoostNonBirdContext>();
};

class HudRainbowBoostHandler final : public HudElementHandler<HudRainbowBoostContext, &HudContext::RainbowBoost> {
  void Begin() override;
  void Refresh();

  Inject<IRainbowBoostManager> boost;
  Inject<IAdsController> ads;
  Inject<IUpdateController> updates;
  Inject<OpenRainbowBoosterScreenSignal> openPopup;
};

// The button that opens the profit doublers for the location's currency. It can be hidden for members.
class HudProfitBoostHandler final : public HudElementHandler<HudProfitBoostContext, &HudContext::ProfitBoost> {
  static constexpr float updateInterval = 0.5f;
  void Begin() override;
  bool IsShown() const;

  Inject<IUpdateController> updates;
  Inject<ITutorialManager> tutorial;
  Inject<ISubscriptionsController> subscriptions;
  Inject<ISubscriptionConfiguration> configuration;
  Inject<IResourceProxy> resources;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<OpenProfitBoosterMenuSignal> openMenu;

  ResourceDefinition* currency = nullptr;
};
