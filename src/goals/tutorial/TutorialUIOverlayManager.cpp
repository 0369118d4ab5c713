/*
 * Leads the player through the tutorial with a pointing hand, a speech bubble, a character and a
 * dark mask. UpdateInput compares the tutorial's state with the last one it saw, resets the hints
 * on a change and then calls the hint function of the step table. Such a function runs anew in
 * each frame and decides from open windows, money and visible places what to show, so it needs no
 * record of what the player did before. Once the tutorial is completed, the same hand demonstrates
 * how to move cargo at a port or airport. Initialize must come first, because it builds the four
 * canvases that the rest draws on.
 */
#include "goals/tutorial/TutorialUIOverlayManager.h"

#include "architecture/CanvasFactory.h"
#include "architecture/items/Entities.h"
#include "architecture/items/ItemContexts.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/ContextHolder.h"
#include "engine/Controls.h"
#include "goals/tutorial/TutorialSteps.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/IConveyorView.h"
#include "segments/machines/ICraneView.h"
#include "segments/trucks/ITruckLoadingAreaManager.h"

namespace {

constexpr float timeBetweenSearches = 0.5f;  // seconds; each search goes through all objects of a port or airport

}  // namespace

// ---- Following the tutorial

void TutorialUIOverlayManager::Initialize(SceneObject& root) {
  pointer = CanvasFactory::Build<TutorialPointerMV>(root);
  messenger = CanvasFactory::Build<TutorialMessengerMV>(root);
  circle = CanvasFactory::Build<TutorialCircleOverlayMV>(root);
  character = CanvasFactory::Build<TutorialCharacterMV>(root);
  // Say skips a message that is already set. Forgetting the key makes its next call fetch the text
  // in the new language.
  languageChanges = texts->Changed.Add([this] { saidKey = nullptr; });
  // Both signals end their lesson even if the hand isn't shown at that moment, so a player who
  // moves cargo unprompted doesn't get the lesson later.
  cargoMoves += soldAtPort->Add([this](auto&&...) { End(portLesson); });
  cargoMoves += placedAtAirport->Add([this](auto&&...) { End(airportLesson); });
  for (CanvasFacadeBase* canvas :
       std::initializer_list<CanvasFacadeBase*>{pointer.get(), messenger.get(), circle.get(), character.get()}) {
    // A canvas that couldn't be built is skipped here, and UpdateInput then returns at once, so no
    // hint function has to test for null canvases.
    if (!canvas) continue;
    canvas->GetCanvas()->Refresh();  // the layout must be ready before anything is placed on the canvas
    canvas->SetEnabled(false);
  }
}

void TutorialUIOverlayManager::UpdateInput(IInputState& input) {
  if (!pointer || !messenger || !circle || !character) return;
  // Must come before the hints are shown, so that a step starts with everything hidden and not
  // with the hand or mask of the step before.
  if (const TutorialState current = tutorial->GetState(); current != state) Enter(current);
  // Completed has no hint function in the step table, so this work and a step don't compete for
  // the hand in the same frame.
  if (state == TutorialState::Completed) ShowHandWork(input.deltaTime);
  // Only ShowTrainStation sets this again, so the hand reacts to taps only in frames in which it
  // points to the station.
  leadsToStation = false;
  if (const auto showHints = StepOf(state).showHints) {
    if (IsOpen(Point::SettingsExitButton) || IsPopupOpen())
      HideAll();
    else
      (this->*showHints)(input.deltaTime);
  }
  if (leadsToStation) FollowHand(input);
  // Runs after HideAll too, because the mask fades over several frames and would otherwise stay as
  // it was.
  circle->Update(input.deltaTime);
}

