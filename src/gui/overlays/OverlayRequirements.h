#pragma once
#include <span>

#include "playfield/ISegmentViewMediator.h"

// What the player needs before a locked segment can be unlocked: the number of vehicles or buildings, and how many
// there are.
struct OverlayRequirements {
  bool Success = false;
  bool IsVehicleRequirement = false;  // false: buildings are required
  int CurrentCount = 0;
  int RequiredCount = 0;

  // Returns the requirements for `current`, the next segment to unlock. `previous` is the segment before it, whose
  // vehicles count. Both may be null; without `current`, `Success` is false.
  static OverlayRequirements GetOverlayRequirements(const ISegmentViewMediator* current,
                                                    const ISegmentViewMediator* previous,
                                                    std::span<ISegment* const> all);
};
