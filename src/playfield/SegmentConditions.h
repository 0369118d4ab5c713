#pragma once
#include <array>

#include "states/Enumerations.h"

// So many segments of a kind must be unlocked on the location, and so many of them completed. With 0 for both one of
// the kind must stand there, locked or not.
struct SegmentCondition {
  SegmentType segmentType = SegmentType::None;
  int unlockedCount = 0;
  int completedCount = 0;
};

// All of them must be met; without any there is nothing to meet. For loops, and for the constant table of layouts.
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
