#include "states/SeaPortStates.h"

void SeaPortShipState::SetShipDeliveryState(ShipDeliveryState state) {
  if (shipDeliveryState == state) return;
  shipDeliveryState = state;
  drivingStateTime = 0;
}

void SeaPortShipState::Describe(Members& m) {
  m("shipDeliveryState", shipDeliveryState);
  m("drivingStateTime", drivingStateTime);
  m("speedLevel", speedLevel);
}

void SeaPortConveyorState::Describe(Members& m) {
  m("Level", Level);
  m("Speed", Speed);
  m("WorkerNameKey", WorkerNameKey);
  m("WorkerSurnameKey", WorkerSurnameKey);
  m("MaxSpeed", MaxSpeed);
}

void SeaPortSegmentPersistentState::Describe(Members& m) {
  SegmentPersistentState::Describe(m);
  m("Ships", Ships, "SeaPortShipState");
  m("Cranes", Cranes, "CraneState");
  m("Forklifts", Forklifts, "SeaPortForkliftState");
  m("Conveyors", Conveyors, "SeaPortConveyorState");
}
