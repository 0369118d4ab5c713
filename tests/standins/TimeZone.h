/*
 * Gives one offset before a moment and another from that moment on.
 */
#pragma once
#include <limits>

#include "services/ITimeZone.h"

// A time zone whose offset changes once, or never.
struct StandInTimeZone final : ITimeZone {
  int64_t offset = 0;
  int64_t changeAt = std::numeric_limits<int64_t>::max();
  int64_t offsetAfter = 0;
  StandInTimeZone() = default;
  StandInTimeZone(int64_t before, int64_t change, int64_t after)
      : offset(before), changeAt(change), offsetAfter(after) {}
  // The moment of the change already has the new offset: with (1, 100, 2), tick 99 gives 1 and
  // tick 100 gives 2.
  int64_t OffsetAt(int64_t utcTicks) const override { return utcTicks < changeAt ? offset : offsetAfter; }
};
