#pragma once
#include "base/Context.h"

// Catalogue, items and plain offers, for all contexts. IOfferController is the shop's to bind.
class ItemsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
