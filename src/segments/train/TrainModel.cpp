#include "segments/train/TrainModel.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyController.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISpeedBoostManager.h"
#include "playfield/ICharacterSkinController.h"

using enum TrainSegmentConfigType;

TrainModel::TrainModel(const TrainState& saved, SegmentItem& segment, const ITrainSegmentConfiguration& columns,
                       const TrainServices& shared)
    : parentSegment(segment),
      configuration(columns),
      services(shared),
      maxSpeedLevel(std::max(0, columns.GetValueMax(TrainSpeedUpgradeCost))),
      maxCargoLevel(std::max(0, columns.GetValueMax(TrainCargoUpgradeCost))),
      speedLevel(Checked(saved.speedLevel, maxSpeedLevel, "Speed")),
      cargoLevel(Checked(saved.cargoLevel, maxCargoLevel, "Cargo")),
      state(saved) {
  const float time = saved.drivingStateTime;
  state.drivingStateTime = std::isfinite(time) ? std::max(0.f, time) : 0;
  if (!services.skins.CheckKeyIsValid(state.DriverSkinKey)) state.DriverSkinKey = services.skins.GetNewKey();
  services.skins.RecordKeyDesignation(state.DriverSkinKey);
}

Earned TrainModel::Checked(int32_t level, int maxLevel, const char* name) const {
  if (level > maxLevel)
    LogError(
        fmt::format("TrainModel: Train state has {} level set at {} while max is {}. State overrided with max value.",
                    name, level, maxLevel));
  return {level, maxLevel};
}

TrainState TrainModel::State() const {
  TrainState saved = state;
  saved.speedLevel = speedLevel.Saved();
  saved.cargoLevel = cargoLevel.Saved();
  return saved;
}

// ---- The cycle

void TrainModel::SetDrivingState(DrivingState newState) {
  state.SetDrivingState(newState);
  if (newState == DrivingState::DrivingCargo) TrainDeparted.Dispatch(*this);
}

void TrainModel::Update(float seconds) {
  if (!IsAtStation()) state.drivingStateTime += seconds;
}

bool TrainModel::IsDeliveryCompleted() const {
  return IsAway() && state.drivingStateTime >= GetDeliveryDuration(speedLevel);
}

int TrainModel::SecondsLeftUntilArrival() const {
  return Truncate<int>(double(GetDeliveryDuration(speedLevel) - state.drivingStateTime));
}

bool TrainModel::TryLoadCargo() {
  if (IsFull()) return false;
  ++cargoFill;
  return true;
}

// The factors of two boosts add up.
float TrainModel::GetDeliveryDuration(int atSpeedLevel) const {
  float factor = 0;
  if (services.speedBoost.IsSpeedBoosted()) factor += BoostFactor(services.speedBoost.TrainDeliveryFactor());
  if (services.rainbowBoost.IsSpeedBoosted()) factor += BoostFactor(services.rainbowBoost.TrainDeliveryFactor());
  const auto duration = float(configuration.GetValue(atSpeedLevel, TrainTimeDelivery, 20));
  return factor > 0 ? duration / factor : duration;
}

float TrainModel::GetStopDuration(int atSpeedLevel) const {
  return float(configuration.GetValue(atSpeedLevel, TrainTimeStop, 5));
}

bool TrainModel::IsBoosted() const {
  return services.speedBoost.IsSpeedBoosted() || services.rainbowBoost.IsSpeedBoosted();
}

// ---- Levels

int TrainModel::EngineLevel() const {
  return Truncate<int>(configuration.GetValue(speedLevel, TrainSpeedVisualLevel, 0));
}

int64_t TrainModel::GetSpeedUpgradePrice(int level) const {
  return Truncate(configuration.GetValue(level, TrainSpeedUpgradeCost, 99));
}
int64_t TrainModel::GetCargoUpgradePrice(int level) const {
  return Truncate(configuration.GetValue(level, TrainCargoUpgradeCost, 99));
}

ResourceDefinition* TrainModel::CostResource() const { return parentSegment.Definition()->mainResource; }

bool TrainModel::TryUpgradeSpeed() {
  return TryUpgrade(TruckUpgradeType::Speed, speedLevel, maxSpeedLevel, GetSpeedUpgradePrice(speedLevel));
}
bool TrainModel::TryUpgradeCargo() {
  return TryUpgrade(TruckUpgradeType::Cargo, cargoLevel, maxCargoLevel, GetCargoUpgradePrice(cargoLevel));
}

bool TrainModel::TryUpgrade(TruckUpgradeType type, Earned& level, int maxLevel, int64_t price) {
  if (level >= maxLevel) return false;
  const bool isSpeed = type == TruckUpgradeType::Speed;
  const std::string context =
      fmt::format("train_{}_{}_level_{}", configuration.SegmentIndex(), isSpeed ? "speed" : "cargo", level + 1);
  const PurchaseType purchaseType = isSpeed ? PurchaseType::UpgradeTrainSpeed : PurchaseType::UpgradeTrainCargo;
  if (!services.economy.TryPurchase(price, CostResource(), purchaseType, context)) return false;
  ++level;
  services.upgraded.Dispatch(type, *this);
  return true;
}

int TrainModel::GetUpgradesCountByType(TrainSegmentConfigType type) const {
  if (type == TrainSpeedUpgradeCost) return services.upgrades.GetUpgradesCountByType(type, configuration, speedLevel);
  if (type == TrainCargoUpgradeCost) return services.upgrades.GetUpgradesCountByType(type, configuration, cargoLevel);
  return 0;
}

int TrainModel::GetAvaliableUpgradesCount() const {
  return std::max(GetUpgradesCountByType(TrainSpeedUpgradeCost), GetUpgradesCountByType(TrainCargoUpgradeCost));
}

int64_t TrainModel::GetCargoValue(int atCargoLevel) const {
  return Truncate(configuration.GetValue(atCargoLevel, TrainCargoValue, 99));
}

float TrainModel::GetIdleEconomyTrainGains(int atSpeedLevel, int atCargoLevel) const {
  const auto cargo = float(configuration.GetValue(atCargoLevel, TrainCargoIdle, 1));
  const auto speed = float(configuration.GetValue(atSpeedLevel, TrainSpeedIdleBonus, 1));
  return cargo * speed + cargo;
}
