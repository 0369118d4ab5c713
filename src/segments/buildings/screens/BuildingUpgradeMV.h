#pragma once
#include "architecture/CanvasMV.h"
#include "segments/buildings/screens/ConstructionPanel.h"

// Buys the next level of a built building, and shows how far it is. Screens put the template
// BuildingUpgrade among their controls, attach it to a building, and update it.
class BuildingUpgradeMV final : public CanvasMV {
 public:
  Action OnStartConstructionClicked{this, "OnStartConstructionClicked", [this] { StartUpgrade(); }};

  Signal<> OnProcessStarted;    // it was paid here
  Signal<> OnProcessCompleted;  // while it was shown
  Signal<ConstructionPanel::Work>& SpedUp() { return panel.SpedUp; }

  // Some screens are also there while it is still being built.
  void AttachTo(IBuilding& building, ConstructionPanel::Work work = ConstructionPanel::Work::Upgrade);
  bool IsInProgress() const { return panel.IsInProgress(); }
  bool IsSpeedingUp() const { return panel.GetState() == ConstructionPanel::State::SpeedUpProgress; }

  void Describe(Members& m) override { panel.Describe(m); }
  void Enabled() override { panel.SetAffordable(false); }
  void ModelUpdate(float deltaTime) override;

 private:
  void StartUpgrade();

  ConstructionPanel panel{this};
  float pause = 0;  // seconds in which nothing is sold
};
