#pragma once
#include <vector>

#include "base/Handle.h"
#include "base/Signal.h"
#include "configuration/IMachineConfigurations.h"
#include "economy/IEconomyController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISkillProvider.h"
#include "economy/ISpeedBoostManager.h"
#include "segments/machines/Earned.h"
#include "segments/trucks/drones/DroneSignals.h"
#include "segments/trucks/drones/IDroneModel.h"
#include "states/TruckStates.h"

// The services that all drones use. DroneManager injects them.
struct DroneServices {
  IEconomyController& economy;
  ISkillProvider& skills;
  ISpeedBoostManager& speedBoost;
  IRainbowBoostManager& rainbowBoost;
  DroneUpgradedSignal& upgraded;
};

// A drone that scans the cargo in parked trucks, and is paid for each unit at once. A video boosts it for some minutes:
// then it flies at its fastest, and every scan pays twice. DroneViewManager flies it.
class DroneModel final : public Held, public IDroneModel {
 public:
  Signal<> BoostStarted;
  Signal<> BoostCompleted;

  DroneModel(const DroneState& saved, SegmentItem& segment, const IDroneConfiguration& columns,
             const DroneServices& shared);
  DroneState GetState() const { return {level.Saved(), {boostLeft}}; }
  // Called once a frame.
  void Update(float seconds);

  SegmentItem& ParentSegment() const override { return parentSegment; }

  // ---- Work

  float Speed() const;  // factor on the speed of its flight
  float MarkingTime() const { return GetMarkingTime(level); }
  // Pays the player for a scan. The money appears at `position`.
  void FinishMarkingCargo(Vector2 position);

  // ---- Levels, from 0

  int Level() const override { return level; }
  int MaxLevel() const { return maxLevel; }
  bool ReachedMaxLevel() const override { return level >= maxLevel; }
  int64_t GetUpgradePrice() const;  // without discounts
  bool TryUpgrade() override;
  float GetMarkingTime(int atLevel) const;  // seconds
  float GetMarkingReward(int atLevel) const;
  float GetIdleEconomyDroneGains(int atLevel) const;  // money a minute while the player is away

  // ---- The boost

  // Starts the boost. If it is already running, it begins anew.
  void SetDroneBoosted();
  bool IsDroneBoosted() const { return boostLeft > 0; }
  double BoostNormalizedTime() const { return boostLeft; }  // 1 at its start, 0 when it has run out
  int BoostDurationSeconds() const;
  double BoostTimeLeftInSeconds() const { return boostLeft * BoostDurationSeconds(); }
  void PassBoostTime(double seconds);

 private:
  struct MarkingDelayedReward {
    float delay;
    Vector2 position;
    int64_t reward;
  };
  void Pay(int64_t reward, Vector2 position);
  double Value(int atLevel, DroneConfigType type, double fallback) const {
    return configuration.GetValue(atLevel, type, fallback);
  }
  double Skill(SkillEffect effect) const { return services.skills.GetBoost(effect, configuration.GetLocationType()); }

  SegmentItem& parentSegment;
  const IDroneConfiguration& configuration;
  DroneServices services;
  int maxLevel;
  Earned level;
  double boostLeft;
  std::vector<MarkingDelayedReward> delayedRewards;  // the second payments for scans of a boosted drone
};
