#pragma once
#include <cstdint>

#include "base/Signal.h"

class TimerComponentItem;

struct TimerStartParameters {
  TimerComponentItem* timer = nullptr;
  int64_t startTimeOverride = 0;   // ticks; 0: now
  int64_t elapseTimeOverride = 0;  // ticks; 0: after the definition's duration
};

// Starts or restarts a timer.
struct TimerStartTimerComponentSignal : Signal<const TimerStartParameters&> {};
// A timer was set, and is running already.
struct TimerStartedTimerComponentItemSignal : Signal<TimerComponentItem*> {};
struct TimerElapsedTimerComponentItemSignal : Signal<TimerComponentItem*> {};
