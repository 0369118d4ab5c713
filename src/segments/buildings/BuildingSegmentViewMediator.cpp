#include "segments/buildings/BuildingSegmentViewMediator.h"

#include <algorithm>

#include "base/Log.h"

namespace {

// The player is told about finished work when nothing has hidden the playfield for this time, in seconds. At the start
// of a session, the loading screen covers the first frames, which can be long, and the greetings follow it.
constexpr float timeInSight = 0.5f;
constexpr float longestFrame = 0.1f;

struct BuildingKind {
  const char* objectName;
  float covered = 0;  // the part of its width that lies below the next segment
};

BuildingKind KindOf(BuildingType buildingType) {
  switch (buildingType) {
    case BuildingType::Hotel:
      return {"Segment: Hotel", 0.15f};
    case BuildingType::Restaurant:
      return {"Segment: Restaurant", 0.15f};
    case BuildingType::SalesOffice:
      return {"Segment: Sales Office Building"};
    case BuildingType::Lab:
      return {"Segment: Research Lab Building"};
    default:
      return {"Segment: Bank"};
  }
}

}  // namespace

void BuildingSegmentViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  model = &dynamic_cast<IBuilding&>(segment);
  root = locationRoot.CreateChild(KindOf(model->GetBuildingType()).objectName);
  view = views->GetView(*root, segment, model->GetBuildingType());
  if (!view) return;
  connections += view->Interacted.Add([this] { OnInteracted(); });
  // Counts the affordable upgrades only in the next frame in which the building is shown: payments are frequent, and
  // each count checks several prices.
  const auto countAnew = [this](auto&&...) { countsAnew = true; };
  connections += stockChanged->Add(countAnew);
  connections += discountStarted->Add(countAnew);
  connections += discountFinished->Add(countAnew);
  connections += model->UpgradeStarted.Add(countAnew);
  connections += model->BuildingStateChanged.Add([this](auto&&...) { OnStateChanged(); });
  Update(0);
}

BuildingSegmentViewMediator::~BuildingSegmentViewMediator() {
  if (root) root->Destroy();
}

void BuildingSegmentViewMediator::Update(float deltaTime) {
  if (!view) return;
  if (std::exchange(countsAnew, false)) affordableUpgrades = model->GetAvailableUpgradesCount();
  view->Show(model->GetBuildingState());
  view->ShowBooster(model->IsSuperBuildingBoostActive());
  view->ShowAffordableUpgrades(!IsLocked() || IsUnLockable() ? affordableUpgrades : 0);
  if (!isJustFinished) return;
  const bool isHidden = windows->HasPopup() || windows->HasOpenedScreen();
  inSight = isHidden ? 0 : inSight + std::min(deltaTime, longestFrame);
  if (inSight >= timeInSight) Celebrate();
}

float BuildingSegmentViewMediator::WidthX() const {
  return view ? view->Width() - KindOf(model->GetBuildingType()).covered : 0;
}

std::optional<Vector3> BuildingSegmentViewMediator::OverlayWorldPosition() const {
  return view ? std::optional(view->OverlayWorldPosition()) : std::nullopt;
}

void BuildingSegmentViewMediator::PlaySound(std::string_view clip, float volume) const {
  const float across = camera->WorldSpaceToViewportSpace(view->OverlayWorldPosition()).x;
  if (across >= 0 && across <= 1) sounds->PlayClip(clip, volume);
}

void BuildingSegmentViewMediator::OnStateChanged() {
  countsAnew = true;
  const BuildingState state = model->GetBuildingState();
  if (state == BuildingState::ConstructionInProgress || state == BuildingState::UpgradeInProgress)
    PlaySound("Sound/Hammer", 0.5f);
  isJustFinished = state == BuildingState::Active;  // constructions and upgrades both end in this state
  inSight = 0;
}

// Tells the player at the building that it is finished, or at the edge of the screen when the building is beyond it.
void BuildingSegmentViewMediator::Celebrate() {
  isJustFinished = false;
  view->PlayCompletion();
  sounds->PlayClip("Sound/BuildingReady", 0.5f);
  const Vector3 place = view->OverlayWorldPosition();
  const float across = std::clamp(camera->WorldSpaceToViewportSpace(place).x, 0.01f, 0.99f);
  say->Dispatch("Construction_Done", {camera->ViewportToWorldSpace({across, 0}).x, place.y});
}

void BuildingSegmentViewMediator::OnInteracted() {
  if (!tutorial->IsHudUnlocked()) return say->Dispatch("Lock_YardFirst", view->OverlayWorldPosition().Flat());
  switch (model->GetBuildingState()) {
    case BuildingState::Locked:
      return openRequirements->Dispatch(model->GetBuildingType(), model->unlockConditions);
    case BuildingState::Unlocked:
    case BuildingState::ConstructionInProgress:
      return openConstruction->Dispatch(*model);
    case BuildingState::UpgradeInProgress:
    case BuildingState::Active:
      return OpenScreen();
    case BuildingState::ComingSoon:
      return LogWarning("Cant find interaction variant for state ComingSoon");
  }
}
