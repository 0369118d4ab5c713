/*
 * Sells one lane through a context that holds the offers and the close action. AttachTo must name
 * the area before a purchase can do anything; Buy then hands the chosen offer to that area and, on
 * success, closes the screen and announces the lane.
 */
#include "segments/trucks/screens/LaneShopScreenMV.h"

#include "engine/ContextHolder.h"

void LaneShopScreenMV::Created() {
  shop = std::make_shared<LaneShopScreenContext>();
  shop->Close = [this] { CloseWindow(); };
  ContextHolder::Of(Object()).SetContext(shop);
  Keep(shop->OfferSelected.Add([this](const OfferItemContext& selected) { Buy(selected.model); }));
  Keep(stockChanged->Add([this](auto&&...) {
    // A hidden screen skips this, as AttachTo updates the offers when it is next used.
    if (IsActive()) shop->UpdateOffers(*offerController);
  }));
}

void LaneShopScreenMV::AttachTo(int laneNumber, ITruckLoadingAreaManager& seller, const OfferItems& shown) {
  area = seller;
  LaneNumber = laneNumber;
  laneNumberString = std::to_string(laneNumber);
  shop->IsEventLocation = locations->ActiveLocation() == LocationType::Event;
  shop->IsYard = seller.LaneCount() == 0;
  // Indices start at 0, so the first area is yard 1.
  shop->YardNumber = seller.SegmentIndex() + 1;
  shop->SetOffers(shown);
  shop->UpdateOffers(*offerController);
}

void LaneShopScreenMV::Buy(const std::shared_ptr<OfferItem>& offer) {
  if (!area) return;
  // The answer comes late when the player is asked first.
  area->TryPurchaseLaneExpansion(*offer->Definition(), [screen = Handle<LaneShopScreenMV>(*this), number = LaneNumber,
                                                        offer](bool succeeded, auto&&...) {
    if (!screen || !succeeded) return;
    screen->WindowClosed.Dispatch();
    screen->lanePurchased->Dispatch(number, *offer);
  });
}
