/*
 * Owns the airport's lifters, creates them from saved states or to match the number of airplanes,
 * and updates them. Initialize() must come first, since every new lifter refers to the
 * configuration. Saved states should be set before FollowAirplanes(), which then adds just the
 * lifters still lacking.
 */
#include "segments/airport/LiftersController.h"

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"

void LiftersController::Initialize(SegmentItem& segment, const IAirPortSegmentConfiguration& columns) {
  configuration = &columns;
  InitializeSale(segment, {}, 0);
}

void LiftersController::SetState(const std::vector<LifterState>& states) {
  for (const LifterState& state : states)
    if (Count() < MaxLifterCount) AddLifter(state);
}

std::vector<LifterState> LiftersController::GetState() const {
  std::vector<LifterState> states;
  for (const Lifter& lifter : lifters) states.push_back(lifter->State());
  return states;
}

// Only adds: with 1 lifter and 3 airplanes it creates 2, and fewer airplanes remove none.
void LiftersController::FollowAirplanes(int airplaneCount) {
  while (Count() < std::min(airplaneCount, MaxLifterCount)) AddLifter({});
}

void LiftersController::AddLifter(const LifterState& state) {
  // Each model is allocated on its own, so pointers to it, such as a view's, stay valid when the
  // list grows.
  lifters.push_back(std::make_unique<LifterModel>(state, ParentSegment(), *configuration, *economy));
  ItemCountChanged.Dispatch();
}

void LiftersController::Update(float seconds) {
  for (const Lifter& lifter : lifters) lifter->Update(seconds);
}

// Also counts an empty lifter that is still coming down, although CanReceiveCargo() refuses
// transporters until it waits.
bool LiftersController::HasFreeSpace() const {
  return std::any_of(lifters.begin(), lifters.end(), [](const Lifter& lifter) { return !lifter->IsFull(); });
}

// CargoValue stays 0: the player earns only the bonus for this kind of cargo.
void LiftersController::LoadManually(Vector3 worldPosition, CargoType cargoType) {
  cargoPlaced->Dispatch({.cargoType = cargoType,
                         .CargoCount = 1,
                         .CargoResource = ParentSegment().Definition()->mainResource,
                         .DeliveryWorldPosition = worldPosition.Flat(),
                         .LocationIndex = configuration->LocationIndex(),
                         .locationType = configuration->GetLocationType()});
}
