#include "goals/events/SpecialEventController.h"

#include <algorithm>

#include "base/Log.h"

namespace {

constexpr int64_t ticksPerDay = 24 * 60 * 60 * IClock::ticksPerSecond;

}  // namespace

void SpecialEventController::Initialize() {
  connections += buildingUnlocked->Add([this](SpecialEventItem& event, WorldMapBuilding) {
    if (event.IsRunning()) events->SetMainRewardReceived(event, clock->Ticks());
  });
  if (tutorial->IsHudUnlocked()) return InitializeEvents();
  unlocking = tutorialStateChanged->Add([this](TutorialState) {
    if (!tutorial->IsHudUnlocked()) return;
    unlocking = {};
    InitializeEvents();
  });
}

void SpecialEventController::InitializeEvents() {
  Update();
  connections += updates->Register([this](float) { Update(); }, updateInterval);
  connections += playerIsBack->Add([this](int64_t, IdleTimeSource) { checkedDay = noDay; });
}

// Running events are updated first: when one ends, its next run may start on the same day.
void SpecialEventController::Update() {
  for (SpecialEventItem* event : events->ActiveSpecialEvents())
    Guarded("SpecialEventController", [&] { Advance(*event, clock->Ticks()); });
  const int32_t today = profile->GetDay();
  if (std::exchange(checkedDay, today) == today) return;
  for (SpecialEventDefinition* event : events->SpecialEventDefinitions()) {
    ChooseMainReward(*event);
    if (event->enabled) DispatchSpecialEvent(*event);
  }
}

// ---- Beginning

// A main reward is offered until the player wins it, or has missed it in `mostMisses` runs. The last one is offered for
// ever.
void SpecialEventController::ChooseMainReward(const SpecialEventDefinition& event) {
  if (event.mainRewards.empty()) return;
  std::vector<SpecialEventItem*> runs = items->GetItems<SpecialEventItem>(&event).Copy();
  std::stable_sort(runs.begin(), runs.end(), [](const SpecialEventItem* a, const SpecialEventItem* b) {
    return a->runningStartedTime < b->runningStartedTime;
  });
  auto chosen = event.mainRewards.begin();
  int64_t misses = 0;
  for (const SpecialEventItem* run : runs) {
    if (!run->IsFinishedOrExpiredSet() || std::next(chosen) == event.mainRewards.end()) continue;
    if (!run->mainRewardAchieved && ++misses < chosen->mostMisses) continue;
    ++chosen;
    misses = 0;
  }
  event.mainQuestRewards->offerDefinitions = {chosen->offer};
}

void SpecialEventController::DispatchSpecialEvent(SpecialEventDefinition& event) {
  const SpecialEventDateDefinition* date = GetCurrentRunningDateForEvent(event);
  if (!date || !MayBegin(event, *date)) return;
  SpecialEventItem* run = nullptr;
  book->Dispatch(&event, 1, [&run](const ItemList& booked) {
    for (ItemBase* item : booked)
      if (!run) run = dynamic_cast<SpecialEventItem*>(item);
  });
  if (!run) return;
  if (event.mainResource) book->Dispatch(event.mainResource, event.mainResourceStartAmount, {});
  events->StartEventCountdown(*run, *date, clock->Ticks());
}

SpecialEventDateDefinition* SpecialEventController::GetCurrentRunningDateForEvent(const SpecialEventDefinition& event) {
  if (!event.autoStartEnabled) return events->GetRunningDateForEvent(event, clock->Ticks());
  return IsAutoStartDay(event) ? events->AutoStartSpecialEventDateDefinition() : nullptr;
}

// True on the event's one-time day, and then at regular intervals. Days are counted from the player's first day.
bool SpecialEventController::IsAutoStartDay(const SpecialEventDefinition& event) const {
  const int64_t trigger = event.autoStartTriggerDay / ticksPerDay;
  const int64_t day = profile->GetDay();
  if (day == event.oneTimeActivationDay / ticksPerDay) return true;
  return trigger == 0 ? day == 0 : day >= trigger && day % trigger == 0;
}

// An event can't run twice at the same time. One that follows the calendar runs only once for each date. An item whose
// countdown never started is not a run.
bool SpecialEventController::MayBegin(const SpecialEventDefinition& event,
                                      const SpecialEventDateDefinition& date) const {
  for (const SpecialEventItem* run : items->GetItems<SpecialEventItem>(&event)) {
    if (!run->IsCountdownStarted()) continue;
    if (!run->IsFinishedOrExpiredSet()) return false;
    if (!event.autoStartEnabled && run->eventDateId >= date.specialEventDateId) return false;
  }
  return true;
}

// ---- From countdown to end

// Phases are recorded with their planned times, even when the game notices them late.
void SpecialEventController::Advance(SpecialEventItem& event, int64_t now) {
  if (!event.IsRunningStarted() && now >= event.countdownFinishTime)
    events->StartRunningEvent(event, event.countdownFinishTime);
  if (!event.IsRunning()) return;
  if (now >= event.expireTime) {
    if (event.IsMainRewardReceived())
      events->FinishEvent(event, event.expireTime);
    else
      events->ExpireEvent(event, event.expireTime);
    ClearFinishedEvent(*event.Definition());
  }
  event.boosted = event.boosted && now < event.boostFinishTicks;
}

// Removes the event's quests, playfield and money. The item of the run stays as history.
void SpecialEventController::ClearFinishedEvent(const SpecialEventDefinition& event) {
  for (QuestItem* quest : items->GetItems<QuestItem>().Copy())
    if (quest->Definition()->ContainsOwner(event)) deleteQuest->Dispatch(*quest);

  removePlayfield->Dispatch();  // before the money is removed: the event's trucks earn until they are gone
  if (event.mainResource) {
    if (auto* stock = items->GetItem<ResourceItem>(event.mainResource)) debit->Dispatch(stock, stock->stockAmount, {});
    // This also drops the money earned during an absence, and expired boosters of this money.
    idleCash->ResetIdleGain(*event.mainResource);
  }
}
