#pragma once
#include "base/Context.h"

// Binds the HUD, the overlays above locked segments, and the rows of upgrade screens in the playfield's context. The
// session's start runs InitializeHudCommand (HudMediator.h) after the GUI manager is created.
class HudConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
