#pragma once
#include "states/PlayerProfile.h"

// A profile in which every member has a value of its own, with one segment of every kind.
PlayerProfile FilledProfile();

inline SegmentStates CopyOf(const SegmentStates& states) {
  SegmentStates copies;
  for (const auto& state : states) copies.push_back(state->Copy());
  return copies;
}
