#pragma once
#include "base/Signal.h"
#include "engine/Geometry.h"
#include "playfield/cargo/IDropReceiver.h"
#include "segments/trucks/TruckModel.h"

// The place at the end of a lane where its truck is loaded. Decides what the truck takes.
class TruckLoadingSlot {
 public:
  explicit TruckLoadingSlot(bool takesAnyCargo) : takesAnyCargo(takesAnyCargo) {}

  Signal<TruckLoadingSlot&> LaneIndexChanged;
  // The player dropped a cargo: where, onto a truck of which cargo level, what, and whether it brings the full bonus.
  Signal<Vector2, int, CargoType, bool> CargoManuallyLoaded;

  TruckModel* Model() const { return truck; }  // none while it is free
  bool IsEmpty() const { return !truck; }
  bool HasParkedTruck() const { return truck && truck->ModelState() == TruckModelState::LoadingZoneParked; }
  bool HasParkedTruckFor(CargoType cargo) const { return HasParkedTruck() && truck->GetCargoType() == cargo; }

  void HandleTruck(TruckModel& arriving) {
    truck = &arriving;
    arriving.SetModelState(TruckModelState::LoadingZoneMoveToParking);
  }
  void Release() { truck = nullptr; }

  // The number on the lane, from 1; it runs on across the areas of a location.
  int LaneIndex() const { return laneIndex; }
  void SetLaneIndex(int index);

  bool TakesAnyCargo() const { return takesAnyCargo; }  // also while there is no boost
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
