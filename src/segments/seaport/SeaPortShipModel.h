#pragma once
#include <vector>

#include "base/Handle.h"
#include "configuration/ISeaPortSegmentConfiguration.h"
#include "economy/IEconomyController.h"
#include "segments/machines/Earned.h"
#include "segments/seaport/SeaPortSignals.h"
#include "states/SeaPortStates.h"

class IEconomyUpgradesController;
class IRainbowBoostManager;
class ISpeedBoostManager;
class SegmentItem;

// The services that all ships of a port share.
struct ShipServices {
  IEconomyController& economy;
  IEconomyUpgradesController& upgrades;
  ISpeedBoostManager& speedBoost;
  IRainbowBoostManager& rainbowBoost;
  ShipUpgradedSignal& upgraded;
};

// One ship: it stays away for a while, comes with cargo, lies at the quay until the cargo is unloaded, and leaves.
// SeaPortQueuedShipsLogic moves it from state to state, and the views follow.
class SeaPortShipModel final : public Held {
 public:
  using DeliveryState = SeaPortShipState::ShipDeliveryState;

  // Takes a saved state; a new ship has the default one.
  SeaPortShipModel(const SeaPortShipState& saved, SegmentItem& segment, const ISeaPortSegmentConfiguration& columns,
                   const ShipServices& shared);
  SeaPortShipState State() const;
  SegmentItem& ParentSegment() const { return parentSegment; }

  // ---- The cycle

  DeliveryState GetDeliveryState() const { return state.shipDeliveryState; }
  // StateTime() restarts when the state changes.
  void SetDeliveryState(DeliveryState next) { state.SetShipDeliveryState(next); }
  float StateTime() const { return state.drivingStateTime; }
  // Advances the time in the current state. A ship on its way in or out keeps its place when a boost begins or ends,
  // and goes on from there at the new pace.
  void Update(float seconds);

  // Seconds, with the running boosts.
  float ReadyForDriveToHarbourDuration(int atSpeedLevel) const;
  float ArriveAtHarbourDuration(int atSpeedLevel) const;
  float DepartFromHarbourDuration(int atSpeedLevel) const;
  int SecondsLeftUntilArrival() const;  // while it is away; not below 0

  // The cargo on board. It is chosen at random whenever the ship comes, and never saved.
  const std::vector<CargoType>& CargoFill() const { return cargoFill; }
  int CargoFillMax() const;
  int ShipType() const { return shipType; }  // the same for all ships of a port
  bool TryLoadCargo(CargoType cargo);
  bool TryUnloadCargo();  // one unit
  void CutCargoFill(size_t count);

  // ---- Its speed, for sale

  int SpeedLevel() const { return speedLevel; }
  int MaxSpeedLevel() const { return maxSpeedLevel; }
  bool ReachedMaxSpeedLevel() const { return speedLevel >= maxSpeedLevel; }
  int64_t GetSpeedUpgradePrice(int atSpeedLevel) const;
  ResourceDefinition* CostResource() const;
  bool TryUpgradeSpeed();
  // How many levels the player could buy now.
  int GetAvaliableUpgradesCount() const;

  // ---- What it earns

  int64_t GetIdleEconomyShipGains(int atSpeedLevel) const;  // per minute while the player is away
  int64_t GetCargoManualValue(int atSpeedLevel) const;      // for a unit that the player unloads
  ResourceDefinition* CargoResource() const { return CostResource(); }

 private:
  double Value(int level, SeaPortSegmentConfigType type, double fallback) const;
  float DurationFactor() const;

  SeaPortShipState state;
  SegmentItem& parentSegment;
  const ISeaPortSegmentConfiguration& configuration;
  ShipServices services;
  std::vector<CargoType> cargoFill;
  int shipType = 1;
  int maxSpeedLevel = 0;
  Earned speedLevel;
  float lastDurationFactor = 1;  // in the last frame
};
