#pragma once
#include "base/Context.h"

// Moves players from the old world, which had no map, to the new one, with a reward for what they leave behind.
class CompensationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
