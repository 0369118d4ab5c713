#pragma once
#include "architecture/items/IOfferController.h"
#include "architecture/items/ItemContexts.h"

using OfferItems = std::vector<std::shared_ptr<OfferItem>>;

// The offers of a purchase panel, such as the lane shop, a locked segment or the crane's screen. The contexts of these
// panels derive from it.
struct OfferItemsCollectionContext : BindingContext {
  List<std::shared_ptr<OfferItemContext>> OfferItems{this, "OfferItems"};
  Property<std::shared_ptr<OfferItemContext>> FirstOfferItem{this, "FirstOfferItem"};
  Property<std::shared_ptr<ChargeItemInvoiceContext>> FirstChargeInvoice{this, "FirstChargeInvoice"};
  Signal<OfferItemContext&> OfferSelected;  // the player tapped this offer

  void SetOffers(const ::OfferItems& offers);
  // Updates prices, discounts, and whether the player can afford the offers.
  void UpdateOffers(IOfferController& controller);

 private:
  Connections selections;
};
