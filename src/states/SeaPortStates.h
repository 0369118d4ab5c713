#pragma once
#include <optional>

#include "states/SegmentStates.h"

struct SeaPortShipState {
  enum class ShipDeliveryState { WaitForDriveToHarbour, DrivingToHarbour, DockedAtHarbour, LeavingHarbour };

  ShipDeliveryState shipDeliveryState = ShipDeliveryState::WaitForDriveToHarbour;
  float drivingStateTime = 0;  // seconds in this state
  int32_t speedLevel = 0;

  // Changes the state. drivingStateTime starts again at 0 unless the state is the same.
  void SetShipDeliveryState(ShipDeliveryState state);
  void Describe(Members& m);
};

struct SeaPortForkliftState : CargoTransporterState {};

struct SeaPortConveyorState {
  int32_t Level = 0;
  int32_t Speed = 0;
  std::string WorkerNameKey;
  std::string WorkerSurnameKey;
  int32_t MaxSpeed = 0;
  void Describe(Members& m);
};

struct SeaPortSegmentPersistentState final : SegmentStateOf<SeaPortSegmentPersistentState, SegmentType::SeaPort> {
  std::optional<std::vector<SeaPortShipState>> Ships;
  std::optional<std::vector<CraneState>> Cranes;
  std::optional<std::vector<SeaPortForkliftState>> Forklifts;
  std::optional<std::vector<SeaPortConveyorState>> Conveyors{std::in_place, 1};  // a port begins with one conveyor

  void Describe(Members& m) override;
};
