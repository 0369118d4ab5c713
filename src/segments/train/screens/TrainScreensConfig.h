#pragma once
#include "base/Context.h"

// Registers the screens of train stations.
class TrainScreensConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
