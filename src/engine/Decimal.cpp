/*
 * Calculates with decimal numbers held as 64-bit counts of billionths. Sums and products that
 * could overflow go through saturating helpers, so a result out of range stays at the limit
 * instead of wrapping round. ToText and FromText work on the digits themselves and don't pass
 * through a double.
 */
#include "engine/Decimal.h"

#include <fmt/format.h>

#include "base/Numbers.h"

namespace {

constexpr int64_t unit = 1'000'000'000;
constexpr size_t places = 9;

}  // namespace

Decimal::Decimal(int64_t whole) : billionths(MultiplySaturating(whole, unit)) {}

Decimal Decimal::FromDouble(double value) {
  Decimal decimal;
  decimal.billionths = RoundHalfAway(value * double(unit));
  return decimal;
}

Decimal Decimal::operator+(Decimal other) const {
  other.billionths = AddSaturating(billionths, other.billionths);
  return other;
}

Decimal Decimal::operator*(Decimal other) const {
  // Multiplies whole and decimal parts separately: the product of two prices has eighteen decimal places.
  const int64_t whole = MultiplySaturating(billionths / unit, other.billionths);
  const int64_t rest = billionths % unit;
  const int64_t parts = MultiplySaturating(rest, other.billionths / unit);
  // Both factors are below one billion in size, so this product stays under 10^18 and fits. Half a
  // unit is added away from zero before dividing: 1.5 * 1.5 gives 1.5 + 0.5 + 0.25 = 2.25.
  const int64_t smallest = rest * (other.billionths % unit);
  other.billionths = AddSaturating(AddSaturating(whole, parts), (smallest + (smallest < 0 ? -unit : unit) / 2) / unit);
  return other;
}

std::string ToText(const Decimal& value) {
  // Negated as unsigned, because the smallest int64_t has no positive counterpart.
  const uint64_t size = value.billionths < 0 ? -uint64_t(value.billionths) : uint64_t(value.billionths);
  std::string text = fmt::format("{}{}.{:09}", value.billionths < 0 ? "-" : "", size / unit, size % unit);
  text.erase(text.find_last_not_of('0') + 1);
  if (text.ends_with('.')) text.pop_back();
  return text;
}

bool FromText(std::string_view text, Decimal& value) {
  const bool negative = text.starts_with('-');
  if (negative) text.remove_prefix(1);
  const auto point = text.find('.');
  std::string_view whole = text.substr(0, point);
  std::string_view fraction = point == text.npos ? std::string_view() : text.substr(point + 1);
  if (whole.empty() || (point != text.npos && fraction.empty())) return false;
  int64_t size = 0;
  // Runs to at least nine decimal places, so "4.99" is padded to 4990000000. Digits after the
  // tenth are still checked, but change nothing.
  for (size_t i = 0; i < whole.size() + std::max(places, fraction.size()); ++i) {
    const size_t place = i - whole.size();
    const char c = i < whole.size() ? whole[i] : place < fraction.size() ? fraction[place] : '0';
    if (c < '0' || c > '9') return false;
    if (i < whole.size() || place < places)
      size = AddSaturating(MultiplySaturating(size, 10), c - '0');
    else if (place == places && c >= '5')
      size = AddSaturating(size, 1);
  }
  value.billionths = negative ? -size : size;
  return true;
}
