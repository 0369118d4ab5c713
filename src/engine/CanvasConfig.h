#pragma once
#include "base/Context.h"

// Makes the controls known to templates, and binds what canvases look things up in.
class CanvasConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
