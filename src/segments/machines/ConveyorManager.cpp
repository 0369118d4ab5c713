/*
 * Keeps the level of a conveyor and works out from it how long one step takes and what the next
 * level costs. The steps a minute are cached from maxSpeed by ReadSpeed(), while boosts and skills
 * are applied at each question, so they can change at any time.
 */
#include "segments/machines/ConveyorManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "configuration/catalogue/WorldDefinitions.h"

namespace {

constexpr double secondsPerMinute = 60;
constexpr double usualSpeed = 30;
constexpr double rainbowStepFactor = 1.5;

}  // namespace

void ConveyorManager::Initialize(SegmentItem& segment, const IConveyorConfiguration& columns,
                                 std::function<const CargoTypes&()> availableCargo) {
  parentSegment = &segment;
  configuration = &columns;
  getAvailableCargo = std::move(availableCargo);
  highestLevel = std::max(0, columns.GetValueMax(ConveyorConfigType::ConveyorUpgradeCost));
  const int fastest = columns.GetValueMax(ConveyorConfigType::ConveyorSpeed);
  // The speed in the last row of the column, which a speed boost grants whatever the conveyor's
  // own level is.
  topStepsPerMinute = columns.GetValue(fastest, ConveyorConfigType::ConveyorSpeed, usualSpeed);
}

void ConveyorManager::SetState(const ConveyorState& state) {
  speed = {state.speed, highestLevel};
  maxSpeed = {state.maxSpeed, highestLevel};
  ReadSpeed();
  // A saved name that is not valid is replaced by a random one, which GetState() then saves, so
  // the worker keeps it.
  workerNameKey =
      names->CheckIsNameValid(state.WorkerNameKey, Gender::Man) ? state.WorkerNameKey : names->GetRandomMaleName();
  workerSurnameKey =
      names->CheckIsSurnameValid(state.WorkerSurnameKey) ? state.WorkerSurnameKey : names->GetRandomSurname();
}

ConveyorState ConveyorManager::GetState() const {
  return {speed.Saved(), maxSpeed.Saved(), workerNameKey, workerSurnameKey};
}

void ConveyorManager::Update(float) {
  // A level restored below maxSpeed catches up here, but not while the conveyor is disabled.
  if (enabled) speed = maxSpeed;
}

void ConveyorManager::ReadSpeed() {
  stepsPerMinute = configuration->GetValue(maxSpeed, ConveyorConfigType::ConveyorSpeed, usualSpeed);
}

double ConveyorManager::SkillBoost() const {
  return skills->GetBoost(SkillEffect::ConveyorSpeedUp, configuration->GetLocationType());
}

float ConveyorManager::AdvanceDuration() const {
  // The speed boost replaces the steps, while the rainbow boost and skills multiply them: 30 steps
  // with the rainbow boost become 45, or 1.33 seconds a step when skills add nothing.
  double steps = speedBoost->IsSpeedBoosted() ? topStepsPerMinute : stepsPerMinute;
  if (rainbowBoost->IsSpeedBoosted()) steps *= rainbowStepFactor;
  steps *= SkillBoost();
  // Without any steps, the duration is endless instead of a division by zero.
  return steps > 0 ? float(secondsPerMinute / steps) : std::numeric_limits<float>::infinity();
}

// ---- Its speed, for sale

double ConveyorManager::GetSpeed(int level) const {
  return configuration->GetValue(level, ConveyorConfigType::ConveyorSpeed, 99) * SkillBoost();
}

double ConveyorManager::GetUpgradeCost(int level) const {
  return configuration->GetValue(level, ConveyorConfigType::ConveyorUpgradeCost, 99);
}

int64_t ConveyorManager::UpgradeCost() const { return Truncate(GetUpgradeCost(maxSpeed)); }

ResourceDefinition* ConveyorManager::UpgradeCostResource() const { return parentSegment->Definition()->mainResource; }

bool ConveyorManager::TryPurchaseSpeedLevel() {
  const SegmentDefinition& segment = *parentSegment->Definition();
  const std::string context = fmt::format("conveyour_upgrade_{}_{}_speed_level_{}", ToName(segment.segmentType),
                                          segment.segmentIndex + 1, speed + 1);
  if (!economy->TryPurchase(UpgradeCost(), UpgradeCostResource(), PurchaseType::UpgradeConveyor, context)) return false;
  ++speed;
  ++maxSpeed;
  ReadSpeed();
  // Sent last, so that listeners already read the new level and pace.
  upgraded->Dispatch(*this);
  return true;
}

int ConveyorManager::GetAvailableUpgradesCount() const {
  // Stays 0 until the tutorial has come to conveyor upgrades, and again at the highest level.
  if (tutorial->GetState() < TutorialState::ConveyorUpgrade || !CanBeUpgraded()) return 0;
  return upgrades->GetUpgradesCountByType(ConveyorConfigType::ConveyorUpgradeCost, *configuration, maxSpeed);
}
