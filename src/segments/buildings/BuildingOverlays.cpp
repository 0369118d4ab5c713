/*
 * Floats a sign over each building on screen that has a place and a template for its state. The
 * manager's listeners only mark the signs as outdated; the next ModelUpdate destroys them and
 * clones new ones. Each sign refreshes its own texts, while Follow moves the signs to their
 * buildings in each LateUpdate.
 */
#include "segments/buildings/BuildingOverlays.h"

#include <fmt/format.h>

#include "engine/Canvas.h"
#include "engine/Scene.h"
#include "playfield/IBuildingView.h"
#include "segments/buildings/ConstructionProcess.h"

// ---- One overlay

void BuildingOverlayUnlockedMV::ModelUpdate(float) {
  if (!building) return;
  const ResourceDefinition& currency = building->ConstructionPriceResource();
  // Set before the early return below, because the player's stock can change while the price does
  // not.
  CanAfford = economy->IsDeficiencyAvailable(&currency) || economy->CanAfford(building->ConstructionPrice(), &currency);
  const int64_t price = economy->GetFinalPrice(building->ConstructionPrice(), &currency);
  // The stored price starts empty, so the first update writes the text even for a price of 0.
  if (price == unlockPrice) return;
  unlockPrice = price;
  UseHC = &currency == &resources->HardCurrency();
  unlockPriceString = (UseHC ? "" : "$") + priceFormatter->Format(price);
}

void BuildingOverlayConstructionInProgressMV::ModelUpdate(float) {
  if (!building) return;
  speedUpAvailable = ads->GetRVAvailable(RVContext::ShortConstruction);
  // One template serves both states, so the state decides whose clock is shown.
  const bool isNew = building->GetBuildingState() == BuildingState::ConstructionInProgress;
  const ConstructionProcess& process = isNew ? building->GetConstructionProcess() : building->GetUpgradeProcess();
  const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(process.TimeLeft());
  // The time is cut to whole seconds, so the text is built again only when the shown second
  // changes.
  if (seconds == timeLeft) return;
  timeLeft = seconds;
  const auto total = seconds.count();
  const auto days = total / 86400;
  // 93784 seconds give 1 day, 26 % 24 = 2 hours, 1563 % 60 = 3 minutes and 4 seconds, shown as
  // "01d 02:03:04"; below a day the first part is left out.
  const std::string clock = fmt::format("{:02}:{:02}:{:02}", total / 3600 % 24, total / 60 % 60, total % 60);
  timeLeftString = days > 0 ? fmt::format("{:02}d {}", days, clock) : clock;
}

// ---- All of them

void BuildingOverlayManagerMV::Describe(Members& m) {
  m("uLockedOverlayTemplate", uLockedOverlayTemplate);
  m("uUnlockedOverlayTemplate", uUnlockedOverlayTemplate);
  m("uConstructionInProgressOverlayTemplate", uConstructionInProgressOverlayTemplate);
  m("uActiveOverlayTemplate", uActiveOverlayTemplate);
  m("uComingSoonOverlayTemplate", uComingSoonOverlayTemplate);
}

// The views may be about to be replaced, so nothing is read before the next update.
void BuildingOverlayManagerMV::Created() {
  Keep(buildingStateChanged->Add([this] { isOutdated = true; }));
  Keep(positionsChanged->Add([this] { isOutdated = true; }));
  Keep(localization->LanguageChanged.Add([this] { isOutdated = true; }));
}

void BuildingOverlayManagerMV::ModelUpdate(float deltaTime) {
  // Cleared before the rebuild, so a signal raised during it leads to another rebuild in the next
  // update.
  const bool isNew = std::exchange(isOutdated, false);
  if (isNew) UpdateOverlayTargets();
  // New signs get their texts here, before the canvas is laid out.
  for (BuildingOverlayMV* overlay : overlays) overlay->ModelUpdate(deltaTime);
  if (!isNew) return;
  // Lays out the canvas first: a later layout would move the new overlays away from their buildings.
  LayoutRect::Of(Object()).GetCanvas()->Refresh();
  Follow();
}

void BuildingOverlayManagerMV::UpdateOverlayTargets() {
  for (BuildingOverlayMV* overlay : overlays) overlay->Object().Destroy();
  overlays.clear();
  for (const IBuildingView& view : locations->ActiveBuildings()) {
    IBuilding& building = view.BuildingModel();
    // No position or no template for the state means no sign.
    const SceneObject* pattern = view.OverlayWorldPosition() ? TemplateFor(building.GetBuildingState()) : nullptr;
    SceneObject* made = pattern ? GetScene().Clone(*pattern, Object()) : nullptr;
    auto* overlay = made ? made->Get<BuildingOverlayMV>() : nullptr;
    if (!overlay) continue;
    made->SetActive(true);
    overlay->AttachToBuilding(building);
    overlays.push_back(overlay);
  }
}

SceneObject* BuildingOverlayManagerMV::TemplateFor(BuildingState state) const {
  switch (state) {
    case BuildingState::Locked:
      return uLockedOverlayTemplate;
    case BuildingState::Unlocked:
      return uUnlockedOverlayTemplate;
    case BuildingState::ConstructionInProgress:
    case BuildingState::UpgradeInProgress:
      return uConstructionInProgressOverlayTemplate;
    case BuildingState::Active:
      return uActiveOverlayTemplate;
    case BuildingState::ComingSoon:
      return uComingSoonOverlayTemplate;
  }
  return nullptr;
}

// Looks up the views in each frame: they go whenever a profile is installed or the location changes.
void BuildingOverlayManagerMV::Follow() {
  if (overlays.empty()) return;
  // Pairs signs and views by the address of the building; a sign whose building is gone matches no
  // view and stays where it is.
  for (const IBuildingView& view : locations->ActiveBuildings())
    for (BuildingOverlayMV* overlay : overlays)
      if (overlay->Building() == &view.BuildingModel()) overlay->MoveTo(*view.OverlayWorldPosition());
}
