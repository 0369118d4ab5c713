#pragma once
#include "goals/contracts/ShortTermContractDemands.h"
#include "goals/quests/TaskObserver.h"
#include "playfield/TrafficKind.h"

// Rolls a new contract's demand, and counts the cargo that the player loads for it by hand, wherever that is.
class FinishShortTermContractTaskObserver final : public TaskObserverOf<TaskShortTermContractComponentItem> {
 public:
  void Initialize(TaskItem& observed) override;
  int64_t RequiredAmount() const override { return component->requiredAmount; }
  void StartObserving() override;
  void StopObserving() override { placed = {}; }

 private:
  Inject<ShortTermContractDemands> demands;
  Inject<TrafficKinds> kinds;
  Connection placed;
};
