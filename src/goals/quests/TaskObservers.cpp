/*
 * Counts the progress of tasks from the game's signals. The factory picks an observer by the
 * task's component and initializes it; StartObserving then connects handlers that pass new amounts
 * to SetCurrentAmount. That function stores and announces the amount and reports a reached goal,
 * after which the observer may be gone. So each caller here makes it the last step.
 */
#include "goals/quests/TaskObservers.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/ICraneModel.h"
#include "segments/trucks/drones/IDroneModel.h"

namespace {

// Gives false for an empty list, so an empty filter in a definition matches nothing instead of
// everything.
template <class T>
bool Lists(const std::vector<T>& list, T wanted) {
  return std::find(list.begin(), list.end(), wanted) != list.end();
}

}  // namespace

// The first component found decides: a task with both a cargo and an upgrade component counts as
// FinishCargos.
TaskKind KindOf(const TaskItem& task) {
  if (task.GetEntityComponent<TaskFinishCargosComponentItem>()) return TaskKind::FinishCargos;
  if (task.GetEntityComponent<TaskUpgradeAnyComponentItem>()) return TaskKind::FinishAnyUpgrade;
  if (task.GetEntityComponent<TaskShortTermContractComponentItem>()) return TaskKind::FinishShortTermContract;
  if (task.GetEntityComponent<TaskOwnPlayfieldObjectComponentItem>()) return TaskKind::OwnPlayfieldObject;
  throw std::logic_error(fmt::format("Cannot create observer for task {}.", task.id));
}

// Throws before storing anything, so a failed call doesn't leave only one of the two pointers set.
void TaskObserverBase::Observe(TaskItem& observed, TaskComponentItemBase* component, std::string_view componentName) {
  if (!component) throw std::logic_error(fmt::format("Task {} is missing a {}.", observed.id, componentName));
  task = &observed;
  counter = component;
}

void TaskObserverBase::SetCurrentAmount(int64_t amount) {
  counter->currentAmount = Saturate<int32_t>(amount);
  progressChanged->Dispatch(*counter);
  // Comes after the progress signal, so listeners see the final amount before the finish. With 4
  // of 5 done, CountOne stores 5, and 5 >= 5 reports the goal.
  if (IsFinished()) TaskObserverFinished.Dispatch(*this);
}

void FinishCargosTaskObserver::StartObserving() {
  const TaskFinishCargosComponentDefinition& wanted = *component->Definition();
  const TrafficKind* kind = kinds->Find(wanted.segmentType);
  if (!kind || !kind->cargoPlacedByHand) return;
  // The cargo type is captured by value, because the handler outlives this function's locals.
  placed = kind->cargoPlacedByHand([this, cargoType = wanted.cargoType](CargoType cargo) {
    if (cargo == cargoType) CountOne();
  });
}

void FinishAnyUpgradeTaskObserver::StartObserving() {
  const auto& segmentTypes = component->Definition()->observedSegmentTypes;
  // The set drops duplicates. A type listed twice would otherwise connect twice, and each upgrade
  // would count double.
  for (SegmentType type : std::set<SegmentType>(segmentTypes.begin(), segmentTypes.end())) {
    const TrafficKind* kind = kinds->Find(type);
    if (kind && kind->vehicleUpgraded)
      upgrades += kind->vehicleUpgraded([this](const SegmentItem& segment) { Count(segment); });
  }
  // Machines are connected whatever types the task observes; Count filters them by their parent
  // segment.
  upgrades += craneUpgraded->Add([this](ICraneModel& crane) { Count(crane.ParentSegment()); });
  upgrades += conveyorUpgraded->Add([this](IConveyorManager& belt) { Count(belt.ParentSegment()); });
  upgrades += droneUpgraded->Add([this](IDroneModel& drone) { Count(drone.ParentSegment()); });
  // With nothing left to upgrade, no further signal could finish the task. The connections above
  // must exist by now, so that StopObserving can clear them.
  if (IsEverythingUpgraded()) SetCurrentAmount(RequiredAmount());
}

void FinishAnyUpgradeTaskObserver::Count(const SegmentItem& segment) {
  const TaskUpgradeAnyComponentDefinition& wanted = *component->Definition();
  const SegmentDefinition& place = *segment.Definition();
  // Both the segment type and the location type must match. With 3 of 10 counted, an upgrade gives
  // 4, or 10 at once if nothing is left to upgrade.
  if (Lists(wanted.observedSegmentTypes, place.segmentType) && Lists(wanted.observedLocationTypes, place.locationType))
    SetCurrentAmount(IsEverythingUpgraded() ? RequiredAmount() : CurrentAmount() + 1);
}

// One unlocked segment with upgrades left is enough for false. Owning no matching segment also
// gives false, so the task doesn't finish before the player has anything to upgrade.
bool FinishAnyUpgradeTaskObserver::IsEverythingUpgraded() const {
  const TaskUpgradeAnyComponentDefinition& wanted = *component->Definition();
  bool ownsAnything = false;
  for (LocationType type : wanted.observedLocationTypes)
    for (const ISegment* segment : (type == LocationType::Event ? *event : *generic).Segments()) {
      if (segment->IsLocked() || !Lists(wanted.observedSegmentTypes, segment->GetSegmentType())) continue;
      if (segment->HasUpgradesLeft()) return false;
      ownsAnything = true;
    }
  return ownsAnything;
}

void OwnPlayfieldObjectTaskObserver::StartObserving() {
  // Connected before the first count. If Recount already finishes the task, StopObserving can then
  // drop this connection; connecting afterwards would leave it open.
  lanePurchases = lanePurchased->Add([this](SegmentItem&, const OfferItem&) { Recount(); });
  Recount();
}

// Counts from scratch on each purchase instead of adding one. If the definition doesn't list
// Truck, the amount is 0.
void OwnPlayfieldObjectTaskObserver::Recount() {
  const TaskOwnPlayfieldObjectComponentDefinition& wanted = *component->Definition();
  int64_t trucks = 0;
  if (Lists(wanted.observedPlayfieldObjects, TaskOwnPlayfieldObjectComponentDefinition::PlayfieldObject::Truck))
    for (LocationType type : wanted.observedLocationTypes)
      trucks += (type == LocationType::Event ? *event : *generic).TrucksCount();
  // Capped for display: 7 trucks for a goal of 5 are stored as 5, which still finishes the task.
  SetCurrentAmount(std::min(trucks, RequiredAmount()));
}

// The observers come back in the order of the tasks, initialized but not started. If one task
// throws, the call returns none.
std::vector<std::shared_ptr<TaskObserverBase>> TaskObserverFactory::CreateTaskObservers(
    const std::vector<TaskItem*>& tasks) {
  std::vector<std::shared_ptr<TaskObserverBase>> observers;
  for (TaskItem* task : tasks) {
    const TaskKind kind = KindOf(*task);
    observers.push_back(context->Get<TaskObserverBase>(kind));
    LogInformation(fmt::format("TaskObserverFactory Created observer {}TaskObserver", ToName(kind)));
    observers.back()->Initialize(*task);
  }
  return observers;
}
