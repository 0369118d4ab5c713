/*
 * Declares the controller that holds the texts of one language in memory. LoadLanguage must
 * succeed once before lookups can find anything.
 */
#pragma once
#include <string>
#include <unordered_map>

#include "base/Context.h"
#include "configuration/ILocalizationController.h"
#include "engine/Assets.h"
#include "engine/Device.h"
#include "engine/Settings.h"

// Reads the localization sheet, which has a column for each language. Empty cells are replaced by the English text.
class LocalizationController final : public ILocalizationController {
 public:
  std::string GetText(std::string_view key) const override;
  Language GetLanguage() const override { return currentLanguage; }
  void LoadLanguage(Language language) override;
  // Leaves `value` untouched when the key is missing.
  bool TryGet(std::string_view key, std::string& value) const override;
  Language GetSystemLanguage() const override;

 private:
  // Together with std::equal_to<>, the transparent hash lets Find look up a string_view without
  // building a std::string.
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  using Dictionary = std::unordered_map<std::string, std::string, Hash, std::equal_to<>>;
  Dictionary ReadSheet(std::string_view languageHeader) const;
  // The returned pointer is into activeDictionary and becomes invalid when LoadLanguage replaces
  // it.
  const std::string* Find(std::string_view key) const;

  Language currentLanguage = Language::None;
  Dictionary activeDictionary;

  Inject<Assets> assets;
  Inject<Device> device;
  Inject<Settings> settings;
  Inject<ILocalizationSignals> LocalizationSignals;
};
