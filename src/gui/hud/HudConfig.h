#pragma once
#include "base/Context.h"

// For the playfield's context: the main view, what floats over locked segments, stat rows, and the developer menu. The
// session's start runs the InitializeHudCommand of HudMediator.h, once the GUI manager is there.
class HudConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
