#pragma once
#include <memory>
#include <optional>

#include "configuration/IControlConfiguration.h"
#include "runtime/ITutorialManager.h"
#include "runtime/UpdateSignals.h"
#include "segments/trucks/drones/DroneModel.h"

class TruckManager;

// The drone of one truck area, or its sale: it comes when there are enough trucks with room for cargo.
class DroneManager final : public Held {
 public:
  Signal<> DroneAdded;
  Signal<> EnabledChanged;

  // All must outlive it.
  void Initialize(SegmentItem& segment, const IDroneConfiguration& columns, const TruckManager& markableArea);
  void SetState(const std::optional<DroneState>& saved);
  std::optional<DroneState> GetState() const { return drone ? drone->GetState() : kept; }
  // Once a frame.
  void Update(float seconds);

  bool IsDronesEnabledInGame() const { return isDronesEnabledInGame; }
  // A locked area has no pad.
  bool Enabled() const { return enabled; }
  void SetEnabled(bool wanted);

  SegmentItem& ParentSegment() const { return *parentSegment; }
  ResourceDefinition* CostResource() const;
  DroneModel* Drone() const { return drone.get(); }  // none until it is bought

  // ---- Buying it

  int RequiredTrucksCount() const { return requiredTrucksCount; }
  int RequiredTrucksLevel() const { return requiredTrucksLevel; }  // of their cargo, from 0
  bool IsDroneRequirementsComplete() const;
  int64_t DronePrice() const { return dronePrice; }  // in full
  bool TryPurchaseDrone();
  // What the player could buy now, the drone included.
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
  std::optional<DroneState> kept;  // as it was saved, while the game has no drones
  Connections connections;
};
