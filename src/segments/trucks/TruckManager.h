#pragma once
#include <memory>

#include "base/Random.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ICharacterNameController.h"
#include "playfield/ICharacterSkinController.h"
#include "playfield/ISpecialEventProxy.h"
#include "profile/IProfileController.h"
#include "segments/trucks/TruckLoadingAreaManager.h"
#include "segments/trucks/TruckSegmentConfigurationReader.h"

class SpecialEventItem;

// The trucks of one area, one for each lane. Lets their time pass, sends returning ones to free slots, and reports what
// they have earned.
class TruckManager {
 public:
  using Trucks = std::vector<std::unique_ptr<TruckModel>>;
  using CargoTypes = std::vector<CargoType>;

  void Initialize(const TruckSegmentConfigurationReader& columns, SegmentItem& segment,
                  TruckLoadingAreaManager& loadingArea);
  // Trucks without a lane wait in the saved state.
  void SetState(const std::vector<TruckState>& states, int laneCount);
  std::vector<TruckState> GetState() const;
  // New ones for new lanes.
  void AddMissingTrucks(int laneCount);
  // Once a frame.
  void Update(float seconds);

  const Trucks& All() const { return trucks; }
  // How many have at least this cargo level.
  int GetEntitiesWithLevelCount(int minLevel) const;
  // What they carry, each kind once.
  const CargoTypes& GetReceivableCargo() const { return receivableCargo; }
  // On the event's location the trucks wait until the player has been told about it.
  void SetEnabled(bool wanted) { enabled = wanted; }

 private:
  TruckState CreateTruck() const;
  CargoType ChooseCargoType() const;
  TruckState Mended(TruckState state, int laneIndex) const;
  void ManageTruck(const TruckState& state, int laneIndex);
  void ReportDelivery(const TruckModel& truck, int count, Vector2 place);
  void ListReceivableCargo();
  bool IsEvent() const { return configuration->GetLocationType() == LocationType::Event; }

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<ICharacterNameController> names;
  Inject<ICharacterSkinController> skins;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<IProfileController> profile;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<Random> random;
  Inject<TruckDeliveryCompletedSignal> deliveryCompleted;
  Inject<TruckUpgradedSignal> upgraded;

  const TruckSegmentConfigurationReader* configuration = nullptr;
  SegmentItem* segmentItem = nullptr;
  TruckLoadingAreaManager* area = nullptr;
  SpecialEventItem* dedicatedEvent = nullptr;  // whose boost counts on its location
  Trucks trucks;
  std::vector<TruckState> withoutLane;
  std::vector<TruckModel*> queue;  // back from their trips, without a slot
  CargoTypes receivableCargo;
  bool enabled = true;
  Connections connections;
};
