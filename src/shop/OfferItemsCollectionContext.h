#pragma once
#include <unordered_map>

#include "architecture/items/ItemContexts.h"

using OfferItems = std::vector<std::shared_ptr<OfferItem>>;

// The offers of a purchase panel: lane shop, locked segments, the crane's screen. Panels derive theirs from it.
struct OfferItemsCollectionContext : BindingContext {
  List<std::shared_ptr<OfferItemContext>> OfferItems{this, "OfferItems"};
  Property<std::shared_ptr<OfferItemContext>> FirstOfferItem{this, "FirstOfferItem"};
  Property<std::shared_ptr<ChargeItemInvoiceContext>> FirstChargeInvoice{this, "FirstChargeInvoice"};
  Signal<OfferItemContext&> OfferSelected;  // the player tapped it

  void SetOffers(const ::OfferItems& offers);
  // Shows what has changed of the offers that were set; others are left out.
  void UpdateOffers(const ::OfferItems& offers);

 private:
  std::unordered_map<const OfferItem*, std::shared_ptr<OfferItemContext>> contexts;
  Connections selections;
};
