#include "gui/hud/HudConfig.h"

#include "gui/developer/AutoUpgrader.h"
#include "gui/developer/FpsCounter.h"
#include "gui/developer/PopupDevMenuMV.h"
#include "gui/hud/HudMediator.h"
#include "gui/overlays/OverlayComingSoonSegmentMV.h"
#include "gui/overlays/SegmentLockOverlayMV.h"
#include "gui/widgets/StatUpgradeMV.h"

void HudConfig::Configure(Context& context) {
  RegisterComponents<StatUpgradeMV, ParameterIndicatorMV, SegmentLockOverlayMV, OverlayComingSoonSegmentMV,
                     PopupDevMenuMV, FpsCounter, AutoUpgrader>();
  context.Bind<HudMediator>().To<HudMediator>().AsSingleton();
}
