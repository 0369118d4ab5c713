#pragma once
#include "base/Context.h"

// The calendar that the main view's button opens.
class DailyRewardsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
