#pragma once
#include "base/Context.h"

// Brings players of the old world to the new one, with a reward for what they leave behind.
class CompensationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
