#include "segments/seaport/SeaPortShipModel.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISpeedBoostManager.h"

namespace {

float FactorOf(const ISpeedBoost& boost) {
  return boost.IsSpeedBoosted() ? BoostFactor(boost.ShipDurationFactor()) : 1;
}

}  // namespace

SeaPortShipModel::SeaPortShipModel(const SeaPortShipState& saved, SegmentItem& segment,
                                   const ISeaPortSegmentConfiguration& columns, const ShipServices& shared)
    : state(saved),
      parentSegment(segment),
      configuration(columns),
      services(shared),
      shipType(Truncate<int>(columns.GetValue(0, SeaPortSegmentConfigType::ShipType, 1))),
      maxSpeedLevel(std::max(0, columns.GetValueMax(SeaPortSegmentConfigType::ShipSpeedUpgradeCost))),
      speedLevel(saved.speedLevel, maxSpeedLevel) {
  if (state.speedLevel > maxSpeedLevel)
    LogWarning(fmt::format(
        "SeaPortShipModel: Ship state has Speed level set at {0} while max is {1}. State overrided with max value.",
        state.speedLevel, maxSpeedLevel));
  if (!std::isfinite(state.drivingStateTime) || state.drivingStateTime < 0) state.drivingStateTime = 0;
}

SeaPortShipState SeaPortShipModel::State() const {
  SeaPortShipState saved = state;
  saved.speedLevel = speedLevel.Saved();
  return saved;
}

double SeaPortShipModel::Value(int level, SeaPortSegmentConfigType type, double fallback) const {
  return configuration.GetValue(level, type, fallback);
}

// ---- The cycle

float SeaPortShipModel::DurationFactor() const {
  return FactorOf(services.speedBoost) * FactorOf(services.rainbowBoost);
}

void SeaPortShipModel::Update(float seconds) {
  const float factor = DurationFactor();
  const float change = factor / std::exchange(lastDurationFactor, factor);
  const DeliveryState delivery = GetDeliveryState();
  if (delivery == DeliveryState::DrivingToHarbour || delivery == DeliveryState::LeavingHarbour)
    state.drivingStateTime *= change;
  state.drivingStateTime += seconds;
}

float SeaPortShipModel::ReadyForDriveToHarbourDuration(int atSpeedLevel) const {
  return DurationFactor() * float(Value(atSpeedLevel, SeaPortSegmentConfigType::ShipSpeedAbsentDuration, 20));
}
float SeaPortShipModel::ArriveAtHarbourDuration(int atSpeedLevel) const {
  return DurationFactor() * float(Value(atSpeedLevel, SeaPortSegmentConfigType::ShipSpeedArriveDuration, 4));
}
float SeaPortShipModel::DepartFromHarbourDuration(int atSpeedLevel) const {
  return DurationFactor() * float(Value(atSpeedLevel, SeaPortSegmentConfigType::ShipSpeedDepartDuration, 4));
}

int SeaPortShipModel::SecondsLeftUntilArrival() const {
  return std::max(0, Truncate<int>(ReadyForDriveToHarbourDuration(SpeedLevel()) - StateTime()));
}

int SeaPortShipModel::CargoFillMax() const {
  switch (shipType) {
    case 2:
      return 8;
    case 3:
      return 12;
    case 4:
      return 16;
    case 5:
      return 24;
    default:
      return 4;
  }
}

bool SeaPortShipModel::TryLoadCargo(CargoType cargo) {
  if (int(cargoFill.size()) >= CargoFillMax()) return false;
  cargoFill.push_back(cargo);
  return true;
}

bool SeaPortShipModel::TryUnloadCargo() {
  if (cargoFill.empty()) return false;
  cargoFill.erase(cargoFill.begin());
  return true;
}

void SeaPortShipModel::CutCargoFill(size_t count) { cargoFill.resize(std::min(count, cargoFill.size())); }

// ---- Its speed, for sale

int64_t SeaPortShipModel::GetSpeedUpgradePrice(int atSpeedLevel) const {
  return Truncate(Value(atSpeedLevel, SeaPortSegmentConfigType::ShipSpeedUpgradeCost, 99));
}

ResourceDefinition* SeaPortShipModel::CostResource() const { return parentSegment.Definition()->mainResource; }

bool SeaPortShipModel::TryUpgradeSpeed() {
  if (ReachedMaxSpeedLevel()) return false;
  const std::string context = fmt::format("seaport_{}_ship_level_{}", configuration.SegmentIndex(), SpeedLevel());
  if (!services.economy.TryPurchase(GetSpeedUpgradePrice(SpeedLevel()), CostResource(),
                                    PurchaseType::UpgradeSeaPortShipSpeed, context))
    return false;
  ++speedLevel;
  services.upgraded.Dispatch(*this);
  return true;
}

int SeaPortShipModel::GetAvaliableUpgradesCount() const {
  return services.upgrades.GetUpgradesCountByType(SeaPortSegmentConfigType::ShipSpeedUpgradeCost, configuration,
                                                  SpeedLevel());
}

// ---- What it earns

int64_t SeaPortShipModel::GetIdleEconomyShipGains(int atSpeedLevel) const {
  return Truncate(Value(atSpeedLevel, SeaPortSegmentConfigType::ShipSpeedIdleGain, 1));
}

int64_t SeaPortShipModel::GetCargoManualValue(int atSpeedLevel) const {
  using enum SeaPortSegmentConfigType;
  const int level = std::min(atSpeedLevel, configuration.GetValueMax(CargoManualBonus));
  return Truncate(Value(level, CargoManualBonus, 99));
}
