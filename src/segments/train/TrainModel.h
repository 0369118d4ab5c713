#pragma once
#include "base/Handle.h"
#include "base/Signal.h"
#include "configuration/ITrainSegmentConfiguration.h"
#include "segments/machines/Earned.h"
#include "segments/train/TrainSignals.h"
#include "states/TrainStates.h"

class ICharacterSkinController;
class IEconomyController;
class IEconomyUpgradesController;
class IRainbowBoostManager;
class ISpeedBoostManager;
class ResourceDefinition;
class SegmentItem;

// The services that all trains of a station share.
struct TrainServices {
  IEconomyController& economy;
  IEconomyUpgradesController& upgrades;
  ICharacterSkinController& skins;
  const ISpeedBoostManager& speedBoost;
  const IRainbowBoostManager& rainbowBoost;
  TrainUpgradedSignal& upgraded;
};

// A train: it arrives at its lane, is loaded and paid unit by unit, drives off when it is full, and stays away for a
// while. TrainManager advances its time, and TrainSlotView moves it from state to state.
class TrainModel final : public Held {
 public:
  using DrivingState = TrainState::DrivingState;
  static constexpr int CargoPerTrolley = 2;

  Signal<TrainModel&> TrainDeparted;

  // Takes a saved state; a new train has the default one.
  TrainModel(const TrainState& saved, SegmentItem& segment, const ITrainSegmentConfiguration& columns,
             const TrainServices& shared);
  TrainState State() const;

  SegmentItem& ParentSegment() const { return parentSegment; }
  const ITrainSegmentConfiguration& Configuration() const { return configuration; }
  CargoType GetCargoType() const { return state.cargoType; }
  const std::string& DriverSkinKey() const { return state.DriverSkinKey; }

  // ---- The cycle

  DrivingState GetDrivingState() const { return state.drivingState; }
  void SetDrivingState(DrivingState newState);
  bool IsAtStation() const { return state.drivingState == DrivingState::MovingTroughTrainStation; }
  bool IsAway() const { return state.drivingState == DrivingState::DrivingCargo; }
  // Advances the time in the current state. It stands still while the train is at the station.
  void Update(float seconds);
  bool IsDeliveryCompleted() const;
  int SecondsLeftUntilArrival() const;  // below 0 while it waits for its lane

  int CargoFill() const { return cargoFill; }
  int CargoFillMax() const { return CapacityAt(cargoLevel); }
  static int CapacityAt(int atCargoLevel) { return CargoPerTrolley * (atCargoLevel + 1); }
  int CargoTrolleysCount() const { return cargoLevel + 1; }
  bool IsFull() const { return cargoFill >= CargoFillMax(); }
  bool ShouldDepartFromTrainStation() const { return IsAtStation() && IsFull(); }
  // Loads one unit. Returns false when the train is full.
  bool TryLoadCargo();
  void EmptyCargo() { cargoFill = 0; }

  // Seconds that the train stays away, with the running boosts, and seconds that it stands at the station. The latter
  // are only shown on screens.
  float GetDeliveryDuration(int atSpeedLevel) const;
  float GetStopDuration(int atSpeedLevel) const;

  // Boosted trains take cargo of any kind.
  bool IsBoosted() const;

  // ---- Levels

  int SpeedLevel() const { return speedLevel; }
  int CargoLevel() const { return cargoLevel; }
  bool ReachedMaxSpeedLevel() const { return speedLevel >= maxSpeedLevel; }
  bool ReachedMaxCargoLevel() const { return cargoLevel >= maxCargoLevel; }
  int EngineLevel() const;  // which engine it has
  int64_t GetSpeedUpgradePrice(int level) const;
  int64_t GetCargoUpgradePrice(int level) const;
  ResourceDefinition* CostResource() const;
  bool TryUpgradeSpeed();
  bool TryUpgradeCargo();
  // How many levels the player could buy now: the larger count of speed levels and cargo levels.
  int GetAvaliableUpgradesCount() const;
  int GetUpgradesCountByType(TrainSegmentConfigType type) const;

  // The pay for one unit, without bonuses.
  int64_t GetCargoValue(int atCargoLevel) const;
  // What the train earns per minute while the player is away.
  float GetIdleEconomyTrainGains(int atSpeedLevel, int atCargoLevel) const;

 private:
  Earned Checked(int32_t level, int maxLevel, const char* name) const;
  bool TryUpgrade(TruckUpgradeType type, Earned& level, int maxLevel, int64_t price);

  SegmentItem& parentSegment;
  const ITrainSegmentConfiguration& configuration;
  TrainServices services;
  int maxSpeedLevel;
  int maxCargoLevel;
  Earned speedLevel;
  Earned cargoLevel;
  TrainState state;
  int cargoFill = 0;  // units loaded since the train arrived
};
