#pragma once
#include <vector>

#include "base/Handle.h"
#include "configuration/IAirPortSegmentConfiguration.h"
#include "economy/IEconomyController.h"
#include "segments/airport/AirportSignals.h"
#include "segments/machines/Earned.h"
#include "states/AirportStates.h"

class IEconomyUpgradesController;
class SegmentItem;

// The services that all airplanes of an airport share.
struct AirplaneServices {
  IEconomyController& economy;
  IEconomyUpgradesController& upgrades;
  AirplaneUpgradedSignal& upgraded;
};

// One airplane: its place in the flight cycle, its cargo, and the price of its speed. AirplanesController moves it from
// state to state, and AirplaneView shows it.
class AirplaneModel final : public Held {
 public:
  // Takes the levels from a saved state; a new airplane has the default one. Every airplane starts in the air, without
  // cargo.
  AirplaneModel(const AirplaneState& saved, SegmentItem& segment, const IAirPortSegmentConfiguration& columns,
                const AirplaneServices& shared);
  AirplaneState State() const { return {flightState, speedLevel.Saved()}; }
  SegmentItem& ParentSegment() const { return parentSegment; }

  // ---- The cycle

  FlightState GetFlightState() const { return flightState; }
  void SetFlightState(FlightState next);  // StateTime() restarts, even for the same state
  // Seconds since this state began, and how long it lasts, fixed when it begins. A duration of 0 means that the state
  // waits for an event.
  float StateTime() const { return stateTime; }
  float StateDuration() const { return stateDuration; }
  bool IsStateOver() const { return stateTime >= stateDuration; }
  void Update(float seconds) { stateTime += seconds; }

  // The parking space of the current or last visit; -1 before the first landing.
  int AssignedParkingSpaceIndex() const { return parkingSpace; }
  void SetParkingSpace(int index) { parkingSpace = index; }

  const std::vector<CargoType>& CargoFill() const { return cargoFill; }  // in the order of loading
  int CargoMax() const { return cargoMax; }
  bool IsFullyLoadedWithCargo() const { return int(cargoFill.size()) >= cargoMax; }
  void LoadCargo(CargoType cargo) { cargoFill.push_back(cargo); }
  CargoType UnloadCargo();  // returns the first unit; there must be one

  // ---- Its speed, for sale

  int SpeedLevel() const { return speedLevel; }
  bool ReachedMaxSpeedLevel() const { return speedLevel >= maxSpeedLevel; }
  int64_t GetSpeedUpgradePrice(int atSpeedLevel) const;
  ResourceDefinition* CostResource() const;
  bool TryUpgradeSpeed();
  // How many levels the player could buy now.
  int GetAvailableUpgradesCount() const;
  // Seconds
  float GetLandingDuration(int atSpeedLevel) const;
  float GetTakingOfDuration(int atSpeedLevel) const;
  float GetAbsenceDuration(int atSpeedLevel) const;

  // ---- What it earns

  int64_t CargoValue() const { return cargoValue; }  // for each unit
  ResourceDefinition* CargoResource() const { return CostResource(); }
  float GetIdleEconomyAirplaneGains(int atSpeedLevel) const;  // per minute while the player is away

 private:
  double Value(int level, AirportConfigType type, double fallback) const {
    return configuration.GetValue(level, type, fallback);
  }
  float DurationOf(FlightState phase) const;

  SegmentItem& parentSegment;
  const IAirPortSegmentConfiguration& configuration;
  AirplaneServices services;
  int maxSpeedLevel = 0;
  Earned speedLevel;
  int cargoMax = 1;
  int64_t cargoValue = 0;

  FlightState flightState = FlightState::Waiting;
  std::vector<CargoType> cargoFill;
  int parkingSpace = -1;
  float stateTime = 0;
  float stateDuration = 0;
};
