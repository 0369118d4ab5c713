#pragma once
#include <span>

#include "playfield/ISegmentViewMediator.h"

// What the player still lacks before a locked segment can be unlocked, as a count of what is there and one of what it
// takes.
struct OverlayRequirements {
  bool Success = false;
  bool IsVehicleRequirement = false;  // otherwise buildings are missing
  int CurrentCount = 0;
  int RequiredCount = 0;

  // For the next segment to unlock: `previous` is the one before it, whose vehicles count. Either may be missing.
  static OverlayRequirements GetOverlayRequirements(const ISegmentViewMediator* current,
                                                    const ISegmentViewMediator* previous,
                                                    std::span<ISegment* const> all);
};
