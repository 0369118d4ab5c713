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

// Chooses cargo for the train that has been parked longest, of the trains for which the belt has cargo.
CargoMono* TrainLoadingOperationLogic::UpdateGrabbingCargo(LocationType) {
  CargoMono* chosen = nullptr;
  float longest = -1;
  for (const TrainSlotView* lane : *lanes) {
    if (lane->ParkedTime() <= longest || !HasReachablePlace(*lane)) continue;
    CargoMono* cargo = IsBoosted() ? conveyor->GetCargo(false) : conveyor->GetCargo(lane->Slot().cargoType, false);
    if (!cargo) continue;
    chosen = cargo;
    longest = lane->ParkedTime();
  }
  return chosen;
}

ICraneOperationLogic::Destination TrainLoadingOperationLogic::UpdateMovingCargo(CargoMono& held, LocationType) {
  if (target.lane && (!IsReachable(*target.lane, target.place) || !Takes(*target.lane, held.cargoType)))
    target.lane = nullptr;
  if (!target.lane) ChooseTarget(held);
  if (!target.lane) return {nullptr, true};
  return {&target, false};
}

// The chosen place may already hold cargo: the train moves new cargo to a free place.
void TrainLoadingOperationLogic::ChooseTarget(const CargoMono& held) {
  for (TrainSlotView* lane : *lanes)
    if (Takes(*lane, held.cargoType) && HasReachablePlace(*lane) &&
        (!target.lane || lane->ParkedTime() > target.lane->ParkedTime()))
      target.lane = lane;
  if (!target.lane) return;
  const TrainView& train = target.lane->Train();
  float least = INFINITY;
  for (int place = 0; place < train.CargoPlaces(); ++place) {
    const float distance = std::abs(train.PositionOf(place).y - held.Position().y);
    if (!IsReachable(*target.lane, place) || distance >= least) continue;
    target.place = place;
    least = distance;
  }
}
