#pragma once
#include "base/Context.h"

// Binds the reader of the player's input: fingers on mobile devices, mouse and keyboard elsewhere.
class InputConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
