#pragma once
#include "base/Context.h"

// Registers the classes of airports.
class AirportConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
