#pragma once
#include "base/Context.h"

// Airports.
class AirportConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
