#pragma once
#include "base/Context.h"

// Binds the profile of the running game, for the playfield context.
class ProfileConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
