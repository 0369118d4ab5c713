#include "segments/train/TrainSlot.h"

#include "playfield/cargo/CargoMono.h"

bool TrainSlot::TryReceive(IPickUpable& object) {
  auto* cargo = dynamic_cast<CargoMono*>(&object);
  if (!train || !train->IsAtStation() || !cargo || cargo->IsGone()) return false;
  if (cargo->cargoType != train->GetCargoType() && !train->IsBoosted()) return false;
  if (!train->TryLoadCargo()) return false;

  const CargoType kind = cargo->cargoType;
  const Vector2 place = cargo->Position();
  const bool isByHand = cargo->GetPickUpType() == PickUpType::Player;
  cargo->Consume();
  CargoLoaded.Dispatch(place, train->CargoLevel(), kind, train->IsFull(), isByHand);
  return true;
}
