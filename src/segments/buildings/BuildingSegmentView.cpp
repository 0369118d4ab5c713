/*
 * Turns the state, boost and upgrade count that the mediator passes in at every update into
 * visible scene parts, and tells it where overlays, money and messages belong. Nothing about the
 * building is remembered here, so the picture follows from the latest calls alone. A part that the
 * template leaves out stays null, and each method then skips it or falls back to another place.
 */
#include "segments/buildings/BuildingSegmentView.h"

#include <algorithm>

void BuildingSegmentView::Describe(Members& m) {
  m("plot", plot);
  m("site", site);
  m("finished", finished);
  m("scaffold", scaffold);
  m("upgradeIndicator", upgradeIndicator);
  m("moneyEffect", moneyEffect);
  m("completionEffect", completionEffect);
  m("overlayPivot", overlayPivot);
  m("plotPivot", plotPivot);
  m("boosterAnimation", boosterAnimation);
  m("segmentBounds", segmentBounds);
}

// A part is active exactly in the states listed for it. An upgrade therefore shows the scaffold
// together with the finished building, while a first construction shows the site alone.
void BuildingSegmentView::Show(BuildingState state) {
  const auto showIn = [state](SceneObject* part, std::initializer_list<BuildingState> states) {
    if (part) part->SetActive(std::count(states.begin(), states.end(), state) > 0);
  };
  using enum BuildingState;
  showIn(plot, {Locked, Unlocked, ComingSoon});
  showIn(site, {ConstructionInProgress});
  showIn(finished, {Active, UpgradeInProgress});
  showIn(scaffold, {UpgradeInProgress});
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
  // Bounds 2 units wide count as 1.995. Without bounds the width is 0.
  return segmentBounds ? segmentBounds->Bounds().width - overlap : 0;
}

Vector3 BuildingSegmentView::OverlayWorldPosition() const {
  const SceneObject* pivot = plotPivot && plotPivot->IsActive() ? plotPivot : overlayPivot;
  return pivot ? pivot->Position() : Object().Position();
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
