#pragma once
#include "base/Context.h"

// Registers the screens of buildings, from the requirements of a locked one to the next level of a built one.
class BuildingScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
