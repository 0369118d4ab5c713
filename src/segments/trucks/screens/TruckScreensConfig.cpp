/*
 * Ties the signals that open truck, lane, crane, conveyor and drone screens to the method that
 * hands the screen what it shows. Four of the five also name a tutorial state in `from`; drones go
 * without.
 */
#include "segments/trucks/screens/TruckScreensConfig.h"

#include "gui/Screens.h"
#include "segments/machines/screens/ConveyorScreenMV.h"
#include "segments/machines/screens/CraneUpgradeScreenMV.h"
#include "segments/trucks/screens/DroneManagementScreenMV.h"
#include "segments/trucks/screens/LaneShopScreenMV.h"
#include "segments/trucks/screens/TruckUpgradeScreenMV.h"

void TruckScreensConfig::Configure(Context& context) {
  // TruckComponentVM is a part inside a screen and has no opening signal, so it is registered here
  // instead of through AddScreen.
  RegisterComponents<DriverInfoMV, CharacterPhotoFrameUI, TruckComponentVM>();
  AddScreen<OpenLanePurchaseScreenSignal>(context, &LaneShopScreenMV::AttachTo, {.from = TutorialState::LanePurchase});
  // The screen class is named because it can't be deduced from a generic lambda, which drops
  // whatever follows the truck.
  AddScreen<OpenTruckMenuSignal, TruckUpgradeScreenMV>(
      context, [](TruckUpgradeScreenMV& screen, TruckModel& truck, auto&&...) { screen.AttachToTruck(truck); },
      {.from = TutorialState::TruckUpgrade});
  AddScreen<OpenCraneUpgradeScreenSignal>(context, &CraneUpgradeScreenMV::AttachToCrane,
                                          {.from = TutorialState::CranePurchase});
  AddScreen<OpenConveyorUpgradeScreenSignal>(context, &ConveyorScreenMV::AttachTo,
                                             {.from = TutorialState::CranePurchase});
  AddScreen<OpenDroneUpgradeScreenSignal>(context, &DroneManagementScreenMV::Attach);
}
