#pragma once
#include "states/PlayerProfile.h"

// Values that replace missing or broken ones in a profile.
struct ProfileDefaults {
  Language language = Language::None;
  int locationIndex = 0;  // of a new player's trucks
  CargoType cargoType = CargoType::None;
  int64_t now = 0;
};

// Returns the name without control characters and outer spaces, cut to 30 characters.
std::string CleanPlayerName(std::string_view name);

// Repairs a profile of any age, so that the game can work with it.
void ValidateProfile(PlayerProfile& profile, const ProfileDefaults& defaults);
