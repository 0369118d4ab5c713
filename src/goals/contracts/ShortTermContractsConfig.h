#pragma once
#include "base/Context.h"

// For the playfield's context: contracts of passing customers, their popups and their panel in the HUD.
class ShortTermContractsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
