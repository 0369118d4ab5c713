#include "segments/trucks/drones/DroneManager.h"

#include <fmt/format.h>

#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/trucks/TruckManager.h"

using enum DroneConfigType;

namespace {

constexpr int mostCountedLevels = 8;

}  // namespace

void DroneManager::Initialize(SegmentItem& segment, const IDroneConfiguration& columns,
                              const TruckManager& markableArea) {
  parentSegment = &segment;
  configuration = &columns;
  trucks = &markableArea;
  isDronesEnabledInGame = controls->GetControlValue(ControlTypes::DroneEnabled, false);
  dronePrice = Truncate(columns.GetValue(0, UnlockCost, 5000));
  requiredTrucksCount = Truncate<int>(columns.GetValue(0, DroneConfigType::RequiredTrucksCount, 5));
  requiredTrucksLevel = Truncate<int>(columns.GetValue(0, DroneConfigType::RequiredTrucksLevel, 3));
  connections += returned->Add([this](int64_t seconds, auto) { PassAbsence(seconds); });
  connections += unPaused->Add([this](int64_t seconds, auto) { PassAbsence(seconds); });
}

void DroneManager::SetState(const std::optional<DroneState>& saved) {
  if (saved && isDronesEnabledInGame)
    AddDrone(*saved);
  else
    kept = saved;
}

void DroneManager::AddDrone(const DroneState& state) {
  const DroneServices services{*economy, *skills, *speedBoost, *rainbowBoost, *upgraded};
  drone = std::make_unique<DroneModel>(state, *parentSegment, *configuration, services);
  DroneAdded.Dispatch();
}

void DroneManager::SetEnabled(bool wanted) {
  if (std::exchange(enabled, wanted) != wanted) EnabledChanged.Dispatch();
}

void DroneManager::Update(float seconds) {
  if (enabled && drone) drone->Update(seconds);
}

void DroneManager::PassAbsence(int64_t seconds) {
  if (drone) drone->PassBoostTime(double(seconds));
}

// ---- Buying it

ResourceDefinition* DroneManager::CostResource() const { return parentSegment->Definition()->mainResource; }

bool DroneManager::IsDroneRequirementsComplete() const {
  return trucks->GetEntitiesWithLevelCount(requiredTrucksLevel) >= requiredTrucksCount;
}

bool DroneManager::TryPurchaseDrone() {
  if (drone) return false;
  const SegmentDefinition& segment = *parentSegment->Definition();
  const std::string context =
      fmt::format("drone_purchase_{}_{}", ToName(segment.segmentType), segment.segmentIndex + 1);
  if (!economy->TryPurchase(dronePrice, CostResource(), PurchaseType::PurchaseDrone, context)) return false;
  AddDrone({});
  purchased->Dispatch(segment.locationIndex);
  return true;
}

int DroneManager::GetAvaliableUpgradesCount() const {
  if (drone && drone->ReachedMaxLevel()) return 0;
  if (!tutorial->IsHudUnlocked() || !IsDroneRequirementsComplete()) return 0;
  int64_t price = drone ? 0 : dronePrice;
  if (!economy->CanAfford(price, CostResource())) return 0;
  int count = drone ? 0 : 1;
  const int level = drone ? drone->Level() : 0;
  const int last = std::min(level + mostCountedLevels, configuration->GetValueMax(UpgradeCost));
  for (int next = level; next < last; ++next, ++count) {
    price = AddSaturating(price, Truncate(configuration->GetValue(next, UpgradeCost, 99)));
    if (!economy->CanAfford(price, CostResource())) break;
  }
  return count;
}
