#pragma once
#include "states/PlayerProfile.h"

// Holds the profile that the running game uses.
class IProfileModel {
 public:
  virtual ~IProfileModel() = default;

  // Returns nullptr until the session's start has installed the profile.
  virtual PlayerProfile* Profile() const = 0;

  // Brings the record up to date with the running game.
  virtual void PrepareForSave(PlayerProfile& profile) = 0;
};
