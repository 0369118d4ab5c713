/*
 * Turns the saved segments at location 0 into one progress score, finds the reward definition for
 * a score, and backs up and clears the playfield on request. Each supported segment type has its
 * own ScoreOf, and AddScore tries one type and adds the result to a running total.
 * GetStatusOverviewValueSum chains those attempts, so a segment is counted under at most one type.
 * Its result has the form that GetCurrentPlayerCompensationDefinition takes as score.
 */
#include "account/compensation/PlayerCompensationProxy.h"

#include <algorithm>

#include "base/Numbers.h"
#include "states/AirportStates.h"
#include "states/BuildingStates.h"
#include "states/PlayerProfile.h"
#include "states/SeaPortStates.h"
#include "states/TrainStates.h"
#include "states/TruckStates.h"

namespace {

// Levels come from a file and may be huge, so they are added up as 64-bit numbers.

template <class Unit, class Base>
int64_t SumOf(const std::optional<std::vector<Unit>>& units, int32_t Base::*level) {
  int64_t sum = 0;
  if (units)
    for (const Unit& unit : *units) sum += unit.*level;
  return sum;
}

// Returns 0 unless all lists exist.
template <class... Units>
int64_t CountOf(const std::optional<std::vector<Units>>&... units) {
  // One absent list makes the whole count 0: with three ships but no forklift list, the ships
  // aren't counted, though SumOf still adds their levels.
  return (units && ...) ? (int64_t(units->size()) + ...) : 0;
}

int64_t ScoreOf(const TruckLoadingAreaPersistentState& area) {
  const int64_t drone = area.droneState ? int64_t(area.droneState->SpeedLevel) + 1 : 0;
  // Owning a thing counts on top of its levels, so a truck with speed level 2 and cargo level 3
  // adds 2 + 3 + 2 = 7.
  return int64_t(area.conveyorState.speed) + 1 + area.craneState.speedLevel + area.craneState.unlocked + drone +
         SumOf(area.truckStates, &TruckState::speedLevel) + SumOf(area.truckStates, &TruckState::cargoLevel) +
         2 * CountOf(area.truckStates);
}

int64_t ScoreOf(const TrainSegmentPersistentState& station) {
  // The trains are passed to CountOf twice because a train has two levels, and each level adds one
  // extra point.
  return (station.conveyorState ? int64_t(station.conveyorState->speed) + 1 : 0) +
         SumOf(station.craneStates, &CraneState::speedLevel) + SumOf(station.trainStates, &TrainState::speedLevel) +
         SumOf(station.trainStates, &TrainState::cargoLevel) +
         CountOf(station.craneStates, station.trainStates, station.trainStates);
}

int64_t ScoreOf(const SeaPortSegmentPersistentState& port) {
  return SumOf(port.Conveyors, &SeaPortConveyorState::Speed) + SumOf(port.Cranes, &CraneState::speedLevel) +
         SumOf(port.Forklifts, &SeaPortForkliftState::speedLevel) + SumOf(port.Ships, &SeaPortShipState::speedLevel) +
         CountOf(port.Ships, port.Forklifts, port.Conveyors, port.Cranes);
}

int64_t ScoreOf(const AirportSegmentState& airport) {
  const auto& car = airport.cargoDeliveryCarState;
  return (airport.conveyorState ? int64_t(airport.conveyorState->speed) + 1 : 0) +
         (car ? int64_t(car->SpeedLevel) + car->LengthLevel + 2 : 0) +
         SumOf(airport.Lifters, &LifterState::SpeedLevel) +
         SumOf(airport.Transporters, &AirportTransporterState::speedLevel) +
         SumOf(airport.Airplanes, &AirplaneState::speedLevel) +
         CountOf(airport.Airplanes, airport.Lifters, airport.Transporters);
}

// A building at level 0 still counts as 1.
int64_t ScoreOf(const BuildingPersistentState& building) { return std::max(building.level, 1); }

template <class State>
bool AddScore(const SegmentPersistentState& segment, int64_t& score) {
  const auto* state = dynamic_cast<const State*>(&segment);
  // The addition saturates, so a huge level can't wrap the total around to a low score.
  if (state) score = AddSaturating(score, ScoreOf(*state));
  return state != nullptr;
}

}  // namespace

bool PlayerCompensationProxy::IsMigrationForced() const {
  // The fraction is dropped, so 0.5 still means off, as does a missing value.
  return Truncate(configuration->GetControlValue(ControlTypes::WorldmapForceMigration, 0.f)) != 0;
}

int32_t PlayerCompensationProxy::GetStatusOverviewValueSum() const {
  int64_t score = 0;
  // The || chain stops at the first type that matches. A segment of none of these types adds
  // nothing.
  for (const auto& segment : profile->Profile()->playfieldSegmentStates)
    if (segment->LocationIndex == 0)
      AddScore<TruckLoadingAreaPersistentState>(*segment, score) ||
          AddScore<TrainSegmentPersistentState>(*segment, score) ||
          AddScore<SeaPortSegmentPersistentState>(*segment, score) || AddScore<AirportSegmentState>(*segment, score) ||
          AddScore<BuildingPersistentState>(*segment, score);
  return Saturate<int32_t>(double(score));
}

PlayerCompensationDefinition* PlayerCompensationProxy::GetCurrentPlayerCompensationDefinition(int32_t score) const {
  PlayerCompensationDefinition* highest = nullptr;
  // The definitions may come in any order. With thresholds 100, 500 and 900, a score of 600 gives
  // the one for 500. Of two equal thresholds, the first one found wins.
  for (PlayerCompensationDefinition* definition : definitions->GetDefinitions<PlayerCompensationDefinition>())
    if (definition->thresholdValue <= score && (!highest || definition->thresholdValue > highest->thresholdValue))
      highest = definition;
  return highest;
}

void PlayerCompensationProxy::ExecuteSaveMigration() {
  // The backup must be taken before the signal, or it would hold the cleared playfield.
  profile->Profile()->obsoletePlayfieldSegmentStatesBackup = segments->GetState();
  clearSegments->Dispatch();
}
