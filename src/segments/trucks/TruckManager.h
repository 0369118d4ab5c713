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

// The trucks of one area, one for each lane. Lets their time pass, sends returning trucks to free slots, and reports
// what they have delivered.
class TruckManager {
 public:
  using Trucks = std::vector<std::unique_ptr<TruckModel>>;
  using CargoTypes = std::vector<CargoType>;

  void Initialize(const TruckSegmentConfigurationReader& columns, SegmentItem& segment,
                  TruckLoadingAreaManager& loadingArea);
  // Restores a truck for each lane. Further saved trucks are not used, but saved again.
  void SetState(const std::vector<TruckState>& states, int laneCount);
  std::vector<TruckState> GetState() const;
  // Adds new trucks until each lane has one.
  void AddMissingTrucks(int laneCount);
  // Called once a frame.
  void Update(float seconds);

  const Trucks& All() const { return trucks; }
  // Returns how many trucks have at least this cargo level.
  int GetEntitiesWithLevelCount(int minLevel) const;
  // Returns the kinds of cargo that the trucks carry, each once.
  const CargoTypes& GetReceivableCargo() const { return receivableCargo; }
  // Switches the trucks on or off. At an event's location they wait until the player has been told about the event.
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
  SpecialEventItem* dedicatedEvent = nullptr;  // boosts these trucks; null except at an event
  Trucks trucks;
  std::vector<TruckState> withoutLane;
  std::vector<TruckModel*> queue;  // trucks that are back from a delivery, and wait for a slot
  CargoTypes receivableCargo;
  bool enabled = true;
  Connections connections;
};
