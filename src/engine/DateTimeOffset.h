#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Clock.h"

// A moment with the local time that was valid there. The default is the start of year 1.
struct DateTimeOffset {
  int64_t localTicks = 0;  // 100 ns each, since the first day of year 1
  int32_t offsetMinutes = 0;

  static DateTimeOffset FromUtcTicks(int64_t ticks) { return {ticks, 0}; }
  int64_t UtcTicks() const { return localTicks - offsetMinutes * 60 * IClock::ticksPerSecond; }
  bool operator==(const DateTimeOffset&) const = default;
};

// Writes and reads "2026-12-22T23:44:19.0000000+01:00". FromText also accepts fewer or no decimals, and "Z" as the
// offset. It returns false when the text is no date.
std::string ToText(const DateTimeOffset& value);
bool FromText(std::string_view text, DateTimeOffset& value);
