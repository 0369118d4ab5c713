/*
 * Turns numbers, times and text patterns into what the player reads. Prices and cash choose a
 * power of 1000 by counting digits and then divide integers, so large amounts lose nothing to
 * floating point. The time formats go from the largest unit to the smallest and use Take(), which
 * leaves the rest for the next unit. Letters and endings of prices and durations come from ITexts.
 * The functions keep no state between calls.
 */
#include "engine/Formats.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "base/Numbers.h"
#include "engine/ITexts.h"

namespace {

std::string Grouped(std::string digits) {
  // Works from the right, so an inserted comma doesn't shift the places still to come: 1234567
  // becomes 1234,567 and then 1,234,567.
  for (size_t place = digits.size(); place > 3;) digits.insert(place -= 3, 1, ',');
  return digits;
}

// The subtraction is unsigned because the smallest int64_t has no positive counterpart; negating
// it directly would overflow.
uint64_t Magnitude(int64_t value) { return value < 0 ? 0 - uint64_t(value) : uint64_t(value); }

int DigitCount(uint64_t value) {
  int digits = 1;
  while (value /= 10) ++digits;
  return digits;
}

uint64_t PowerOfThousand(int exponent) {
  uint64_t power = 1;
  for (int i = 0; i < exponent; ++i) power *= 1000;
  return power;
}

// Returns the power of 1000 in which a price is written. Prices of up to five digits are written in full.
int ThousandsOf(int64_t price) {
  constexpr int significantDigits = 3;
  // Five digits give (5 - 3) / 3 = 0, six to eight give 1, and nine give 2. So one to three digits
  // are never left alone before a unit: at least three stand there.
  return price <= 0 ? 0 : (DigitCount(uint64_t(price)) - significantDigits) / 3;
}

constexpr int64_t secondsPerDay = 86400;
constexpr int64_t secondsPerHour = 3600;
constexpr int64_t secondsPerMinute = 60;

// Returns how many whole units are in `seconds`, and leaves the rest there.
int64_t Take(int64_t& seconds, int64_t unit) {
  const int64_t whole = seconds / unit;
  seconds %= unit;
  return whole;
}

struct TimeUnit {
  int64_t seconds;
  const char* symbol;  // key of the text for its letter
};
constexpr std::array<TimeUnit, 4> timeUnits{{{secondsPerDay, "UI_Days_Shortest"},
                                             {secondsPerHour, "UI_Hours_Shortest"},
                                             {secondsPerMinute, "UI_Minutes_Shortest"},
                                             {1, "UI_Seconds_Shortest"}}};

// Returns 0 when the number is negative or not finite.
int64_t WholeSeconds(float seconds) { return std::isfinite(seconds) && seconds > 0 ? Truncate<int64_t>(seconds) : 0; }

}  // namespace

std::string FormatWhole(int64_t value) { return (value < 0 ? "-" : "") + Grouped(std::to_string(Magnitude(value))); }

std::string FormatWhole(double value) { return FormatWhole(RoundHalfAway(value)); }

// Rounds on the decimal digits, not on the binary number. `digits` must not be negative. Numbers
// that aren't finite are written as 0.
std::string FormatDecimal(double value, int digits) {
  if (!std::isfinite(value)) value = 0;
  // The shortest decimal form decides about halves, so that 1.005 gives 1.01 as people expect.
  std::string text = fmt::format("{}", std::abs(value));
  // Very large and very small numbers come with an exponent, which can't be split at the dot. They
  // are written out with one digit more than needed, and this digit decides about rounding.
  if (text.find('e') != text.npos) text = fmt::format("{:.{}f}", std::abs(value), digits + 1);
  const auto dot = std::min(text.find('.'), text.size());
  std::string whole = text.substr(0, dot);
  std::string fraction = dot < text.size() ? text.substr(dot + 1) : std::string();
  // For 1.005 with two digits, the fraction is "005". Its third digit is 5, so "100" is raised to
  // "101", which gives 1.01.
  const bool up = fraction.size() > size_t(digits) && fraction[size_t(digits)] >= '5';
  fraction.resize(size_t(digits), '0');
  std::string all = whole + fraction;
  // Carries the 1 to the left through all nines. 9.996 with two digits goes from "999" to "000"
  // and then gets a new first digit: "1000", written as 10.00.
  for (size_t i = all.size(); up; --i) {
    if (i == 0) {
      all.insert(0, 1, '1');
      break;
    }
    if (all[i - 1] != '9') {
      ++all[i - 1];
      break;
    }
    all[i - 1] = '0';
  }
  // Without this, -0.001 with two digits would be written as -0.00.
  const bool zero = all.find_first_not_of('0') == all.npos;
  // Counted from the end, because the carry may have added a digit in front.
  const size_t wholeDigits = all.size() - size_t(digits);
  std::string result = (value < 0 && !zero ? "-" : "") + Grouped(all.substr(0, wholeDigits));
  return digits > 0 ? result + "." + all.substr(wholeDigits) : result;
}

