#pragma once
#include <string>
#include <string_view>

#include "playfield/CharacterSkins.h"

// Gives drivers their looks. No two drivers look the same as long as there are enough skins.
//
// A restored vehicle keeps its saved key if CheckKeyIsValid accepts it, and otherwise takes one from GetNewKey. In both
// cases it then passes its key to RecordKeyDesignation.
class ICharacterSkinController {
 public:
  virtual ~ICharacterSkinController() = default;

  // Returns a random key, which is unused as long as there are unused ones. Returns an empty string and logs an error
  // when there are no skins at all.
  virtual std::string GetNewKey() = 0;
  virtual bool CheckKeyIsValid(std::string_view skinKey) const = 0;
  virtual void RecordKeyDesignation(std::string_view skinKey) = 0;

  // Returns nullptr when no skin has this key.
  virtual const CharacterSkinConfiguration* GetSkinConfig(std::string_view skinKey) const = 0;
  Gender GetGender(std::string_view skinKey) const {
    const CharacterSkinConfiguration* skin = GetSkinConfig(skinKey);
    return skin ? skin->gender : Gender::None;
  }
};
