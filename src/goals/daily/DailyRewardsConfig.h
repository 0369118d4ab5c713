#pragma once
#include "base/Context.h"

// Binds the calendar of daily rewards, which a button in the main view opens.
class DailyRewardsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
