/*
 * Wraps a truck component in a window and passes attaching and updates straight on to it; only the
 * purchases are handled by the screen itself.
 */
#pragma once
#include "gui/ScreenMV.h"
#include "segments/trucks/screens/TruckComponentVM.h"

// Sells a truck's speed and room for cargo.
class TruckUpgradeScreenMV final : public ScreenMV {
 public:
  Action OnExitClick{this, "OnExitClick", [this] { CloseWindow(); }};

  void AttachToTruck(TruckModel& truck) { truckComponent->AttachToTruck(truck); }

  void Describe(Members& m) override { m("truckComponent", truckComponent); }
  void Start() override;
  void ModelUpdate(float deltaTime) override { truckComponent->ModelUpdate(deltaTime); }

 private:
  void Upgrade(TruckModel& truck, TruckUpgradeType type);
  // Null until it is set from outside, so AttachToTruck and ModelUpdate must come later.
  TruckComponentVM* truckComponent = nullptr;
};