std::string FormatPercent(double value) { return FormatWhole(value) + "%"; }

std::string FormatPrice(int64_t price, const ITexts& texts) {
  const int thousands = ThousandsOf(price);
  if (thousands == 0) return FormatWhole(price);
  const uint64_t unit = PowerOfThousand(thousands);
  const uint64_t whole = uint64_t(price) / unit;
  const uint64_t rest = uint64_t(price) % unit;
  // Adding half a hundredth rounds to the nearest one. For 123,456 the unit is 1000 and the rest
  // 456, so (456 + 5) / 10 = 46 gives 123.46 and the text for 1E3.
  const uint64_t hundredths = (rest + unit / 200) / (unit / 100);
  std::string text = FormatWhole(int64_t(whole));
  // A rest below a hundredth of the unit is left out together with the decimals: 123,005 gives
  // 123. Rounding can also reach 100 hundredths, which carry into the whole part: 123,996 gives
  // 124.00.
  if (rest >= unit / 100)
    text = FormatWhole(int64_t(whole + hundredths / 100)) + fmt::format(".{:02}", hundredths % 100);
  return text + texts.GetText("PriceFormat_1E" + std::to_string(3 * thousands));
}

std::string FormatShortPrice(int64_t price, const ITexts& texts) {
  const int64_t unit = int64_t(PowerOfThousand(ThousandsOf(price)));
  // Four or five digits before the unit leave no room for decimals, so the price is raised to the
  // next whole unit: 12,345,678 becomes 12,346,000, written as 12,346 and the unit. 123,456 has
  // only three there and keeps its decimals.
  const bool isLong = price / unit >= 1000 && price % unit > 0;
  return FormatPrice(isLong ? AddSaturating(price, unit - price % unit) : price, texts);
}

std::string FormatCash(int64_t value, const std::vector<std::string>& suffixes, bool roundUp) {
  if (value == 0) return "0";
  const uint64_t magnitude = Magnitude(value);
  // Leaves one to three digits before the suffix: 1,234,567 has seven digits, so the unit is 1000
  // squared and the mantissa 1.
  const int thousands = (DigitCount(magnitude) - 1) / 3;
  const uint64_t unit = PowerOfThousand(thousands);
  // Rounding down goes toward the smaller number, also below 0.
  const bool further = magnitude % unit != 0 && roundUp == (value > 0);
  // -1500 rounded down has magnitude 1500 and unit 1000, so `further` is true and the result is -2
  // with the suffix for thousands.
  const uint64_t mantissa = magnitude / unit + (further ? 1 : 0);
  // The first suffix belongs to amounts below 1000. Powers beyond the end of the list get none.
  const std::string suffix = size_t(thousands) < suffixes.size() ? suffixes[size_t(thousands)] : std::string();
  return (value < 0 ? "-" : "") + std::to_string(mantissa) + suffix;
}

std::string FormatClock(float seconds, const TimeStyle& style) {
  int64_t left = WholeSeconds(seconds);
  const auto number = [&style](int64_t amount) {
    return style.twoDigits ? fmt::format("{:02}", amount) : std::to_string(amount);
  };
  // Zero is written as two places, whatever number of units the style asks for.
  if (left == 0) return number(0) + std::string(style.separator) + number(0);

  std::string text;
  int written = 0;
  // Without days, the hours simply run on: 90,000 seconds start with 25 hours.
  if (style.units >= 1 && style.days && left >= secondsPerDay) {
    text = number(Take(left, secondsPerDay));
    written = 1;
  }
  // After the first unit, all smaller ones follow, even if they are 0.
  for (const int64_t unit : {secondsPerHour, secondsPerMinute, int64_t(1)}) {
    // Skips large units until the first one fits, and stops at the style's number of units. With
    // two units, 3700 seconds give 1 hour and 1 minute, and the last 40 seconds are dropped.
    if (written >= style.units || (written == 0 && left < unit)) continue;
    if (written > 0) text += style.separator;
    text += number(Take(left, unit));
    ++written;
  }
  // Short times are filled up on the left: 45 seconds with two units, two digits and ":" give
  // 00:45.
  for (; written < style.units; ++written) text = number(0) + std::string(style.separator) + text;
  return text;
}

