#pragma once
#include "base/Context.h"

// The live profile, for the playfield context.
class ProfileConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
