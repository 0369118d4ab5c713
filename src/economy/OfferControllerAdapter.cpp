/*
 * Lets the plain controller do the work and then applies the charge modifications, so that each
 * offer created or updated here carries its discounted price and a matching state. Execution
 * refreshes the offer before the plain controller carries it out.
 */
#include "economy/OfferControllerAdapter.h"

std::vector<std::shared_ptr<OfferItem>> OfferControllerAdapter::Create(const std::vector<OfferDefinition*>& definitions,
                                                                       int16_t limitOffset) {
  auto offers = plainOffers->Create(definitions, limitOffset);
  for (const auto& offer : offers) ModifyOffer(*offer);
  return offers;
}

std::shared_ptr<OfferItem> OfferControllerAdapter::CreateSingle(OfferDefinition* definition, int64_t count,
                                                                double share, int16_t limitOffset) {
  auto offer = plainOffers->CreateSingle(definition, count, share, limitOffset);
  ModifyOffer(*offer);
  return offer;
}

void OfferControllerAdapter::UpdateOffer(OfferItem& offer, std::optional<int64_t> count, std::optional<double> share) {
  plainOffers->UpdateOffer(offer, count, share);
  ModifyOffer(offer);
}

OfferExecution OfferControllerAdapter::Execute(OfferItem& offer) {
  // Without this, the offer would be executed with the price and state of its last update.
  Refresh(offer);
  return plainOffers->Execute(offer);
}

// Applies the running discounts, and updates the offer's state, which depends on the price.
void OfferControllerAdapter::ModifyOffer(OfferItem& offer) {
  chargeModifications->ModifyOffer(offer);
  plainOffers->UpdateOfferState(offer);
}
