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

// Floats over the next lane of one kind that can be bought at the location on screen, shows its price, and opens the
// screen that sells it.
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

  // Of the template
  SegmentType segmentType = SegmentType::TruckLoadingArea;
  LayoutRect* buttonRoot = nullptr;
  Vector3 PositionOffset{0, 2, 0};

  std::shared_ptr<LanePurchaseButtonOverlayContext> lane;
  // The offers are for the next lane of this segment, when it has so many.
  Handle<ISegment> segment;
  int laneCount = 0;
};
