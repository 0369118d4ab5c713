#pragma once
#include "base/Context.h"

// Binds the contracts of passing customers, with their popups and their panel in the HUD, in the playfield's context.
class ShortTermContractsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
