/*
 * Turns the level of a vehicle into speeds and prices from the configuration columns, and sells
 * the next level. The base speeds are kept in a cache that ReadSpeeds fills, so it must run after
 * each change of the level. Boosts are multiplied in only when a speed is asked for, so they begin
 * and end without touching the cache.
 */
#include "segments/machines/CargoTransporterModel.h"

#include <fmt/format.h>

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyController.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"

using enum CargoTransporterConfigType;

namespace {

constexpr double usualMovementSpeed = 2;

float CargoFactorOf(const ISpeedBoost& boost) { return boost.IsSpeedBoosted() ? BoostFactor(boost.CargoFactor()) : 1; }

}  // namespace

// The class must go on declaring maxSpeedLevel before speedLevel, because members are initialized
// in that order and speedLevel is built from it.
CargoTransporterModel::CargoTransporterModel(const CargoTransporterState& state, SegmentItem& segment,
                                             const ICargoTransporterConfiguration& columns,
                                             const CargoTransporterServices& shared)
    : parentSegment(segment),
      configuration(columns),
      services(shared),
      maxSpeedLevel(std::max(0, columns.GetValueMax(SpeedUpgradeCost))),
      speedLevel(state.speedLevel, maxSpeedLevel) {
  ReadSpeeds();
}

ResourceDefinition* CargoTransporterModel::CostResource() const { return parentSegment.Definition()->mainResource; }

// ---- Its speed

void CargoTransporterModel::ReadSpeeds() {
  speeds.movement = float(Value(speedLevel, CargoTransporterConfigType::MovementSpeed, usualMovementSpeed));
  speeds.loadedMovement = float(Value(speedLevel, LoadedMovementSpeed, 1));
  speeds.load = float(Value(speedLevel, LoadSpeed, 2));
  speeds.loadedLoad = float(Value(speedLevel, LoadedLoadSpeed, 1));
}

// The two boosts multiply: with factors of 2 and 1.5, a speed of 2 becomes 6.
float CargoTransporterModel::Boosted(float speed) const {
  return speed * CargoFactorOf(services.speedBoost) * CargoFactorOf(services.rainbowBoost);
}

float CargoTransporterModel::MovementSpeed(int level) const {
  return Boosted(float(Value(level, CargoTransporterConfigType::MovementSpeed, usualMovementSpeed)));
}

int64_t CargoTransporterModel::GetSpeedUpgradePrice(int level) const {
  return Truncate(Value(level, SpeedUpgradeCost, 99));
}

bool CargoTransporterModel::TryUpgradeSpeed() {
  if (ReachedMaxSpeedLevel()) return false;
  // The context names the level being bought, while the price is in the row of the present one: at
  // level 3, row 3 is paid and the context ends in 4.
  const std::string context =
      fmt::format("transporter_{}_speed_level_{}", ToName(parentSegment.Definition()->segmentType), speedLevel + 1);
  if (!services.economy.TryPurchase(GetSpeedUpgradePrice(speedLevel), CostResource(),
                                    PurchaseType::UpgradeAirPortForkliftSpeed, context))
    return false;
  ++speedLevel;
  ReadSpeeds();
  return true;
}

int CargoTransporterModel::GetAvailableUpgradesCount() const {
  return services.upgrades.GetUpgradesCountByType(SpeedUpgradeCost, configuration, speedLevel);
}

// ---- While the player is away

int64_t CargoTransporterModel::GetIdleEconomyGains(int level) const { return Truncate(Value(level, IdleGain, 1)); }
// Reads the same column as GetIdleEconomyGains(), but keeps the fraction and falls back to 0
// instead of 1.
float CargoTransporterModel::GetIdleShare(int level) const { return float(Value(level, IdleGain, 0)); }
