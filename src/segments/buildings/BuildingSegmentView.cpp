#include "segments/buildings/BuildingSegmentView.h"

void BuildingSegmentView::Describe(Members& m) {
  m("finished", finished);
  m("notYetBuilt", notYetBuilt);
  m("works", works);
  m("upgradeIndicator", upgradeIndicator);
  m("moneyEffect", moneyEffect);
  m("completionEffect", completionEffect);
  m("overlayPivot", overlayPivot);
  m("boosterAnimation", boosterAnimation);
  m("segmentBounds", segmentBounds);
}

void BuildingSegmentView::Show(BuildingState state) {
  const bool isBuilt = state == BuildingState::Active || state == BuildingState::UpgradeInProgress;
  if (finished) finished->SetActive(isBuilt || !notYetBuilt);
  if (notYetBuilt) notYetBuilt->SetActive(!isBuilt);
  if (works) works->SetActive(state == BuildingState::ConstructionInProgress);
}

void BuildingSegmentView::ShowBooster(bool isActive) {
  if (boosterAnimation) boosterAnimation->SetActive(isActive);
}

void BuildingSegmentView::ShowAffordableUpgrades(int count) {
  if (!upgradeIndicator) return;
  upgradeIndicator->SetActive(count > 0);
  upgradeIndicator->SetUpgradeableLevelsCount(count);
}

float BuildingSegmentView::Width() const {
  constexpr float overlap = 0.005f;  // with the next segment, so that no gap shows
  return segmentBounds ? segmentBounds->Bounds().width - overlap : 0;
}

Vector3 BuildingSegmentView::OverlayWorldPosition() const {
  return overlayPivot ? overlayPivot->Position() : Object().Position();
}

Vector3 BuildingSegmentView::EffectPosition() const {
  return moneyEffect ? moneyEffect->Object().Position() : OverlayWorldPosition();
}

void BuildingSegmentView::TryPlayDollarBlastEffect() {
  if (moneyEffect) moneyEffect->Play();
}

void BuildingSegmentView::PlayCompletion() {
  if (completionEffect) completionEffect->Play();
}
