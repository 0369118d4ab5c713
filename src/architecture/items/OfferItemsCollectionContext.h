#pragma once
#include "architecture/items/IOfferController.h"
#include "architecture/items/ItemContexts.h"

using OfferItems = std::vector<std::shared_ptr<OfferItem>>;

// The offers of a purchase panel: lane shop, locked segments, the crane's screen. Panels derive theirs from it.
struct OfferItemsCollectionContext : BindingContext {
  List<std::shared_ptr<OfferItemContext>> OfferItems{this, "OfferItems"};
  Property<std::shared_ptr<OfferItemContext>> FirstOfferItem{this, "FirstOfferItem"};
  Property<std::shared_ptr<ChargeItemInvoiceContext>> FirstChargeInvoice{this, "FirstChargeInvoice"};
  Signal<OfferItemContext&> OfferSelected;  // the player tapped it

  void SetOffers(const ::OfferItems& offers);
  // Prices and what the player can afford follow the stock, and so do discounts.
  void UpdateOffers(IOfferController& controller);

 private:
  Connections selections;
};
