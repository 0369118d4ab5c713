/*
 * Moves one unit of cargo at a time through a lifter. ReceivePickapable() fills `cargo` and
 * LoadAirplane() empties it; Update() notices either change and enters the next state. The usual
 * round is waiting, sliding in, rising (Loading), sliding out, dispatching and coming down, and
 * cargo from the player's hand skips the sliding in. All timed movements last equally long at a
 * given speed level.
 */
#include "segments/airport/LifterModel.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/airport/AffordableLevels.h"

using enum AirportConfigType;
using enum LifterState::LoadingState;

// `maxSpeedLevel` must stay declared before `speedLevel`, because members are initialized in the
// order of declaration and the second uses the first.
LifterModel::LifterModel(const LifterState& saved, SegmentItem& segment, const IAirPortSegmentConfiguration& columns,
                         IEconomyController& economyController)
    : parentSegment(segment),
      configuration(columns),
      economy(economyController),
      maxSpeedLevel(std::max(0, columns.GetValueMax(LifterCargoLoadingCost))),
      speedLevel(saved.SpeedLevel, maxSpeedLevel) {}

// ---- The cycle

void LifterModel::Enter(LoadingState next) {
  state.SetLoading(next);
  const bool isTimed = next != WaitingForCargo && next != DispatchingCargo;
  stateDuration = isTimed ? GetCargoLoadingTime(SpeedLevel()) : 0;
  // Sent for every way into Loading, so also for cargo dropped by hand and for a lift that turns
  // round in Lower().
  if (next == Loading) cargoRecievingProcessCompleted.Dispatch();
}

void LifterModel::Update(float seconds) {
  state.LoadingStateTime += seconds;
  switch (state.Loading) {
    case WaitingForCargo:
      if (IsFull()) Enter(loadedManualy ? Loading : SlidingCargoIn);
      return;
    case SlidingCargoIn:
      if (IsStateOver()) Enter(Loading);
      return;
    case SlidingCargoOut:
      if (IsStateOver()) Enter(DispatchingCargo);
      return;
    case DispatchingCargo:
      if (!IsFull()) Enter(ResettingLift);
      return;
    case ResettingLift:
      return Lower();
    case Loading:  // ends when an airplane wants the cargo
      return;
  }
}

// A lifter that gets cargo on its way down turns round where it is.
void LifterModel::Lower() {
  // The check also keeps a duration of 0 out of the division. After 1 of 4 seconds, 0.75 of the
  // way down is left, so the rise starts at 3 of 4 seconds and needs just 1 more.
  const float wayLeft = IsStateOver() ? 0 : 1 - StateTime() / stateDuration;
  if (IsFull()) {
    Enter(Loading);
    state.LoadingStateTime = stateDuration * wayLeft;
  } else if (IsStateOver()) {
    Enter(WaitingForCargo);
  }
}

// Doesn't check for room: callers must ask first, or the kind already held is overwritten. The
// hand and the kind are read, and the signal sent, before Consume(), because listeners still need
// the object as it was.
void LifterModel::ReceivePickapable(CargoMono& received) {
  loadedManualy = received.IsPickedUp() && received.GetPickUpType() == PickUpType::Player;
  cargo = received.cargoType;
  CargoReceived.Dispatch(received);
  received.Consume();
}

CargoType LifterModel::LoadAirplane() {
  // Taking the kind empties the lifter, so a further call returns None and the next Update()
  // starts the way down.
  if (state.Loading == DispatchingCargo) return std::exchange(cargo, CargoType::None);
  if (state.Loading == Loading && IsStateOver()) Enter(SlidingCargoOut);
  return CargoType::None;
}

// ---- Its speed, for sale

float LifterModel::GetCargoLoadingTime(int level) const {
  return float(configuration.GetValue(level, LifterCargoLoadingTime, 1));
}

int64_t LifterModel::GetSpeedUpgradePrice(int level) const {
  return Truncate(configuration.GetValue(level, LifterCargoLoadingCost, 99));
}

ResourceDefinition* LifterModel::CostResource() const { return parentSegment.Definition()->mainResource; }

bool LifterModel::TryUpgradeSpeed() {
  if (ReachMaxSpeedLevel()) return false;
  if (!economy.TryPurchase(GetSpeedUpgradePrice(SpeedLevel()), CostResource(), PurchaseType::UpgradeAirportLifterSpeed,
                           fmt::format("airport_lifter_speed_level_{}", SpeedLevel())))
    return false;
  ++speedLevel;
  return true;
}

int LifterModel::AvailableUpgradesCount() const {
  return CountAffordableLevels(economy, configuration, LifterCargoLoadingCost, SpeedLevel());
}
