#pragma once
#include "base/Context.h"

// Lets the player choose the name that rivals see.
class ChangeNameConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