// Leads to the station when the player taps the hand. Only the tap's end is consumed, so that the player can drag the
// view, or cargo, from where the hand is.
void TutorialUIOverlayManager::FollowHand(IInputState& input) {
  constexpr float farthest = 38;  // canvas units; a finger that moves farther doesn't tap
  Canvas& canvas = *pointer->GetCanvas();
  const Vector2 place = input.touch.position;
  if (input.touch.phase == TouchPhase::Began) {
    // Decided once, when the touch begins. A touch that was already consumed, or that began beside
    // the hand, can't become a tap later.
    touchesHand = !input.isConsumed && canvas.HitAt(place);
    touchedAt = place;
  }
  // The flag can only fall here, so a finger that strays and comes back doesn't count as a tap.
  // The scale factor turns canvas units into pixels: at a factor of 2 the limit is 76 pixels.
  touchesHand &= (place - touchedAt).Length() <= farthest * canvas.ScaleFactor();
  if (!touchesHand || input.isConsumed || input.touch.phase != TouchPhase::Ended) return;
  touchesHand = false;
  input.SetAsConsumed();
  camera->ShowSegment(SegmentType::TrainStation, locations->ActiveLocationIndex());
}

// Popups lie above the screens but below the hints, so the hints would cover them.
bool TutorialUIOverlayManager::IsPopupOpen() const {
  const Canvas& ours = *circle->GetCanvas();
  const auto& all = ours.GetScene().Listed<Canvas>();
  return std::any_of(all.begin(), all.end(), [&ours](const Component* listed) {
    const auto& canvas = static_cast<const Canvas&>(*listed);
    // Both bounds are strict, so a canvas at order 0 doesn't count as a popup, and neither does
    // the circle's own canvas.
    return !canvas.IsGone() && canvas.enabled && canvas.IsActive() && canvas.space == ScreenSpaceType::Overlay &&
           canvas.sortingOrder > 0 && canvas.sortingOrder < ours.sortingOrder;
  });
}

// Without any open window this is false too, and the callers go on to their hints in the yard.
bool TutorialUIOverlayManager::IsElsewhere(Point control) const {
  return windows->HasOpenedWindow() && !IsOpen(control);
}

void TutorialUIOverlayManager::Enter(TutorialState newState) {
  state = newState;
  // Reads the saved metrics on each change of state, including the one to Completed, so lessons
  // seen in earlier sessions are over before ShowHandWork first runs. The |= keeps a lesson over
  // that has ended in this session.
  for (HandLesson* each : {&portLesson, &airportLesson}) each->isOver |= metrics->ContainsMetricState(each->metric);
  HideAll();
  // None and Completed wait for nothing and need no mask. A step that has a goal but no hints
  // enables the canvas, while HideAll above keeps the mask itself off.
  circle->SetEnabled(StepOf(state).waitFor != nullptr);
}

// ---- Hints by kind

void TutorialUIOverlayManager::ShowOnly(bool pointerShown, bool messageShown, bool characterShown) {
  pointer->SetEnabled(pointerShown);
  messenger->SetEnabled(messageShown);
  character->SetEnabled(characterShown);
}

void TutorialUIOverlayManager::HideAll() {
  ShowOnly(false, false, false);
  // Clears only the flag and leaves the canvas enabled, so that the mask can fade out instead of
  // vanishing.
  circle->canvasMV->OverlayEnabled = false;
}

void TutorialUIOverlayManager::Say(const char* key, Side side, PositionType position) {
  // Compares the addresses of the keys, not their characters. That is enough for the string
  // literals passed here: equal text at another address would only cost one more lookup.
  if (saidKey == key && saidSide == side && saidPosition == position) return;
  saidKey = key;
  saidSide = side;
  saidPosition = position;
  messenger->canvasMV->Set(texts->GetText(key), side, position);
}

void TutorialUIOverlayManager::PointAt(const SceneObject& control, Vector2 offset) {
  TutorialPointerMV& hand = *pointer->canvasMV;
  // All hints share one hand, so its rotation and animation are set with each placement. Otherwise
  // it would keep the turn of the last PointAside or the stillness of CarryAlong.
  hand.SetRotationType(RotationType::Normal);
  hand.SetAnimationType(TutorialPointerMV::AnimationType::PingPong);
  hand.SetScreenPosition(control, offset);
}

