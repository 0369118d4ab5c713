#include "engine/Clock.h"

#include <chrono>

#include "base/Numbers.h"

int64_t TicksOf(double units, int64_t ticksPerUnit) {
  constexpr int64_t ticksPerMillisecond = IClock::ticksPerSecond / 1000;
  return MultiplySaturating(RoundHalfAway(units * double(ticksPerUnit / ticksPerMillisecond)), ticksPerMillisecond);
}

int64_t SystemClock::Ticks() const {
  constexpr int64_t ticksBefore1970 = 621'355'968'000'000'000;
  using HundredNanoseconds = std::chrono::duration<int64_t, std::ratio<1, ticksPerSecond>>;
  const auto since1970 = std::chrono::system_clock::now().time_since_epoch();
  return ticksBefore1970 + std::chrono::duration_cast<HundredNanoseconds>(since1970).count();
}