std::string FormatDuration(float seconds, const TimeStyle& style, const ITexts& texts) {
  int64_t left = WholeSeconds(seconds);
  if (left == 0) return "0" + texts.GetText(timeUnits.back().symbol);
  std::string text;
  int remaining = style.units;
  for (const TimeUnit& unit : timeUnits) {
    // Units that are 0 are left out, also between others, and don't count toward the limit: 3605
    // seconds with two units give 1 hour and 5 seconds.
    if (remaining < 1 || left < unit.seconds || (unit.seconds == secondsPerDay && !style.days)) continue;
    text += (text.empty() ? "" : " ") + std::to_string(Take(left, unit.seconds)) + texts.GetText(unit.symbol);
    --remaining;
  }
  return text;
}

std::string FormatTimeLeft(int64_t seconds, const ITexts& texts) {
  seconds = std::max<int64_t>(seconds, 0);
  std::string text;
  for (const TimeUnit& unit : timeUnits) {
    // Skips only leading units. In contrast to FormatDuration(), 3605 seconds keep their 0
    // minutes. Seconds are never skipped, so 0 still gives a text.
    if (text.empty() && seconds < unit.seconds && unit.seconds > 1) continue;
    text += (text.empty() ? "" : " ") + std::to_string(Take(seconds, unit.seconds)) + texts.GetText(unit.symbol);
  }
  return text;
}

std::string FormatHoursAndMinutes(double seconds) {
  const int64_t minutes = std::isfinite(seconds) && seconds > 0 ? Truncate<int64_t>(seconds / 60) : 0;
  // The hours start again after a day, as on a wall clock: 90,000 seconds are 1500 minutes and
  // give 01:00.
  return fmt::format("{:02}:{:02}", minutes / 60 % 24, minutes % 60);
}

std::string ReplaceAll(std::string_view text, const std::vector<std::pair<std::string, std::string>>& replacements) {
  std::string result(text);
  for (const auto& [pattern, replacement] : replacements) {
    // An empty pattern would be found at every place without end. With an empty replacement, the
    // pattern stays in the text.
    if (pattern.empty() || replacement.empty()) continue;
    // Continues behind the inserted text, so a replacement that contains its own pattern can't
    // cause an endless loop. Later pairs do search the inserted text.
    for (size_t at = 0; (at = result.find(pattern, at)) != result.npos; at += replacement.size())
      result.replace(at, pattern.size(), replacement);
  }
  return result;
}

std::string FillPlaces(std::string_view text, const std::vector<std::string>& values) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    // A place is one digit in braces. Without a value for it, it stays as written: "{0} of {5}"
    // with the single value "3" gives "3 of {5}". Inserted values aren't searched for places.
    const bool place = text[i] == '{' && i + 2 < text.size() && text[i + 2] == '}' && text[i + 1] >= '0' &&
                       text[i + 1] <= '9' && size_t(text[i + 1] - '0') < values.size();
    if (place)
      result += values[size_t(text[i + 1] - '0')];
    else
      result += text[i];
    if (place) i += 2;
  }
  return result;
}

std::string LineAt(std::string_view lines, int64_t index, std::string_view otherwise) {
  constexpr std::string_view spaces = " \t\r";
  // Blank lines don't count, so index 1 of "a", an empty line and " b " gives "b". A negative
  // index or one past the last line gives `otherwise`.
  while (index >= 0 && !lines.empty()) {
    const auto end = std::min(lines.find('\n'), lines.size());
    std::string_view line = lines.substr(0, end);
    // The last line may have no line break; the limit keeps the cut within the text.
    lines.remove_prefix(std::min(end + 1, lines.size()));
    const auto first = line.find_first_not_of(spaces);
    if (first == line.npos) continue;
    line = line.substr(first, line.find_last_not_of(spaces) - first + 1);
    if (index-- == 0) return std::string(line);
  }
  return std::string(otherwise);
}

// Keeps the six characters behind the first one and drops whatever ToText() writes after them.
std::string FormatHexadecimal(const Color& color) { return ToText(color).substr(1, 6); }
