/*
 * Runs the belt of one port and sells its speed levels. Update collects frame time until
 * AdvanceDuration has passed, then asks the view for one step. The level lives in the port's saved
 * state, so a purchase changes the belt's pace from the next frame on. Initialize must come first,
 * since the other methods go through `port` and `view`.
 */
#include "segments/seaport/SeaPortConveyor.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"

using enum SeaPortSegmentConfigType;

namespace {

constexpr double secondsPerMinute = 60;
constexpr double usualPortBeltSpeed = 30;
constexpr double rainbowBeltFactor = 1.5;

}  // namespace

void SeaPortConveyor::Initialize(ISeaPortSegment& owner, ConveyorView& shown) {
  port = &owner;
  view = &shown;
  const SeaPortSegmentConfigurationReader& columns = port->Configuration();
  // A negative maximum becomes 0; then level 0 is already the highest and CanBeUpgraded returns
  // false.
  highestLevel = std::max(0, columns.GetValueMax(ConveyorUpgradeCost));
  // The boosted speed is that of the last catalogue level, whatever the player has bought.
  topStepsPerMinute = columns.GetValue(columns.GetValueMax(ConveyorSpeed), ConveyorSpeed, usualPortBeltSpeed);
}

// At 30 steps a minute a step takes 60 / 30 = 2 seconds; the rainbow boost makes it 45 steps, or
// about 1.33 seconds. Both boosts can act together.
float SeaPortConveyor::AdvanceDuration() const {
  double steps = speedBoost->IsSpeedBoosted()
                     ? topStepsPerMinute
                     : port->Configuration().GetValue(MaxSpeed(), ConveyorSpeed, usualPortBeltSpeed);
  if (rainbowBoost->IsSpeedBoosted()) steps *= rainbowBeltFactor;
  return steps > 0 ? float(secondsPerMinute / steps) : std::numeric_limits<float>::infinity();
}

void SeaPortConveyor::Update(float deltaTime) {
  if (view->IsSeen()) view->ShowUpgrades(port->IsLocked() ? 0 : GetAvailableUpgradesCount());
  advanceTime += deltaTime;
  const float duration = AdvanceDuration();
  if (advanceTime >= duration) {
    // Time beyond the duration is dropped, so a long frame gives one step and not several. A
    // blocked belt also starts over and tries again after a full duration.
    advanceTime = 0;
    if (view->CanAdvance()) view->AdvanceConveyor(duration);
  }
  view->OnUpdate(deltaTime);
}

// ---- Its speed, for sale

// The skill raises only the number on screen, not the speed of the belt.
double SeaPortConveyor::GetSpeed(int level) const {
  // The fraction is cut before the skill applies: 32.9 with a boost of 1.5 gives 48.
  return double(Truncate(port->Configuration().GetValue(level, ConveyorSpeed, 1))) *
         skills->GetBoost(SkillEffect::ConveyorSpeedUp);
}

double SeaPortConveyor::GetUpgradeCost(int level) const {
  return port->Configuration().GetValue(level, ConveyorUpgradeCost, 99);
}

int64_t SeaPortConveyor::UpgradeCost() const { return Truncate(GetUpgradeCost(MaxSpeed())); }

ResourceDefinition* SeaPortConveyor::UpgradeCostResource() const {
  return port->Ships().ParentSegment().Definition()->mainResource;
}

bool SeaPortConveyor::TryPurchaseSpeedLevel() {
  // Names the level held before the purchase.
  const std::string context = fmt::format("seaport_{}_conveyor_level_{}", port->Index(), MaxSpeed());
  if (!economy->TryPurchase(UpgradeCost(), UpgradeCostResource(), PurchaseType::UpgradeConveyor, context)) return false;
  State().Speed = ++State().MaxSpeed;
  return true;
}

int SeaPortConveyor::GetAvailableUpgradesCount() const {
  if (!CanBeUpgraded()) return 0;
  return upgrades->GetUpgradesCountByType<SeaPortSegmentConfigType>(ConveyorUpgradeCost, port->Configuration(),
                                                                    MaxSpeed());
}