void TutorialUIOverlayManager::PointDownAt(Vector3 place) {
  // Callers needn't check whether the place is visible: beyond the left or right edge, the hand
  // points towards it from the side instead.
  if (!IsOnScreen(place)) return PointAside(place);
  TutorialPointerMV& hand = *pointer->canvasMV;
  hand.SetRotationType(RotationType::UpsideDown);
  hand.SetAnimationType(TutorialPointerMV::AnimationType::PingPong);
  hand.SetWorldPosition(place);
}

// Points from the edge of the screen towards a place beyond it.
void TutorialUIOverlayManager::PointAside(Vector3 place, float height) {
  // The middle of the screen divides the sides: a place at 1.3 gets the right edge, one at -0.2
  // the left.
  const bool isRight = camera->WorldSpaceToViewportSpace(place).x > 0.5f;
  TutorialPointerMV& hand = *pointer->canvasMV;
  // CarryAlong may have left cargo in the hand, which would look like a demonstration while the
  // hand only points.
  hand.cargoEnabled = false;
  hand.SetRotationType(isRight ? RotationType::Right : RotationType::Left);
  hand.SetAnimationType(TutorialPointerMV::AnimationType::PingPong);
  hand.SetWorldPosition(camera->ViewportToWorldSpace({isRight ? 1.f : 0.f, height}));
}

bool TutorialUIOverlayManager::IsOnScreen(Vector3 place) const {
  // Only the horizontal position counts. The edges are at 0 and 1, and a place exactly on an edge
  // is off the screen.
  const float across = camera->WorldSpaceToViewportSpace(place).x;
  return across > 0 && across < 1;
}

void TutorialUIOverlayManager::MaskAt(const SceneObject& control, float size, Vector2 offset) {
  circle->canvasMV->OverlayEnabled = true;
  circle->canvasMV->SetTargetPosition(control, size, offset);
}

// The mask is hidden while the place is off the screen.
void TutorialUIOverlayManager::MaskAt(Vector3 place, float size) {
  circle->canvasMV->OverlayEnabled = IsOnScreen(place);
  circle->canvasMV->SetTargetPosition(place, WorldSpace, size);
}

// ---- Loading by hand

void TutorialUIOverlayManager::ShowCargoDrag(float deltaTime) {
  circle->Update(deltaTime);  // in the first step the mask moves twice as fast
  if (!DemonstrateDrag(deltaTime)) return;
  Say("Tutorial_Message_CargoDrag", Side::Right, PositionType::Top);
  character->canvasMV->Set(CharacterType::Male, Side::Right, Height::Upper);
}

void TutorialUIOverlayManager::ShowCargoDragSecond(float deltaTime) {
  if (!DemonstrateDrag(deltaTime)) return;
  Say("Tutorial_Message_CargoDrag", Side::Left, PositionType::Top);
  character->canvasMV->Set(CharacterType::Female, Side::Left, Height::Upper);
}

