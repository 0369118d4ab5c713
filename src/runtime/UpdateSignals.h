#pragma once
#include <cstdint>

#include "base/Signal.h"

enum class IdleTimeSource { ApplicationOff, Pause };

// The playfield's first frame begins.
struct ViewStartSignal : Signal<> {};

// The game was closed for the given seconds. Comes once in a session.
struct IdleTimeCalculatedSignal : Signal<int64_t, IdleTimeSource> {};

// The player was away for the given seconds while the game was running.
struct ApplicationUnPausedSignal : Signal<int64_t, IdleTimeSource> {
  static constexpr bool shared = true;
};
