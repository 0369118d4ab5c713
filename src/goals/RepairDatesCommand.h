#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "engine/Clock.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/IProfileModel.h"
#include "services/ITimeZone.h"

// After a clock that was ahead: what would wait for that date begins now, and what has begun goes on as it is. Runs at
// the session's start and when the player is back, before anyone asks what is due.
class RepairDatesCommand {
 public:
  void Execute();

 private:
  void BeginNow(SpecialEventItem& event, int64_t now);
  static void BeginNow(ContractChallengeDataItem& challenge, int64_t now);

  Inject<IClock> clock;
  Inject<ITimeZone> timeZone;
  Inject<IProfileModel> profile;
  Inject<IItemManager> items;
  Inject<ISpecialEventProxy> events;
  Inject<SpecialEventCountdownStarted> countdownStarted;
};
