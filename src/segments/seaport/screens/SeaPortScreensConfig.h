#pragma once
#include "base/Context.h"

// The screens of sea ports.
class SeaPortScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
