#include "segments/train/TrainLoadingOperationLogic.h"

#include <cmath>

namespace {

// Heights that a crane reaches, in the world
constexpr float operationZoneMin = -2;
constexpr float operationZoneMax = 3;

bool IsReachable(const TrainSlotView& lane, int place) {
  if (!lane.IsParked() || place >= lane.Train().CargoPlaces()) return false;
  const float height = lane.Train().PositionOf(place).y;
  return height >= operationZoneMin && height <= operationZoneMax;
}

bool HasReachablePlace(const TrainSlotView& lane) {
  for (int place = 0; place < lane.Train().CargoPlaces(); ++place)
    if (IsReachable(lane, place)) return true;
  return false;
}

}  // namespace

void TrainLoadingOperationLogic::Initialize(const Lanes& shownLanes, const IConveyorViewManager& belt) {
  lanes = &shownLanes;
  conveyor = &belt;
}

// Boosted trains take all cargo.
bool TrainLoadingOperationLogic::Takes(const TrainSlotView& lane, CargoType cargo) const {
  return IsBoosted() || lane.Slot().cargoType == cargo;
}

CargoMono* TrainLoadingOperationLogic::UpdateGrabbingCargo(LocationType) {
  for (const TrainSlotView* lane : *lanes) {
    if (!HasReachablePlace(*lane)) continue;
    if (CargoMono* cargo = IsBoosted() ? conveyor->GetCargo(false) : conveyor->GetCargo(lane->Slot().cargoType, false))
      return cargo;
  }
  return nullptr;
}

ICraneOperationLogic::Destination TrainLoadingOperationLogic::UpdateMovingCargo(CargoMono& held, LocationType) {
  if (target.lane && (!IsReachable(*target.lane, target.place) || !Takes(*target.lane, held.cargoType)))
    target.lane = nullptr;
  if (!target.lane) ChooseTarget(held);
  if (!target.lane) return {nullptr, true};
  return {&target, false};
}

// Whether cargo stands there already does not matter: the train takes it to a free place.
void TrainLoadingOperationLogic::ChooseTarget(const CargoMono& held) {
  for (TrainSlotView* lane : *lanes) {
    float least = 0;
    for (int place = 0; place < lane->Train().CargoPlaces(); ++place) {
      if (!IsReachable(*lane, place) || !Takes(*lane, held.cargoType)) continue;
      const float distance = std::abs(lane->Train().PositionOf(place).y - held.Position().y);
      if (target.lane && distance >= least) continue;
      target.lane = lane;
      target.place = place;
      least = distance;
    }
    if (target.lane) return;
  }
}
