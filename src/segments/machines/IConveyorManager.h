#pragma once
#include <functional>
#include <string>
#include <vector>

#include "base/Handle.h"
#include "configuration/IMachineConfigurations.h"
#include "segments/machines/MachineSignals.h"
#include "states/SegmentStates.h"

class ResourceDefinition;
class SegmentItem;

// A belt whose speed the player can upgrade, in any kind of segment.
class IUpgradeableConveyorEntity : public Held {
 public:
  virtual const std::string& WorkerNameKey() const = 0;  // keys of texts
  virtual const std::string& WorkerSurnameKey() const = 0;

  virtual int Speed() const = 0;     // the level at which it runs
  virtual int MaxSpeed() const = 0;  // the level that was bought
  virtual bool CanBeUpgraded() const = 0;
  bool IsMaxed() const { return !CanBeUpgraded(); }
  virtual double GetSpeed(int level) const = 0;
  virtual double GetUpgradeCost(int level) const = 0;
  virtual int64_t UpgradeCost() const = 0;  // of the next level
  virtual ResourceDefinition* UpgradeCostResource() const = 0;
  // Buys the next level. Returns false when the player can't pay for it. Must only be called while CanBeUpgraded().
  virtual bool TryPurchaseSpeedLevel() = 0;
};

// The belt that brings the cargo of a truck area or a train station. IConveyorViewManager moves the cargo. Each
// injection makes a new belt; its segment calls Initialize and then SetState.
class IConveyorManager : public IUpgradeableConveyorEntity {
 public:
  using OfferedAs = IConveyorManager;
  using CargoTypes = std::vector<CargoType>;

  // `availableCargo` returns the kinds of cargo that the segment's vehicles take. It is called for each new cargo.
  virtual void Initialize(SegmentItem& parentSegment, const IConveyorConfiguration& configuration,
                          std::function<const CargoTypes&()> availableCargo) = 0;
  virtual void SetState(const ConveyorState& state) = 0;
  virtual ConveyorState GetState() const = 0;
  // Called once a frame.
  virtual void Update(float deltaTime) = 0;

  virtual SegmentItem& ParentSegment() const = 0;
  virtual const CargoTypes& GetAvailableCargo() const = 0;
  // Returns whether the player can tap the belt. It runs in any case.
  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool enabled) = 0;
  virtual int GetAvailableUpgradesCount() const = 0;
  // Returns the seconds that one step of the belt takes, or infinity when the belt stands still.
  virtual float AdvanceDuration() const = 0;
};
