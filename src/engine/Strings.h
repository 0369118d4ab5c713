#pragma once
#include <charconv>
#include <string>
#include <string_view>

#include "base/Names.h"

// Small functions for texts. Only ASCII letters have a letter case here, whatever the locale is.

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);
std::string_view Trimmed(std::string_view text);
// Returns the bytes of the first character, or an empty text when the text doesn't begin with valid UTF-8.
std::string_view FirstCharacter(std::string_view text);
// Returns the first `maxLength` characters of a UTF-8 text.
std::string_view Truncate(std::string_view text, size_t maxLength);
// Reads a text as a number. Returns false when the text is no number, or when more text follows it.
template <class Number>
bool ReadNumber(std::string_view text, Number& value) {
  const char* end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, value);
  return error == std::errc() && rest == end;
}
// Escapes a text for use within an address. A space becomes "%20", a slash "%2F".
std::string EscapeUrl(std::string_view text);

// Returns the enumerator with this name, in any letter case, or `defaultValue`.
template <class Enum>
Enum ParseEnumValue(std::string_view text, Enum defaultValue) {
  for (size_t i = 0; i < namesOf<Enum>.size(); ++i)
    if (!text.empty() && EqualsIgnoringCase(namesOf<Enum>[i], text)) return Enum(i);
  return defaultValue;
}
