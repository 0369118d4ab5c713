#pragma once
#include "architecture/CanvasMV.h"
#include "segments/buildings/screens/ConstructionPanel.h"

// Sells the next level of a built building, and shows the progress of the work. Screens put the template
// BuildingUpgrade among their controls, attach it to a building, and update it.
class BuildingUpgradeMV final : public CanvasMV {
 public:
  Action OnStartConstructionClicked{this, "OnStartConstructionClicked", [this] { StartUpgrade(); }};

  Signal<> OnProcessStarted;    // the player has bought the work here
  Signal<> OnProcessCompleted;  // only while the building is shown here
  Signal<ConstructionPanel::Work>& SpedUp() { return panel.SpedUp; }

  // Screens that also open during the construction pass Work::Construction meanwhile.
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
