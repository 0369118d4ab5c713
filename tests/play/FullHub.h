#pragma once
#include <filesystem>

#include "Island.h"
#include "configuration/SegmentTables.h"
#include "engine/Base64.h"
#include "engine/Files.h"
#include "playfield/SegmentLayout.h"
#include "profile/ProfileSerializer.h"
#include "states/AirportStates.h"
#include "states/BuildingStates.h"
#include "states/PlayerProfile.h"
#include "states/SeaPortStates.h"
#include "states/TrainStates.h"
#include "states/TruckStates.h"

// Keeps adverts from greeting the player: the event counts as announced, the membership's advert as seen for a hundred
// years, and all bundles as bought.
inline void ForgoAdverts(PlayerProfile& profile) {
  constexpr int64_t century = int64_t(36525) * 86400 * IClock::ticksPerSecond;
  const auto mark = [&](std::string name) {
    MetricState& seen = profile.metricStates.emplace_back();
    seen.Name = std::move(name);
    seen.CreatedTicks = profile.creationTimestamp.UtcTicks() + century;
  };
  mark("Subscription.Show.Automatically.FirstTime");
  mark("Subscription.Show.Automatically.Number1");
  mark("special.event.quest.tropical.enter.location");
  for (int bundle = 1; bundle <= 6; ++bundle) mark("tollbrook.special.bundle0" + std::to_string(bundle));
  if (profile.specialEventStates)
    for (SpecialEventState& event : *profile.specialEventStates) event.Announced = true;
}

inline void SaveProfile(const std::filesystem::path& data, PlayerProfile& profile, bool hasSeenAdverts = true) {
  if (hasSeenAdverts) ForgoAdverts(profile);
  Files files(data);
  files.CreateFolder("Profile");
  files.Write("Profile/PlayerProfile.zrs", ToBase64(ProfileSerializer::Serialize(profile)));
}

// Returns a truck area with all levels, a crane and a belt. `hasDrone` adds a drone.
inline std::unique_ptr<SegmentPersistentState> FullTruckArea(int lanes, bool hasDrone = false) {
  auto state = std::make_unique<TruckLoadingAreaPersistentState>();
  state->laneCount = lanes;
  state->craneState.unlocked = true;
  state->craneState.speedLevel = 99;  // the highest there is
  state->conveyorState.speed = state->conveyorState.maxSpeed = 99;
  if (hasDrone) state->droneState = DroneState{99};
  state->truckStates.emplace();
  for (int lane = 0; lane < lanes; ++lane) {
    TruckState truck;
    truck.state = TruckModelState::ReturnedFromDelivery;
    truck.cargoLevel = 99;
    truck.speedLevel = 99;
    truck.LaneIndexState.emplace().LaneIndex = lane;
    state->truckStates->push_back(truck);
  }
  return state;
}

// Returns a full truck area of the event's island. `area` counts from 0.
inline std::unique_ptr<SegmentPersistentState> IslandArea(int area, int lanes) {
  auto state = FullTruckArea(lanes, true);
  auto& trucks = *static_cast<TruckLoadingAreaPersistentState&>(*state).truckStates;
  const auto kinds = CargoTypesOf(area, 0, LocationType::Event);
  for (size_t lane = 0; lane < trucks.size(); ++lane) trucks[lane].cargoType = kinds[lane % kinds.size()];
  return state;
}

// A port with all ships, cranes and forklifts, at their highest levels.
inline std::unique_ptr<SegmentPersistentState> FullPort() {
  auto state = std::make_unique<SeaPortSegmentPersistentState>();
  SeaPortShipState ship;
  ship.speedLevel = 11;  // the highest there is
  state->Ships.emplace(4, ship);
  state->Cranes.emplace(2, CraneState{.unlocked = true, .speedLevel = 99});
  state->Forklifts.emplace(4, SeaPortForkliftState{{99}});
  state->Conveyors->front().MaxSpeed = 99;
  return state;
}

