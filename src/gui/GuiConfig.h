#pragma once
#include "base/Context.h"

// Binds popups, screens and permanent canvases in the playfield's context. Popups can be requested from then on, but
// are only shown when the session's start has created the GUIManagerView.
class GuiConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
