/*
 * Sells work on a building and reports its start and end. The end isn't announced by the panel but
 * found by comparing IsInProgress before and after the panel is attached or updated.
 */
#include "segments/buildings/screens/BuildingUpgradeMV.h"

namespace {

constexpr float pauseAfterUpgrade = 0.5f;  // a hurried second tap was not meant for the next level

}  // namespace

void BuildingUpgradeMV::AttachTo(IBuilding& building, ConstructionPanel::Work work) {
  // Must be read before the panel is attached again. Switching to another building doesn't count
  // as an end of work.
  const bool wasInProgress = panel.IsInProgress() && panel.Building() == &building;
  pause = 0;
  panel.AttachTo(building, work);
  if (wasInProgress && !panel.IsInProgress()) OnProcessCompleted.Dispatch();
}

void BuildingUpgradeMV::ModelUpdate(float deltaTime) {
  pause -= deltaTime;
  const bool wasInProgress = panel.IsInProgress();
  panel.Update(deltaTime);
  if (!wasInProgress || panel.IsInProgress()) return;
  pause = pauseAfterUpgrade;
  OnProcessCompleted.Dispatch();
}

void BuildingUpgradeMV::StartUpgrade() {
  IBuilding* building = panel.Building();
  if (!building || pause > 0) return;
  // Called late when the player is asked first.
  const auto started = [widget = Handle<BuildingUpgradeMV>(*this)](bool succeeded) {
    if (succeeded && widget) widget->OnProcessStarted.Dispatch();
  };
  // An active building gets its next level, an unlocked one is constructed, and in other states
  // the click does nothing.
  if (building->GetBuildingState() == BuildingState::Active)
    building->TryUpgrade(started);
  else if (building->GetBuildingState() == BuildingState::Unlocked)
    building->StartConstruction(started);
  // Shows the new state at once, and the zero takes nothing off the pause.
  ModelUpdate(0);
}
