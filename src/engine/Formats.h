#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Geometry.h"

class ITexts;

// Numbers and times as players read them. The process locale has no influence.

std::string FormatWhole(int64_t value);  // "1,234"
std::string FormatWhole(double value);   // halves away from zero
std::string FormatDecimal(double value, int digits = 2);
std::string FormatPercent(double value);  // 12.5 gives "13%"

// Writes up to five digits in full, and larger prices with a suffix in the player's language: "99,999", "123.46K",
// "1,000K".
std::string FormatPrice(int64_t price, const ITexts& texts);
// For small tags: writes a price as FormatPrice does, but leaves out the decimals from 1,000 on and rounds up:
// "123.46K", "1,235K".
std::string FormatShortPrice(int64_t price, const ITexts& texts);
// Writes a whole number with a suffix: "1K". `suffixes` has one entry for each power of 1000, the first for numbers
// below 1000.
std::string FormatCash(int64_t value, const std::vector<std::string>& suffixes, bool roundUp = false);

struct TimeStyle {
  int units = 0;  // how many units are shown, from the largest that is not 0
  bool days = true;
  bool twoDigits = true;
  std::string_view separator = ":";
};
std::string FormatClock(float seconds, const TimeStyle& style);  // "01:05"

// Writes a time with letters for the units in the player's language: "1h 5s". Units that are 0 are left out.
std::string FormatDuration(float seconds, const TimeStyle& style, const ITexts& texts);
// Writes all units from the largest that is not 0: "1h 0m 5s".
std::string FormatTimeLeft(int64_t seconds, const ITexts& texts);
std::string FormatHoursAndMinutes(double seconds);  // "02:30"; whole days are left out

// Replaces each pair's first text by its second one, pair by pair. Pairs with an empty text are skipped.
std::string ReplaceAll(std::string_view text, const std::vector<std::pair<std::string, std::string>>& replacements);
// Replaces {0} to {9} in a text by the values.
std::string FillPlaces(std::string_view text, const std::vector<std::string>& values);
// Returns the line with this number, from 0, without blanks around it. Blank lines don't count. Returns `otherwise`
// when there is no such line.
std::string LineAt(std::string_view lines, int64_t index, std::string_view otherwise);
std::string FormatHexadecimal(const Color& color);  // "FF8000"
