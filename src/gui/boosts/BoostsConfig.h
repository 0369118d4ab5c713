#pragma once
#include "base/Context.h"

// For the playfield's context: the buttons and popups of the speed boosts.
class BoostsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
