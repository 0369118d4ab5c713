#pragma once
#include <string>
#include <string_view>

#include "engine/ITexts.h"
#include "states/Enumerations.h"

// Provides all texts that the player reads, in one language at a time. The signal ITexts::Changed is sent after every
// change of language.
class ILocalizationController : public ITexts {
 public:
  virtual Language GetLanguage() const = 0;  // None until a language is loaded
  // Does nothing when the language is already loaded.
  virtual void LoadLanguage(Language language = Language::English) = 0;
  // Returns false when there is no text with this key.
  virtual bool TryGet(std::string_view key, std::string& value) const = 0;
  // Returns the device's language, or English when the game doesn't have that language.
  virtual Language GetSystemLanguage() const = 0;
};

struct ILocalizationSignals {
  Signal<> LanguageChanged;
};
