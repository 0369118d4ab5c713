#pragma once
#include "states/PlayerProfile.h"

// The record that the game plays on.
class IProfileModel {
 public:
  virtual ~IProfileModel() = default;

  // None until the session's fourth step has installed it.
  virtual PlayerProfile* Profile() const = 0;

  // Brings the record up to date with the running game.
  virtual void PrepareForSave(PlayerProfile& profile) = 0;
};
