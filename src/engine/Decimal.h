#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A price, exact to nine decimal places, unlike a double. Results that are too large stop at the limit.
class Decimal {
 public:
  Decimal() = default;
  explicit Decimal(int64_t whole);
  static Decimal FromDouble(double value);
  double ToDouble() const { return double(billionths) / 1e9; }

  Decimal operator+(Decimal other) const;
  Decimal operator*(Decimal other) const;
  auto operator<=>(const Decimal&) const = default;

 private:
  friend std::string ToText(const Decimal& value);
  friend bool FromText(std::string_view text, Decimal& value);
  int64_t billionths = 0;
};

// Writes and reads "4.99", with a point in all languages. FromText rounds to nine decimal places, and returns false
// when the text is no number.
std::string ToText(const Decimal& value);
bool FromText(std::string_view text, Decimal& value);
