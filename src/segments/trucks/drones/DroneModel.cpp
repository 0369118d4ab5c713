#include "segments/trucks/drones/DroneModel.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "configuration/catalogue/WorldDefinitions.h"

using enum DroneConfigType;

namespace {

constexpr float boostedRewardDelay = 0.5f;
constexpr float boostedSpeedPerLevel = 0.3f;  // for each speed level in the sheets
constexpr double runOut = 1e-8;

float FactorOf(const ISpeedBoost& boost) { return boost.IsSpeedBoosted() ? BoostFactor(boost.DroneSpeed()) : 1; }

}  // namespace

DroneModel::DroneModel(const DroneState& saved, SegmentItem& segment, const IDroneConfiguration& columns,
                       const DroneServices& shared)
    : parentSegment(segment),
      configuration(columns),
      services(shared),
      maxLevel(std::max(0, columns.GetValueMax(UpgradeCost))),
      level(saved.SpeedLevel, maxLevel),
      boostLeft(std::isfinite(saved.BoostProcess.NormalizedTime)
                    ? std::clamp(saved.BoostProcess.NormalizedTime, 0.0, 1.0)
                    : 0) {}

void DroneModel::Update(float seconds) {
  PassBoostTime(double(seconds));
  for (MarkingDelayedReward& later : delayedRewards)
    if ((later.delay -= seconds) <= 0) Pay(later.reward, later.position);
  std::erase_if(delayedRewards, [](const auto& later) { return later.delay <= 0; });
}

// ---- Work

float DroneModel::Speed() const {
  if (IsDroneBoosted()) return float(configuration.GetValueMax(DroneConfigType::Speed)) * boostedSpeedPerLevel;
  const double speed = Value(level, DroneConfigType::Speed, level / 2 + 2) * Skill(SkillEffect::DroneSpeed);
  return float(speed) * FactorOf(services.speedBoost) * FactorOf(services.rainbowBoost);
}

void DroneModel::FinishMarkingCargo(Vector2 position) {
  const int64_t reward = Truncate(double(GetMarkingReward(level)));
  if (IsDroneBoosted()) delayedRewards.push_back({boostedRewardDelay, position, reward});
  Pay(reward, position);
}

void DroneModel::Pay(int64_t reward, Vector2 position) {
  services.economy.OnMoneyGainedInPosition(reward, position, *parentSegment.Definition()->mainResource, false);
}

// ---- Levels

int64_t DroneModel::GetUpgradePrice() const { return Truncate(Value(level, UpgradeCost, 100)); }

bool DroneModel::TryUpgrade() {
  if (ReachedMaxLevel()) return false;
  const SegmentDefinition& segment = *parentSegment.Definition();
  const std::string context =
      fmt::format("drone_upgrade_{}_{}_level_{}", ToName(segment.segmentType), segment.segmentIndex + 1, level + 1);
  if (!services.economy.TryPurchase(GetUpgradePrice(), segment.mainResource, PurchaseType::UpgradeDrone, context))
    return false;
  ++level;
  services.upgraded.Dispatch(*this);
  return true;
}

float DroneModel::GetMarkingTime(int atLevel) const {
  return float(Value(atLevel, DroneConfigType::MarkingTime, 1) / Skill(SkillEffect::DroneSpeed));
}
float DroneModel::GetMarkingReward(int atLevel) const {
  return float(Value(atLevel, MarkingReward, 1) * Skill(SkillEffect::DroneMoney));
}
float DroneModel::GetIdleEconomyDroneGains(int atLevel) const { return float(Value(atLevel, Idle, 10)); }

// ---- The boost

int DroneModel::BoostDurationSeconds() const { return Truncate<int>(Value(0, BoostDuration, 300)); }

void DroneModel::SetDroneBoosted() {
  boostLeft = 1;
  BoostStarted.Dispatch();
}

// Negative seconds, from a clock that was set back, change nothing.
void DroneModel::PassBoostTime(double seconds) {
  if (!IsDroneBoosted() || seconds <= 0) return;
  const int duration = BoostDurationSeconds();
  boostLeft = duration > 0 ? boostLeft - seconds / duration : 0;
  if (boostLeft > runOut) return;
  boostLeft = 0;
  BoostCompleted.Dispatch();
}
