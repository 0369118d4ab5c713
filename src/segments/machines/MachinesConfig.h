#pragma once
#include "base/Context.h"

// Cranes, belts and drop zones, for the segments that have them.
class MachinesConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
