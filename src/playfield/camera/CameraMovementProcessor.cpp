/*
 * Moves a camera by dragging, by keys and by glides to a target, and keeps it within the movement
 * zone. UpdateInput handles the player's input and Update advances the glide. Both change the same
 * camera position, so input from the player ends a glide unless the glide has locked interactions.
 * While it is locked, UpdateInput does nothing, and the zone is enforced again at the unlock.
 */
#include "playfield/camera/CameraMovementProcessor.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float CameraMovementDragDist = 0.75f;
constexpr float CameraMovementSensitivity = 0.5f;
constexpr float longestKeyStep = 0.2f;
constexpr float arrived = 0.001f;

Vector2 PlaceOf(const Camera& camera) { return camera.Object().Position().Flat(); }

void SetPlace(Camera& camera, Vector2 place) {
  camera.Object().SetPosition({place.x, place.y, camera.Object().Position().z});
}

// Lands exactly on `to` once it is within reach, so it can't overshoot. `most` must not be
// negative.
float MoveTowards(float from, float to, float most) {
  return std::abs(to - from) <= most ? to : from + std::copysign(most, to - from);
}

// The share of `distance` that the camera moves in this frame. It is smaller for short distances, to soften small
// corrections.
float Response(float distance) {
  const float t = std::clamp(distance / CameraMovementDragDist, 0.f, 1.f);
  // A smooth step up to the sensitivity: distance 0.375 gives t = 0.5 and a share of 0.25, and
  // from 0.75 on the share stays 0.5.
  return CameraMovementSensitivity * t * t * (3 - 2 * t);
}

}  // namespace

// ---- PointerProcessor

bool PointerProcessor::UpdateMovement(const IInputState& input) {
  const Touch& touch = input.touch;
  // Another finger has another position, so the old starting points would make the camera jump.
  if (std::exchange(lastTouchIndex, input.touchIndex) != input.touchIndex) isDragActive = false;

  // Lets a finger that is already moving begin a drag, for example after BreakDrag.
  const bool takesOver = !isDragActive && touch.phase == TouchPhase::Moved && !input.isConsumed;
  if (touch.phase == TouchPhase::Began || takesOver)
    StartDrag(touch.position);
  else if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled)
    isDragActive = false;
  else if (isDragActive)
    Follow(touch.position);

  if (!isDragActive && inertia != 0) {
    // The last speed of the drag fades out after release, horizontally only. With inertia 0.5,
    // damping 1 and a frame of 0.1 seconds, it drops to 0.4 and the camera moves by 0.4.
    inertia = MoveTowards(inertia, 0, input.deltaTime * inertiaDamping);
    SetPlace(camera, PlaceOf(camera) + Vector2{inertia, 0});
  }
  return isDragActive;
}

void PointerProcessor::StartDrag(Vector2 position) {
  isDragActive = true;
  dragStartWorld = camera.ScreenToWorld(position).Flat();
  dragStartViewport = camera.ScreenToViewport(position).Flat();
}

void PointerProcessor::Follow(Vector2 position) {
  // The world part shrinks as the camera catches up with the finger. The viewport part doesn't
  // depend on the camera's position, so a higher sensitivity carries the camera further than the
  // finger's own movement.
  const Vector2 delta = (dragStartViewport - camera.ScreenToViewport(position).Flat()) * sensitivity +
                        (dragStartWorld - camera.ScreenToWorld(position).Flat());
  const float response = Response(delta.Length());
  inertia = response * delta.x;
  SetPlace(camera, PlaceOf(camera) + delta * response);
}

// ---- TweenProcessor

void TweenProcessor::MoveTo(Vector2 newTarget, float modifier) {
  target = newTarget;
  speedModifier = modifier;
  moving = true;
}

// Returns true once, in the frame that finds the camera at its target. That frame doesn't move it
// any more.
bool TweenProcessor::Update(float deltaTime) {
  if (!moving) return false;
  const Vector2 place = PlaceOf(camera);
  const float dx = std::abs(place.x - target.x);
  const float dy = std::abs(place.y - target.y);
  if (dx < arrived && dy < arrived) {
    moving = false;
    return true;
  }
  // The curve is read with the remaining distance of each axis, so the axes can arrive at
  // different times. It must be positive above `arrived`, or the glide never ends and a lock stays
  // on.
  const float reach = speedModifier * deltaTime;
  SetPlace(camera, {MoveTowards(place.x, target.x, reach * speed.Evaluate(dx)),
                    MoveTowards(place.y, target.y, reach * speed.Evaluate(dy))});
  return false;
}

// ---- CameraMovementProcessor

CameraMovementProcessor::CameraMovementProcessor(Camera& moved, const IControlConfiguration& configuration,
                                                 const Input& devices, Curve glideSpeed)
    : camera(moved),
      input(devices),
      pointer(moved, configuration.GetControlValue(ControlTypes::MovementSensitivity, 1.f),
              configuration.GetControlValue(ControlTypes::MovementInertiaDumping, 1.f)),
      tween(moved, std::move(glideSpeed)) {}

// Ends the previous glide and its lock first, so that the new request alone decides whether input
// is locked.
void CameraMovementProcessor::MoveCamera(Vector2 target, float speedModifier, bool animate, bool lockInteractions) {
  tween.ResetTarget();
  UnlockInteractions();
  if (!animate) return SetPlace(camera, target);
  tween.MoveTo(target, speedModifier);
  if (!lockInteractions) return;
  locked = true;
  // A finger that is still down starts a new drag after the glide.
  pointer.BreakDrag();
  pointer.CancelInertia();
}

void CameraMovementProcessor::UnlockInteractions() {
  // Limits the position only if there was a lock, because a locked glide may have left the zone.
  if (std::exchange(locked, false)) Limit();
}

void CameraMovementProcessor::UpdateInput(const IInputState& state, float deltaTime) {
  if (locked) return;
  // The player's input ends a glide.
  if (pointer.UpdateMovement(state) || MoveByKeys(deltaTime)) tween.ResetTarget();
  // At a side edge, remaining inertia or a glide would keep pushing outwards, so both end here.
  if (!Limit()) return;
  pointer.CancelInertia();
  tween.ResetTarget();
}

void CameraMovementProcessor::Update(float deltaTime) {
  if (tween.Update(deltaTime)) UnlockInteractions();
}

bool CameraMovementProcessor::MoveByKeys(float deltaTime) {
  if (input.typing) return false;
  float axis = 0;
  for (Key key : input.keysHeld) {
    if (key == Key::Left || key == Key::A) axis -= 1;
    if (key == Key::Right || key == Key::D) axis += 1;
  }
  // Left and A together count once, and opposite keys cancel out. The result 0 is no input, so it
  // doesn't end a glide.
  axis = std::clamp(axis, -1.f, 1.f);
  if (axis == 0) return false;
  // One unit per second, but a long frame counts as 0.2 seconds at most, so the camera doesn't
  // leap after a stall.
  SetPlace(camera, PlaceOf(camera) + Vector2{std::clamp(deltaTime, 0.f, longestKeyStep) * axis, 0});
  return true;
}

// Corrects both axes but reports only a horizontal correction. With a right edge of 10, x = 12
// becomes 10 and the result is true. The zone's size must not be negative, as std::clamp needs
// ordered bounds.
bool CameraMovementProcessor::Limit() {
  const Vector2 place = PlaceOf(camera);
  const Vector2 within{std::clamp(place.x, movementZone.x, movementZone.Right()),
                       std::clamp(place.y, movementZone.y, movementZone.Top())};
  if (within != place) SetPlace(camera, within);
  return within.x != place.x;
}
