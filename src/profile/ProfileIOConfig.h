#pragma once
#include "base/Context.h"

// Binds the storage of profiles in the initialization context, shared with the others.
class ProfileIOConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
