#pragma once
#include "base/Context.h"

// For the initialization context: where fetched sheets come from. That is the remote configuration service, or the
// maker's own web service when the configuration sandbox is in use.
class RemoteConfigurationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
