#pragma once
#include "base/Context.h"

// Binds truck areas. They also need the bindings of MachinesConfig.
class TrucksConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
