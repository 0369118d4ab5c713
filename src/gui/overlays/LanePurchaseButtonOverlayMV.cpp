/*
 * Keeps a sign with offers above the next lane for sale. ModelUpdate finds the segment and renews
 * the offers, LateUpdate places the sign, and a selected offer opens the shop for that kind of
 * traffic.
 */
#include "gui/overlays/LanePurchaseButtonOverlayMV.h"

#include "engine/ContextHolder.h"
#include "gui/overlays/Signs.h"

void LanePurchaseButtonOverlayMV::Describe(Members& m) {
  m("segmentType", segmentType);
  m("buttonRoot", buttonRoot);
  m("PositionOffset", PositionOffset);
}

void LanePurchaseButtonOverlayMV::Created() {
  lane = std::make_shared<LanePurchaseButtonOverlayContext>();
  ContextHolder::Of(Object()).SetContext(lane);
  Keep(lane->OfferSelected.Add([this](const OfferItemContext& selected) { OpenLaneShop(selected); }));
  // A change of stock updates the present offers at once, without waiting for another segment or
  // lane.
  Keep(stockChanged->Add([this](auto&&...) { lane->UpdateOffers(*offerController); }));
}

// Called in each frame instead of keeping the result: segments are destroyed when a profile is loaded or the location
// changes.
const ISegmentViewMediator* LanePurchaseButtonOverlayMV::FindSeller() const {
  for (const ISegmentViewMediator& view :
       SegmentViewList<>(locations->ActiveLocationQuery().ActiveViews(), KindsOf(segmentType)))
    if (view.Segment().HasPurchasableLane()) return &view;
  return nullptr;
}

void LanePurchaseButtonOverlayMV::ModelUpdate(float) {
  const ISegmentViewMediator* seller = FindSeller();
  lane->HasPurchasableLane = seller != nullptr;
  // Offers are created again only for another segment or number of lanes: when a purchase raises
  // the count from 2 to 3, those for the next lane replace the old ones.
  if (!seller || (&seller->Segment() == segment.Get() && seller->Segment().VehiclesCount() == laneCount)) return;
  segment = seller->Segment();
  laneCount = segment->VehiclesCount();
  lane->SetOffers(offerController->Create(segment->NextVehicleOffers()));
}

void LanePurchaseButtonOverlayMV::LateUpdate(float) {
  if (!lane->HasPurchasableLane || !buttonRoot) return;
  // Searched again, since the segment may have gone since ModelUpdate.
  const ISegmentViewMediator* seller = FindSeller();
  if (!seller) return;
  const Vector3 place = seller->NextPurchasableLanePosition().value_or(Vector3());
  PlaceSign(*buttonRoot, *camera, place + PositionOffset, 0);
}

void LanePurchaseButtonOverlayMV::OpenLaneShop(const OfferItemContext& selected) {
  const ISegmentViewMediator* seller = FindSeller();
  // Nothing opens if the type has no traffic kind or no lane is for sale any more.
  if (const TrafficKind* kind = traffic->Find(segmentType); kind && seller)
    kind->openLaneShop(seller->Segment(), {selected.model});
}
