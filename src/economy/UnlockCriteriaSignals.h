#pragma once
#include <cstdint>
#include <functional>

#include "base/Signal.h"

enum class UnlockCriteriaType;  // WorldDefinitions.h

// Some features open only when the player's locations have grown far enough.

struct UnlockedInformation {
  int64_t Ticks = 0;       // now
  bool Immediate = false;  // the feature was open before anybody asked
};
using UnlockedCallback = std::function<void(const UnlockedInformation& information)>;

// Calls back once: at once when the feature is open, otherwise as soon as it opens. Registered anew in each session.
// Whoever can be gone by then, or loses interest, takes it back: `owner` tells whose it is, and is only compared.
struct RegisterUnlockCriteriaSignal : Signal<UnlockCriteriaType, const void*, const UnlockedCallback&> {};
struct UnregisterUnlockCriteriaSignal : Signal<UnlockCriteriaType, const void*> {};
