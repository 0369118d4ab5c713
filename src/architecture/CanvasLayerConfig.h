#pragma once
#include "base/Context.h"

// Controls, key watchers, safe areas and the price formatter: all that screens are built from.
class CanvasLayerConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
