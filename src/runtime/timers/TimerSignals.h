#pragma once
#include <cstdint>

#include "base/Signal.h"

class TimerComponentItem;

struct TimerStartParameters {
  TimerComponentItem* timer = nullptr;
  int64_t startTimeOverride = 0;   // now, when 0
  int64_t elapseTimeOverride = 0;  // after the definition's duration, when 0
};

// Starts a timer, or starts it again.
struct TimerStartTimerComponentSignal : Signal<const TimerStartParameters&> {};
// A timer was set, and runs already.
struct TimerStartedTimerComponentItemSignal : Signal<TimerComponentItem*> {};
struct TimerElapsedTimerComponentItemSignal : Signal<TimerComponentItem*> {};
