#pragma once
#include "base/Context.h"

// Registers the controls for templates, and binds the tables of pictures that canvases use.
class CanvasConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
