#pragma once
#include "architecture/CanvasFacade.h"
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IEconomyController.h"
#include "engine/LayoutRect.h"
#include "gui/overlays/SegmentUnlockSignals.h"
#include "gui/widgets/TutorialPoint.h"
#include "gui/widgets/TutorialPointerMV.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/camera/ICameraTransformationProvider.h"
#include "runtime/sound/ISound.h"

struct SegmentLockContext final : OfferItemsCollectionContext {
  Property<bool> OverlayEnabled{this, "OverlayEnabled"};
  Property<bool> SegmentCanBeUnlocked{this, "SegmentCanBeUnlocked"};  // the offers may be shown
  Property<bool> ConditionsDisplayEnabled{this, "ConditionsDisplayEnabled"};
  Property<bool> IsVehicleRequirement{this, "IsVehicleRequirement"};
  Property<int32_t> CurrentCount{this, "CurrentCount"};
  Property<int32_t> RequiredCount{this, "RequiredCount"};
};

// Stands over the first locked segment of one kind at the location on screen: sells it, or tells what is missing. Each
// transport kind has its own template. On the event's location the one for trucks also shows a hand.
class SegmentLockOverlayMV final : public CanvasMV {
 public:
  void Describe(Members& m) override;
  void Created() override;
  void ModelUpdate(float deltaTime) override;
  void LateUpdate(float deltaTime) override;

 private:
  const ISegmentViewMediator* FindTarget();
  void CreateOffers(const std::vector<OfferDefinition*>& definitions);
  void RefreshOffers();
  void ShowRequirements(const ISegmentViewMediator& view);
  void OpenUnlockScreen(const OfferItemContext& selected);
  void UpdatePointer(const ISegmentViewMediator& view, float deltaTime);
  bool CanAffordFirstOffer() const;

  Inject<ILocationMediator> locations;
  Inject<ICameraTransformationProvider> camera;
  Inject<IOfferController> offerController;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<IEconomyController> economy;
  Inject<ITutorialPointProvider> tutorialPoints;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenLanePurchaseScreenSignal> openLaneShop;
  Inject<OpenTrainSegmentUnlockScreenSignal> openTrainUnlock;
  Inject<OpenSeaPortSegmentUnlockScreenSignal> openSeaPortUnlock;
  Inject<OpenAirportSegmentUnlockScreenSignal> openAirportUnlock;

  SegmentType segmentType = SegmentType::TruckLoadingArea;
  LayoutRect* lockGroup = nullptr;
  std::shared_ptr<SegmentLockContext> lock;
  Handle<ISegment> target;
  UnlockOffers offers;                                       // for the target
  std::unique_ptr<CanvasFacade<TutorialPointerMV>> pointer;  // trucks only
  bool isPointerAvailable = false;                           // until an offer was tapped
};
