#pragma once
#include "states/PlayerProfile.h"

// What the catalogue and the player's items are made from, apart from the sheets. Whoever installs the profile fills it
// before the session's definitions are made. So the catalogue asks neither the profile module nor the locations, which
// look things up in it.
struct CatalogueInput {
  const PlayerProfile* profile = nullptr;  // the one in use
  bool isNewPlayer = false;                // it was made just now: nothing was read from storage
  int32_t maxSupportedLocations = 4;
};
