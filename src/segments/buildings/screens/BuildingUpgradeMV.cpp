#include "segments/buildings/screens/BuildingUpgradeMV.h"

void BuildingUpgradeMV::AttachTo(IBuilding& building, ConstructionPanel::Work work) {
  const bool wasInProgress = panel.IsInProgress() && panel.Building() == &building;
  panel.AttachTo(building, work);
  if (wasInProgress && !panel.IsInProgress()) OnProcessCompleted.Dispatch();
}

void BuildingUpgradeMV::ModelUpdate(float deltaTime) {
  const bool wasInProgress = panel.IsInProgress();
  panel.Update(deltaTime);
  if (wasInProgress && !panel.IsInProgress()) OnProcessCompleted.Dispatch();
}

void BuildingUpgradeMV::StartUpgrade() {
  IBuilding* building = panel.Building();
  if (!building) return;
  // Comes late when the player is asked first.
  const auto started = [widget = Handle<BuildingUpgradeMV>(*this)](bool succeeded) {
    if (succeeded && widget) widget->OnProcessStarted.Dispatch();
  };
  if (building->GetBuildingState() == BuildingState::Active)
    building->TryUpgrade(started);
  else if (building->GetBuildingState() == BuildingState::Unlocked)
    building->StartConstruction(started);
  ModelUpdate(0);
}
