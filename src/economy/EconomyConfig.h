#pragma once
#include "base/Context.h"

// For the playfield's context: currencies, prices, income and purchases.
class EconomyConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
