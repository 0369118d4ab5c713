#pragma once
#include "base/Context.h"

// The city's buildings, and the parks between the lines.
class BuildingsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
