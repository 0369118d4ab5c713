#pragma once
#include "base/Context.h"

// Truck areas; they need MachinesConfig beside this one.
class TrucksConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
