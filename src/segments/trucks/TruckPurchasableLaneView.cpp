/*
 * Shows the number of an unbought lane, and chooses in each update between arrow and padlock.
 */
#include "segments/trucks/TruckPurchasableLaneView.h"

void TruckPurchasableLaneView::Describe(Members& m) {
  m("laneNumber", laneNumber);
  m("upgradeIndicator", upgradeIndicator);
  m("padlock", padlock);
}

void TruckPurchasableLaneView::Initialize(TruckPurchasableLane& shown, const TruckLoadingAreaManager& seller) {
  lane = &shown;
  area = &seller;
  laneNumber->text = std::to_string(lane->LaneNumber());
  // Lane numbers can change while the view exists, so the text follows the signal.
  Keep(lane->LaneIndexChanged.Add(
      [this](const TruckPurchasableLane& changed) { laneNumber->text = std::to_string(changed.LaneNumber()); }));
  upgradeIndicator->SetUpgradeableLevelsCount(1);
  upgradeIndicator->SetActive(false);
}

void TruckPurchasableLaneView::Update(float) {
  upgradeIndicator->SetActive(lane->isFirst && area->CanAffordNextLane());
  // Reads back what was just set, so exactly one of the two is shown.
  padlock->SetActive(!upgradeIndicator->IsActive());
}
