#pragma once
#include <string>
#include <vector>

#include "configuration/ITruckSegmentConfiguration.h"
#include "economy/IEconomyController.h"
#include "engine/Scene.h"
#include "segments/machines/Earned.h"
#include "segments/trucks/ITruckModel.h"
#include "segments/trucks/TruckSignals.h"
#include "states/TruckStates.h"

class ICharacterNameController;
class ICharacterSkinController;
class IEconomyUpgradesController;
class IRainbowBoostManager;
class ISpeedBoostManager;

// What all trucks work with; their manager holds it.
struct TruckServices {
  IEconomyController& economy;
  IEconomyUpgradesController& upgrades;
  ICharacterNameController& names;
  ICharacterSkinController& skins;
  ISpeedBoostManager& speedBoost;
  IRainbowBoostManager& rainbowBoost;
};

// One truck: it drives into a slot, is loaded, drives off when it is full, stays away for a while, and is paid for its
// load when it parks again. Its manager lets time pass, the view of its slot moves it.
class TruckModel final : public Held, public ITruckModel {
 public:
  Signal<TruckModel&, TruckUpgradeType> Upgraded;
  Signal<TruckModel&, int, Vector2> DeliveryCompleted;  // with the number of units, and where

  // From a saved state, or that of a new truck.
  TruckModel(const TruckState& state, SegmentItem& segment, const ITruckSegmentConfiguration& columns,
             const TruckServices& shared);
  TruckState ProfileState() const;

  SegmentItem& ParentSegment() const { return parentSegment; }
  const ITruckSegmentConfiguration& Configuration() const { return configuration; }
  CargoType GetCargoType() const override { return cargoType; }
  int LaneIndex() const { return laneIndex; }  // among the lanes of its area
  // The driver: keys of texts and of a skin.
  const std::string& DriverNameKey() const { return driverNameKey; }
  const std::string& DriverSurnameKey() const { return driverSurnameKey; }
  const std::string& DriverSkinKey() const { return driverSkinKey; }

  // ---- The cycle

  TruckModelState ModelState() const override { return state; }
  void SetModelState(TruckModelState newState);
  // Seconds in this state.
  float StateTime() const { return stateTime; }
  void PassTime(float seconds) { stateTime += seconds; }

  const std::vector<CargoType>& Cargos() const { return cargos; }  // what is on board
  int CargoFill() const { return int(cargos.size()); }
  int Capacity() const { return cargoLevel + 1; }
  bool IsFull() const { return CargoFill() >= Capacity(); }
  // False unless it is parked.
  bool TryLoadCargo(CargoType cargo);
  // Asks for the pay and empties the truck. False when there was nothing on board.
  bool CompleteCargoDelivery(Vector3 position);

  float CargoDeliveryDuration() const;  // seconds that it stays away
  float ArrivalAnimationDuration() const { return arrivalDuration; }
  float DepartureAnimationDuration() const { return departureDuration; }
  double GetTotalDeliveryDuration(int atSpeedLevel) const;  // of all three, without boosts
  // What it asks to be paid for so many units; the place is left open.
  CargoDeliverySignalParameters GetDelivery(int units, int atCargoLevel) const;

  bool IsBoosted() const { return speedBoosted || rainbowBoosted; }
  void SetBoosted(bool speed, bool rainbow) {
    speedBoosted = speed;
    rainbowBoosted = rainbow;
  }
  // Factor on the speed into and out of its slot.
  float DrivingSpeedFactor() const;

  Vector3 ViewPosition() const override { return view ? view->Position() : Vector3(); }
  void SetView(SceneObject& shown) { view = shown; }

  // ---- Levels

  int SpeedLevel() const { return speedLevel; }
  int CargoLevel() const { return cargoLevel; }
  int MaxSpeedLevel() const { return maxSpeedLevel; }
  int MaxCargoLevel() const { return maxCargoLevel; }
  int VisualLevel() const { return visualLevel; }  // which engine it has
  bool CanUpgradeSpeed() const override;
  bool CanUpgradeCargo() const override;
  bool TryUpgradeTruck(TruckUpgradeType type) override;
  // How many levels the player could buy now, of the one or the other.
  int GetAvaliableUpgradesCount() const;
  int GetUpgradesCountByType(TruckSegmentConfigType type) const;
  ResourceDefinition* CostResource() const;

  // What the truck earns in a minute while the player is away, or by another column of cargo levels.
  float GetIdleEconomyTruckGains(int atSpeedLevel, int atCargoLevel,
                                 TruckSegmentConfigType column = TruckSegmentConfigType::TruckCargoIdleBonus) const;

 private:
  void ChooseDriver(const TruckState& saved);
  void ReadSpeeds();
  double Value(int level, TruckSegmentConfigType type, double fallback) const;

  SegmentItem& parentSegment;
  const ITruckSegmentConfiguration& configuration;
  TruckServices services;
  CargoType cargoType = CargoType::None;
  int laneIndex = 0;
  std::string driverNameKey;
  std::string driverSurnameKey;
  std::string driverSkinKey;

  TruckModelState state = TruckModelState::None;
  float stateTime = 0;
  std::vector<CargoType> cargos;
  Handle<SceneObject> view;
  bool speedBoosted = false;
  bool rainbowBoosted = false;

  int maxSpeedLevel = 0;
  int maxCargoLevel = 0;
  Earned speedLevel;
  Earned cargoLevel;
  // Of the speed level
  float arrivalDuration = 1;
  float departureDuration = 1;
  float deliveryDuration = 1;
  int visualLevel = 0;
};
