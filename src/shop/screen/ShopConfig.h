/*
 * Declares the configuration that binds and starts the shop's mediators.
 */
#pragma once
#include "base/Context.h"

class ShopConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
