#pragma once
#include "base/Signal.h"

// Starts the game after loading. The commands bound to this signal run in their order.
struct StartSessionSignal : Signal<> {};

// Saves everything and destroys the session at the end of this frame, then starts it again from the saved profile.
struct ReloadGameSignal : Signal<> {
  static constexpr bool shared = true;
};
