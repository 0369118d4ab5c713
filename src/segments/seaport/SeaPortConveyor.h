#pragma once
#include "economy/IEconomyController.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISkillProvider.h"
#include "economy/ISpeedBoostManager.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/Earned.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "states/SeaPortStates.h"

// The belt at the end of a port, which takes away sold cargo. Runs at the speed that the player has bought, and sells
// the next speed level. Each injection creates a new object.
class SeaPortConveyor final : public IUpgradeableConveyorEntity {
 public:
  // Both arguments must outlive this object.
  void Initialize(ISeaPortSegment& owner, ConveyorView& shown);
  // Once a frame
  void Update(float deltaTime);
  // Seconds for one step of the belt; infinite when the belt stands still.
  float AdvanceDuration() const;

  const std::string& WorkerNameKey() const override { return State().WorkerNameKey; }
  const std::string& WorkerSurnameKey() const override { return State().WorkerSurnameKey; }
  int Speed() const override { return MaxSpeed(); }
  int MaxSpeed() const override { return Earned(State().MaxSpeed, highestLevel); }
  bool CanBeUpgraded() const override { return MaxSpeed() < highestLevel; }
  double GetSpeed(int level) const override;
  double GetUpgradeCost(int level) const override;
  int64_t UpgradeCost() const override;
  ResourceDefinition* UpgradeCostResource() const override;
  bool TryPurchaseSpeedLevel() override;

 private:
  SeaPortConveyorState& State() const { return port->Conveyor(); }
  int GetAvailableUpgradesCount() const;

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<ISkillProvider> skills;

  ISeaPortSegment* port = nullptr;
  ConveyorView* view = nullptr;
  int highestLevel = 0;
  double topStepsPerMinute = 0;
  float advanceTime = 0;
};
