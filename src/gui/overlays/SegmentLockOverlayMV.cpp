/*
 * Each ModelUpdate looks up the first locked segment of one type and publishes through the context
 * whether the sign is on, whether the segment can be unlocked and, if not, what is missing.
 * FindTarget also notices when the segment changes and rebuilds the offers, so the steps after it
 * work with offers that belong to the target. Selected offers and stock changes arrive by signal
 * and use the stored target and offers. LateUpdate then places the sign.
 */
#include "gui/overlays/SegmentLockOverlayMV.h"

#include <algorithm>

#include "architecture/CanvasFactory.h"
#include "engine/ContextHolder.h"
#include "gui/overlays/OverlayRequirements.h"
#include "gui/overlays/Signs.h"

namespace {

// Takes Position() as the left end of the segment: at x = 10 and with a width of 6, the middle is
// at x = 13.
Vector3 MiddleOf(const ISegmentViewMediator& view) { return view.Position() + Vector3{view.WidthX() / 2, 0}; }

}  // namespace

void SegmentLockOverlayMV::Describe(Members& m) {
  m("segmentType", segmentType);
  m("lockOffset", lockOffset);
  m("lockGroup", lockGroup);
}

void SegmentLockOverlayMV::Created() {
  // Must exist before the signals are connected and before the first update, as the other methods
  // use it without a null check.
  lock = std::make_shared<SegmentLockContext>();
  ContextHolder::Of(Object()).SetContext(lock);
  Keep(lock->OfferSelected.Add([this](const OfferItemContext& selected) { OpenUnlockScreen(selected); }));
  Keep(stockChanged->Add([this](auto&&...) { RefreshOffers(); }));
}

void SegmentLockOverlayMV::ModelUpdate(float deltaTime) {
  const ISegmentViewMediator* view = FindTarget();
  lock->OverlayEnabled = view != nullptr;
  // UpdatePointer isn't reached without a target, so the hand has to be hidden here or it would
  // stay on the screen.
  if (pointer && !view) pointer->SetEnabled(false);
  if (!view) return;
  UpdatePointer(*view, deltaTime);
  lock->SegmentCanBeUnlocked = view->IsUnLockable();
  ShowRequirements(*view);
}

// Called in each frame instead of keeping the result: segments and their views are destroyed when a profile is loaded
// or the location changes.
const ISegmentViewMediator* SegmentLockOverlayMV::FindTarget() {
  const ISegmentViewMediator* view =
      locations->ActiveLocationQuery().GetFirstLocked(segmentType, locations->ActiveLocationIndex());
  ISegment* segment = view ? &view->Segment() : nullptr;
  // Compares segments, so that offers are created once per target and not in each frame. If there
  // was no target and there still is none, both sides are null and nothing is rebuilt.
  if (segment == target.Get()) return view;
  target = segment ? Handle<ISegment>(*segment) : nullptr;
  // A tap on an offer hides the hand only until the target changes.
  isPointerAvailable = true;
  // Without a segment the list is empty, which removes the offers of the last target from the
  // context.
  CreateOffers(segment ? segment->NextVehicleOffers() : std::vector<OfferDefinition*>());
  return view;
}

// ---- Offers

void SegmentLockOverlayMV::CreateOffers(const std::vector<OfferDefinition*>& definitions) {
  offers = offerController->Create(definitions);
  lock->SetOffers(offers);
}

void SegmentLockOverlayMV::RefreshOffers() {
  // Offers are updated in place until one of them is booked. Then all of them are created anew
  // from their definitions.
  const bool isBooked =
      std::any_of(offers.begin(), offers.end(), [](const auto& offer) { return offer->state == OfferState::Booked; });
  if (!isBooked) return lock->UpdateOffers(*offerController);
  std::vector<OfferDefinition*> definitions;
  // The definitions are collected first, because CreateOffers replaces the list that this loop
  // reads.
  for (const auto& offer : offers) definitions.push_back(offer->Definition());
  CreateOffers(definitions);
}

void SegmentLockOverlayMV::OpenUnlockScreen(const OfferItemContext& selected) {
  ISegment* segment = target.Get();
  if (!segment) return;
  sounds->PlayButtonClick();
  // Hiding the hand alone would not last: the next UpdatePointer would show it again if this flag
  // were still true.
  isPointerAvailable = false;
  if (pointer) pointer->SetEnabled(false);
  if (const TrafficKind* kind = traffic->Find(segmentType)) kind->openUnlockScreen(*segment, {selected.model});
}