// The hand carries cargo to a truck, again and again, until the player drags cargo. Then the hand points at the truck.
// Returns false when there is nothing to show.
bool TutorialUIOverlayManager::DemonstrateDrag(float deltaTime) {
  // Keeps the same truck as long as it is parked, so that the hand doesn't jump between trucks
  // from one frame to the next. A truck that has left or no longer exists is replaced.
  if (!truck || truck->ModelState() != TruckModelState::LoadingZoneParked) truck = playfield->GetTruckWaitingForCargo();
  // The cargo is kept in the same way, but must be of the type that the truck takes. A change of
  // truck therefore leads to a new search only if the types differ.
  if (truck && (!cargo || cargo->cargoType != truck->GetCargoType()))
    cargo = playfield->GetCargo(truck->GetCargoType());
  const bool shown = truck && cargo && !windows->HasOpenedWindow();
  ShowOnly(shown, shown, shown);
  circle->canvasMV->OverlayEnabled = shown;
  if (!shown) return false;

  TutorialPointerMV& hand = *pointer->canvasMV;
  const Vector3 truckPlace = truck->ViewPosition();
  // The player has understood the first half, so the hand stops carrying and marks the
  // destination, 0.7 units above the truck. The mask keeps its last target meanwhile.
  if (drag->DragsObject()) {
    hand.cargoEnabled = false;
    PointDownAt(truckPlace + Vector3(0, 0.7f));
    return true;
  }

  // Carrying cargo beyond the edge would take the hand out of view. It points towards the truck
  // instead, and the mask goes, as its opening would show nothing useful.
  if (!IsOnScreen(truckPlace)) {
    PointAside(truckPlace);
    circle->canvasMV->OverlayEnabled = false;
    return true;
  }

  CarryAlong(*cargo, truckPlace, deltaTime);
  const int location = locations->ActiveLocationIndex();
  // Half the width leads from the area's position to its middle. If no area is in progress, the
  // opening stays where it was last.
  if (const ISegmentViewMediator* area = playfield->GetFirstInProgress(SegmentType::TruckLoadingArea, location))
    MaskAt(area->Position() + Vector3(area->WidthX() / 2, -2.8f), 7);
  return true;
}

// Moves the hand through a loop: Pick waits at the cargo, Drag carries it to the target, Drop
// waits there, and Return goes back with an empty hand. The first three take one second each and
// Return half a second, so a round lasts about 3.5 seconds. Phase and time are shared by
// DemonstrateDrag and ShowHandWork, so whichever runs next goes on from where the hand's loop
// stopped.
void TutorialUIOverlayManager::CarryAlong(const CargoMono& carried, Vector3 target, float deltaTime) {
  using enum CargoDragAnimationState;
  dragTime += deltaTime;
  const float length = dragPhase == Return ? 0.5f : 1;
  if (dragTime >= length) {
    // TypeCount is 4, so Return, which is 3, leads to (3 + 1) % 4 = 0, which is Pick. Surplus time
    // is dropped, and a very long frame still advances by one phase only.
    dragPhase = CargoDragAnimationState((int(dragPhase) + 1) % int(TypeCount));
    dragTime = 0;
  }
  // The length may still be that of the phase that has just ended. This does no harm, because the
  // time is then 0 and so is the share.
  const float share = std::min(1.f, dragTime / length);
  // 0 is at the cargo and 1 at the target. After 0.125 seconds of Return the share is 0.125 / 0.5
  // = 0.25, and the hand is at 0.75, a quarter of the way back.
  const float way = dragPhase == Pick ? 0 : dragPhase == Drag ? share : dragPhase == Drop ? 1 : 1 - share;
  TutorialPointerMV& hand = *pointer->canvasMV;
  // Cargo without a configured look leaves the hand with the picture it had before.
  if (const auto* look = cargoLooks->GetConfiguration(carried.cargoType, carried.segmentType)) hand.SetCargo(*look);
  hand.cargoEnabled = dragPhase == Drag || dragPhase == Drop;
  hand.SetRotationType(RotationType::Normal);
  hand.SetAnimationType(TutorialPointerMV::AnimationType::None);
  hand.SetWorldPosition(Lerp(Vector3(carried.Position()), target, way));
}

void TutorialUIOverlayManager::ShowHandWork(float deltaTime) {
  // Setting the timer to 0 makes the search run in the first frame after the drag or window has
  // ended, without waiting for the rest of the interval.
  if (drag->DragsObject() || windows->HasOpenedScreen() || windows->HasPopup()) {
    lesson = nullptr;
    untilSearch = 0;
  } else if ((untilSearch -= deltaTime) <= 0) {
    untilSearch = timeBetweenSearches;
    FindHandWork();
  }
  // Tested in each frame and not only after a search, because within the half second between
  // searches the cargo may disappear or be picked up, or End may close the lesson.
  const bool shown = lesson && !lesson->isOver && lessonCargo && lessonCargo->IsPickableByPlayer();
  ShowOnly(shown, false, false);
  if (!shown) return;
  CarryAlong(*lessonCargo, lessonTarget, deltaTime);
  // On the way back the hand has shown where the cargo goes, so the lesson counts as seen. Since
  // isOver isn't set, the hand goes on in this session, while Enter finds the metric in later
  // ones.
  if (dragPhase == CargoDragAnimationState::Return) metrics->SaveMetricState(lesson->metric);
}

