/*
 * Buys upgrades from a routine that runs on a component under the scene root. Toggle adds that
 * component or destroys the one it finds, so its presence is the on/off state. Once enabled, it
 * runs UpgradeAll, which makes one attempt through UpgradeOne, sleeps for the interval and starts
 * again.
 */
#include "app/developer/AutoUpgrader.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/Strings.h"
#include "segments/airport/AirplaneModel.h"
#include "segments/airport/LifterModel.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/ICraneModel.h"
#include "segments/seaport/SeaPortShipModel.h"
#include "segments/train/TrainModel.h"
#include "segments/trucks/ITruckModel.h"
#include "segments/trucks/drones/IDroneModel.h"

namespace {

// Speed waits until cargo is at its top level. The caller passes only trains that lack one of the
// two, so the speed branch has something left to buy.
void UpgradeTrain(TrainModel& train) {
  if (train.ReachedMaxCargoLevel())
    train.TryUpgradeSpeed();
  else
    train.TryUpgradeCargo();
}

}  // namespace

void AutoUpgrader::Toggle(Scene& scene) {
  if (const auto* running = scene.Root().Find<AutoUpgrader>()) {
    running->Object().Destroy();
    LogError("Auto Upgrade stopped!");
    return;
  }
  scene.Root().CreateChild("Auto Upgrade").Add<AutoUpgrader>();
  LogError("Auto Upgrade started!");
}

// Waits in real time, however fast the game runs.
Routine AutoUpgrader::UpgradeAll() {
  // Read once, before the loop, so a newly typed interval counts from the next start. Dividing by
  // 1000.0 keeps the fraction: 500 gives 0.5 seconds, where whole numbers would give 0.
  const double interval = IntervalInMilliseconds() / 1000.0;
  const int locationIndex = locations->ActiveLocationIndex();
  while (true) {
    UpgradeOne(locationIndex);
    // The loop has no other pause; without this one it would never hand control back to the
    // engine.
    co_await Wait{interval};
  }
}

int AutoUpgrader::IntervalInMilliseconds() {
  int milliseconds = 0;
  // Text that is no number gives 500. "0" or "-20" gives 1, so the wait is never zero or negative.
  return ReadNumber(intervalText, milliseconds) ? std::max(milliseconds, 1) : defaultIntervalInMilliseconds;
}

// Upgrades the first machine that isn't at its highest level. An upgrade that costs too much is tried again the next
// time.
void AutoUpgrader::UpgradeOne(int locationIndex) {
  const IPlayfieldQuery& query = locations->ActiveLocationQuery();
  const auto canUpgrade = [](const ITruckModel& truck) { return truck.CanUpgradeCargo() || truck.CanUpgradeSpeed(); };
  const auto isUnfinishedTrain = [](const TrainModel& train) {
    return !train.ReachedMaxCargoLevel() || !train.ReachedMaxSpeedLevel();
  };
  const auto isUnfinishedShip = [](const SeaPortShipModel& ship) { return !ship.ReachedMaxSpeedLevel(); };
  const auto isUnfinishedAirplane = [](const AirplaneModel& airplane) { return !airplane.ReachedMaxSpeedLevel(); };
  const auto isUnfinishedBelt = [](const IConveyorManager& belt) { return belt.CanBeUpgraded(); };
  // A locked crane must not match: it would be picked again and again while below top speed, and
  // drones and lifters would not get their turn.
  const auto isUnfinishedCrane = [](const ICraneModel& crane) {
    return crane.IsCraneUnlocked() && !crane.ReachedMaxSpeed();
  };
  const auto isUnfinishedDrone = [](const IDroneModel& drone) { return !drone.ReachedMaxLevel(); };
  const auto isUnfinishedLifter = [](const LifterModel& lifter) { return !lifter.ReachMaxSpeedLevel(); };
  // The order of this chain is the order of purchase: a kind of machine is reached when the kinds
  // before it have no match. One attempt is made per call. A truck gets cargo first; if that can't
  // be upgraded, canUpgrade has already shown that speed can.
  if (ITruckModel* truck = query.GetTrucks(locationIndex).First(canUpgrade))
    truck->TryUpgradeTruck(truck->CanUpgradeCargo() ? TruckUpgradeType::Cargo : TruckUpgradeType::Speed);
  else if (TrainModel* train = query.GetTrains(locationIndex).First(isUnfinishedTrain))
    UpgradeTrain(*train);
  else if (SeaPortShipModel* ship = query.GetShips(locationIndex).First(isUnfinishedShip))
    ship->TryUpgradeSpeed();
  else if (AirplaneModel* airplane = query.GetAirplanes(locationIndex).First(isUnfinishedAirplane))
    airplane->TryUpgradeSpeed();
  else if (IConveyorManager* belt = query.GetConveyers(locationIndex).First(isUnfinishedBelt))
    belt->TryPurchaseSpeedLevel();
  else if (ICraneModel* crane = query.GetCranes(locationIndex).First(isUnfinishedCrane))
    crane->TryUpgradeSpeed();
  else if (IDroneModel* drone = query.GetDrones(locationIndex).First(isUnfinishedDrone))
    drone->TryUpgrade();
  else if (LifterModel* lifter = query.GetLifters(locationIndex).First(isUnfinishedLifter))
    lifter->TryUpgradeSpeed();
}
