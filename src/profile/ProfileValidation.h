#pragma once
#include "states/PlayerProfile.h"

// What a profile is mended with.
struct ProfileDefaults {
  Language language = Language::None;
  int locationIndex = 0;  // of a new player's trucks
  CargoType cargoType = CargoType::None;
  int64_t now = 0;
};

// Without what no name field takes, and no longer than that.
std::string CleanPlayerName(std::string_view name);

// Brings a profile of any age into a state that the game can work with.
void ValidateProfile(PlayerProfile& profile, const ProfileDefaults& defaults);
