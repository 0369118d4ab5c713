/*
 * Declares a conveyor that holds its own level, worker and pace, and asks injected services for
 * boosts, prices and names. Initialize() must come before SetState(), which needs the highest
 * level and the configuration to restore the levels and read the pace. After that, Update() keeps
 * the two levels together while the conveyor is enabled.
 */
#pragma once
#include "economy/IEconomyController.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISkillProvider.h"
#include "economy/ISpeedBoostManager.h"
#include "playfield/ICharacterNameController.h"
#include "runtime/ITutorialManager.h"
#include "segments/machines/Earned.h"
#include "segments/machines/IConveyorManager.h"

class ConveyorManager final : public IConveyorManager {
 public:
  void Initialize(SegmentItem& segment, const IConveyorConfiguration& columns,
                  std::function<const CargoTypes&()> availableCargo) override;
  void SetState(const ConveyorState& state) override;
  ConveyorState GetState() const override;
  void Update(float deltaTime) override;

  /* Must not be called before Initialize(), since the pointer is null until then. */
  SegmentItem& ParentSegment() const override { return *parentSegment; }
  const CargoTypes& GetAvailableCargo() const override { return getAvailableCargo(); }
  bool Enabled() const override { return enabled; }
  void SetEnabled(bool wanted) override { enabled = wanted; }
  float AdvanceDuration() const override;

  const std::string& WorkerNameKey() const override { return workerNameKey; }
  const std::string& WorkerSurnameKey() const override { return workerSurnameKey; }

  int Speed() const override { return speed; }
  int MaxSpeed() const override { return maxSpeed; }
  bool CanBeUpgraded() const override { return maxSpeed < highestLevel; }
  double GetSpeed(int level) const override;
  double GetUpgradeCost(int level) const override;
  int64_t UpgradeCost() const override;
  ResourceDefinition* UpgradeCostResource() const override;
  bool TryPurchaseSpeedLevel() override;
  int GetAvailableUpgradesCount() const override;

 private:
  void ReadSpeed();
  double SkillBoost() const;

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<ISkillProvider> skills;
  Inject<ITutorialManager> tutorial;
  Inject<ICharacterNameController> names;
  Inject<ConveyorUpgradedSignal> upgraded;

  SegmentItem* parentSegment = nullptr;
  const IConveyorConfiguration* configuration = nullptr;
  /* Asked anew on each call of GetAvailableCargo(). It returns a reference, so the list must live
     on after the call. */
  std::function<const CargoTypes&()> getAvailableCargo;
  bool enabled = true;
  std::string workerNameKey;
  std::string workerSurnameKey;

  Earned speed;
  /* This level, not `speed`, decides the pace, the price and whether another level is left. */
  Earned maxSpeed;
  int highestLevel = 0;
  /* Without boosts and skills; AdvanceDuration() adds them. */
  double stepsPerMinute = 0;
  double topStepsPerMinute = 0;
};
