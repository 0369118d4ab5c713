/*
 * Converts a DateTimeOffset to ISO 8601 text and back, with days counted from the first day of
 * year 1 in both directions. The local time is written as it is, with the offset beside it.
 * Reading takes the text apart from the front, where each Take helper removes what it has
 * understood, and range checks follow.
 */
#include "engine/DateTimeOffset.h"

#include <fmt/format.h>

#include <chrono>
#include <cstdlib>

namespace {

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr sys_days firstDay{std::chrono::year(1) / std::chrono::January / 1};
constexpr int64_t ticksPerMinute = 60 * IClock::ticksPerSecond;
constexpr int64_t ticksPerDay = 24 * 60 * ticksPerMinute;

// Removes a number with `digits` digits, and the separator after it, from the front of a text. 0 stands for no
// separator.
bool Take(std::string_view& text, size_t digits, char separator, int& value) {
  // Makes sure that the digits and the separator exist before they are accessed. The text is
  // shortened only on success.
  if (text.size() < digits + (separator ? 1 : 0)) return false;
  value = 0;
  for (char c : text.substr(0, digits)) {
    if (c < '0' || c > '9') return false;
    value = value * 10 + (c - '0');
  }
  if (separator && text[digits] != separator) return false;
  text.remove_prefix(digits + (separator ? 1 : 0));
  return true;
}

bool TakeFraction(std::string_view& text, int64_t& ticks) {
  if (!text.starts_with('.')) return true;
  text.remove_prefix(1);
  int64_t unit = IClock::ticksPerSecond;
  // Each digit is worth a tenth of the one before: ".25" adds 2,000,000 and 500,000 ticks. From
  // the eighth digit on the unit is 0, so further digits are accepted without effect.
  for (int digit = 0; Take(text, 1, 0, digit);) ticks += (unit /= 10) * digit;
  // The unit is unchanged when no digit followed the point, which is an error.
  return unit < IClock::ticksPerSecond;
}

bool TakeOffset(std::string_view& text, int32_t& minutes) {
  // A missing offset counts as UTC, like "Z". The text is emptied because the caller rejects any
  // remainder.
  if (text.empty() || text == "Z") return text = {}, true;
  const char sign = text.front();
  text.remove_prefix(1);
  int hour = 0;
  int minute = 0;
  if ((sign != '+' && sign != '-') || !Take(text, 2, ':', hour) || !Take(text, 2, 0, minute)) return false;
  // The sign applies to hours and minutes together: "-01:30" gives -90.
  minutes = (sign == '-' ? -1 : 1) * (hour * 60 + minute);
  return hour <= 14 && minute < 60;
}

}  // namespace

std::string ToText(const DateTimeOffset& value) {
  const int64_t ticks = value.localTicks % ticksPerDay;
  const year_month_day date(firstDay + days(value.localTicks / ticksPerDay));
  const int64_t seconds = ticks / IClock::ticksPerSecond;
  // The sign is written separately, so both parts must be positive: -90 becomes "-01:30".
  const int offset = std::abs(value.offsetMinutes);
  return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}{}{:02}:{:02}", int(date.year()), unsigned(date.month()),
                     unsigned(date.day()), seconds / 3600, seconds / 60 % 60, seconds % 60,
                     ticks % IClock::ticksPerSecond, value.offsetMinutes < 0 ? '-' : '+', offset / 60, offset % 60);
}

bool FromText(std::string_view text, DateTimeOffset& value) {
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
  if (!Take(text, 4, '-', year) || !Take(text, 2, '-', month) || !Take(text, 2, 'T', day) ||
      !Take(text, 2, ':', hour) || !Take(text, 2, ':', minute) || !Take(text, 2, 0, second))
    return false;
  DateTimeOffset read;
  if (!TakeFraction(text, read.localTicks) || !TakeOffset(text, read.offsetMinutes) || !text.empty()) return false;
  const auto date = std::chrono::year(year) / month / day;
  // Take accepts any digits, so impossible values such as 30 February or hour 24 are refused here,
  // before the date is converted.
  if (year < 1 || !date.ok() || hour > 23 || minute > 59 || second > 59) return false;
  // Added, not assigned, because localTicks already holds the fraction of the second.
  read.localTicks += (sys_days(date) - firstDay).count() * ticksPerDay + (hour * 60 + minute) * ticksPerMinute +
                     second * IClock::ticksPerSecond;
  // Assigned only now, so a failed call leaves the caller's value unchanged.
  value = read;
  return true;
}
