/*
 * Shows one stat, speed, for the forklift on the current page. The callbacks look that forklift up
 * through `Focused()` at the time they run, so they follow the page and hold no pointer to a
 * forklift.
 */
#include "segments/seaport/screens/SeaPortForkliftManagementScreenMV.h"

void SeaPortForkliftManagementScreenMV::Attach(CargoTransporterManager& shown, CargoTransporterModel* forklift) {
  forklifts = shown;
  // `Forklift()` reads `forklifts`, so the handle is set before the base class starts to show
  // pages.
  AttachTo(shown, PageOf(shown.Items(), forklift));
}

std::vector<VehicleStat> SeaPortForkliftManagementScreenMV::Stats() {
  return {{"Speed",
           [this] { return Forklift().SpeedLevel(); },
           [this] { return Forklift().ReachedMaxSpeedLevel(); },
           [this](int level) { return Forklift().GetSpeedUpgradePrice(level); },
           [this] { return Forklift().TryUpgradeSpeed(); },
           {{"Speed", ParameterType::Float, [this](int level) { return Forklift().MovementSpeed(level); }},
            {"Idle_Gain", ParameterType::IdleCash,
             [this](int level) { return double(Forklift().GetIdleEconomyGains(level)); },
             [this] {
               // nullptr means that nothing is missing; otherwise the name key of the crane is
               // returned.
               const bool isPaid = idleEconomy->IdleGainsCalculatedForModel(Forklift());
               return isPaid ? nullptr : "Screen_Crane_Title";
             }}}}};
}