// Consumes taps on the sign beside its price. Otherwise they would catch the bird, which may fly behind the sign. The
// sign itself takes no touches, so that a drag that begins there moves the view.
void SegmentLockOverlayMV::UpdateInput(IInputState& input) {
  const Vector2 place = input.touch.position;
  // A sign that PlaceSign has faded out completely can't be seen, so it must not swallow taps
  // meant for the playfield.
  if (input.touch.phase != TouchPhase::Ended || !lockGroup || !lockGroup->IsActive() || lockGroup->alpha == 0) return;
  if (lockGroup->ScreenArea().Contains(place) && !lockGroup->GetCanvas()->HitAt(place)) input.SetAsConsumed();
}

// ---- What is missing

void SegmentLockOverlayMV::ShowRequirements(const ISegmentViewMediator& view) {
  // Stays at its defaults for a segment that can be unlocked. Success is then false, which hides
  // the conditions and leaves the counts as they were.
  OverlayRequirements missing;
  if (!view.IsUnLockable()) {
    const IPlayfieldQuery& query = locations->ActiveLocationQuery();
    // The next segment in progress supplies the conditions, and the first one in progress supplies
    // the vehicles that are counted.
    missing = OverlayRequirements::GetOverlayRequirements(query.GetNextInProgress(segmentType, view.LocationIndex()),
                                                          query.GetFirstInProgress(segmentType, view.LocationIndex()),
                                                          query.Segments());
  }
  lock->ConditionsDisplayEnabled = missing.Success;
  if (!missing.Success) return;
  lock->IsVehicleRequirement = missing.IsVehicleRequirement;
  lock->CurrentCount = missing.CurrentCount;
  lock->RequiredCount = missing.RequiredCount;
}

// ---- Places on the screen

void SegmentLockOverlayMV::LateUpdate(float) {
  if (!lockGroup || !lock->OverlayEnabled) return;
  // The offset is added before the projection, so it is in units of the playfield and not in
  // pixels.
  if (const ISegmentViewMediator* view = FindTarget()) PlaceSign(*lockGroup, *camera, MiddleOf(*view) + lockOffset);
}

// Shows the hand at the event's location, until the player has tapped an offer.
void SegmentLockOverlayMV::UpdatePointer(const ISegmentViewMediator& view, float deltaTime) {
  const bool isShown = locations->ActiveLocation() == LocationType::Event && isPointerAvailable &&
                       view.IsUnLockable() && CanAffordFirstOffer();
  if (!pointer && isShown) {
    pointer = CanvasFactory::Build<TutorialPointerMV>(*Object().Parent());
    // If the hand can't be built, this stops further attempts in the following frames, until there
    // is a new target.
    isPointerAvailable = pointer != nullptr;
  }
  if (!pointer) return;
  pointer->SetEnabled(isShown);
  if (!isShown) return;

  using Rotation = TutorialPointerMV::RotationType;
  TutorialPointerMV& hand = *pointer->canvasMV;
  hand.SetAnimationType(TutorialPointerMV::AnimationType::PingPong);
  const float x = camera->WorldSpaceToViewportSpace(MiddleOf(view)).x;
  const SceneObject* button = tutorialPoints->GetTransform(TutorialPointType::TruckUnlockButton);
  // The viewport's x runs from 0 at the left edge to 1 at the right. While the segment's middle is
  // in view, short of the last tenth, the hand points at the button. At x = 0.95 it moves to the
  // right edge at half height, and at x = -0.2 to the left edge, to show where the segment is.
  if (x > 0 && x < 0.9f && button) {
    hand.SetRotationType(Rotation::Normal);
    hand.SetScreenPosition(*button, {0, -100});
  } else {
    const bool isRight = x > 0.5f;
    hand.SetRotationType(isRight ? Rotation::Right : Rotation::Left);
    hand.SetWorldPosition(camera->ViewportToWorldSpace({isRight ? 1.f : 0.f, 0.5f}));
  }
  pointer->Update(deltaTime);
}

bool SegmentLockOverlayMV::CanAffordFirstOffer() const {
  // Without offers there is nothing to point at, while an offer without charges is free and counts
  // as affordable. If there are several charges, the first one decides.
  if (offers.empty()) return false;
  const auto& charges = offers.front()->Definition()->ChargeDefinitions();
  if (charges.empty()) return true;
  return economy->CanAfford(charges.front()->feeAmount,
                            dynamic_cast<ResourceDefinition*>(charges.front()->feeDefinition));
}
