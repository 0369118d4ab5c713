#pragma once
#include "base/Handle.h"
#include "configuration/IMachineConfigurations.h"
#include "segments/machines/Earned.h"
#include "states/SegmentStates.h"

class IEconomyController;
class IEconomyUpgradesController;
class IRainbowBoostManager;
class ISpeedBoostManager;
class ResourceDefinition;
class SegmentItem;

// The services that all transporters use. CargoTransporterManager injects them.
struct CargoTransporterServices {
  IEconomyController& economy;
  IEconomyUpgradesController& upgrades;
  ISpeedBoostManager& speedBoost;
  IRainbowBoostManager& rainbowBoost;
};

// A forklift of a port, or a transporter of an airport: how fast it drives and lifts, and what the next level costs.
// CargoTransporterJobsController moves it.
class CargoTransporterModel final : public Held {
 public:
  // Restores a saved transporter. A new one begins with an empty state. `segment` and `columns` must outlive the model.
  CargoTransporterModel(const CargoTransporterState& state, SegmentItem& segment,
                        const ICargoTransporterConfiguration& columns, const CargoTransporterServices& shared);
  CargoTransporterState GetState() const { return {speedLevel.Saved()}; }

  SegmentItem& ParentSegment() const { return parentSegment; }
  // Returns the currency in which the transporter earns, and in which its levels are paid.
  ResourceDefinition* CostResource() const;

  int SpeedLevel() const { return speedLevel; }
  bool ReachedMaxSpeedLevel() const { return speedLevel >= maxSpeedLevel; }
  int64_t GetSpeedUpgradePrice(int level) const;
  bool TryUpgradeSpeed();
  // Returns how many levels the player could buy now, for the arrow over the transporter.
  int GetAvailableUpgradesCount() const;

  // Speeds with the running boosts: in units a second, and in movements of the fork a second.
  float MovementSpeed(int level) const;
  float MovementSpeed() const { return Boosted(speeds.movement); }
  float MovementLoadedSpeed() const { return Boosted(speeds.loadedMovement); }
  float CargoLoadSpeed() const { return Boosted(speeds.load); }
  float CargoLoadLoadedSpeed() const { return Boosted(speeds.loadedLoad); }

  // Returns what a forklift earns in a minute while the player is away. Transporters have GetIdleShare() instead.
  int64_t GetIdleEconomyGains(int level) const;
  // Returns the share that a transporter adds to the idle income of its airport.
  float GetIdleShare(int level) const;

 private:
  struct Speeds {
    float movement = 0;
    float loadedMovement = 0;
    float load = 0;
    float loadedLoad = 0;
  };
  void ReadSpeeds();
  float Boosted(float speed) const;
  double Value(int level, CargoTransporterConfigType type, double fallback) const {
    return configuration.GetValue(level, type, fallback);
  }

  SegmentItem& parentSegment;
  const ICargoTransporterConfiguration& configuration;
  CargoTransporterServices services;
  int maxSpeedLevel = 0;
  Earned speedLevel;
  Speeds speeds;  // of the current level, without boosts
};
