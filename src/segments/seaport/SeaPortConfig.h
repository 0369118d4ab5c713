#pragma once
#include "base/Context.h"

// Sea ports.
class SeaPortConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
