#pragma once
#include "base/Context.h"

// For the application-control context: the sheets' values and their loading, shared between all contexts.
class ConfigurationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
