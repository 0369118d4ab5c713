/*
 * Flies the drone over the map and animates its ray and rotors. MoveTo stores a target and a speed
 * factor; each Update then steps the map position towards it, derives the lean from the sideways
 * part of that step, and places the claw and the shadow. The map position holds neither the sway
 * nor the height offset, so hovering never disturbs the flight or the arrival test.
 */
#include "segments/trucks/drones/DroneView.h"

#include <cmath>

namespace {

constexpr float yOffset = 0.5f;
// Compared with a squared distance, so the drone counts as arrived within about 0.45 units.
constexpr float nearEnoughSquared = 0.2f;
constexpr float fanTurnsPerSecond = 2.5f;

float MoveTowards(float from, float to, float step) {
  return from < to ? std::min(to, from + step) : std::max(to, from - step);
}

float SquaredDistance(Vector2 a, Vector2 b) {
  const Vector2 way = a - b;
  return way.x * way.x + way.y * way.y;
}

}  // namespace

// ---- The ray

void DroneRay::Describe(Members& m) {
  m("fillCurve", fillCurve);
  m("alphaCurve", alphaCurve);
  m("raySprite", raySprite);
}

void DroneRay::SetNormalizedScanTime(float time) {
  // The last time stays the one applied, so tiny steps add up until they show. Its start value of
  // -1 lets a first call with 0 through.
  if (std::abs(time - lastNormalizedScanTime) < 0.001f) return;
  lastNormalizedScanTime = time;
  raySprite->SetAlpha(alphaCurve.Evaluate(time));
  raySprite->Object().SetScale({fillCurve.Evaluate(time), raySprite->Object().Scale().y});
}

// ---- The rotors

void DroneFanRotator::Created() { angle = random->Float(0, 1); }

void DroneFanRotator::Update(float delta) {
  // The angle counts turns, not radians, and wraps at 1.
  angle = std::fmod(angle + fanTurnsPerSecond * delta, 1.f);
  // The width swings between 1 at angle 0 and 0.55 at a quarter turn.
  Object().SetScale({0.55f + 0.45f * std::abs(std::cos(angle * 2 * float(M_PI))), 1});
}

// ---- The drone

void DroneView::Describe(Members& m) {
  m("restPosition", restPosition);
  m("claw", claw);
  m("shadow", shadow);
  m("clawMovementAcceleration", clawMovementAcceleration);
  m("droneRay", droneRay);
}

// The area is placed only after the drone was made, so this can't be done in Created().
void DroneView::Start() {
  // The rest position is relative to this object, so SetBasePosition must have moved it by now.
  mapPosition = targetPosition = Object().ToWorld(restPosition).Flat();
  SetNormalizedScanTime(0);
  Hover();
}

bool DroneView::MoveTo(Vector2 position, float modifier) {
  targetPosition = position;
  speedModifier = modifier;
  // Tests the place reached so far; this call itself doesn't move the drone.
  return SquaredDistance(position, mapPosition) < nearEnoughSquared;
}

void DroneView::Update(float delta) {
  const float before = mapPosition.x;
  Fly(delta);
  const float way = mapPosition.x - before;
  // Flying right leans towards -1, left towards 1, and no sideways movement towards 0. From
  // upright, a full lean takes about 0.3 seconds.
  angleInertia = MoveTowards(angleInertia, way > 0.001f ? -1 : way < -0.001f ? 1 : 0, 3.3f * delta);
  Hover();
}

void DroneView::Fly(float delta) {
  const float distance = SquaredDistance(mapPosition, targetPosition);
  // Full speed builds up in 0.2 seconds and fades at the same rate once the target is reached
  // exactly.
  acceleration = MoveTowards(acceleration, distance > 0 ? 1 : 0, 5 * delta);
  const float step = clawMovementAcceleration.Evaluate(distance) * delta * speedModifier * acceleration;
  const float left = std::sqrt(distance);
  // Landing on the target when the step would reach it prevents overshooting, and also avoids
  // dividing by zero when no distance is left.
  mapPosition = step >= left ? targetPosition : mapPosition + (targetPosition - mapPosition) * (step / left);
}

void DroneView::Hover() {
  const double now = time->seconds;
  const Vector2 sway{0.07f * float(std::sin((now + 0.3) * 2)), 0.06f * float(std::sin(3 * now))};
  const float depth = claw->Position().z;
  claw->SetPosition({mapPosition.x + sway.x, mapPosition.y + yOffset + sway.y, depth});
  claw->SetRotation(angleInertia * 15);
  if (shadow) shadow->SetPosition({mapPosition, shadow->Position().z});
}
