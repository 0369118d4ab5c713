#pragma once
#include "engine/Clock.h"
#include "states/PlayerProfile.h"

// A special event that has begun an hour ago, and lasts for two more days.
inline SpecialEventState RunningEvent(int64_t now) {
  constexpr int64_t hour = 3600 * IClock::ticksPerSecond;
  return {.Announced = true,
          .DefinitionName = "Special.Event.Tropical.Island",
          .EventDateId = 1,
          .CountdownStartedTime = now - 3 * hour,
          .CountdownFinishTime = now - hour,
          .RunningStartedTime = now - hour,
          .ExpireTime = now + 48 * hour};
}
