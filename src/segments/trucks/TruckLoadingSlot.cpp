/*
 * Announces changed lane numbers, and turns a dropped object into cargo on the truck only when a
 * truck is there, the kind is accepted and loading succeeds.
 */
#include "segments/trucks/TruckLoadingSlot.h"

#include "playfield/cargo/CargoMono.h"

void TruckLoadingSlot::SetLaneIndex(int index) {
  if (index == laneIndex) return;
  laneIndex = index;
  LaneIndexChanged.Dispatch(*this);
}

void TruckPurchasableLane::SetLaneNumber(int number) {
  if (number == laneNumber) return;
  laneNumber = number;
  LaneIndexChanged.Dispatch(*this);
}

bool TruckLoadingSlot::TryReceive(IPickUpable& object, DropType dropType) {
  auto* cargo = dynamic_cast<CargoMono*>(&object);
  if (!truck || !cargo || cargo->IsGone()) return false;
  const bool matches = truck->IsBoosted() || cargo->cargoType == truck->GetCargoType();
  if (!matches && !takesAnyCargo) return false;
  if (!truck->TryLoadCargo(cargo->cargoType)) return false;

  // Kind and place are read before Consume, as the cargo is used up by then but the signal below
  // still needs both.
  const CargoType kind = cargo->cargoType;
  const Vector2 place = cargo->Position();
  cargo->Consume();
  if (truck->IsFull()) truck->SetModelState(TruckModelState::LoadingZoneLeaving);
  if (dropType == DropType::Manual) CargoManuallyLoaded.Dispatch(place, truck->CargoLevel(), kind, matches);
  return true;
}
