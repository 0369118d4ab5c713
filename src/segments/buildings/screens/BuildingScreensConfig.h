#pragma once
#include "base/Context.h"

// The screens of buildings, from what a locked one still needs to the next level of a built one.
class BuildingScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
