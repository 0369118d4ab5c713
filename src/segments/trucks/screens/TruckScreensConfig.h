#pragma once
#include "base/Context.h"

// The screens of truck areas, and those of cranes and belts, which other areas open too.
class TruckScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
