#pragma once
#include "architecture/CanvasFacade.h"
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IEconomyController.h"
#include "engine/LayoutRect.h"
#include "gui/widgets/TutorialPoint.h"
#include "gui/widgets/TutorialPointerMV.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/TrafficKind.h"
#include "playfield/camera/ICameraTransformationProvider.h"
#include "runtime/sound/ISound.h"

struct SegmentLockContext final : OfferItemsCollectionContext {
  Property<bool> OverlayEnabled{this, "OverlayEnabled"};
  Property<bool> SegmentCanBeUnlocked{this, "SegmentCanBeUnlocked"};  // the offers can be shown
  Property<bool> ConditionsDisplayEnabled{this, "ConditionsDisplayEnabled"};
  Property<bool> IsVehicleRequirement{this, "IsVehicleRequirement"};
  Property<int32_t> CurrentCount{this, "CurrentCount"};
  Property<int32_t> RequiredCount{this, "RequiredCount"};
};

// A sign above the first locked segment of one type at the current location. It sells the segment, or shows what is
// missing. Each type of traffic has its own template. At the event's location, a hand shows new players where to begin.
class SegmentLockOverlayMV final : public CanvasMV, public IInputReader {
 public:
  void Describe(Members& m) override;
  void Created() override;
  void ModelUpdate(float deltaTime) override;
  void LateUpdate(float deltaTime) override;
  void UpdateInput(IInputState& input) override;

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
  Inject<TrafficKinds> traffic;

  SegmentType segmentType = SegmentType::TruckLoadingArea;
  Vector3 lockOffset;  // from the middle of the segment
  LayoutRect* lockGroup = nullptr;
  std::shared_ptr<SegmentLockContext> lock;
  Handle<ISegment> target;
  ::OfferItems offers;                                       // the offers that unlock `target`
  std::unique_ptr<CanvasFacade<TutorialPointerMV>> pointer;  // null until it is first needed
  bool isPointerAvailable = false;                           // false after the player has tapped an offer
};
