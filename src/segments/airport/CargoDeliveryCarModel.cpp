/*
 * Runs the delivery car's cycle and sells its speed and cart levels. Update() counts the time in
 * the current state and moves on through Enter(), which also fixes how long the new state lasts.
 * Cargo is created just before the car starts to arrive, so it rides in on the carts. Initialize()
 * has to come before SetState(), which needs the highest levels found there, and nothing moves
 * until Unlock().
 */
#include "segments/airport/CargoDeliveryCarModel.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/airport/AffordableLevels.h"

using enum CargoDeliveryCarConfigType;
using enum ParkingMovementSate;

namespace {

const Vector3 farOff{-100, -100};
constexpr int mostCarts = 100;

}  // namespace

void CargoDeliveryCarModel::Initialize(SegmentItem& segment, const ICargoDeliveryCarConfiguration& columns,
                                       std::span<const CargoType> kindsOfCargo) {
  parentSegment = &segment;
  configuration = &columns;
  // Only a view of the caller's array is kept, so that array must outlive the model. ResetCargos()
  // picks from it, so it must not be empty while the car has carts.
  cargoTypes = kindsOfCargo;
  maxSpeed = std::max(0, columns.GetValueMax(CarSpeedUpgradeCost));
  maxLength = std::max(0, columns.GetValueMax(CarLengthUpgradeCost));
}

void CargoDeliveryCarModel::SetState(const CargoDeliveryCarState& saved) {
  speedLevel = {saved.SpeedLevel, maxSpeed};
  lengthLevel = {saved.LengthLevel, maxLength};
}

// ---- The cycle

void CargoDeliveryCarModel::Update(float seconds) {
  if (isLocked) return;
  stateTime += seconds;
  const auto isLoaded = [](const Handle<CargoMono>& cargo) { return bool(cargo); };
  // A parked car waits for its last cart to be emptied, however long that takes; the other states
  // wait for their time. In None the duration is still 0, so the first update after Unlock() sends
  // the car off.
  if (IsParked() ? std::any_of(carts.begin(), carts.end(), isLoaded) : stateTime < stateDuration) return;
  switch (movement) {
    case None:
    case Absence:
      ResetCargos();
      return Enter(Arriving);
    case Arriving:
      return Enter(Parked);
    case Parked:
      return Enter(Leaving);
    case Leaving:
      return Enter(Absence);
  }
}

void CargoDeliveryCarModel::Enter(ParkingMovementSate next) {
  movement = next;
  stateTime = 0;
  // The duration is read once, on entry. A speed level bought during a trip therefore counts from
  // the next state on.
  stateDuration = DurationOf(next);
}

float CargoDeliveryCarModel::DurationOf(ParkingMovementSate phase) const {
  const auto seconds = [this](CargoDeliveryCarConfigType type) {
    return float(configuration->GetValue(SpeedLevel(), type, 5));
  };
  switch (phase) {
    case Arriving:
      return GetArrivingDuration(SpeedLevel());
    case Leaving:
      return seconds(CarLeavingParkingDuration);
    case Absence:
      return seconds(CarAbsenceParkingDuration);
    default:
      return 0;
  }
}

void CargoDeliveryCarModel::ResetCargos() {
  // The number of carts changes only here. Until then, CargoAt() returns nullptr for a cart bought
  // during the trip.
  carts.resize(size_t(CarLength()));
  for (Handle<CargoMono>& cart : carts) {
    const CargoType kind = cargoTypes[size_t(random->Int(0, int64_t(cargoTypes.size())))];
    CargoMono* cargo =
        cargoManager->GetNewCargo(kind, configuration->LocationIndex(), configuration->GetLocationType(), false);
    // Assigned even when no cargo could be created, so the cart doesn't keep its old handle. Such
    // a cart counts as empty and doesn't hold up a parked car.
    cart = cargo;
    if (!cargo) continue;
    cargo->segmentType = SegmentType::Airport;
    cargo->attachedToHandler = true;
    cargo->SetRestPosition(farOff);
    // Sent last, because the listener sets a rest position of its own, which must replace the
    // far-off one.
    CargoCreated.Dispatch(*cargo);
  }
}

// ---- Speed and carts, for sale

ResourceDefinition* CargoDeliveryCarModel::CostResource() const { return parentSegment->Definition()->mainResource; }

int64_t CargoDeliveryCarModel::GetSpeedUpgradeCost(int level) const {
  return Truncate(configuration->GetValue(level, CarSpeedUpgradeCost, 999));
}
int64_t CargoDeliveryCarModel::GetLengthUpgradeCost(int level) const {
  return Truncate(configuration->GetValue(level, CarLengthUpgradeCost, 999));
}
float CargoDeliveryCarModel::GetArrivingDuration(int atSpeedLevel) const {
  return float(configuration->GetValue(atSpeedLevel, CarArrivingAtParkingDuration, 5));
}
int CargoDeliveryCarModel::GetLength(int atLengthLevel) const {
  const double carts = configuration->GetValue(atLengthLevel, CargoDeliveryCarConfigType::CarLength, 1);
  // Bounds both the cart list and the number of carts the view clones: -3 becomes 0, and 250
  // becomes 100.
  return std::clamp(Truncate<int>(carts), 0, mostCarts);
}

bool CargoDeliveryCarModel::TryPurchaseSpeedLevel() {
  if (MaxSpeedLevelReached()) return false;
  // The price is listed under the level the car has now, so going from level 2 to 3 costs the
  // price of level 2. A refused payment leaves the level as it was.
  if (!economy->TryPurchase(GetSpeedUpgradeCost(SpeedLevel()), CostResource(),
                            PurchaseType::UpgradeCargoDeliveryCarSpeed,
                            fmt::format("airport_cargoDelivery_speed_level_{}", SpeedLevel())))
    return false;
  ++speedLevel;
  return true;
}

// The new cart is there at once, but gets its first cargo on the car's next trip.
bool CargoDeliveryCarModel::TryPurchaseCargoCart() {
  if (MaxLengthLevelReached()) return false;
  if (!economy->TryPurchase(GetLengthUpgradeCost(LengthLevel()), CostResource(),
                            PurchaseType::UpgradeCargoDeliveryCarLength,
                            fmt::format("airport_cargoDelivery_capacity_level_{}", LengthLevel())))
    return false;
  ++lengthLevel;
  return true;
}

int CargoDeliveryCarModel::AvailableUpgradesCount() const {
  return CountAffordableLevels(*economy, *configuration, CarSpeedUpgradeCost, SpeedLevel()) +
         CountAffordableLevels(*economy, *configuration, CarLengthUpgradeCost, LengthLevel());
}
