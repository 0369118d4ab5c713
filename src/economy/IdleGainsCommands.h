#pragma once
#include "base/Context.h"
#include "engine/Clock.h"
#include "profile/IProfileModel.h"
#include "runtime/UpdateSignals.h"

// Tells everyone for how long the game was closed: since it was last saved. Runs once everything stands that works on
// meanwhile.
class CalculateApplicationIdleTimeCommand {
 public:
  void Execute();

 private:
  Inject<IClock> clock;
  Inject<IProfileModel> profile;
  Inject<IdleTimeCalculatedSignal> calculated;
};
