/*
 * Registers the HUD's components and fills the table of its elements. Configure only adds rows:
 * the handlers are made later from the playfield's context, and the Prepare functions run when a
 * button's handler is registered with the HUD. Each of them puts the signal to dispatch into the
 * button's action.
 */
#include "gui/hud/HudConfig.h"

#include "gui/hud/HudHandlers.h"
#include "gui/hud/HudMediator.h"
#include "gui/hud/SubscriptionButtonSpriteABSelector.h"
#include "gui/overlays/LanePurchaseButtonOverlayMV.h"
#include "gui/overlays/OverlayComingSoonSegmentMV.h"
#include "gui/overlays/SegmentLockOverlayMV.h"
#include "gui/widgets/StatUpgradeMV.h"

namespace {

void PrepareShop(Context& context, HudShopContext& shop) {
  shop.SelectShop = [open = context.Get<OpenShopSignal>()] { open->Dispatch(ShopSection::Subscription); };
}

void PrepareSettings(Context& context, HudSettingsContext& settings) {
  settings.SelectSettings = [open = context.Get<OpenSettingsScreenSignal>()] { open->Dispatch(); };
}

void PrepareBoostMenu(Context& context, HudBoostMenuContext& menu) {
  // The kind of location is read when the button is prepared and then captured, so a tap uses the
  // value from that moment.
  const bool isGeneric = context.Get<ILocationMediator>()->ActiveLocation() == LocationType::Generic;
  menu.SelectBoostMenu = [open = context.Get<OpenBoosterMenuSignal>(), isGeneric] {
    open->Dispatch(isGeneric ? BoosterMenuPage::Global : BoosterMenuPage::Events);
  };
}

}  // namespace

void HudConfig::Configure(Context& context) {
  RegisterComponents<StatUpgradeMV, ParameterIndicatorMV, SegmentLockOverlayMV, LanePurchaseButtonOverlayMV,
                     OverlayComingSoonSegmentMV, SubscriptionButtonSpriteABSelector>();
  context.Bind<HudMediator>().To<HudMediator>().AsSingleton();

  // Elements without fromStart, such as the navigation and the world map, wait until the tutorial
  // has unlocked the HUD. Those with onEvent set to false are left out at the special event's
  // location.
  AddHudElement<HudCurrencyIndicatorsHandler>(context, {.fromStart = true});
  AddHudButton<HudShopContext>(context, &HudContext::Shop, PrepareShop, {.onEvent = false, .fromStart = true});
  AddHudButton<HudSettingsContext>(context, &HudContext::Settings, PrepareSettings, {.fromStart = true});
  AddHudElement<HudDailyRewardHandler>(context, {.onEvent = false});
  AddHudElement<HudResearchHandler>(context, {.onEvent = false});
  AddHudElement<HudNavigationHandler>(context);
  AddHudButton<HudBoostMenuContext>(context, &HudContext::BoostMenu, PrepareBoostMenu);
  AddHudElement<HudWorldMapHandler>(context);
}
