/*
 * Keeps a purchase button over the place of the next lane for sale and opens the lane shop from
 * it. ModelUpdate looks for the seller and renews the offers in a shared context, LateUpdate moves
 * the button to the lane's place on the screen, and choosing an offer sends the signal for the
 * shop.
 */
#include "segments/trucks/screens/LanePurchaseButtonOverlayMV.h"

#include "engine/ContextHolder.h"

void LanePurchaseButtonOverlayMV::Describe(Members& m) {
  m("buttonRoot", buttonRoot);
  m("PositionOffset", PositionOffset);
}

void LanePurchaseButtonOverlayMV::Created() {
  lane = std::make_shared<LanePurchaseButtonOverlayContext>();
  ContextHolder::Of(Object()).SetContext(lane);
  Keep(lane->OfferSelected.Add([this](const OfferItemContext& selected) { OpenLaneShop(selected); }));
  // A change of stock refreshes the present offers; it doesn't create new ones.
  Keep(stockChanged->Add([this](auto&&...) { lane->UpdateOffers(*offerController); }));
}

// Asked anew in each frame: areas go whenever a profile is installed or the location changes.
ITruckLoadingAreaManager* LanePurchaseButtonOverlayMV::FindSeller() const {
  return locations->ActiveLocationQuery().GetLoadingAreaWithPurchasableLane(locations->ActiveLocationIndex());
}

void LanePurchaseButtonOverlayMV::ModelUpdate(float) {
  ITruckLoadingAreaManager* seller = FindSeller();
  lane->HasPurchasableLane = seller != nullptr;
  // Offers are created only for another seller or lane count, such as when a purchase takes it
  // from 2 to 3, not in each frame.
  if (!seller || (seller == area.Get() && seller->LaneCount() == laneCount)) return;
  area = seller;
  laneCount = seller->LaneCount();
  lane->SetOffers(offerController->Create(seller->NextLaneOffers()));
}

void LanePurchaseButtonOverlayMV::LateUpdate(float) {
  if (!lane->HasPurchasableLane || !buttonRoot) return;
  // The offset is added in the world, before the conversion to the screen.
  const Vector3 place = locations->ActiveLocationQuery().GetNextPurchasableLanePosition() + PositionOffset;
  buttonRoot->SetScreenPosition(camera->WorldToScreenSpace(place));
}

void LanePurchaseButtonOverlayMV::OpenLaneShop(const OfferItemContext& selected) {
  // Looked up again, since the area may have gone since the last frame. The lane's number counts
  // the whole location: with 3 lanes there, the shop sells number 4.
  if (ITruckLoadingAreaManager* seller = FindSeller())
    openLaneShop->Dispatch(locations->ActiveLocationQuery().GetTotalLaneCount() + 1, *seller,
                           OfferItems{selected.model});
}
