#pragma once
#include "base/Signal.h"

struct PlayerProfile;

struct IProfileSignals {
  Signal<PlayerProfile&> ProfileChanged;  // another record was installed
  Signal<PlayerProfile&> ProfileReset;    // the player began anew
  // Progress can't be saved. A signal isn't repeated while saves go on failing for the same reason.
  Signal<> DiskFull;      // the player must make room
  Signal<> SavingFailed;  // for any other reason
};

// A save is being prepared. Listeners now write the state that they keep outside of the profile into it, such as the
// segments of both locations and the subscription. Fields that no listener writes stay as they were read.
struct PrepareProfileSignal : Signal<PlayerProfile&> {};

// The player chose another name.
struct NameChangedSignal : Signal<> {};

// The world map has something new to show.
struct SignificantChangesOnWorldMapSignal : Signal<> {};
