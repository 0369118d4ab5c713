/*
 * Owns the ship models of one port. Saved and newly bought ships both pass through AddShip, a
 * bought one with a default state. Initialize must come first, because AddShip reads
 * `configuration`.
 */
#include "segments/seaport/SeaPortDefaultShipManager.h"

void SeaPortDefaultShipManager::Initialize(SegmentItem& segment, const SeaPortSegmentConfigurationReader& columns) {
  configuration = &columns;
  // Rows count from 0, hence the + 1: a highest row of 4 allows five ships.
  InitializeSale(segment, {&ISegmentsProxy::GetShipOffers, PurchaseType::PurchaseSeaPortShip},
                 columns.GetValueMax(SeaPortSegmentConfigType::ShipPurchaseCost) + 1);
}

void SeaPortDefaultShipManager::SetState(const std::vector<SeaPortShipState>& states) {
  for (const SeaPortShipState& state : states) AddShip(state);
}

std::vector<SeaPortShipState> SeaPortDefaultShipManager::GetState() const {
  std::vector<SeaPortShipState> states;
  for (const auto& ship : ships) states.push_back(ship->State());
  return states;
}

void SeaPortDefaultShipManager::AddShip(const SeaPortShipState& state) {
  const ShipServices services{*economy, *upgrades, *speedBoost, *rainbowBoost, *upgraded};
  ships.push_back(std::make_unique<SeaPortShipModel>(state, ParentSegment(), *configuration, services));
  // Sent after the ship is stored, so listeners can read it from Ships().
  ItemCountChanged.Dispatch();
}

void SeaPortDefaultShipManager::Update(float seconds) {
  for (const auto& ship : ships) ship->Update(seconds);
}
