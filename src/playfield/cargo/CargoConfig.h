#pragma once
#include "base/Context.h"

// For the playfield's context: kinds of cargo, cargo objects, and the hand that drags them.
class CargoConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
