#pragma once
#include "base/Signal.h"

// Its commands, in their order, start the game after loading.
struct StartSessionSignal : Signal<> {};

// Everything is saved and torn down at the end of this frame, and starts again from the saved profile.
struct ReloadGameSignal : Signal<> {
  static constexpr bool shared = true;
};
