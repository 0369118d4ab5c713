/*
 * Names the members of the airport's states for saving, and changes a lifter's loading state.
 */
#include "states/AirportStates.h"

void AirplaneState::Describe(Members& m) {
  m("flightState", flightState);
  m("speedLevel", speedLevel);
}

void LifterState::SetLoading(LoadingState state) {
  // Setting the same state again must not restart its time, so callers may repeat the call freely.
  if (Loading == state) return;
  Loading = state;
  LoadingStateTime = 0;
}

void CargoDeliveryCarState::Describe(Members& m) {
  m("SpeedLevel", SpeedLevel);
  m("LengthLevel", LengthLevel);
}

void AirportSegmentState::Describe(Members& m) {
  SegmentPersistentState::Describe(m);
  m("ConveyorState", conveyorState);
  m("CargoDeliveryCarState", cargoDeliveryCarState);
  m("Transporters", Transporters, "AirportTransporterState");
  m("Airplanes", Airplanes, "AirplaneState");
  m("Lifters", Lifters, "LifterState");
}