void TutorialUIOverlayManager::FindHandWork() {
  lesson = nullptr;
  // The order gives the port priority: the airport gets its turn only when the port's lesson is
  // over or the port has no work in view.
  for (const HandLesson* each : {&portLesson, &airportLesson}) {
    if (each->isOver) continue;
    const auto* place = playfield->GetLastUnlocked(each->place, locations->ActiveLocationIndex());
    const auto work = place ? place->NextHandWork() : std::nullopt;
    // The hand travels between the cargo and the target, so both must be in view, or it would
    // leave the screen on its way.
    if (!work || !IsOnScreen(work->target) || !IsOnScreen(work->cargo->Position())) continue;
    lesson = each;
    lessonCargo = *work->cargo;
    lessonTarget = work->target;
    return;
  }
}

void TutorialUIOverlayManager::End(HandLesson& learned) {
  // The flag stops the hand in this session, and the metric stops it in later ones.
  learned.isOver = true;
  metrics->SaveMetricState(learned.metric);
}

// ---- Lanes

bool TutorialUIOverlayManager::CanAffordLane() const {
  const auto* area = playfield->GetLoadingAreaWithPurchasableLane(locations->ActiveLocationIndex());
  // Having no lane left to buy counts as not being able to afford one.
  return area && CanAffordFirst(area->NextLaneOffers());
}

// Returns whether the player has enough soft currency for the first offer.
bool TutorialUIOverlayManager::CanAffordFirst(const std::vector<OfferDefinition*>& offers) const {
  // An offer without charges counts as unaffordable, not as free. The test also protects the calls
  // of front() below, which need at least one element.
  if (offers.empty() || offers.front()->ChargeDefinitions().empty()) return false;
  return economy->CanAfford(offers.front()->ChargeDefinitions().front()->feeAmount);
}

// Points at the next lane in the yard, or at the purchase button if the window for lanes is open.
void TutorialUIOverlayManager::ShowLane(CharacterType speaker, Side side) {
  ShowOnly(true, true, true);
  // `speaker` and `side` apply only while the window is open. In the yard the hint uses the female
  // character at the lower left, whatever the caller passes.
  if (IsOpen(Point::LanePurchaseButton)) {
    PointAt(Point::LanePurchaseButton);
    Say("Tutorial_Message_LanePurchase", side, PositionType::Top);
    character->canvasMV->Set(speaker, side, Height::Upper);
    MaskAt(Point::LanePurchaseButton, 3.2f);
    return;
  }
  const Vector3 lane = playfield->GetNextPurchasableLanePosition();
  PointDownAt(lane + Vector3(0, 1.7f));
  Say("Tutorial_Message_LanePurchase", Side::Left, PositionType::Default);
  character->canvasMV->Set(CharacterType::Female, Side::Left, Height::Lower);
  MaskAt(lane + Vector3(0, 0.5f), 3.2f);
}

void TutorialUIOverlayManager::ShowLanePurchase(float) {
  if (IsElsewhere(Point::LanePurchaseButton)) return HideAll();
  if (!CanAffordLane()) return ShowOnly(false, false, false);
  ShowLane(CharacterType::Female, Side::Left);
}

