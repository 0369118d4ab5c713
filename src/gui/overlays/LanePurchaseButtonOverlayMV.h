#pragma once
#include "architecture/CanvasMV.h"
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "engine/LayoutRect.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/TrafficKind.h"
#include "playfield/camera/ICameraTransformationProvider.h"

struct LanePurchaseButtonOverlayContext final : OfferItemsCollectionContext {
  Property<bool> HasPurchasableLane{this, "HasPurchasableLane"};
};

// A sign above the next lane for sale, for one type of segment at the current location. Shows the price, and opens the
// screen that sells the lane.
class LanePurchaseButtonOverlayMV final : public CanvasMV {
 public:
  void Describe(Members& m) override;
  void Created() override;
  void ModelUpdate(float deltaTime) override;
  void LateUpdate(float deltaTime) override;

 private:
  const ISegmentViewMediator* FindSeller() const;
  void OpenLaneShop(const OfferItemContext& selected);

  Inject<ILocationMediator> locations;
  Inject<ICameraTransformationProvider> camera;
  Inject<IOfferController> offerController;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<TrafficKinds> traffic;

  // From the template
  SegmentType segmentType = SegmentType::TruckLoadingArea;
  LayoutRect* buttonRoot = nullptr;
  Vector3 PositionOffset{0, 2, 0};

  std::shared_ptr<LanePurchaseButtonOverlayContext> lane;
  // The segment and its number of lanes for which the offers were created
  Handle<ISegment> segment;
  int laneCount = 0;
};
