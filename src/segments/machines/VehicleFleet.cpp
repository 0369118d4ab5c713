/*
 * Sells a segment's vehicles one at a time. The offers depend on how many vehicles the fleet has,
 * and the economy's answer runs through one shared ending that adds the vehicle and tells the
 * caller. InitializeSale() has to come first: until then there are no offers, so a purchase is
 * refused.
 */
#include "segments/machines/VehicleFleet.h"

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/PurchaseResult.h"

void VehicleFleet::InitializeSale(SegmentItem& segment, const Sale& kind, int maximum) {
  parentSegment = &segment;
  sale = kind;
  maximumCount = maximum;
}

const VehicleFleet::Offers& VehicleFleet::NewItemOffers() const {
  // The list is returned by reference, so the empty one has to outlive the call.
  static const Offers none;
  if (!parentSegment || MaxItemsReached()) return none;
  return ((*segmentsProxy).*sale.offers)(*parentSegment->Definition(), Count());
}

bool VehicleFleet::CanAffordNewItem() const {
  const Offers& offers = NewItemOffers();
  return !offers.empty() && economy->CanAfford(*offers.front());
}

void VehicleFleet::TryPurchaseItem(OfferDefinition& offer, std::function<void(bool)> completed) {
  const Offers& offers = NewItemOffers();
  // Offers are compared by address, so an equal copy is refused too.
  if (std::find(offers.begin(), offers.end(), &offer) == offers.end()) return completed(false);

  // The segment may be made anew before the player has decided.
  const auto finish = [fleet = Handle<VehicleFleet>(*this), completed](bool isBought, const auto& done) {
    if (isBought && fleet) fleet->AddBoughtItem(*done.offerItem);
    completed(isBought && fleet);
  };
  economy->TryPurchase(
      offer, sale.purchaseType,
      [fleet = Handle<VehicleFleet>(*this), finish](const PurchaseResult& result) {
        // A result without an item counts as Unknown, which ends as not bought.
        const OfferState state = result.offerItem ? result.offerItem->state : OfferState::Unknown;
        if (fleet && state == OfferState::NoChargeBalance)
          fleet->resolveDeficiency->Dispatch(result.offerItem, fleet.Get(), finish);
        else
          finish(state == OfferState::Booked, result);
      },
      this, true);
}
