#pragma once
#include "base/Context.h"

// Binds the catalogue and the player's items of a session. Needs the configuration and the item framework.
class CatalogueConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
