/*
 * Draws and checks the names and skins of drivers. A name is a key with a number, such as
 * driver_m7, so checking it means reading the number back. Skins come from a template that
 * PostConstruct loads, which has to happen before GetNewKey can give one. A key counts as used
 * after RecordKeyDesignation, not when GetNewKey returns it.
 */
#include "playfield/CharacterControllers.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/Strings.h"
#include "engine/Templates.h"

namespace {

// The texts of one kind of name: `key` followed by a number from 1 to `count`.
struct NameFamily {
  std::string_view key;
  int count;

  // Cuts off the key, trims the rest and accepts one leading plus sign: "driver_m +5" leaves 5,
  // which is within 20. 0 passes too, while Draw starts at 1.
  bool Contains(std::string_view name) const {
    if (!name.starts_with(key)) return false;
    name = Trimmed(name.substr(key.size()));
    if (name.starts_with('+')) name.remove_prefix(1);
    int number = 0;
    return ReadNumber(name, number) && number >= 0 && number <= count;
  }
  // The upper bound of Int is exclusive, hence count + 1: for 5 names it draws 1 to 5.
  std::string Draw(Random& random) const { return std::string(key) + std::to_string(random.Int(1, count + 1)); }
};
constexpr NameFamily maleNames{"driver_m", 20};
constexpr NameFamily femaleNames{"driver_f", 5};
constexpr NameFamily surnames{"driver_surname", 25};

constexpr const char* skinsLocation = "Playfield/Characters/CharacterSkinConfiguration";

}  // namespace

// ---- Names

bool CharacterNameController::CheckIsNameValid(std::string_view nameToCheck, Gender gender) const {
  if (gender == Gender::Man) return maleNames.Contains(nameToCheck);
  return gender == Gender::Woman && femaleNames.Contains(nameToCheck);
}
bool CharacterNameController::CheckIsSurnameValid(std::string_view nameToCheck) const {
  return surnames.Contains(nameToCheck);
}
std::string CharacterNameController::GetRandomMaleName() { return maleNames.Draw(*random); }
std::string CharacterNameController::GetRandomFemaleName() { return femaleNames.Draw(*random); }
std::string CharacterNameController::GetRandomSurname() { return surnames.Draw(*random); }

// ---- Skins

void CharacterSkinConfiguration::Describe(Members& m) {
  m("key", key);
  m("head", head);
  m("body", body);
  m("gender", gender);
}

void CharacterSkinController::PostConstruct() { scene->GetTemplates().Fill(skinsLocation, *this); }

std::string CharacterSkinController::GetNewKey() {
  if (skinConfigs.empty()) {
    LogError("CharacterSkinController: Unable to provide skin configuration, as configuration collection is missing.");
    return {};
  }
  std::vector<std::string_view> unused;
  for (const CharacterSkinConfiguration& skin : skinConfigs)
    if (!IsUsed(skin.key)) unused.push_back(skin.key);
  // The views in unused point into skinConfigs, so the chosen key is copied for the caller.
  if (UnusedKeysExists() && !unused.empty()) return std::string(unused[size_t(random->Int(0, int64_t(unused.size())))]);
  // All skins are in use, so some drivers look alike from now on. The last skin is left out, to stay rare.
  return skinConfigs[size_t(random->Int(0, int64_t(skinConfigs.size()) - 1))].key;
}

bool CharacterSkinController::CheckKeyIsValid(std::string_view skinKey) const {
  // A known key is refused if it is in use while fewer designations than skins are recorded, so
  // the check must come before RecordKeyDesignation for the same key.
  return GetSkinConfig(skinKey) && !(UnusedKeysExists() && IsUsed(skinKey));
}

const CharacterSkinConfiguration* CharacterSkinController::GetSkinConfig(std::string_view skinKey) const {
  const auto found = std::find_if(skinConfigs.begin(), skinConfigs.end(),
                                  [skinKey](const CharacterSkinConfiguration& skin) { return skin.key == skinKey; });
  // The pointer leads into skinConfigs and holds until that vector changes.
  return found == skinConfigs.end() ? nullptr : &*found;
}

bool CharacterSkinController::IsUsed(std::string_view skinKey) const {
  return std::find(usedKeys.begin(), usedKeys.end(), skinKey) != usedKeys.end();
}
