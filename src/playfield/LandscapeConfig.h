#pragma once
#include "base/Context.h"

// Gives lawns, trees and paths the colours of the location that is on screen. "Playfield/LandscapeColors" lists them.
class LandscapeConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
