#pragma once
#include "base/Context.h"

// Registers the classes of the city's buildings, and of the parks between the lines.
class BuildingsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
