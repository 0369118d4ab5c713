/*
 * Looks up special events in the catalogue and among the player's items, and moves an event
 * through its phases by writing timestamps on it. Nothing is remembered here between calls: the
 * progress is in the SpecialEventItem, and the lookups read the catalogue afresh. The phase
 * methods store the ticks they are given and then dispatch a signal, while the remaining-time
 * queries read the clock themselves. The countdown has to be started first, because that call sets
 * the end times on which the queries rely.
 */
#include "goals/events/SpecialEventProxy.h"

#include "base/Numbers.h"

// ---- What the catalogue knows

SpecialEventDateDefinition* SpecialEventProxy::AutoStartSpecialEventDateDefinition() {
  for (SpecialEventDateDefinition* date : items->Definitions().GetDefinitions<SpecialEventDateDefinition>())
    if (date->isAutoStartDefinition) return date;
  return nullptr;
}

std::vector<SpecialEventDefinition*> SpecialEventProxy::SpecialEventDefinitions() const {
  return items->Definitions().GetDefinitions<SpecialEventDefinition>().Copy();
}

// When dates overlap, the one with the highest id counts.
SpecialEventDateDefinition* SpecialEventProxy::GetRunningDateForEvent(const SpecialEventDefinition& event,
                                                                      int64_t ticks) const {
  // Both ends are exclusive: a date from 100 to 200 runs at 101 and at 199, but not at 100 or 200.
  SpecialEventDateDefinition* latest = nullptr;
  for (SpecialEventDateDefinition* date : items->Definitions().GetDefinitions<SpecialEventDateDefinition>())
    if (date->specialEvent == &event && date->deliveryStartDate < ticks && ticks < date->deliveryEndDate &&
        (!latest || date->specialEventDateId > latest->specialEventDateId))
      latest = date;
  return latest;
}

bool SpecialEventProxy::IsSpecialEventResource(const ResourceDefinition& resource) const {
  for (const SpecialEventDefinition* event : items->Definitions().GetDefinitions<SpecialEventDefinition>())
    if (event->mainResource == &resource) return true;
  return false;
}

// ---- The player's events

template <class Condition>
std::vector<SpecialEventItem*> SpecialEventProxy::Events(Condition fits) const {
  std::vector<SpecialEventItem*> found;
  for (SpecialEventItem* event : items->GetItems<SpecialEventItem>())
    if (fits(*event)) found.push_back(event);
  return found;
}

std::vector<SpecialEventItem*> SpecialEventProxy::ActiveSpecialEvents() const {
  return Events(
      [](const SpecialEventItem& event) { return event.IsCountdownStarted() && !event.IsFinishedOrExpiredSet(); });
}
std::vector<SpecialEventItem*> SpecialEventProxy::GetWaitingEvents() const {
  // Includes events whose countdown has not begun, which ActiveSpecialEvents leaves out.
  return Events([](const SpecialEventItem& event) { return !event.IsRunningStarted(); });
}
std::vector<SpecialEventItem*> SpecialEventProxy::GetRunningEvents() const {
  return Events([](const SpecialEventItem& event) { return event.IsRunning(); });
}
std::vector<SpecialEventItem*> SpecialEventProxy::GetFinishedEvents() const {
  return Events([](const SpecialEventItem& event) { return event.IsFinishedOrExpiredSet(); });
}

int64_t SpecialEventProxy::GetRemainingTimeUntilExpire(const SpecialEventItem* item) const {
  // The difference is not clamped, so an event still marked as running after its expireTime gives
  // a negative number.
  return item && item->IsRunning() ? item->expireTime - clock->Ticks() : 0;
}
int64_t SpecialEventProxy::GetRemainingTimeUntilCountdownFinished(const SpecialEventItem* item) const {
  return item && !item->IsRunningStarted() ? item->countdownFinishTime - clock->Ticks() : 0;
}

bool SpecialEventProxy::IsSpecialEventEndsSoon(const SpecialEventItem& item) const {
  if (!item.IsRunning()) return false;
  // The date is found by the id stored when the countdown began. If the catalogue has no such
  // date, the answer is false.
  for (const SpecialEventDateDefinition* date : items->Definitions().GetDefinitions<SpecialEventDateDefinition>())
    if (date->specialEventDateId == item.eventDateId)
      return GetRemainingTimeUntilExpire(&item) < date->eventEndsSoonDuration;
  return false;
}

// ---- From phase to phase

void SpecialEventProxy::StartEventCountdown(SpecialEventItem& item, const SpecialEventDateDefinition& date,
                                            int64_t ticks) {
  item.countdownStartedTime = ticks;
  item.eventDateId = date.specialEventDateId;
  // With ticks 1000, a countdown of 200 and a running time of 5000, the countdown ends at 1200 and
  // the event expires at 6200. The end is fixed here, so a late StartRunningEvent does not extend
  // it.
  item.countdownFinishTime = AddSaturating(ticks, date.eventCountdownDuration);
  item.expireTime = AddSaturating(item.countdownFinishTime, date.eventRunningDuration);
  // Dispatched last, so that listeners see the date's id and the end times already set.
  countdownStarted->Dispatch(item);
}

void SpecialEventProxy::StartRunningEvent(SpecialEventItem& item, int64_t ticks) {
  item.runningStartedTime = ticks;
  runningStarted->Dispatch(item);
}

void SpecialEventProxy::ExpireEvent(SpecialEventItem& item, int64_t ticks) {
  item.expiredTime = ticks;
  expired->Dispatch(item);
}

void SpecialEventProxy::FinishEvent(SpecialEventItem& item, int64_t ticks) {
  item.finishedTime = ticks;
  finished->Dispatch(item);
}

void SpecialEventProxy::SetMainRewardReceived(SpecialEventItem& item, int64_t ticks) {
  // Only the time is recorded; no signal tells others about it.
  item.mainRewardReceivedTime = ticks;
}
