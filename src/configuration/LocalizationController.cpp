/*
 * Loads the texts of one language from the localization sheet into a dictionary and answers
 * lookups from it. LoadLanguage picks the column header, ReadSheet builds a new dictionary, and
 * only a filled one replaces the active one and triggers the signals. GetText and TryGet share
 * Find and differ in how they treat a missing key.
 */
#include "configuration/LocalizationController.h"

#include <algorithm>

#include "base/Log.h"
#include "configuration/LiteCsvParser.h"
#include "engine/Error.h"
#include "engine/Formats.h"

namespace {

constexpr std::string_view LocalizationFileLocation = "Localization/Localization";
constexpr std::string_view fallbackHeader = "English";
// A backslash and a zero as two characters, not a null character.
constexpr std::string_view emptyMarker = "\\0";

// Most headers equal the language's own name; the exceptions are listed here and must match the
// sheet's first row.
std::string_view HeaderOf(Language language) {
  if (language == Language::Spanish) return "LATAM";
  if (language == Language::Chinese) return "Chinese (Simplified)";
  return ToName(language);
}

size_t ColumnOf(std::string_view header, const std::vector<std::string>& headers, size_t otherwise) {
  const auto found = std::find(headers.begin(), headers.end(), header);
  return found == headers.end() ? otherwise : size_t(found - headers.begin());
}

// Short rows are allowed: a column past the end of the row reads as empty, just like the marker.
std::string_view CellOf(const std::vector<std::string>& row, size_t column) {
  const std::string_view cell = column < row.size() ? std::string_view(row[column]) : std::string_view();
  return cell == emptyMarker ? std::string_view() : cell;
}

}  // namespace

// A missing key is returned as the text itself, and a development build makes it stand out: the
// key Play gives "## Play ##". With no dictionary loaded the result is empty instead.
std::string LocalizationController::GetText(std::string_view key) const {
  if (key.empty()) return {};
  if (const std::string* text = Find(key)) return *text;
  if (activeDictionary.empty()) return {};
  return settings->developmentBuild ? "## " + std::string(key) + " ##" : std::string(key);
}

bool LocalizationController::TryGet(std::string_view key, std::string& value) const {
  const std::string* text = Find(key);
  if (text) value = *text;
  return text != nullptr;
}

const std::string* LocalizationController::Find(std::string_view key) const {
  if (activeDictionary.empty()) LogError("TextManager: String request while language dictionary is not initialized");
  const auto found = activeDictionary.find(key);
  return found == activeDictionary.end() ? nullptr : &found->second;
}

// Does nothing for the language already set, so the signals go out only after a real change of
// texts.
void LocalizationController::LoadLanguage(Language language) {
  if (language == currentLanguage) return;
  currentLanguage = language;
  Dictionary dictionary = ReadSheet(HeaderOf(language));
  if (dictionary.empty()) return;  // keep the old texts when the new ones can't be read
  activeDictionary = std::move(dictionary);
  // Dispatched after the new dictionary is in place, so that listeners which fetch their texts
  // again get the new language.
  LocalizationSignals->LanguageChanged.Dispatch();
  Changed.Dispatch();
}

// Returns an empty dictionary on failure, which LoadLanguage takes as the sign to keep what it
// has. A sheet over the parser's limits ends up in the same handler as a missing one.
LocalizationController::Dictionary LocalizationController::ReadSheet(std::string_view languageHeader) const {
  Dictionary dictionary;
  LiteCsvParser::Grid grid;
  try {
    grid = LiteCsvParser::ReadAll(assets->Read(LocalizationFileLocation, ".csv").value_or(""));
    if (grid.empty()) throw Error("it is missing or empty");
  } catch (const Error& error) {
    LogError("Text Manager: Unable to load localization csv at " + std::string(LocalizationFileLocation) + ": " +
             error.Message());
    return dictionary;
  }

  const size_t fallbackColumn = ColumnOf(fallbackHeader, grid[0], 0);
  // An unknown language header falls back to the English column, and a sheet without that one
  // falls back to column 0, the keys.
  const size_t languageColumn = ColumnOf(languageHeader, grid[0], fallbackColumn);
  for (const std::vector<std::string>& row : grid) {
    // The parser gives every row at least one cell, so row[0] exists.
    const std::string& key = row[0];
    if (key.empty()) continue;
    std::string_view text = CellOf(row, languageColumn);
    if (text.empty()) text = CellOf(row, fallbackColumn);
    // The first row with a key wins; a later duplicate is logged and dropped. A backslash followed
    // by n in the sheet becomes a \r\n line break.
    if (!dictionary.emplace(key, ReplaceAll(text, {{"\\n", "\r\n"}})).second)
      LogError("TextManager: Duplicate row. Key (" + key + ") already exist in dictionary");
  }
  return dictionary;
}

// Several codes share a language: be, et, lv and uk give Russian, as ru does. A code outside the
// table gives English.
Language LocalizationController::GetSystemLanguage() const {
  static constexpr std::pair<std::string_view, Language> languages[] = {
      {"be", Language::Russian}, {"et", Language::Russian}, {"lv", Language::Russian},   {"ru", Language::Russian},
      {"uk", Language::Russian}, {"zh", Language::Chinese}, {"da", Language::Danish},    {"nl", Language::Dutch},
      {"fr", Language::French},  {"de", Language::German},  {"it", Language::Italian},   {"ja", Language::Japanese},
      {"ko", Language::Korean},  {"pl", Language::Polish},  {"pt", Language::Brazilian}, {"es", Language::Spanish},
      {"sv", Language::Swedish}, {"tr", Language::Turkish}};
  for (const auto& [code, language] : languages)
    if (device->language == code) return language;
  return Language::English;
}
