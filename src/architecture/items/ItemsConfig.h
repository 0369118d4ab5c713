#pragma once
#include "base/Context.h"

// Binds the catalogue, the items and plain offers for all contexts. The shop binds IOfferController.
class ItemsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
