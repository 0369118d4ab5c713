#pragma once
#include <optional>

#include "states/SegmentStates.h"

enum class FlightState { Waiting, Landing, CargoLoading, SellingCargo, TakingOf, DeliveringCargo };

struct AirplaneState {
  FlightState flightState = FlightState::Waiting;
  int32_t speedLevel = 0;
  void Describe(Members& m);
};

// Only the speed level is saved: a lifter starts each session waiting for cargo.
struct LifterState {
  enum class LoadingState {
    WaitingForCargo,
    Loading,
    DispatchingCargo,
    ResettingLift,
    SlidingCargoIn,
    SlidingCargoOut
  };

  LoadingState Loading = LoadingState::WaitingForCargo;
  float LoadingStateTime = 0;  // seconds in this state
  int32_t SpeedLevel = 0;

  // Changes the state. LoadingStateTime starts again at 0 unless the state is the same.
  void SetLoading(LoadingState state);
  void Describe(Members& m) { m("SpeedLevel", SpeedLevel); }
};

enum class ParkingMovementSate { None, Arriving, Parked, Leaving, Absence };

// A delivery car's saved levels. The car's movement isn't saved.
struct CargoDeliveryCarState {
  int32_t SpeedLevel = 0;
  int32_t LengthLevel = 0;
  ParkingMovementSate ParkingMovementState = ParkingMovementSate::None;
  void Describe(Members& m);
};

struct AirportTransporterState : CargoTransporterState {};

struct AirportSegmentState final : SegmentStateOf<AirportSegmentState, SegmentType::Airport> {
  std::optional<ConveyorState> conveyorState;  // from old files; kept but not used
  std::optional<CargoDeliveryCarState> cargoDeliveryCarState;
  std::optional<std::vector<AirportTransporterState>> Transporters;
  std::optional<std::vector<AirplaneState>> Airplanes;
  std::optional<std::vector<LifterState>> Lifters;

  void Describe(Members& m) override;
};
