#include "segments/trucks/drones/DroneMarkable.h"

#include "segments/trucks/TruckLoadingSlotView.h"

void DroneMarkable::SetMarked() {
  isMarkedByDrone = true;
  crate->hoverEffect = 0;
}

// Sections of trucks are used again, so the crate may be on another truck each time.
void DroneMarkable::Enabled() {
  if (slot) return;  // the crate was only hidden, and is still on the same truck
  slot = Object().FindAbove<TruckLoadingSlotView>();
  if (slot) slot->AddDroneMarkable(*this);
}

// When its whole location is hidden, the crate stays on its truck and keeps its mark.
void DroneMarkable::Disabled() {
  if (slot && !Object().IsGone() && Object().FindAbove<TruckLoadingSlotView>() == slot.Get()) return;
  if (slot) slot->RemoveDroneMarkable(*this);
  slot = nullptr;
  if (!Object().IsGone()) TruckDeparted.Dispatch();  // the listeners are destroyed together with the crate
  isMarkedByDrone = false;
  crate->hoverEffect = 0;
}
