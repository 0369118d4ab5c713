#include "segments/trucks/drones/DroneMarkable.h"

#include "segments/trucks/TruckLoadingSlotView.h"

void DroneMarkable::SetMarked() {
  isMarkedByDrone = true;
  crate->hoverEffect = 0;
}

// Sections of trucks are used again: each time it is another truck's.
void DroneMarkable::Enabled() {
  if (slot) return;  // it was only out of sight
  slot = Object().FindAbove<TruckLoadingSlotView>();
  if (slot) slot->AddDroneMarkable(*this);
}

// With its whole location it merely goes out of sight, and all stays as it is.
void DroneMarkable::Disabled() {
  if (slot && !Object().IsGone() && Object().FindAbove<TruckLoadingSlotView>() == slot.Get()) return;
  if (slot) slot->RemoveDroneMarkable(*this);
  slot = nullptr;
  if (!Object().IsGone()) TruckDeparted.Dispatch();  // otherwise nobody is left to be told
  isMarkedByDrone = false;
  crate->hoverEffect = 0;
}
