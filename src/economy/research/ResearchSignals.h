#pragma once
#include <cstdint>

#include "base/Signal.h"

// How many points the player has collected.
struct ResearchPointsCollectedSignal : Signal<int64_t> {};
// A skill was learned.
struct SkillPurchasedSignal : Signal<> {};
