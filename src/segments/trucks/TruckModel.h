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

// The services that all trucks use. TruckManager injects them.
struct TruckServices {
  IEconomyController& economy;
  IEconomyUpgradesController& upgrades;
  ICharacterNameController& names;
  ICharacterSkinController& skins;
  ISpeedBoostManager& speedBoost;
  IRainbowBoostManager& rainbowBoost;
};

// One truck. It drives into a slot, is loaded, drives off when it is full, stays away for a while, and is paid for its
// cargo when it parks again. TruckManager lets its time pass, and TruckLoadingSlotView moves it.
class TruckModel final : public Held, public ITruckModel {
 public:
  Signal<TruckModel&, TruckUpgradeType> Upgraded;
  Signal<TruckModel&, int, Vector2> DeliveryCompleted;  // the number of units, and where the truck is

  // Restores a saved truck, or makes a new one from the state that TruckManager chose. `segment` and `columns` must
  // outlive the truck.
  TruckModel(const TruckState& state, SegmentItem& segment, const ITruckSegmentConfiguration& columns,
             const TruckServices& shared);
  TruckState ProfileState() const;

  SegmentItem& ParentSegment() const { return parentSegment; }
  const ITruckSegmentConfiguration& Configuration() const { return configuration; }
  CargoType GetCargoType() const override { return cargoType; }
  int LaneIndex() const { return laneIndex; }  // the truck's lane in its area, from 0
  // The driver's name as keys of texts, and the key of the driver's skin.
  const std::string& DriverNameKey() const { return driverNameKey; }
  const std::string& DriverSurnameKey() const { return driverSurnameKey; }
  const std::string& DriverSkinKey() const { return driverSkinKey; }

  // ---- The cycle

  TruckModelState ModelState() const override { return state; }
  void SetModelState(TruckModelState newState);
  // Returns how many seconds the truck has been in its current state.
  float StateTime() const { return stateTime; }
  void PassTime(float seconds) { stateTime += seconds; }

  const std::vector<CargoType>& Cargos() const { return cargos; }  // what is on board
  int CargoFill() const { return int(cargos.size()); }
  int Capacity() const { return cargoLevel + 1; }
  bool IsFull() const { return CargoFill() >= Capacity(); }
  // Puts a cargo on board. Returns false unless the truck is parked.
  bool TryLoadCargo(CargoType cargo);
  // Empties the truck, and dispatches DeliveryCompleted to have the cargo paid. Returns false when there was no cargo
  // on board.
  bool CompleteCargoDelivery(Vector3 position);

  float CargoDeliveryDuration() const;  // seconds that it stays away
  float ArrivalAnimationDuration() const { return arrivalDuration; }
  float DepartureAnimationDuration() const { return departureDuration; }
  double GetTotalDeliveryDuration(int atSpeedLevel) const;  // of departure, absence and arrival, without boosts
  // Returns what the truck asks to be paid for a number of units. The caller must set DeliveryWorldPosition.
  CargoDeliverySignalParameters GetDelivery(int units, int atCargoLevel) const;

  bool IsBoosted() const { return speedBoosted || rainbowBoosted; }
  void SetBoosted(bool speed, bool rainbow) {
    speedBoosted = speed;
    rainbowBoosted = rainbow;
  }
  // Returns the factor on the truck's speed into and out of its slot.
  float DrivingSpeedFactor() const;

  Vector3 ViewPosition() const override { return view ? view->Position() : Vector3(); }
  void SetView(SceneObject& shown) { view = shown; }

  // ---- Levels

  int SpeedLevel() const { return speedLevel; }
  int CargoLevel() const { return cargoLevel; }
  int MaxSpeedLevel() const { return maxSpeedLevel; }
  int MaxCargoLevel() const { return maxCargoLevel; }
  int VisualLevel() const { return visualLevel; }  // the look of the truck's engine
  bool CanUpgradeSpeed() const override;
  bool CanUpgradeCargo() const override;
  bool TryUpgradeTruck(TruckUpgradeType type) override;
  // Returns how many levels the player could buy now, of speed or of cargo, whichever is more.
  int GetAvaliableUpgradesCount() const;
  int GetUpgradesCountByType(TruckSegmentConfigType type) const;
  ResourceDefinition* CostResource() const;

  // Returns what the truck earns in a minute while the player is away.
  float GetIdleEconomyTruckGains(int atSpeedLevel, int atCargoLevel) const;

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
  // Of the current speed level
  float arrivalDuration = 1;
  float departureDuration = 1;
  float deliveryDuration = 1;
  int visualLevel = 0;
};
