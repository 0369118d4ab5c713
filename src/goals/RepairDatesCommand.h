#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "engine/Clock.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/IProfileModel.h"
#include "services/ITimeZone.h"

// Repairs dates after the device's clock was ahead and has been set back. Countdowns that would start in the future
// start now; a challenge that the player has begun keeps its dates. Runs at the session's start and when the player
// returns, before anything checks what is due.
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