void TutorialUIOverlayManager::ShowBuyLanes(float) {
  if (IsElsewhere(Point::LanePurchaseButton)) return HideAll();
  // Tested in each frame, so the hint changes between buying and saving as the player's money
  // rises and falls.
  if (CanAffordLane()) return ShowLane(CharacterType::Male, Side::Right);
  ShowOnly(false, true, true);
  Say("Tutorial_Message_BuyLanesUntilCanBuyCrane", Side::Left, PositionType::Top);
  character->canvasMV->Set(CharacterType::Male, Side::Left, Height::Upper);
}

// ---- Trucks

void TutorialUIOverlayManager::ShowGatherMoneyForTruckUpgrade(float) {
  if (windows->HasOpenedWindow()) return HideAll();
  ShowOnly(false, true, true);
  Say("Tutorial_Message_GatherMoneyForTruckUpgrade", Side::Left, PositionType::Default);
  character->canvasMV->Set(CharacterType::Male, Side::Left, Height::Lower);
}

void TutorialUIOverlayManager::ShowTruckUpgrade(float) {
  // The kept truck must pass both tests in each frame, and is replaced once it drives off or has
  // no upgrade left. The handle is shared with DemonstrateDrag, so a truck chosen there stays the
  // chosen one if it passes.
  const auto isUpgradable = [](const ITruckModel& tested) {
    return tested.CanUpgradeCargo() && tested.ModelState() == TruckModelState::LoadingZoneParked;
  };
  if (!truck || !isUpgradable(*truck))
    truck = playfield->GetTrucks(locations->ActiveLocationIndex()).First(isUpgradable);
  if (!truck) return HideAll();
  // Must come before the general test for open windows, which would hide the hint inside the very
  // window that has the button.
  if (IsOpen(Point::TruckCargoUpgradeButton)) {
    ShowOnly(true, false, false);
    PointAt(Point::TruckCargoUpgradeButton);
    return MaskAt(Point::TruckCargoUpgradeButton, 3, {0, 20});
  }
  if (windows->HasOpenedWindow()) return HideAll();
  ShowOnly(true, true, true);
  Say("Tutorial_Message_TruckUpgrade", Side::Right, PositionType::Default);
  character->canvasMV->Set(CharacterType::Male, Side::Right, Height::Lower);
  const Vector3 place = truck->ViewPosition();
  PointDownAt(place + Vector3(0, 0.5f));
  MaskAt(place + Vector3(0, 0.2f), 3.5f);
}

// ---- Crane

void TutorialUIOverlayManager::ShowGatherMoneyForCrane(float) {
  if (windows->HasOpenedWindow()) return HideAll();
  ShowOnly(false, true, true);
  Say("Tutorial_Message_GatherMoneyUntilCanBuyCrane", Side::Left, PositionType::Top);
  character->canvasMV->Set(CharacterType::Female, Side::Left, Height::Upper);
}

void TutorialUIOverlayManager::ShowCranePurchase(float) {
  const OfferDefinition* offer = FindCraneOffer();
  // The offer's price is tested before anything else, so all hints of this step disappear if the
  // player spends the money on something else.
  if (!offer || !economy->CanAfford(*offer)) return HideAll();
  // The hints follow the player's way backwards from what is open: first leave the window for
  // trucks or lanes, then tap the offer in the crane screen, and only with no window open tap the
  // crane in the yard.
  for (const Point close : {Point::TruckCargoUpgradeExitButton, Point::LanePurchaseCloseButton})
    if (IsOpen(close)) {
      ShowOnly(true, false, false);
      // The empty offset replaces the default one, which would place the hand 15 units lower.
      PointAt(close, {});
      return MaskAt(close, 3.2f);
    }
  if (const SceneObject* control = FindCraneOfferControl(*offer)) {
    ShowOnly(true, false, false);
    PointAt(*control);
    return MaskAt(*control, 3.2f);
  }
  const ICraneView* crane = playfield->GetTruckSegmentCraneView(locations->ActiveLocationIndex());
  // A null control above means that the crane screen is closed, so a window that is open here is
  // another one and the crane can't be tapped.
  if (!crane || windows->HasOpenedWindow()) return HideAll();
  ShowOnly(true, true, true);
  Say("Tutorial_Message_CranePurchase", Side::Right, PositionType::Top);
  character->canvasMV->Set(CharacterType::Male, Side::Right, Height::Upper);
  PointDownAt(crane->ViewPosition() + Vector3(-0.55f, -0.15f));
  MaskAt(crane->ViewPosition() + Vector3(-0.55f, -0.45f), 3.2f);
}

