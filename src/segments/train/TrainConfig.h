#pragma once
#include "base/Context.h"

// Registers the classes of train stations. MachinesConfig is needed, too.
class TrainConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
