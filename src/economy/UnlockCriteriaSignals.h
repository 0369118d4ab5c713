#pragma once
#include <cstdint>
#include <functional>

#include "base/Signal.h"

enum class UnlockCriteriaType;  // WorldDefinitions.h

// Some features open only when the player's locations have grown far enough.

struct UnlockedInformation {
  int64_t Ticks = 0;       // now
  bool Immediate = false;  // the feature was already open when the callback was registered
};
using UnlockedCallback = std::function<void(const UnlockedInformation& information)>;

// Registers a callback that is called only once: immediately when the feature is open, otherwise as soon as it opens.
// Callbacks must be registered in each session. An owner that may be destroyed before must unregister. The pointer
// identifies the owner and is only compared.
struct RegisterUnlockCriteriaSignal : Signal<UnlockCriteriaType, const void*, const UnlockedCallback&> {};
struct UnregisterUnlockCriteriaSignal : Signal<UnlockCriteriaType, const void*> {};
