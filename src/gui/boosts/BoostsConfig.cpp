#include "gui/boosts/BoostsConfig.h"

#include "gui/boosts/BoostPopups.h"
#include "gui/boosts/BoosterMenuMediator.h"
#include "gui/boosts/BoosterNotificationsMediator.h"
#include "gui/boosts/HudBoostHandlers.h"
#include "gui/boosts/ProfitBoosterMenuMediator.h"
#include "gui/hud/HudElements.h"
#include "runtime/SessionSignals.h"

namespace {

// Being built makes them: they wait for the player's wishes.
class StartBoosterMenusCommand {
 public:
  void Execute() {}

 private:
  Inject<BoosterMenuMediator> boosterMenu;
  Inject<ProfitBoosterMenuMediator> profitBoosterMenu;
  Inject<BoosterNotificationsMediator> notifications;
};

}  // namespace

void BoostsConfig::Configure(Context& context) {
  RegisterComponents<PopupSuperSpeedMV, PopupRainbowBoostMV>();
  context.Bind<BoosterMenuMediator>().To<BoosterMenuMediator>().AsSingleton();
  context.Bind<ProfitBoosterMenuMediator>().To<ProfitBoosterMenuMediator>().AsSingleton();
  context.Bind<BoosterNotificationsMediator>().To<BoosterNotificationsMediator>().AsSingleton();
  context.OnSignal<StartSessionSignal>().Run<StartBoosterMenusCommand>().Once();
  AddHudElement<HudSpeedBoostHandler>(context);
  AddHudElement<HudRainbowBoostHandler>(context, {.onEvent = false});
  AddHudElement<HudProfitBoostHandler>(context, {.fromStart = true});  // the tutorial leads to it
}
