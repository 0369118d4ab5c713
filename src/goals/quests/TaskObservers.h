#pragma once
#include "goals/quests/TaskObserver.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/TrafficKind.h"
#include "segments/machines/MachineSignals.h"
#include "segments/trucks/TruckSignals.h"
#include "segments/trucks/drones/DroneSignals.h"

// Counts cargo of one type that the player drops on vehicles of one type, at any location.
class FinishCargosTaskObserver final : public TaskObserverOf<TaskFinishCargosComponentItem> {
 public:
  int64_t RequiredAmount() const override { return component->Definition()->requiredAmount; }
  void StartObserving() override;
  void StopObserving() override { placed = {}; }

 private:
  Inject<TrafficKinds> kinds;
  Connection placed;
};

// Counts the upgrades of vehicles and machines in the given types of segments and locations. Also finishes as soon as
// everything that the player has there is at its highest level.
class FinishAnyUpgradeTaskObserver final : public TaskObserverOf<TaskUpgradeAnyComponentItem> {
 public:
  int64_t RequiredAmount() const override { return component->Definition()->requiredAmount; }
  void StartObserving() override;
  void StopObserving() override { upgrades.Clear(); }

 private:
  void Count(const SegmentItem& segment);
  bool IsEverythingUpgraded() const;

  Inject<TrafficKinds> kinds;
  Inject<CraneUpgradedSignal> craneUpgraded;
  Inject<ConveyorUpgradedSignal> conveyorUpgraded;
  Inject<DroneUpgradedSignal> droneUpgraded;
  Inject<IPlayfieldQuery> generic;
  Inject<IPlayfieldQuery, LocationType::Event> event;
  Connections upgrades;
};

// Counts the player's trucks, including those bought before the task began.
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
