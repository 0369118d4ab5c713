#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Clock.h"

// A moment together with the local time that was valid then. The default is the earliest one.
struct DateTimeOffset {
  int64_t localTicks = 0;  // of 100 ns since the first day of year 1
  int32_t offsetMinutes = 0;

  static DateTimeOffset FromUtcTicks(int64_t ticks) { return {ticks, 0}; }
  int64_t UtcTicks() const { return localTicks - offsetMinutes * 60 * IClock::ticksPerSecond; }
  bool operator==(const DateTimeOffset&) const = default;
};

// "2026-12-22T23:44:19.0000000+01:00". Reading also takes fewer digits, none, and "Z"; false when it is no date.
std::string ToText(const DateTimeOffset& value);
bool FromText(std::string_view text, DateTimeOffset& value);
