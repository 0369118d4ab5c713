/*
 * Completes a contract's demand if needed, then counts hand-placed cargo of the demanded type.
 */
#include "goals/contracts/FinishShortTermContractTaskObserver.h"

void FinishShortTermContractTaskObserver::Initialize(TaskItem& observed) {
  TaskObserverOf::Initialize(observed);
  // Generates only an incomplete demand, so one that was already chosen keeps its cargo, segment
  // type and amount.
  if (component->cargoType == CargoType::None || component->segmentType == SegmentType::None ||
      component->requiredAmount < 1)
    demands->Generate(*component);
}

void FinishShortTermContractTaskObserver::StartObserving() {
  const TrafficKind* kind = kinds->Find(component->segmentType);
  if (!kind || !kind->cargoPlacedByHand) return;
  placed = kind->cargoPlacedByHand([this](CargoType cargo) {
    if (cargo == component->cargoType) CountOne();
  });
}
