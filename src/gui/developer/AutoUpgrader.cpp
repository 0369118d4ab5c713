/*
 * Buys upgrades for the active location by itself, one per interval, until it is switched off.
 * Toggle adds the component to the scene's root or destroys the one it finds there, so the
 * component's presence is the on/off state. UpgradeAll is the endless loop, and UpgradeOne tries
 * trucks, then conveyors, then cranes.
 */
#include "gui/developer/AutoUpgrader.h"

#include <algorithm>
#include <charconv>

#include "base/Log.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/ICraneModel.h"
#include "segments/trucks/TruckModel.h"

void AutoUpgrader::Toggle(Scene& scene) {
  if (const auto* running = scene.Root().Find<AutoUpgrader>()) {
    running->Object().Destroy();
    LogError("Auto Upgrade stopped!");
    return;
  }
  scene.Root().CreateChild("Auto Upgrade").Add<AutoUpgrader>();
  LogError("Auto Upgrade started!");
}

// In real time, however fast the game runs.
Routine AutoUpgrader::UpgradeAll() {
  // Text that is not a number leaves the 500 in place. The lower limit of 1 ms turns an entry of 0
  // or -5 into a wait of 0.001 s.
  int milliseconds = 500;
  std::from_chars(intervalText.data(), intervalText.data() + intervalText.size(), milliseconds);
  const double interval = std::max(milliseconds, 1) / 1000.0;
  const int locationIndex = locations->ActiveLocationIndex();
  while (true) {
    UpgradeOne(locationIndex);
    co_await Wait{interval};
  }
}

// The first thing that the player can pay for.
void AutoUpgrader::UpgradeOne(int locationIndex) {
  const IPlayfieldQuery& query = locations->ActiveLocationQuery();
  const bool isTruckUpgraded = query.GetTrucks(locationIndex).First([](TruckModel& truck) {
    // Speed gets its turn only when the truck's cargo cannot be upgraded.
    if (truck.CanUpgradeCargo()) return truck.TryUpgradeTruck(TruckUpgradeType::Cargo);
    return truck.CanUpgradeSpeed() && truck.TryUpgradeTruck(TruckUpgradeType::Speed);
  });
  if (isTruckUpgraded) return;
  const bool isBeltUpgraded = query.GetConveyers(locationIndex).First([](IConveyorManager& belt) {
    return belt.CanBeUpgraded() && belt.TryPurchaseSpeedLevel();
  });
  if (isBeltUpgraded) return;
  query.GetCranes(locationIndex).First([](ICraneModel& crane) {
    return crane.IsCraneUnlocked() && !crane.ReachedMaxSpeed() && crane.TryUpgradeSpeed();
  });
}
