#pragma once
#include "configuration/ILocalizationController.h"
#include "standins/Texts.h"

// Takes its texts from `sheet`, which also tells the canvases when the language changes. Without a sheet, each text is
// its key.
struct StandInLocalization final : ILocalizationController {
  SheetTexts* sheet = nullptr;
  Language language = Language::None;
  Language systemLanguage = Language::English;
  Language GetLanguage() const override { return language; }
  void LoadLanguage(Language wanted) override {
    language = wanted;
    if (sheet) sheet->Speak(std::string(ToName(wanted)));
  }
  std::string GetText(std::string_view key) const override { return sheet ? sheet->GetText(key) : std::string(key); }
  bool TryGet(std::string_view key, std::string& value) const override {
    if (!sheet || !sheet->texts.contains(key)) return false;
    value = sheet->GetText(key);
    return true;
  }
  Language GetSystemLanguage() const override { return systemLanguage; }
};