// Returns the first crane offer of the current location, or nullptr. Doesn't sort the offers in the catalogue.
const OfferDefinition* TutorialUIOverlayManager::FindCraneOffer() {
  const int location = locations->ActiveLocationIndex();
  // Stores the new location and compares the old one, so the catalogue is searched once per change
  // of location. A result of nullptr is kept as well, and the initial -1 makes the first call for
  // location 0 search.
  if (std::exchange(craneOfferLocation, location) == location) return craneOffer;
  craneOffer = nullptr;
  for (const OfferDefinition* offer : definitions->GetDefinitions<OfferDefinition>()) {
    if (!offer->IsOfCategory("Category.Trucks.Cranes")) continue;
    const auto* crane = dynamic_cast<const EntityDefinition*>(offer->offeredDefinition);
    const auto* owner = crane ? crane->GetEntityComponent<OwnerComponentDefinition>() : nullptr;
    const auto segments = owner ? owner->GetOwnerDefinitionId<SegmentDefinition>() : std::vector<SegmentDefinition*>();
    // Only the first segment of the owner decides where the crane belongs. Offers without an owner
    // or a segment are passed over.
    if (segments.empty() || segments.front()->locationIndex != location) continue;
    // The comparison is strict, so of equal offers the earlier one stays: with sort indices 3, 1
    // and 1, the second offer is returned.
    if (!craneOffer || offer->sortIndex < craneOffer->sortIndex) craneOffer = offer;
  }
  return craneOffer;
}

// Returns the offer's button in the open crane screen, or nullptr when the screen is closed.
const SceneObject* TutorialUIOverlayManager::FindCraneOfferControl(const OfferDefinition& offer) const {
  if (!IsOpen(Point::CranePurchaseButton)) return nullptr;
  const SceneObject* panel = points->GetTransform(Point::CranePurchaseButton);
  for (const ContextHolder* holder : panel->FindAll<ContextHolder>(false)) {
    const auto* context = dynamic_cast<const OfferItemContext*>(holder->GetContext().get());
    // Definitions are compared by address, so `offer` must be the catalogue's own object, as
    // FindCraneOffer returns it, and not a copy.
    if (!context || context->model->Definition() != &offer) continue;
    const Button* button = holder->Object().Find<Button>(false);
    // An open screen yields a target in any case: the button if there is one, else the whole item,
    // and the panel if no item shows the offer.
    return button ? &button->Object() : &holder->Object();
  }
  return panel;
}

// ---- Belt

// Adds a tutorial point to the control box of the first belt, which the player taps. The template can't contain the
// point because all belts are made from it.
void TutorialUIOverlayManager::MarkFirstConveyor() const {
  const SceneObject& location =
      locations->GetLocationRoot(locations->ActiveLocation(), locations->ActiveLocationIndex());
  const auto* belt = location.Find<IConveyorView>(false);
  // Nothing is added while the box is hidden. ShowConveyorUpgrade calls this again in each frame
  // in which the point isn't available and the upgrade is affordable.
  if (belt && belt->ControlBox().IsActive())
    belt->ControlBox().Add<TutorialPoint>().tutorialPointType = Point::ConveyorMenuButton;
}

