/*
 * Turns date cells of the sheets into ticks by rewriting their digits as ISO text, which FromText
 * then parses and checks.
 */
#include "configuration/catalogue/DateCells.h"

#include <algorithm>

#include "base/Numbers.h"
#include "engine/DateTimeOffset.h"

bool TryParseExact(std::string_view text, int64_t& ticks) {
  const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
  if (text.size() != 12 || !std::all_of(text.begin(), text.end(), isDigit)) return false;
  const auto part = [text](size_t start, size_t length) { return std::string(text.substr(start, length)); };
  DateTimeOffset date;
  if (!FromText(part(0, 4) + "-" + part(4, 2) + "-" + part(6, 2) + "T" + part(8, 2) + ":" + part(10, 2) + ":00", date))
    return false;
  ticks = date.UtcTicks();
  return true;
}

std::optional<int64_t> DateOfCell(double cell) {
  int64_t ticks = 0;
  // Twelve digits fit a double exactly. An empty date given as 0 has one digit, so it yields
  // nullopt.
  if (!TryParseExact(std::to_string(Truncate(cell)), ticks)) return std::nullopt;
  return ticks;
}
