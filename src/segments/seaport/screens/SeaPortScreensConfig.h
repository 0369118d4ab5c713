#pragma once
#include "base/Context.h"

// Registers the screens of sea ports.
class SeaPortScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
