#pragma once
#include "base/Context.h"

// Adds the screens of truck areas, and those of cranes and belts, which other segments open, too.
class TruckScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
