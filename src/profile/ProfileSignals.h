#pragma once
#include "base/Signal.h"

struct PlayerProfile;

struct IProfileSignals {
  Signal<PlayerProfile&> ProfileChanged;  // another record was installed
  Signal<PlayerProfile&> ProfileReset;    // the player began anew
  Signal<> DiskFull;                      // the player must make room, or progress is lost
};

// A save is being prepared. Whoever keeps saved state outside of the record writes it there now: the segments of both
// locations, the subscription. Fields that nobody writes stay as they were read.
struct PrepareProfileSignal : Signal<PlayerProfile&> {};

// The world map has something new to show.
struct SignificantChangesOnWorldMapSignal : Signal<> {};
