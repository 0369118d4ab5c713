#pragma once
#include <string>
#include <string_view>

#include "engine/ITexts.h"
#include "states/Enumerations.h"

// All texts that the player reads, in one language at a time. Changed, of ITexts, comes after every change of language.
class ILocalizationController : public ITexts {
 public:
  virtual Language GetLanguage() const = 0;  // None until one is loaded
  // Nothing happens when it is the current one.
  virtual void LoadLanguage(Language language = Language::English) = 0;
  // False when there is no such text.
  virtual bool TryGet(std::string_view key, std::string& value) const = 0;
  // The device's language, or English.
  virtual Language GetSystemLanguage() const = 0;
};

struct ILocalizationSignals {
  Signal<> LanguageChanged;
};
