#pragma once
#include "base/Context.h"

// Binds the maker's web service.
class BackendConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
