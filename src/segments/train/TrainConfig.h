#pragma once
#include "base/Context.h"

// Train stations.
class TrainConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
