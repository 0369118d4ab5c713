/*
 * Books super building boosters into stock and runs the activated ones back to back as one chain.
 * Activation starts a stored booster's timer where the chain ends; when a timer elapses, its
 * booster is debited and the next one is announced. The bounds of the chain are computed from the
 * timers once and then cached, so code that changes a timer must renew `chain` as well.
 */
#include "economy/SuperBuildingBoosterController.h"

#include <algorithm>
#include <stdexcept>

#include "base/Numbers.h"

void SuperBuildingBoosterController::PostConstruct() {
  connections += add->Add([this] { book->Dispatch(&Definition(), 1, {}); });
  connections += activate->Add([this] { Activate(); });
  connections += timerElapsed->Add([this](TimerComponentItem* timer) {
    if (auto* booster = dynamic_cast<SuperBuildingBoosterItem*>(timer->Entity())) End(*booster, *timer);
  });
  connections += updates->Register([this](float) { FollowClock(); }, 1);
}

SuperBuildingBoosterDefinition& SuperBuildingBoosterController::Definition() const {
  if (!definition) definition = items->Definitions().GetDefinitions<SuperBuildingBoosterDefinition>().First();
  if (!definition) throw std::logic_error("The catalogue has no super building booster");
  return *definition;
}

float SuperBuildingBoosterController::SingleBoosterActiveTime() const {
  return Definition().GetEntityComponent<TimerComponentDefinition>()->duration;
}

// ---- The chain

const SuperBuildingBoosterController::Chain& SuperBuildingBoosterController::LastChain() const {
  if (chain) return *chain;
  chain = Chain{};
  for (const auto* booster : items->GetItems<SuperBuildingBoosterItem>()) {
    const auto* timer = booster->GetEntityComponent<TimerComponentItem>();
    if (!timer->IsTimeSet()) continue;
    // A start of 0 means that no set timer was found yet; without this test, the minimum would
    // stay 0.
    chain->start = chain->start == 0 ? timer->startedTime : std::min(chain->start, timer->startedTime);
    chain->end = std::max(chain->end, timer->elapseTime);
  }
  return *chain;
}

// Only the end is compared: right after the clock was set back, the start of the chain can lie in the future.
bool SuperBuildingBoosterController::HasActiveSuperBuildingBooster() const { return clock->Ticks() < LastChain().end; }

// A chain can begin in the future only when the clock was set back. Then the whole chain is moved to begin now.
void SuperBuildingBoosterController::FollowClock() {
  // With a chain from 130 to 190 and the clock at 100, `ahead` is 30 and the chain becomes 100 to
  // 160. Without a chain the start is 0, so nothing is moved.
  const int64_t ahead = LastChain().start - clock->Ticks();
  if (ahead <= 0) return;
  for (auto* booster : items->GetItems<SuperBuildingBoosterItem>()) {
    auto* timer = booster->GetEntityComponent<TimerComponentItem>();
    if (!timer->IsTimeSet()) continue;
    timer->startedTime -= ahead;
    timer->elapseTime -= ahead;
  }
  chain = {chain->start - ahead, chain->end - ahead};
}

int32_t SuperBuildingBoosterController::GetStoredBoostersCount() const {
  int32_t stored = 0;
  for (const auto* booster : items->GetItems<SuperBuildingBoosterItem>())
    stored += !booster->GetEntityComponent<TimerComponentItem>()->IsTimeSet();
  return stored;
}

void SuperBuildingBoosterController::Activate() {
  for (auto* booster : items->GetItems<SuperBuildingBoosterItem>()) {
    auto* timer = booster->GetEntityComponent<TimerComponentItem>();
    if (timer->IsTimeSet()) continue;
    const int64_t now = clock->Ticks();
    // A chain that has ended counts as none. At tick 100, a chain end of 90 makes the booster
    // begin a new chain at 100, while an end of 160 makes it begin at 160.
    const bool isFirst = LastChain().end <= now;
    startTimer->Dispatch({timer, isFirst ? now : LastChain().end});
    // The times are read back from the timer, so the dispatch above must have set them before it
    // returns.
    chain = {isFirst ? timer->startedTime : chain->start, timer->elapseTime};
    if (isFirst) started->Dispatch(booster);
    return;
  }
}

void SuperBuildingBoosterController::End(SuperBuildingBoosterItem& booster, TimerComponentItem& timer) {
  if (!timer.IsTimeSet()) {
    timer.isMarkedFinished = false;  // the booster is still in stock and has not run
    return;
  }
  SuperBuildingBoosterItem* next = nullptr;
  // The successor is recognised by its start, which Activate requested to be exactly the chain's
  // end. FollowClock keeps this match, since it moves all set timers by the same amount.
  for (auto* other : items->GetItems<SuperBuildingBoosterItem>())
    if (!next && other->GetEntityComponent<TimerComponentItem>()->startedTime == timer.elapseTime) next = other;
  debit->Dispatch(&booster, 1, [this, &booster](const ItemList&) { finished->Dispatch(booster); });
  // `next` is null when no booster follows, and listeners must expect that.
  started->Dispatch(next);
}
