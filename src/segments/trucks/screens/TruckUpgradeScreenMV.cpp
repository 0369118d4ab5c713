/*
 * Turns the component's two selection signals into purchases; a choice at the highest level is
 * dropped before a purchase is tried.
 */
#include "segments/trucks/screens/TruckUpgradeScreenMV.h"

void TruckUpgradeScreenMV::Start() {
  truckComponent->StartNow();
  Keep(truckComponent->UpgradeSpeedSelected.Add([this](TruckModel& truck) {
    if (truck.SpeedLevel() < truck.MaxSpeedLevel()) Upgrade(truck, TruckUpgradeType::Speed);
  }));
  Keep(truckComponent->UpgradeCargoSelected.Add([this](TruckModel& truck) {
    if (truck.CargoLevel() < truck.MaxCargoLevel()) Upgrade(truck, TruckUpgradeType::Cargo);
  }));
}

void TruckUpgradeScreenMV::Upgrade(TruckModel& truck, TruckUpgradeType type) {
  if (truck.TryUpgradeTruck(type)) sounds->PlayPurchaseSound();
  // Reset comes first, so that the update right after it announces the new values without waiting
  // for a frame.
  truckComponent->ResetState();
  ModelUpdate(0);
}
