#pragma once
#include "base/Context.h"

// Binds the machines that several kinds of segments have: cranes, belts, transporters and drop zones.
class MachinesConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
