/*
 * Picks the cargo for a crane to grab and the slot to carry it to. UpdateGrabbingCargo keeps a
 * chosen pair of slot and cargo while it stays valid, and UpdateMovingCargo starts from that same
 * slot, looking for another only when no truck is parked there. Initialize must come before both,
 * since they read the lanes and the belt.
 */
#include "segments/trucks/TruckLoadingOperationLogic.h"

void TruckLoadingOperationLogic::Initialize(const TruckLoadingAreaViewManager& lanes,
                                            const IConveyorViewManager& belt) {
  area = &lanes;
  conveyor = &belt;
}

// Boosted trucks take all cargo.
bool TruckLoadingOperationLogic::IsBoosted(LocationType locationType) const {
  return speedBoost->IsSpeedBoosted() || (locationType == LocationType::Generic && rainbowBoost->IsSpeedBoosted());
}

CargoMono* TruckLoadingOperationLogic::UpdateGrabbingCargo(LocationType locationType) {
  const bool isBoosted = IsBoosted(locationType);
  if (!IsTargetValid(isBoosted)) ChooseTarget(isBoosted);
  return targetCargo.Get();
}

bool TruckLoadingOperationLogic::IsTargetValid(bool isBoosted) const {
  return targetSlot && targetCargo && !targetCargo->IsPickedUp() && targetSlot->Slot().HasParkedTruck() &&
         (isBoosted || targetCargo->cargoType == targetSlot->Slot().Model()->GetCargoType());
}

// Chooses the parked truck with the lowest kind of cargo that lies on the belt. A boosted truck takes any cargo.
void TruckLoadingOperationLogic::ChooseTarget(bool isBoosted) {
  targetSlot = nullptr;
  targetCargo = nullptr;
  CargoType least = CargoType::TypeCount;
  for (TruckLoadingSlotView* view : area->SlotViews()) {
    if (!view->Slot().HasParkedTruck()) continue;
    const CargoType wanted = view->Slot().Model()->GetCargoType();
    // Equal kinds are skipped too, so the leftmost of them wins. If unboosted trucks want kinds 3,
    // 1 and 2 and the belt has all but 1, least goes from TypeCount to 3 and then to 2, because a
    // kind without cargo leaves it unchanged.
    if (wanted >= least) continue;
    CargoMono* cargo = isBoosted ? conveyor->GetCargo(false) : conveyor->GetCargo(wanted, false);
    if (!cargo) continue;
    least = wanted;
    targetSlot = view;
    targetCargo = *cargo;
  }
}

ICraneOperationLogic::Destination TruckLoadingOperationLogic::UpdateMovingCargo(CargoMono& held,
                                                                                LocationType locationType) {
  if (!targetSlot || !targetSlot->Slot().HasParkedTruck()) {
    const bool isBoosted = IsBoosted(locationType);
    targetSlot = area->GetTruckSlot([&](const TruckLoadingSlot& slot) {
      return isBoosted ? slot.HasParkedTruck() : slot.HasParkedTruckFor(held.cargoType);
    });
  }
  // The second value is true when there is no slot to go to.
  return {targetSlot, targetSlot == nullptr};
}
