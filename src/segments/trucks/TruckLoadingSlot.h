#pragma once
#include "base/Signal.h"
#include "engine/Geometry.h"
#include "playfield/cargo/IDropReceiver.h"
#include "segments/trucks/TruckModel.h"

// The place at the end of a lane where a truck is loaded. Decides which cargo the truck takes.
class TruckLoadingSlot {
 public:
  explicit TruckLoadingSlot(bool takesAnyCargo) : takesAnyCargo(takesAnyCargo) {}

  Signal<TruckLoadingSlot&> LaneIndexChanged;
  // The player dropped a cargo on the truck. Carries the place, the truck's cargo level, the kind of cargo, and whether
  // it brings the full bonus.
  Signal<Vector2, int, CargoType, bool> CargoManuallyLoaded;

  TruckModel* Model() const { return truck; }  // null while the slot is free
  bool IsEmpty() const { return !truck; }
  bool HasParkedTruck() const { return truck && truck->ModelState() == TruckModelState::LoadingZoneParked; }
  bool HasParkedTruckFor(CargoType cargo) const { return HasParkedTruck() && truck->GetCargoType() == cargo; }

  void HandleTruck(TruckModel& arriving) {
    truck = &arriving;
    arriving.SetModelState(TruckModelState::LoadingZoneMoveToParking);
  }
  void Release() { truck = nullptr; }

  // The number that is written on the lane, from 1. Lanes are numbered across all areas of a location.
  int LaneIndex() const { return laneIndex; }
  void SetLaneIndex(int index);

  bool TakesAnyCargo() const { return takesAnyCargo; }  // even without a boost
  bool TryReceive(IPickUpable& object, DropType dropType);

 private:
  TruckModel* truck = nullptr;
  const bool takesAnyCargo;
  int laneIndex = 0;
};

// A lane that is not bought yet.
class TruckPurchasableLane {
 public:
  Signal<TruckPurchasableLane&> LaneIndexChanged;

  int LaneNumber() const { return laneNumber; }
  void SetLaneNumber(int number);
  bool isFirst = false;  // the next one to buy

 private:
  int laneNumber = 0;
};
