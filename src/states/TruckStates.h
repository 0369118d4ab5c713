#pragma once
#include <optional>

#include "states/SegmentStates.h"

struct TruckLaneIndexState {
  int32_t LaneIndex = 0;
  void Describe(Members& m) { m("LaneIndex", LaneIndex); }
};

struct TruckState {
  TruckModelState state = TruckModelState::None;
  CargoType cargoType = CargoType::None;
  int32_t cargoLevel = 0;
  int32_t speedLevel = 0;
  int32_t cargoFill = 0;  // units on board
  std::string DriverNameKey;
  std::string DriverSurnameKey;
  std::string DriverSkinKey;
  std::optional<TruckLaneIndexState> LaneIndexState;  // when missing, the truck's place in the list is its lane
  void Describe(Members& m);
};

// The countdown of a drone's boost: 1 at its start, 0 when it has run out.
struct TimerProcessState {
  double NormalizedTime = 0;
  void Describe(Members& m) { m("NormalizedTime", NormalizedTime); }
};

struct DroneState {
  int32_t SpeedLevel = 0;
  TimerProcessState BoostProcess;
  void Describe(Members& m);
};

struct TruckLoadingAreaPersistentState final
    : SegmentStateOf<TruckLoadingAreaPersistentState, SegmentType::TruckLoadingArea> {
  int32_t laneCount = 0;
  ConveyorState conveyorState;
  CraneState craneState;
  bool progressionCompleted = false;
  std::optional<std::vector<TruckState>> truckStates;
  std::optional<DroneState> droneState;

  // Returns an area that has one lane, with a truck that is back from a delivery.
  static std::unique_ptr<TruckLoadingAreaPersistentState> CreateNewPlayerInitial(int locationIndex,
                                                                                 CargoType cargoType);
  static std::unique_ptr<TruckLoadingAreaPersistentState> CreateFruitEventInitial();
  void Describe(Members& m) override;
};
