#pragma once
#include <string>
#include <string_view>

#include "playfield/CharacterSkins.h"

// Names for drivers and workers. Saved states keep the keys of texts: "driver_m7", "driver_surname12".
class ICharacterNameController {
 public:
  virtual ~ICharacterNameController() = default;

  // Returns whether a saved key is still a valid first name for this gender.
  virtual bool CheckIsNameValid(std::string_view nameToCheck, Gender gender) const = 0;
  virtual bool CheckIsSurnameValid(std::string_view nameToCheck) const = 0;

  virtual std::string GetRandomMaleName() = 0;
  virtual std::string GetRandomFemaleName() = 0;
  virtual std::string GetRandomSurname() = 0;
};