inline std::unique_ptr<SegmentPersistentState> FullTrainStation() {
  auto state = std::make_unique<TrainSegmentPersistentState>();
  TrainState train;
  train.speedLevel = 10;  // the highest levels
  train.cargoLevel = 7;
  state->trainStates.emplace(3, train);
  CraneState crane;
  crane.unlocked = true;
  crane.speedLevel = 99;
  state->craneStates.emplace(2, crane);
  state->conveyorState = ConveyorState{99, 99};
  return state;
}

// An airport with all airplanes, transporters and carts, at their highest levels.
inline std::unique_ptr<SegmentPersistentState> FullAirport() {
  auto state = std::make_unique<AirportSegmentState>();
  AirplaneState airplane;
  airplane.speedLevel = 11;  // the highest there is
  state->Airplanes.emplace(4, airplane);
  LifterState lifter;
  lifter.SpeedLevel = 9;
  state->Lifters.emplace(3, lifter);
  state->Transporters.emplace(3, AirportTransporterState{{9}});
  state->cargoDeliveryCarState = CargoDeliveryCarState{9, 5};
  return state;
}

template <class State>
std::unique_ptr<SegmentPersistentState> FullBuilding(SegmentType line) {
  auto state = std::make_unique<State>();
  state->buildingState = BuildingState::Active;
  state->level = 10;  // the highest there is
  state->ContextType = line;
  return state;
}

inline std::unique_ptr<SegmentPersistentState> FullSegment(const SegmentLayoutInstruction& place, int lanes) {
  switch (place.segmentType) {
    case SegmentType::TruckLoadingArea:
      return FullTruckArea(lanes, true);
    case SegmentType::SeaPort:
      return FullPort();
    case SegmentType::TrainStation:
      return FullTrainStation();
    case SegmentType::Airport:
      return FullAirport();
    case SegmentType::RestaurantBuilding:
      return FullBuilding<RestaurantBuildingSegmentPersistentState>(place.context);
    case SegmentType::Hotel:
      return FullBuilding<HotelSegmentPersistentState>(place.context);
    case SegmentType::Bank:
      return FullBuilding<BankSegmentPersistentState>(place.context);
    default:
      return nullptr;
  }
}

// Gives the lanes of each area its types of cargo in turn. All areas must be at the same location.
inline void DealOutCargo(const SegmentStates& segments) {
  int area = 0;
  for (const auto& segment : segments)
    if (auto* trucks = dynamic_cast<TruckLoadingAreaPersistentState*>(segment.get())) {
      const auto kinds = CargoTypesOf(area++, trucks->LocationIndex, LocationType::Generic);
      for (size_t lane = 0; lane < trucks->truckStates->size(); ++lane)
        (*trucks->truckStates)[lane].cargoType = kinds[lane % kinds.size()];
    }
}

// Returns a profile with everything that can stand at a location, or with only the first `segments` of it.
inline PlayerProfile FullHub(int64_t now, int location = 3, int lanes = 5, size_t segments = 100,
                             TutorialState tutorial = TutorialState::Completed) {
  PlayerProfile profile =
      CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green, "bench", now);
  profile.tutorialState = tutorial;
  profile.playfieldSegmentStates.clear();
  const LayoutInstructions places = BuildLayoutInstructions(LocationType::Generic, true);
  for (const SegmentLayoutInstruction& place : places[size_t(location)])
    if (auto state = FullSegment(place, lanes); state && profile.playfieldSegmentStates.size() < segments) {
      state->LocationIndex = location;
      profile.playfieldSegmentStates.push_back(std::move(state));
    }
  DealOutCargo(profile.playfieldSegmentStates);
  profile.specialEventStates = {RunningEvent(now)};
  return profile;
}

inline void SaveFullHub(const std::filesystem::path& data, int64_t now, int location = 3, int lanes = 5,
                        size_t segments = 100, TutorialState tutorial = TutorialState::Completed) {
  PlayerProfile profile = FullHub(now, location, lanes, segments, tutorial);
  SaveProfile(data, profile);
}
