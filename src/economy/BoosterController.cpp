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
    // Stored boosters report an end, too.
    if (entity && timer->IsTimeSet() && entity->GetEntityComponent<BoosterComponentItem>()) Finish(*entity);
  });
  connections += idleCashResetted->Add([this](const ResourceDefinition& resource) {
    for (EntityItem* booster : boosters->GetFinishedBoosters(clock->Ticks()))
      if (boosters->IsBoosterOf(*booster->Definition(), resource)) boosters->RemoveBooster(*booster);
  });
}

// ---- Start

// One after the other, and after those of their kind that run. Times that are given go for all of them.
void BoosterController::Activate(const EntityDefinition& booster, const std::vector<EntityItem*>& chosen,
                                 int64_t givenStart, int64_t givenEnd) {
  int64_t next = clock->Ticks();
  for (const ResourceDefinition* resource : boosters->GetBoostedResources(booster))
    next = std::max(next, boosters->GetBoostersGroupElapseTime(booster, *resource));
  std::vector<EntityItem*> started;
  for (EntityItem* item : chosen) {
    auto* timer = item->GetEntityComponent<TimerComponentItem>();
    const int64_t start = givenStart > 0 ? givenStart : next;
    if (start == std::numeric_limits<int64_t>::max()) break;  // the one before it never ends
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

// A membership that is renewed has its old booster still, until the next payout.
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
    timer->elapseTime = clock->Ticks();  // the next frame announces it
    boosters->TimersChanged();
  } else {
    debit->Dispatch(&booster, 1, [this, &booster](const ItemList&) { Finish(booster); });
  }
}

void BoosterController::Finish(EntityItem& booster) {
  finished->Dispatch({&booster});
  changed->Dispatch(true);
}
