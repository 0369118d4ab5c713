#pragma once
#include "base/Context.h"

// The developer menu and what it switches on.
class DeveloperConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
