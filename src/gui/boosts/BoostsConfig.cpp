#include "gui/boosts/BoostsConfig.h"

#include "gui/boosts/BoostPopups.h"
#include "gui/boosts/HudBoostHandlers.h"
#include "gui/hud/HudElements.h"

void BoostsConfig::Configure(Context& context) {
  RegisterComponents<PopupSuperSpeedMV, PopupRainbowBoostMV>();
  AddHudElement<HudSpeedBoostHandler>(context);
  AddHudElement<HudRainbowBoostHandler>(context, {.onEvent = false});
}
