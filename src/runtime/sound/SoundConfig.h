#pragma once
#include "base/Context.h"

// Binds the sound services for all contexts.
class SoundConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
