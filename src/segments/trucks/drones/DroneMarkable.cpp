#include "segments/trucks/drones/DroneMarkable.h"

#include "segments/trucks/TruckLoadingSlotView.h"

void DroneMarkable::SetMarked() {
  isMarkedByDrone = true;
  crate->hoverEffect = 0;
}

// Sections of trucks are used again: each time it is another truck's.
void DroneMarkable::Enabled() {
  slot = Object().FindAbove<TruckLoadingSlotView>();
  if (slot) slot->AddDroneMarkable(*this);
}

void DroneMarkable::Disabled() {
  if (slot) slot->RemoveDroneMarkable(*this);
  slot = nullptr;
  if (!Object().IsGone()) TruckDeparted.Dispatch();  // otherwise nobody is left to be told
  isMarkedByDrone = false;
  crate->hoverEffect = 0;
}
