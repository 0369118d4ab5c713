#include "playfield/camera/CameraView.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/Picking.h"
#include "playfield/UpgradeIndicator.h"

namespace {

constexpr float tapTolerance = 0.035f;  // viewport units
constexpr float leastSize = 1;          // half the height of the view, in world units
constexpr float largestSize = 30;
constexpr float roomBesideLine = 3.4f;  // the width of the buttons at the screen's side

constexpr float arrowReach = 0.45f;  // distance from the arrow's centre; fingers are wider than arrows

// How far from a crate's centre a touch still picks it up: half the crate's width, and its whole width beyond.
constexpr float cargoReach = 1.5f;
constexpr float ghostReach = 0.5f;  // the same for the ghost of a crate that a machine has taken away
constexpr float justTaken = 0.5f;   // seconds during which the ghost has the same reach as the crate

// Returns the component of class T on the first object under the finger, or nullptr.
template <class T>
T* Find(const Camera& camera, Vector2 screenPoint, Layer layer, bool isDrop = false) {
  const SceneObject* hit = Picking::FirstHit(camera, screenPoint, MaskOf(layer), isDrop);
  return hit ? hit->Get<T>() : nullptr;
}

}  // namespace

void CameraView::Created() {
  SceneObject* object = GetScene().Instantiate(CameraPrefabLocation, Object());
  camera = object ? object->Find<Camera>() : nullptr;
  if (!camera) return LogError("Prefab not found: " + std::string(CameraPrefabLocation));

  camera->orthographicSize =
      std::clamp(controlConfiguration->GetControlValue(ControlTypes::CameraSize, 5.5f), leastSize, largestSize);
  speedModifier = controlConfiguration->GetControlValue(ControlTypes::CameraMoveToTargetSpeed, 30.f);
  auto glideSpeed = LoadCurveConfig(GetScene().GetTemplates(), "PlayField/Camera/TargetMovementProcessorAnimation");
  movement = std::make_unique<CameraMovementProcessor>(*camera, *controlConfiguration, *devices,
                                                       std::move(glideSpeed).value_or(Curve({{0, 1}})));
  cameraController->SetCoordinatesProvider(*camera);

  Keep(newInput->Add([this](IInputStateTrucks& input) { UpdateInput(input); }));
  Keep(setViewsActive->Add([this](bool active) { Object().SetActive(active); }));
  Keep(move->Add([this](Vector2 target, bool animate, bool lock) { OnCameraMove(target, animate, lock); }));
  Keep(segmentsPositionsChanged->Add([this] { UpdateMovementLimits(locationMediator->ActiveLocationDimensions()); }));
  Keep(activeLocationChanged->Add([this](LocationType, int, const Rectangle& dimensions, IPlayfieldQuery&) {
    UpdateMovementLimits(dimensions);
    // The limits are applied with the next input, which moves the camera to the left end of the location.
    movement->MoveCamera({0, 0}, speedModifier, false, false);
  }));
}

void CameraView::Update(float delta) {
  if (!movement) return;
  if (location && camera->Aspect() != aspect) FollowWindow();
  movement->Update(delta);
}

// Keeps the left edge of the view in place when the window changes its shape.
void CameraView::FollowWindow() {
  const float wider = camera->orthographicSize * (camera->Aspect() - aspect);
  camera->Object().SetPosition(camera->Object().Position() + Vector3(wider, 0));
  UpdateMovementLimits(*location);
}

void CameraView::OnCameraMove(Vector2 target, bool animate, bool lockInteractions) {
  const float centerY = target.y + camera->orthographicSize + CameraEnvironmentLoverPointY;
  movement->MoveCamera({target.x, centerY}, speedModifier, animate, lockInteractions);
}

// Keeps the view within the location and shows its whole height. There is some room to the right of the last segment,
// so that the buttons at the screen's side never cover it.
void CameraView::UpdateMovementLimits(const Rectangle& dimensions) {
  location = dimensions;
  aspect = camera->Aspect();
  const float halfHeight = camera->orthographicSize;
  const float halfWidth = halfHeight * aspect;
  movement->SetMovementLimits({dimensions.x + halfWidth, dimensions.y + halfHeight + CameraEnvironmentLoverPointY,
                               std::max(0.f, dimensions.width + roomBesideLine - 2 * halfWidth), 0});
}

