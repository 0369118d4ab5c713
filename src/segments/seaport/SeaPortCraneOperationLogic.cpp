/*
 * Chooses what the crane grabs and where it drops it, and keeps both choices between calls while
 * they still hold.
 */
#include "segments/seaport/SeaPortCraneOperationLogic.h"

SeaPortCargoDropZoneSlot* SeaPortCraneOperationLogic::UpdateSlot() {
  if (!targetSlot || targetSlot->cargo) targetSlot = zone.GetFreeCargoDropSlot(crane);
  return targetSlot;
}

// Cargo is fetched only when there is a free slot for it.
CargoMono* SeaPortCraneOperationLogic::UpdateGrabbingCargo(LocationType) {
  if (!UpdateSlot()) return nullptr;
  // Chooses anew once the cargo is gone, was picked up, or is no longer on the ship.
  if (!targetCargo || targetCargo->IsPickedUp() || !zone.IsOnShip(*targetCargo))
    targetCargo = zone.GetUnhandledCargo(crane);
  return targetCargo.Get();
}

ICraneOperationLogic::Destination SeaPortCraneOperationLogic::UpdateMovingCargo(CargoMono&, LocationType) {
  SeaPortCargoDropZoneSlot* slot = UpdateSlot();
  return {slot, slot == nullptr};
}
