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

// What all transporters work with; their manager holds it.
struct CargoTransporterServices {
  IEconomyController& economy;
  IEconomyUpgradesController& upgrades;
  ISpeedBoostManager& speedBoost;
  IRainbowBoostManager& rainbowBoost;
};

// A forklift of a port, or a transporter of an airport: how fast it drives and lifts, and what the next level costs.
// Its zone moves it.
class CargoTransporterModel final : public Held {
 public:
  // From a saved state, or that of a new one. Segment and columns must outlive it.
  CargoTransporterModel(const CargoTransporterState& state, SegmentItem& segment,
                        const ICargoTransporterConfiguration& columns, const CargoTransporterServices& shared);
  CargoTransporterState GetState() const { return {speedLevel.Saved()}; }

  SegmentItem& ParentSegment() const { return parentSegment; }
  // What its levels cost, and what it earns.
  ResourceDefinition* CostResource() const;

  int SpeedLevel() const { return speedLevel; }
  bool ReachedMaxSpeedLevel() const { return speedLevel >= maxSpeedLevel; }
  int64_t GetSpeedUpgradePrice(int level) const;
  bool TryUpgradeSpeed();
  // How many levels the player could buy now; for the arrow over it.
  int GetAvailableUpgradesCount() const;

  // With the running boosts: units a second, and strokes of its fork a second.
  float MovementSpeed(int level) const;
  float MovementSpeed() const { return Boosted(speeds.movement); }
  float MovementLoadedSpeed() const { return Boosted(speeds.loadedMovement); }
  float CargoLoadSpeed() const { return Boosted(speeds.load); }
  float CargoLoadLoadedSpeed() const { return Boosted(speeds.loadedLoad); }

  // Of a forklift, for a minute in which the player is away. That of a transporter is a share, see below.
  int64_t GetIdleEconomyGains(int level) const;
  // What a transporter adds to the idle income of its airport.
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
  Speeds speeds;  // of this level, without boosts
};