void TutorialUIOverlayManager::ShowConveyorUpgrade(float) {
  const IConveyorManager* belt = playfield->FirstConveyor();
  const bool isAffordable = belt && belt->CanBeUpgraded() && economy->CanAfford(belt->UpgradeCost());
  if (!isAffordable || IsElsewhere(Point::ConveyorUpgradeButton)) return HideAll();
  if (IsOpen(Point::ConveyorUpgradeButton)) {
    ShowOnly(true, false, false);
    PointAt(Point::ConveyorUpgradeButton, {0, -0.15f});
    return MaskAt(Point::ConveyorUpgradeButton, 3.2f, {0, 20});
  }
  // The point is needed for the position below, so the hints wait until a later frame finds it
  // available.
  if (!IsOpen(Point::ConveyorMenuButton)) {
    MarkFirstConveyor();
    return HideAll();
  }
  const Vector3 place = points->GetTransform(Point::ConveyorMenuButton)->Position();
  ShowOnly(true, true, true);
  Say("Tutorial_Message_ConveyorUpgrade", Side::Right, PositionType::Top);
  character->canvasMV->Set(CharacterType::Male, Side::Right, Height::Upper);
  PointDownAt(place + Vector3(-0.2f, 0.5f));
  MaskAt(place, 3.2f);
}

// ---- Boosters

void TutorialUIOverlayManager::ShowDoubleBooster(float) {
  if (speedBoost->IsSpeedBoosted() || !ads->GetRVAvailable(RVContext::BoostTime)) return HideAll();
  if (IsOpen(Point::DoubleBoosterActivateButton)) {
    // This button needs no message, since the player has already found the way to it. The mask
    // isn't used for boosters at all.
    ShowOnly(true, false, false);
    return PointAt(Point::DoubleBoosterActivateButton);
  }
  if (!IsOpen(Point::DoubleBoosterPopButton) || windows->HasOpenedWindow()) return HideAll();
  ShowOnly(true, true, false);
  Say("Tutorial_Message_DoubleBooster", Side::Left, PositionType::Top);
  PointAt(Point::DoubleBoosterPopButton, {0, 15});
  // Must follow PointAt, which sets the normal rotation. With the offset of 15 upwards, the hand
  // stands above the button and points down at it.
  pointer->canvasMV->SetRotationType(RotationType::UpsideDown);
}

void TutorialUIOverlayManager::ShowSpeedBooster(float) {
  // With four trucks the step shows nothing yet, and the fifth brings the hint.
  if (playfield->TrucksCount() < 5) return HideAll();
  if (IsOpen(Point::SpeedBoosterActivateButton)) {
    ShowOnly(true, false, false);
    return PointAt(Point::SpeedBoosterActivateButton);
  }
  if (!IsOpen(Point::SpeedBoosterPopButton) || windows->HasOpenedWindow()) return HideAll();
  ShowOnly(true, true, false);
  Say("Tutorial_Message_SpeedBooster", Side::Left, PositionType::Top);
  PointAt(Point::SpeedBoosterPopButton);
}

// ---- Trains

// Points at the offer on the station's lock, or towards the station when it is off the screen. A tap on the hand then
// leads there.
void TutorialUIOverlayManager::ShowTrainStation(float) {
  const int location = locations->ActiveLocationIndex();
  const ISegmentViewMediator* station = playfield->GetFirstLocked(SegmentType::TrainStation, location);
  if (!station || locations->ActiveLocation() != LocationType::Generic || windows->HasOpenedWindow() ||
      !station->IsUnLockable() || !CanAffordFirst(station->Segment().NextVehicleOffers()))
    return HideAll();
  ShowOnly(true, false, false);
  const Vector3 middle = station->Position() + Vector3(station->WidthX() / 2, 0);
  const float across = camera->WorldSpaceToViewportSpace(middle).x;
  // The limit is 0.9 and not 1, so a station whose middle is at 0.95 still counts as too far to
  // the side, and the hand points to the edge.
  if (across > 0 && across < 0.9f && IsOpen(Point::TrainUnlockButton)) return PointAt(Point::TrainUnlockButton);
  PointAside(middle, 0.1f);  // below all buttons
  // UpdateInput reads this right after the hint function returns and lets FollowHand handle the
  // touch in the same frame.
  leadsToStation = true;
}
