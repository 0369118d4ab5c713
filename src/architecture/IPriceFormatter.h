#pragma once
#include <cstdint>
#include <string>

// Prices in their short form, with the suffixes of the player's language: 123.46K.
class IPriceFormatter {
 public:
  virtual ~IPriceFormatter() = default;
  virtual std::string Format(int64_t price) const = 0;
};
