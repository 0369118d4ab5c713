#pragma once
#include "base/Context.h"

// For the playfield's context: lawns, trees and paths have the colours of the location that is on screen, which
// "Playfield/LandscapeColors" lists.
class LandscapeConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
