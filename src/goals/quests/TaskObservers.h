#pragma once
#include "goals/quests/TaskObserver.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/TrafficKind.h"
#include "segments/machines/MachineSignals.h"
#include "segments/trucks/TruckSignals.h"
#include "segments/trucks/drones/DroneSignals.h"

// Cargo of a kind that the player drops on vehicles of a kind, wherever they are.
class FinishCargosTaskObserver final : public TaskObserverOf<TaskFinishCargosComponentItem> {
 public:
  int64_t RequiredAmount() const override { return component->Definition()->requiredAmount; }
  void StartObserving() override;
  void StopObserving() override { placed = {}; }

 private:
  Inject<TrafficKinds> kinds;
  Connection placed;
};

// Levels that vehicles and machines have in segments of some kinds, at locations of some types, also those that they
// had before.
class FinishAnyUpgradeTaskObserver final : public TaskObserverOf<TaskUpgradeAnyComponentItem> {
 public:
  int64_t RequiredAmount() const override { return component->Definition()->requiredAmount; }
  void StartObserving() override;
  void StopObserving() override { upgrades.Clear(); }

 private:
  void Recount(const SegmentItem& changed);
  void Recount();

  Inject<TrafficKinds> kinds;
  Inject<CraneUpgradedSignal> craneUpgraded;
  Inject<ConveyorUpgradedSignal> conveyorUpgraded;
  Inject<DroneUpgradedSignal> droneUpgraded;
  Inject<IPlayfieldQuery> generic;
  Inject<IPlayfieldQuery, LocationType::Event> event;
  Connections upgrades;
};

// Trucks that the player has, also those that he had before.
class OwnPlayfieldObjectTaskObserver final : public TaskObserverOf<TaskOwnPlayfieldObjectComponentItem> {
 public:
  int64_t RequiredAmount() const override { return component->Definition()->requiredAmount; }
  void StartObserving() override;
  void StopObserving() override { lanePurchases = {}; }

 private:
  void Recount();

  Inject<TruckLanePurchasedSignal> lanePurchased;
  Inject<IPlayfieldQuery> generic;
  Inject<IPlayfieldQuery, LocationType::Event> event;
  Connection lanePurchases;
};

class TaskObserverFactory final : public ITaskObserverFactory {
 public:
  std::vector<std::shared_ptr<TaskObserverBase>> CreateTaskObservers(const std::vector<TaskItem*>& tasks) override;

 private:
  Inject<Context> context;
};