void CameraView::UpdateInput(IInputStateTrucks& input) {
  const Touch touch = input.touch;
  FollowPress(touch);
  // A touch that the GUI has taken doesn't stop a glide. Nor does a hurried second tap on a button whose window is
  // gone.
  if (touch.phase == TouchPhase::Began && input.isConsumed) return movement->BreakDrag();
  if (dragManager->DragsObject())
    Hover(touch.position);
  else if (!input.isConsumed && press.isTap && input.Contains(InterpretedAction::Type::Click))
    Tap(touch.position);

  if (touch.phase == TouchPhase::Began && !input.isConsumed) PickUp(touch.position);
  if (touch.phase == TouchPhase::Ended) Drop(touch.position);
  dragManager->InputUpdate(input);

  // A touch that stops a glide is no tap: it would open something that just passes by.
  if (touch.phase == TouchPhase::Began) press.isTap = !input.isConsumed && !movement->IsGliding();
  if (press.isBesideCargo) input.SetAsConsumed();
  if (input.isConsumed) movement->BreakDrag();
  movement->UpdateInput(input, time->delta);
}

void CameraView::FollowPress(const Touch& touch) {
  const Vector2 place = camera->ScreenToViewport(touch.position).Flat();
  if (touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Canceled) press = {place};
  if ((place - press.start).Length() > tapTolerance) {
    press.isTap = false;
    if (press.isBesideCargo && press.cargo && press.cargo->IsPickedUp() == press.isCarried)
      dragManager->ActedOnPickupable(*press.cargo);
    press.cargo = nullptr;
  }
  // The crate is forgotten last, because a fast finger is first seen to move in the frame in which it is lifted.
  if (touch.phase == TouchPhase::Ended) press.isBesideCargo = false;
}

// Returns the object that the nearest arrow under the finger belongs to, or nullptr when there is no visible arrow.
IInteractable* CameraView::FindBelowArrow(Vector2 screenPoint) const {
  const Vector2 place = camera->ScreenToWorld(screenPoint).Flat();
  const UpgradeIndicator* found = nullptr;
  float nearest = arrowReach;
  for (const Component* component : GetScene().Listed<UpgradeIndicator>()) {
    const auto& arrow = static_cast<const UpgradeIndicator&>(*component);
    if (arrow.IsGone() || !arrow.IsShown()) continue;
    const float distance = (arrow.Place() - place).Length();
    if (distance > nearest) continue;
    nearest = distance;
    found = &arrow;
  }
  return found ? found->Object().FindAbove<IInteractable>() : nullptr;
}

void CameraView::Tap(Vector2 screenPoint) {
  auto* interactable = press.belowArrow.Get();
  if (!interactable) interactable = Find<IInteractable>(*camera, screenPoint, Layer::Dropable);
  if (interactable) interactable->Interact();
}

void CameraView::Hover(Vector2 screenPoint) {
  auto* hoverable = Find<IDropHoverable>(*camera, screenPoint, Layer::Dropable, true);
  if (hoverable) hoverable->OnHover(*dragManager->PickedObject());
}

void CameraView::PickUp(Vector2 screenPoint) {
  press.belowArrow = FindBelowArrow(screenPoint);
  const SceneObject* hit = Picking::FirstHit(*camera, screenPoint, MaskOf(Layer::Interactable));
  auto* pickUpable = hit ? hit->Get<IPickUpable>() : nullptr;
  if (!pickUpable) {
    press.isBesideCargo = hit != nullptr;  // an empty place on a belt
    return ReachForCargo(screenPoint);
  }
  if (!press.belowArrow && !pickUpable->IsPickedUp()) return dragManager->ActedOnPickupable(*pickUpable);
  press.isBesideCargo = true;
  press.cargo = *pickUpable;
  press.isCarried = pickUpable->IsPickedUp();
}

void CameraView::ReachForCargo(Vector2 screenPoint) {
  const Vector2 place = camera->ScreenToWorld(screenPoint).Flat();
  float nearest = cargoReach;
  for (Component* component : GetScene().Listed<CargoMono>()) {
    auto& cargo = static_cast<CargoMono&>(*component);
    if (cargo.IsGone() || !cargo.IsActive() || !cargo.IsPickableByPlayer()) continue;
    const float distance = (cargo.RestPosition().Flat() - place).Length();
    if (distance > nearest) continue;
    const bool isLongGone = cargo.IsPickedUp() && cargo.SecondsInHand() > justTaken;
    if (isLongGone && (!cargo.IsMissed() || distance > ghostReach)) continue;
    nearest = distance;
    press.isBesideCargo = true;
    press.cargo = cargo.IsPickedUp() ? nullptr : &cargo;
  }
}

void CameraView::Drop(Vector2 screenPoint) {
  if (auto* receiver = Find<IDropReceiver>(*camera, screenPoint, Layer::Dropable, true))
    dragManager->ActedOnDropReceiver(*receiver);
}
