#pragma once
#include "base/Context.h"

// Binds the outside services for all contexts. Needs the platform's values, Assets and IClock to be bound.
class ServicesConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
