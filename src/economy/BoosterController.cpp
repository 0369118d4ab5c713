#include "economy/BoosterController.h"

#include <algorithm>
#include <limits>

#include "base/Numbers.h"

void BoosterController::PostConstruct() {
  connections += activate->Add([this](EntityDefinition* booster, int32_t amount) {
    if (booster) Activate(*booster, Stored(*booster, amount), 0, 0);
  });
  connections += activateAt->Add([this](const ActivateBoosterParameters& parameters) {
    const EntityDefinition& booster = *parameters.entityDefinition;
    std::vector<EntityItem*> chosen = Stored(booster, 1);
    if (EntityItem* lapsed = chosen.empty() ? FindLapsed(booster) : nullptr) chosen.push_back(lapsed);
    Activate(booster, chosen, parameters.StartTime, parameters.ElapseTime);
  });
  connections += prolong->Add([this](EntityItem& booster, int64_t elapseTime) {
    booster.GetEntityComponent<TimerComponentItem>()->elapseTime = elapseTime;
    boosters->TimersChanged();
    changed->Dispatch(true);
  });
  connections += deactivate->Add([this](EntityItem& booster) { Deactivate(booster); });
  connections += timerElapsed->Add([this](TimerComponentItem* timer) {
    EntityItem* entity = timer->Entity();
    // Timers of stored boosters also report an end, though the boosters have not started.
    if (entity && timer->IsTimeSet() && entity->GetEntityComponent<BoosterComponentItem>()) Finish(*entity);
  });
  connections += idleCashResetted->Add([this](const ResourceDefinition& resource) {
    for (EntityItem* booster : boosters->GetFinishedBoosters(clock->Ticks()))
      if (boosters->IsBoosterOf(*booster->Definition(), resource)) boosters->RemoveBooster(*booster);
  });
}

// ---- Start

// Starts the chosen boosters one after the other, after those of their kind that run already. `givenStart` and
// `givenEnd` (ticks, 0 for none) hold for all of them.
void BoosterController::Activate(const EntityDefinition& booster, const std::vector<EntityItem*>& chosen,
                                 int64_t givenStart, int64_t givenEnd) {
  int64_t next = clock->Ticks();
  for (const ResourceDefinition* resource : boosters->GetBoostedResources(booster))
    next = std::max(next, boosters->GetBoostersGroupElapseTime(booster, *resource));
  std::vector<EntityItem*> started;
  for (EntityItem* item : chosen) {
    auto* timer = item->GetEntityComponent<TimerComponentItem>();
    const int64_t start = givenStart > 0 ? givenStart : next;
    if (start == std::numeric_limits<int64_t>::max()) break;  // the booster before this one never ends
    next = givenEnd > 0 ? givenEnd : AddSaturating(start, TicksOf(timer->Definition()->duration));
    startTimer->Dispatch({timer, start, next});
    started.push_back(item);
  }
  boosters->TimersChanged();
  activated->Dispatch(started);
  changed->Dispatch(true);
}

std::vector<EntityItem*> BoosterController::Stored(const EntityDefinition& booster, int32_t most) const {
  std::vector<EntityItem*> stored;
  for (EntityItem* item : items->GetItems<EntityItem>(&booster)) {
    const auto* timer = item->GetEntityComponent<TimerComponentItem>();
    if (timer && !timer->IsTimeSet() && int32_t(stored.size()) < most) stored.push_back(item);
  }
  return stored;
}

// Finds a booster that has ended but was not removed yet. A renewed membership starts its old booster again.
EntityItem* BoosterController::FindLapsed(const EntityDefinition& booster) const {
  for (EntityItem* item : items->GetItems<EntityItem>(&booster)) {
    const auto* timer = item->GetEntityComponent<TimerComponentItem>();
    if (timer && timer->IsElapsed(clock->Ticks())) return item;
  }
  return nullptr;
}

// ---- End

void BoosterController::Deactivate(EntityItem& booster) {
  if (auto* timer = booster.GetEntityComponent<TimerComponentItem>()) {
    timer->elapseTime = clock->Ticks();  // the end is announced in the next frame
    boosters->TimersChanged();
  } else {
    debit->Dispatch(&booster, 1, [this, &booster](const ItemList&) { Finish(booster); });
  }
}

void BoosterController::Finish(EntityItem& booster) {
  finished->Dispatch({&booster});
  changed->Dispatch(true);
}
