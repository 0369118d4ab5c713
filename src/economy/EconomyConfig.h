#pragma once
#include "base/Context.h"

// For the playfield's context: currencies, prices, income and purchases.
class EconomyConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Memberships and tickets, as long as their modules don't exist: none of them does anything. A module that
// brings the real one takes its line out of StandInConfig.cpp.
class StandInConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
