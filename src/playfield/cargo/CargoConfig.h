#pragma once
#include "base/Context.h"

// Binds the kinds of cargo, the cargo objects and the player's dragging hand in the playfield's context.
class CargoConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
