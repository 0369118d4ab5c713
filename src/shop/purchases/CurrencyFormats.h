#pragma once
#include <string>
#include <string_view>

#include "base/Context.h"
#include "engine/Decimal.h"
#include "engine/Device.h"

// Prices as people write them: "$4.38" or "4,38 €".
class CurrencyFormats {
 public:
  // In the player's own way if that is his currency, otherwise in that of a country where it is used.
  std::string Format(std::string_view isoCurrencyCode, float amount) const;

 private:
  Inject<Device> device;
};
