#pragma once
#include "base/Context.h"

// Registers everything that screens are built from: controls, key watchers, safe areas and the price formatter.
class CanvasLayerConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
