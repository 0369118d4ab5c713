#pragma once
#include "states/PlayerProfile.h"

// The input for the catalogue and the player's items, besides the sheets. It must be filled when the profile is
// installed, before the session's definitions are made. The catalogue therefore doesn't depend on the profile module
// and the locations, which depend on the catalogue.
struct CatalogueInput {
  const PlayerProfile* profile = nullptr;  // the one in use
  bool isNewPlayer = false;                // the profile was just created, not read from storage
  int32_t maxSupportedLocations = 4;
};
