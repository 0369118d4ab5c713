#pragma once
#include "base/Context.h"

// Train stations; they need MachinesConfig beside this one.
class TrainConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
