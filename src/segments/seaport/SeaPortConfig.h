#pragma once
#include "base/Context.h"

// Registers the classes of sea ports.
class SeaPortConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
