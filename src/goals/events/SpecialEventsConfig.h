#pragma once
#include "base/Context.h"

// Binds ISpecialEventProxy and SpecialEventController.
class SpecialEventsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
