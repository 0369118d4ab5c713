#pragma once
#include "base/Context.h"

// Where profiles are stored; for the initialization context, shared with the others.
class ProfileIOConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
