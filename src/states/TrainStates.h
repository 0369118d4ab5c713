#pragma once
#include <optional>

#include "states/SegmentStates.h"

struct TrainState {
  enum class DrivingState { ReturnedFromDelivery, MovingTroughTrainStation, DrivingCargo };

  DrivingState drivingState = DrivingState::ReturnedFromDelivery;
  float drivingStateTime = 0;  // seconds in this state
  int32_t speedLevel = 0;
  int32_t cargoLevel = 0;
  CargoType cargoType = CargoType::None;
  std::string DriverSkinKey;

  // Changes the state. drivingStateTime starts again at 0 unless the state is the same.
  void SetDrivingState(DrivingState state);
  void Describe(Members& m);
};

struct TrainSegmentPersistentState final : SegmentStateOf<TrainSegmentPersistentState, SegmentType::TrainStation> {
  std::optional<std::vector<TrainState>> trainStates;
  std::optional<std::vector<CraneState>> craneStates;
  std::optional<ConveyorState> conveyorState;

  void ValidateState() override;  // removes cranes after the second: a station has two
  void Describe(Members& m) override;
};

// A kind of station that only early versions had. It is removed when a profile is validated.
struct TrainYardSegmentPersistentState final
    : SegmentStateOf<TrainYardSegmentPersistentState, SegmentType::TrainStation> {};
