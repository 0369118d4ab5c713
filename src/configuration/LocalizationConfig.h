#pragma once
#include "base/Context.h"

// For the application-control context: the player's language, shared between all contexts.
class LocalizationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
