#include "gui/hud/HudConfig.h"

#include "gui/hud/HudMediator.h"
#include "gui/overlays/OverlayComingSoonSegmentMV.h"
#include "gui/overlays/SegmentLockOverlayMV.h"
#include "gui/widgets/StatUpgradeMV.h"

void HudConfig::Configure(Context& context) {
  RegisterComponents<StatUpgradeMV, ParameterIndicatorMV, SegmentLockOverlayMV, OverlayComingSoonSegmentMV>();
  context.Bind<HudMediator>().To<HudMediator>().AsSingleton();
}
