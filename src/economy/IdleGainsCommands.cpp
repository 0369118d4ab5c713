#include "economy/IdleGainsCommands.h"

#include "base/Numbers.h"
#include "states/PlayerProfile.h"

void CalculateApplicationIdleTimeCommand::Execute() {
  const int64_t ticks = clock->Ticks() - profile->Profile()->idleStartTime.UtcTicks();
  calculated->Dispatch(RoundHalfEven(double(ticks) / IClock::ticksPerSecond), IdleTimeSource::ApplicationOff);
}
