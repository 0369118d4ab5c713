#pragma once
#include "base/Context.h"

// For the initialization context: binds the source of fetched sheets. It is the remote configuration service, or the
// maker's own web service when the configuration sandbox is in use.
class RemoteConfigurationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
