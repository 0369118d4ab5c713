#pragma once
#include "base/Context.h"

// For the playfield's context: popups, screens, and what is always on the screen. Popups can be requested from then on;
// the session's start makes the GUIManagerView, which shows them.
class GuiConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
