#pragma once
#include "base/Signal.h"

struct PlayerProfile;

struct IProfileSignals {
  Signal<PlayerProfile&> ProfileChanged;  // another record was installed
  Signal<PlayerProfile&> ProfileReset;    // the player began anew
  // Progress can't be saved; each is told once until a save succeeds again.
  Signal<> DiskFull;      // the player must make room
  Signal<> SavingFailed;  // for any other reason
};

// A save is being prepared. Whoever keeps saved state outside of the record writes it there now: the segments of both
// locations, the subscription. Fields that nobody writes stay as they were read.
struct PrepareProfileSignal : Signal<PlayerProfile&> {};

// The player chose another name.
struct NameChangedSignal : Signal<> {};

// The world map has something new to show.
struct SignificantChangesOnWorldMapSignal : Signal<> {};
