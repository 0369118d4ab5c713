#include "services/LocalTimeZone.h"

#include <ctime>

#include "engine/Clock.h"

namespace {

constexpr int64_t ticksOfDay = 24 * 60 * 60 * IClock::ticksPerSecond;
constexpr int64_t daysUntil1970 = 719'162;

int64_t DayOf(int64_t localTicks) { return localTicks / ticksOfDay; }

}  // namespace

int64_t LocalTimeZone::OffsetAt(int64_t utcTicks) const {
  const std::time_t seconds = (utcTicks - daysUntil1970 * ticksOfDay) / IClock::ticksPerSecond;
  std::tm local{};
  return localtime_r(&seconds, &local) ? local.tm_gmtoff * IClock::ticksPerSecond : 0;
}

// Searches for the moment when the date changes, since clocks may be set forward or back at any time of the day.
int64_t NextLocalMidnight(const ITimeZone& zone, int64_t utcNow) {
  const auto dayAt = [&zone](int64_t utc) { return DayOf(utc + zone.OffsetAt(utc)); };
  const int64_t today = dayAt(utcNow);
  int64_t before = utcNow;
  int64_t after = utcNow + 2 * ticksOfDay;
  while (after - before > 1) {
    const int64_t middle = before + (after - before) / 2;
    if (dayAt(middle) > today)
      after = middle;
    else
      before = middle;
  }
  return after;
}
