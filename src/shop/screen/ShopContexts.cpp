/*
 * Builds the shop's offer contexts and keeps a collection's shortcuts to its first offer in step
 * with its list.
 */
#include "shop/screen/ShopContexts.h"

#include "configuration/catalogue/OfferContextFactory.h"

ShopOfferContext::ShopOfferContext(std::shared_ptr<OfferItem> offer) : OfferItemContext(std::move(offer)) {
  // `offer` was given up to the base by the move, so the definition is read from the base's
  // property.
  OfferContextFactory::CreateSpecificContexts(*Definition.Get());
}

ShopSpecialOfferContext::ShopSpecialOfferContext(std::shared_ptr<OfferItem> offer)
    : OfferItemContext(std::move(offer)) {
  OfferContextFactory::CreateSpecificContexts(*Definition.Get());
}

ShopContractChallengeBoosterOfferContext::ShopContractChallengeBoosterOfferContext(std::shared_ptr<OfferItem> offer)
    : OfferItemContext(std::move(offer)) {
  OfferContextFactory::CreateSpecificContexts(*Definition.Get());
}

void ShopOffersCollectionContext::SetOffers(std::vector<std::shared_ptr<ShopOfferContext>> offers) {
  OfferItems = std::move(offers);
  // An empty list clears both shortcuts, so no earlier offer stays visible.
  FirstOfferItem = OfferItems.empty() ? nullptr : OfferItems[0];
  FirstChargeInvoice = OfferItems.empty() ? nullptr : OfferItems[0]->FirstChargeInvoice.Get();
}
