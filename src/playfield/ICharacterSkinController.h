#pragma once
#include <string>
#include <string_view>

#include "playfield/CharacterSkins.h"

// Gives drivers their looks, no two the same as long as there are enough.
//
// A vehicle that is restored keeps its saved key if CheckKeyIsValid says so, else it takes GetNewKey, and records the
// one that it has in the end.
class ICharacterSkinController {
 public:
  virtual ~ICharacterSkinController() = default;

  // Empty, with an error line, when there are no skins at all.
  virtual std::string GetNewKey() = 0;
  virtual bool CheckKeyIsValid(std::string_view skinKey) const = 0;
  virtual void RecordKeyDesignation(std::string_view skinKey) = 0;

  // None for a key that no skin has.
  virtual const CharacterSkinConfiguration* GetSkinConfig(std::string_view skinKey) const = 0;
  Gender GetGender(std::string_view skinKey) const {
    const CharacterSkinConfiguration* skin = GetSkinConfig(skinKey);
    return skin ? skin->gender : Gender::None;
  }
};
