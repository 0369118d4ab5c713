/*
 * Keeps the timing, cargo and speed level of one airplane, with numbers taken from the airport's
 * configuration columns. SetFlightState restarts the clock and looks up the duration for the
 * current speed level, Update advances the clock, and the owner decides when to move on. Buying
 * speed goes through the economy, and a success is announced to the listeners of the shared
 * signal.
 */
#include "segments/airport/AirplaneModel.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyUpgradesController.h"

using enum AirportConfigType;

namespace {

constexpr float secondsForEachSale = 0.3f;
constexpr int mostCargo = 100;  // every unit has a sprite of its own

}  // namespace

// maxSpeedLevel must stay declared before speedLevel, which is built from it. The cargo size is
// held between 1 and mostCargo, so a configured 0 becomes 1 and 250 becomes 100.
AirplaneModel::AirplaneModel(const AirplaneState& saved, SegmentItem& segment,
                             const IAirPortSegmentConfiguration& columns, const AirplaneServices& shared)
    : parentSegment(segment),
      configuration(columns),
      services(shared),
      maxSpeedLevel(std::max(0, columns.GetValueMax(AirplaneSpeedCost))),
      speedLevel(saved.speedLevel, maxSpeedLevel),
      cargoMax(std::clamp(Truncate<int>(columns.GetValue(0, AirplaneCargoSize, 3)), 1, mostCargo)),
      cargoValue(Truncate(columns.GetValue(0, AirportConfigType::CargoValue, 99))) {}

// ---- The cycle

void AirplaneModel::SetFlightState(FlightState next) {
  flightState = next;
  stateTime = 0;
  // Looked up once, so a speed upgrade during a landing doesn't shorten that landing; it counts
  // from the next state on.
  stateDuration = DurationOf(next);
}

float AirplaneModel::DurationOf(FlightState phase) const {
  switch (phase) {
    case FlightState::Landing:
      return GetLandingDuration(SpeedLevel());
    case FlightState::SellingCargo:
      return secondsForEachSale;
    case FlightState::TakingOf:
      return GetTakingOfDuration(SpeedLevel());
    case FlightState::DeliveringCargo:
      return GetAbsenceDuration(SpeedLevel());
    // These states wait for an event. With a duration of 0, IsStateOver() is true at once, so it
    // can't tell whether the event has come.
    default:
      return 0;
  }
}

float AirplaneModel::GetLandingDuration(int atSpeedLevel) const {
  return float(Value(atSpeedLevel, AirplaneArriveTime, 15));
}
float AirplaneModel::GetTakingOfDuration(int atSpeedLevel) const {
  return float(Value(atSpeedLevel, AirplaneDepartTime, 3));
}
float AirplaneModel::GetAbsenceDuration(int atSpeedLevel) const {
  return float(Value(atSpeedLevel, AirplaneAbsentTime, 20));
}

CargoType AirplaneModel::UnloadCargo() {
  // Units leave in the order in which they were loaded. On an empty airplane front() would be
  // undefined, so callers must check CargoFill() first.
  const CargoType cargo = cargoFill.front();
  cargoFill.erase(cargoFill.begin());
  return cargo;
}

// ---- Its speed, for sale

int64_t AirplaneModel::GetSpeedUpgradePrice(int atSpeedLevel) const {
  return Truncate(Value(atSpeedLevel, AirplaneSpeedCost, 99));
}

ResourceDefinition* AirplaneModel::CostResource() const { return parentSegment.Definition()->mainResource; }

bool AirplaneModel::TryUpgradeSpeed() {
  if (ReachedMaxSpeedLevel()) return false;
  // The price and the analytics name both use the level before the upgrade: going from level 2 to
  // 3 costs the price at 2 and is recorded as "airplane_upgrade_level_2".
  if (!services.economy.TryPurchase(GetSpeedUpgradePrice(SpeedLevel()), CostResource(),
                                    PurchaseType::UpgradeAirplaneSpeed,
                                    fmt::format("airplane_upgrade_level_{}", SpeedLevel())))
    return false;
  ++speedLevel;
  // Sent after the level has risen, so listeners read the new speed and the next price.
  services.upgraded.Dispatch(*this);
  return true;
}

int AirplaneModel::GetAvailableUpgradesCount() const {
  return services.upgrades.GetUpgradesCountByType(AirplaneSpeedCost, configuration, SpeedLevel());
}

// ---- What it earns

float AirplaneModel::GetIdleEconomyAirplaneGains(int atSpeedLevel) const {
  return float(Value(atSpeedLevel, AirplaneIdle, 1));
}
