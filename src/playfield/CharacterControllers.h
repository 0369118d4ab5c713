/*
 * Two controllers hand out and check the names and skins of drivers. The name controller keeps no
 * record of what it gave, while the skin controller remembers designated keys and changes its
 * answers accordingly.
 */
#pragma once
#include <vector>

#include "base/Random.h"
#include "engine/Scene.h"
#include "playfield/ICharacterNameController.h"
#include "playfield/ICharacterSkinController.h"

class CharacterNameController final : public ICharacterNameController {
 public:
  bool CheckIsNameValid(std::string_view nameToCheck, Gender gender) const override;
  bool CheckIsSurnameValid(std::string_view nameToCheck) const override;
  std::string GetRandomMaleName() override;
  std::string GetRandomFemaleName() override;
  std::string GetRandomSurname() override;

 private:
  Inject<Random> random;
};

class CharacterSkinController final : public ICharacterSkinController {
 public:
  void PostConstruct();

  std::string GetNewKey() override;
  bool CheckKeyIsValid(std::string_view skinKey) const override;
  // Appends without looking for duplicates, so a skin given twice counts twice in
  // UnusedKeysExists.
  void RecordKeyDesignation(std::string_view skinKey) override { usedKeys.emplace_back(skinKey); }
  const CharacterSkinConfiguration* GetSkinConfig(std::string_view skinKey) const override;

  void Describe(Members& m) { m("skinConfigs", skinConfigs, "Skin"); }

 private:
  bool IsUsed(std::string_view skinKey) const;
  // Compares counts, not keys: with 3 skins and the keys a, a, b recorded it is false, as 3 < 3
  // fails.
  bool UnusedKeysExists() const { return usedKeys.size() < skinConfigs.size(); }

  Inject<Scene> scene;
  Inject<Random> random;
  std::vector<CharacterSkinConfiguration> skinConfigs;
  std::vector<std::string> usedKeys;  // the skins of all vehicles so far, with repeats
};
