#pragma once
#include "goals/contracts/ShortTermContractDemands.h"
#include "goals/quests/TaskObserver.h"
#include "playfield/TrafficKind.h"

// Chooses what a new contract demands, and counts the matching cargo that the player loads by hand, at any location.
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
