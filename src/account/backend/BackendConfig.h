#pragma once
#include "base/Context.h"

// The maker's web service.
class BackendConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
