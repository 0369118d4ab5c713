#pragma once
#include "base/Context.h"

// Binds the menus, popups and HUD buttons of boosters in the playfield's context.
class BoostsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
