#pragma once
#include "base/Context.h"

// Registers the screens of airports.
class AirportScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
