#pragma once
#include <array>

#include "states/Enumerations.h"

// Requires a number of unlocked and of completed segments of one kind at the location. If both numbers are 0, a segment
// of that kind must exist there, locked or not.
struct SegmentCondition {
  SegmentType segmentType = SegmentType::None;
  int unlockedCount = 0;
  int completedCount = 0;
};

// Up to two conditions that must all be met. An empty list is always met.
class SegmentConditions {
 public:
  constexpr SegmentConditions() = default;
  constexpr SegmentConditions(SegmentCondition only) : conditions{only}, count(1) {}  // NOLINT: meant to convert
  constexpr SegmentConditions(SegmentCondition first, SegmentCondition second) : conditions{first, second}, count(2) {}

  constexpr const SegmentCondition* begin() const { return conditions.data(); }
  constexpr const SegmentCondition* end() const { return conditions.data() + count; }
  constexpr bool IsEmpty() const { return count == 0; }

 private:
  std::array<SegmentCondition, 2> conditions{};
  int count = 0;
};
