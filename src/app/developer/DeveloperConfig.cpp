/*
 * Registers the component types behind the developer menu and two of its switches.
 */
#include "app/developer/DeveloperConfig.h"

#include "app/developer/AutoUpgrader.h"
#include "app/developer/FpsCounter.h"
#include "app/developer/PopupDevMenuMV.h"

void DeveloperConfig::Configure(Context&) { RegisterComponents<PopupDevMenuMV, FpsCounter, AutoUpgrader>(); }
