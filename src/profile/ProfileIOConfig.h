#pragma once
#include "base/Context.h"

// Binds the storage of profiles for all contexts. Belongs in the initialization context.
class ProfileIOConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
