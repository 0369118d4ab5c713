#pragma once
#include "base/Context.h"

// What the player does, for every context that reads it once a frame.
class InputConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
