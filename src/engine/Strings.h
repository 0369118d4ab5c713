#pragma once
#include <charconv>
#include <string>
#include <string_view>

#include "base/Names.h"

// Small functions on texts. Letter case is that of ASCII; the process locale plays no part.

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);
std::string_view Trimmed(std::string_view text);
// The bytes of the first character; empty when the text doesn't begin with valid UTF-8.
std::string_view FirstCharacter(std::string_view text);
// The first characters of a UTF-8 text.
std::string_view Truncate(std::string_view text, size_t maxLength);
// The whole text as a number; false when it is none.
template <class Number>
bool ReadNumber(std::string_view text, Number& value) {
  const char* end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, value);
  return error == std::errc() && rest == end;
}
// For one part of an address; a space becomes "%20".
std::string EscapeUrl(std::string_view text);

// The enumerator with this name, whatever its letter case.
template <class Enum>
Enum ParseEnumValue(std::string_view text, Enum defaultValue) {
  for (size_t i = 0; i < namesOf<Enum>.size(); ++i)
    if (!text.empty() && EqualsIgnoringCase(namesOf<Enum>[i], text)) return Enum(i);
  return defaultValue;
}
