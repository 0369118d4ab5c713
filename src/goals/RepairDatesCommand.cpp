/*
 * Moves saved times that lie too far ahead back towards the present, first in the player's
 * profile, then in the waiting events and the challenges. The clock is read once, so every
 * correction refers to the same moment.
 */
#include "goals/RepairDatesCommand.h"

#include "states/PlayerProfile.h"

namespace {

void NoLaterThan(DateTimeOffset& date, int64_t ticks) {
  if (date.UtcTicks() > ticks) date = DateTimeOffset::FromUtcTicks(ticks);
}

}  // namespace

void RepairDatesCommand::Execute() {
  const int64_t now = clock->Ticks();
  PlayerProfile& player = *profile->Profile();
  NoLaterThan(player.creationTimestamp, now);
  // This time may lie ahead, but by no more than the coming local midnight.
  NoLaterThan(player.nextDailyRewardsTimestamp, NextLocalMidnight(*timeZone, now));
  for (SpecialEventItem* event : events->GetWaitingEvents())
    if (event->countdownStartedTime > now) BeginNow(*event, now);
  for (ContractChallengeDataItem* challenge : items->GetItems<ContractChallengeDataItem>())
    if (challenge->countdownBeginTicks > now) BeginNow(*challenge, now);
}

void RepairDatesCommand::BeginNow(SpecialEventItem& event, int64_t now) {
  const int64_t ahead = event.countdownStartedTime - now;
  // All three times move by the same amount, which keeps the durations. With now = 100 and times
  // of 130, 150 and 190, `ahead` is 30 and they become 100, 120 and 160.
  for (int64_t* time : {&event.countdownStartedTime, &event.countdownFinishTime, &event.expireTime}) *time -= ahead;
  countdownStarted->Dispatch(event);  // moves the event's reminder, too
}

void RepairDatesCommand::BeginNow(ContractChallengeDataItem& challenge, int64_t now) {
  const bool hasBegun = challenge.score > 0 || challenge.isCollecting || challenge.rewardsCollected;
  if (hasBegun) return;
  const int64_t ahead = challenge.countdownBeginTicks - now;
  for (int64_t* time : {&challenge.countdownBeginTicks, &challenge.startTicks, &challenge.endTicks}) *time -= ahead;
}
