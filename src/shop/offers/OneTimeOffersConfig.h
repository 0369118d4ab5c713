#pragma once
#include "shop/offers/OneTimeOfferMediator.h"
#include "shop/offers/StartupPopupChainMediator.h"

// Bundles, and the chain of windows in which they come up.
class OneTimeOffersConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
