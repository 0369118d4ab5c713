#pragma once
#include "base/Context.h"

// ISpecialEventProxy, and what leads events from their countdown to their end.
class SpecialEventsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
