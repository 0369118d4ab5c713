#pragma once
#include <memory>
#include <optional>

#include "configuration/IControlConfiguration.h"
#include "runtime/ITutorialManager.h"
#include "runtime/UpdateSignals.h"
#include "segments/trucks/drones/DroneModel.h"

class TruckManager;

// The drone of one truck area, and its sale. The player can buy it when enough trucks of the area have a certain cargo
// level.
class DroneManager final : public Held {
 public:
  Signal<> DroneAdded;
  Signal<> EnabledChanged;

  // The arguments must outlive the manager.
  void Initialize(SegmentItem& segment, const IDroneConfiguration& columns, const TruckManager& markableArea);
  void SetState(const std::optional<DroneState>& saved);
  std::optional<DroneState> GetState() const { return drone ? drone->GetState() : kept; }
  // Called once a frame.
  void Update(float seconds);

  bool IsDronesEnabledInGame() const { return isDronesEnabledInGame; }
  // Returns false while the area is locked: then its landing pad is hidden.
  bool Enabled() const { return enabled; }
  void SetEnabled(bool wanted);

  SegmentItem& ParentSegment() const { return *parentSegment; }
  ResourceDefinition* CostResource() const;
  DroneModel* Drone() const { return drone.get(); }  // null until it is bought

  // ---- Buying it

  int RequiredTrucksCount() const { return requiredTrucksCount; }
  int RequiredTrucksLevel() const { return requiredTrucksLevel; }  // the cargo level that these trucks need, from 0
  bool IsDroneRequirementsComplete() const;
  int64_t DronePrice() const { return dronePrice; }  // without discounts
  bool TryPurchaseDrone();
  // Returns how many purchases the player could pay for now: the drone, and its levels.
  int GetAvaliableUpgradesCount() const;

 private:
  void AddDrone(const DroneState& state);
  void PassAbsence(int64_t seconds);

  Inject<IEconomyController> economy;
  Inject<ISkillProvider> skills;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<ITutorialManager> tutorial;
  Inject<IControlConfiguration> controls;
  Inject<IdleTimeCalculatedSignal> returned;
  Inject<ApplicationUnPausedSignal> unPaused;
  Inject<DronePurchasedSignal> purchased;
  Inject<DroneUpgradedSignal> upgraded;

  SegmentItem* parentSegment = nullptr;
  const IDroneConfiguration* configuration = nullptr;
  const TruckManager* trucks = nullptr;
  bool isDronesEnabledInGame = false;
  bool enabled = true;
  int64_t dronePrice = 0;
  int requiredTrucksCount = 0;
  int requiredTrucksLevel = 0;
  std::unique_ptr<DroneModel> drone;
  std::optional<DroneState> kept;  // the saved drone, while drones are switched off for the whole game
  Connections connections;
};
