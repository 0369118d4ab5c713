#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Geometry.h"

class ITexts;

// Numbers and times as players read them. The process locale plays no part.

std::string FormatWhole(int64_t value);  // "1,234"
std::string FormatWhole(double value);   // halves away from zero
std::string FormatDecimal(double value, int digits = 2);
std::string FormatPercent(double value);  // 12.5 gives "13%"

// At most five digits in full, then three to five with a suffix of the player's language: "123.46K".
std::string FormatPrice(int64_t price, const ITexts& texts);
// For small tags: at most four digits in full, then three, rounded up, with a suffix: "123K", "1.24M".
std::string FormatShortPrice(int64_t price, const ITexts& texts);
// A whole number with the suffix for its magnitude: "1K".
std::string FormatCash(int64_t value, const std::vector<std::string>& suffixes, bool roundUp = false);

struct TimeStyle {
  int units = 0;  // at most so many, from the largest one that is there
  bool days = true;
  bool twoDigits = true;
  std::string_view separator = ":";
};
std::string FormatClock(float seconds, const TimeStyle& style);  // "01:05"

// With the player's letters for the units: "1h 5s". Units that are zero are left out.
std::string FormatDuration(float seconds, const TimeStyle& style, const ITexts& texts);
// With all units below the largest that is there: "1h 0m 5s".
std::string FormatTimeLeft(int64_t seconds, const ITexts& texts);
std::string FormatHoursAndMinutes(double seconds);  // "02:30"; whole days are left out

// Plain text for plain text, each pair in its turn; empty ones do nothing.
std::string ReplaceAll(std::string_view text, const std::vector<std::pair<std::string, std::string>>& replacements);
// Puts the values into {0} to {9}.
std::string FillPlaces(std::string_view text, const std::vector<std::string>& values);
// The line with that number among those that are not blank.
std::string LineAt(std::string_view lines, int64_t index, std::string_view otherwise);
std::string FormatHexadecimal(const Color& color);  // "FF8000"
