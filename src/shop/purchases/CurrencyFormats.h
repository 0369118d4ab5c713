#pragma once
#include <string>
#include <string_view>

#include "base/Context.h"
#include "engine/Decimal.h"
#include "engine/Device.h"

// Prices as people write them: "$4.38" or "4,38 €".
class CurrencyFormats {
 public:
  // Uses the format of the player's own country if the currency is the same, or else that of a country with this
  // currency.
  std::string Format(std::string_view isoCurrencyCode, float amount) const;

 private:
  Inject<Device> device;
};
