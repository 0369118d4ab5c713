/*
 * Lists the saved fields of a train and its station for `Members`, restarts the state timer when a
 * train's state changes, and trims surplus cranes after loading.
 */
#include "states/TrainStates.h"

void TrainState::SetDrivingState(DrivingState state) {
  if (drivingState == state) return;
  drivingState = state;
  drivingStateTime = 0;
}

void TrainState::Describe(Members& m) {
  m("drivingState", drivingState);
  m("drivingStateTime", drivingStateTime);
  m("speedLevel", speedLevel);
  m("cargoLevel", cargoLevel);
  m("cargoType", cargoType);
  m("DriverSkinKey", DriverSkinKey);
}

void TrainSegmentPersistentState::ValidateState() {
  // A missing list stays missing, and a shorter one isn't filled up.
  if (craneStates && craneStates->size() > 2) craneStates->resize(2);
}

void TrainSegmentPersistentState::Describe(Members& m) {
  SegmentPersistentState::Describe(m);
  m("trainStates", trainStates, "TrainState");
  m("craneStates", craneStates, "CraneState");
  m("conveyorState", conveyorState);
}
