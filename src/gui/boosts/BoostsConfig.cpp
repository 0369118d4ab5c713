/*
 * Wires the booster features into a context: view models are registered, mediators bound, and HUD
 * elements added. The three mediators that wait for signals are started together by the first
 * session start.
 */
#include "gui/boosts/BoostsConfig.h"

#include "architecture/StartCommand.h"
#include "gui/boosts/BoostPopups.h"
#include "gui/boosts/BoosterMenuMediator.h"
#include "gui/boosts/BoosterNotificationsMediator.h"
#include "gui/boosts/HudBoostHandlers.h"
#include "gui/boosts/PopupGiftMV.h"
#include "gui/boosts/ProfitBoosterMenuMediator.h"
#include "gui/boosts/RainbowBird.h"
#include "gui/hud/HudElements.h"
#include "runtime/SessionSignals.h"

void BoostsConfig::Configure(Context& context) {
  RegisterComponents<PopupSuperSpeedMV, PopupRainbowBoostMV, PopupGiftMV, RainbowBoosterBirdMono>();
  // One instance each, because the mediators subscribe in PostConstruct and keep the state of
  // their menu. A second notifications mediator, for example, would open a second popup for the
  // same start.
  context.Bind<BoosterMenuMediator>().To<BoosterMenuMediator>().AsSingleton();
  context.Bind<ProfitBoosterMenuMediator>().To<ProfitBoosterMenuMediator>().AsSingleton();
  context.Bind<BoosterNotificationsMediator>().To<BoosterNotificationsMediator>().AsSingleton();
  context.Bind<RainbowBird>().To<RainbowBird>().AsSingleton();
  context.OnSignal<StartSessionSignal>()
      .Run<StartCommand<BoosterMenuMediator, ProfitBoosterMenuMediator, BoosterNotificationsMediator>>()
      .Once();
  AddHudElement<HudSpeedBoostHandler>(context);
  AddHudElement<HudRainbowBoostHandler>(context, {.onEvent = false});
  // Starting early doesn't make the button visible: IsShown still hides it up to the
  // ConveyorUpgrade state.
  AddHudElement<HudProfitBoostHandler>(context, {.fromStart = true});  // needed during the tutorial
}
