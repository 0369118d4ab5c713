/*
 * Names the saved fields of trucks, drones and their loading area, and builds the area that a new
 * player or the fruit event begins with.
 */
#include "states/TruckStates.h"

void TruckState::Describe(Members& m) {
  m("state", state);
  m("cargoType", cargoType);
  m("cargoLevel", cargoLevel);
  m("speedLevel", speedLevel);
  m("cargoFill", cargoFill);
  m("DriverNameKey", DriverNameKey);
  m("DriverSurnameKey", DriverSurnameKey);
  m("DriverSkinKey", DriverSkinKey);
  m("LaneIndexState", LaneIndexState);
}

void DroneState::Describe(Members& m) {
  m("SpeedLevel", SpeedLevel);
  m("BoostProcess", BoostProcess);
}

void TruckLoadingAreaPersistentState::Describe(Members& m) {
  // The base adds LocationIndex; without this call the area's location would be missing from the
  // fields.
  SegmentPersistentState::Describe(m);
  m("laneCount", laneCount);
  m("conveyorState", conveyorState);
  m("craneState", craneState);
  m("progressionCompleted", progressionCompleted);
  m("truckStates", truckStates, "TruckState");
  m("droneState", droneState);
}

std::unique_ptr<TruckLoadingAreaPersistentState> TruckLoadingAreaPersistentState::CreateNewPlayerInitial(
    int locationIndex, CargoType cargoType) {
  auto area = std::make_unique<TruckLoadingAreaPersistentState>();
  area->LocationIndex = locationIndex;
  area->laneCount = 1;
  TruckState truck;
  truck.state = TruckModelState::ReturnedFromDelivery;
  truck.cargoType = cargoType;
  // Sets lane 0 explicitly, so the lane doesn't depend on the truck's place in the list.
  truck.LaneIndexState.emplace();
  // One truck matches the single lane. droneState stays missing.
  area->truckStates = {truck};
  return area;
}

std::unique_ptr<TruckLoadingAreaPersistentState> TruckLoadingAreaPersistentState::CreateFruitEventInitial() {
  return CreateNewPlayerInitial(0, CargoType::Strawberry);
}
