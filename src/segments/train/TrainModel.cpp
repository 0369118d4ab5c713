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
      state(saved) {
  state.speedLevel = Mended(saved.speedLevel, maxSpeedLevel, "Speed");
  state.cargoLevel = Mended(saved.cargoLevel, maxCargoLevel, "Cargo");
  const float time = saved.drivingStateTime;
  state.drivingStateTime = std::isfinite(time) ? std::max(0.f, time) : 0;
  if (!services.skins.CheckKeyIsValid(state.DriverSkinKey)) state.DriverSkinKey = services.skins.GetNewKey();
  services.skins.RecordKeyDesignation(state.DriverSkinKey);
}

int TrainModel::Mended(int level, int maxLevel, const char* name) const {
  if (level > maxLevel)
    LogError(
        fmt::format("TrainModel: Train state has {} level set at {} while max is {}. State overrided with max value.",
                    name, level, maxLevel));
  return std::clamp(level, 0, maxLevel);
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
  return IsAway() && state.drivingStateTime >= GetDeliveryDuration(state.speedLevel);
}

int TrainModel::SecondsLeftUntilArrival() const {
  return Truncate<int>(double(GetDeliveryDuration(state.speedLevel) - state.drivingStateTime));
}

bool TrainModel::TryLoadCargo() {
  if (IsFull()) return false;
  ++cargoFill;
  return true;
}

// The factors of two boosts add up.
float TrainModel::GetDeliveryDuration(int speedLevel) const {
  float factor = 0;
  if (speedBoosted) factor += BoostFactor(services.speedBoost.TrainDeliveryFactor());
  if (rainbowBoosted) factor += BoostFactor(services.rainbowBoost.TrainDeliveryFactor());
  const auto duration = float(configuration.GetValue(speedLevel, TrainTimeDelivery, 20));
  return factor > 0 ? duration / factor : duration;
}

float TrainModel::GetStopDuration(int speedLevel) const {
  return float(configuration.GetValue(speedLevel, TrainTimeStop, 5));
}

// ---- Levels

int TrainModel::EngineLevel() const {
  return Truncate<int>(configuration.GetValue(state.speedLevel, TrainSpeedVisualLevel, 0));
}

int64_t TrainModel::GetSpeedUpgradePrice(int level) const {
  return Truncate(configuration.GetValue(level, TrainSpeedUpgradeCost, 99));
}
int64_t TrainModel::GetCargoUpgradePrice(int level) const {
  return Truncate(configuration.GetValue(level, TrainCargoUpgradeCost, 99));
}

ResourceDefinition* TrainModel::CostResource() const { return parentSegment.Definition()->mainResource; }

bool TrainModel::TryUpgradeSpeed() {
  return TryUpgrade(TruckUpgradeType::Speed, state.speedLevel, maxSpeedLevel, GetSpeedUpgradePrice(state.speedLevel));
}
bool TrainModel::TryUpgradeCargo() {
  return TryUpgrade(TruckUpgradeType::Cargo, state.cargoLevel, maxCargoLevel, GetCargoUpgradePrice(state.cargoLevel));
}

bool TrainModel::TryUpgrade(TruckUpgradeType type, int32_t& level, int maxLevel, int64_t price) {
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
  if (type == TrainSpeedUpgradeCost)
    return services.upgrades.GetUpgradesCountByType(type, configuration, state.speedLevel);
  if (type == TrainCargoUpgradeCost)
    return services.upgrades.GetUpgradesCountByType(type, configuration, state.cargoLevel);
  return 0;
}

int TrainModel::GetAvaliableUpgradesCount() const {
  return std::max(GetUpgradesCountByType(TrainSpeedUpgradeCost), GetUpgradesCountByType(TrainCargoUpgradeCost));
}

int64_t TrainModel::GetCargoValue(int cargoLevel) const {
  return Truncate(configuration.GetValue(cargoLevel, TrainCargoValue, 99));
}

float TrainModel::GetIdleEconomyTrainGains(int speedLevel, int cargoLevel) const {
  const auto cargo = float(configuration.GetValue(cargoLevel, TrainCargoIdle, 1));
  const auto speed = float(configuration.GetValue(speedLevel, TrainSpeedIdleBonus, 1));
  return cargo * speed + cargo;
}
