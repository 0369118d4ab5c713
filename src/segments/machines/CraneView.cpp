#include "segments/machines/CraneView.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float clawYOffset = 0.5f;
constexpr float cabBelowClaw = 0.2f;
constexpr float armAheadOfClaw = 0.2f;
constexpr float maxArmSegmentExtension = 0.8f;
constexpr float arrivedSquared = 0.05f;
constexpr float sameHeight = 0.01f;
constexpr float leastMotion = 0.05f;
constexpr float idleAnimationTime = 10;
constexpr float boredAnimationTime = 4.667f;

float SquaredLength(Vector2 way) { return way.x * way.x + way.y * way.y; }

float MovedTowards(float value, float target, float step) { return std::clamp(target, value - step, value + step); }

}  // namespace

void CraneView::Describe(Members& m) {
  CraneViewBase::Describe(m);
  m("claw", claw);
  m("cab", cab);
  m("craneArmSegments", craneArmSegments);
  m("openClaw", openClaw);
  m("closedClaw", closedClaw);
  m("cabin", cabin);
  m("clawMovementAcceleration", clawMovementAcceleration);
}

void CraneView::SetFacingLeft(bool facingLeft) {
  const Vector2 scale{facingLeft ? -1.f : 1.f, 1};
  if (scale == Object().Scale()) return;
  Object().SetScale(scale);
  position.x = -position.x;  // the claw stays where it is
}

void CraneView::ReturnToRest() {
  position = target = restPosition;
  if (armDefaults.empty())
    for (const SceneObject* segment : craneArmSegments) armDefaults.push_back(segment->LocalPosition().x);
  PlaceParts();
}

bool CraneView::MoveTo(Vector2 worldTarget, float speedFactor) {
  target = Object().ToLocal(worldTarget).Flat();
  speedModifier = speedFactor;
  return SquaredLength(target - position) < arrivedSquared;
}

void CraneView::Update(float delta) {
  const Vector2 before = position;
  MoveClaw(delta);
  UpdateOperation();
  if (IsUnlocked()) Animate(before - target, delta);
}

// Up or down first, then sideways.
void CraneView::MoveClaw(float delta) {
  if (position == target) return;
  const float step = clawMovementAcceleration.Evaluate(SquaredLength(target - position)) * delta * speedModifier;
  if (std::abs(position.y - target.y) > sameHeight)
    position.y = MovedTowards(position.y, target.y, step);
  else
    position.x = MovedTowards(position.x, target.x, step);
  PlaceParts();
}

void CraneView::PlaceParts() {
  const auto place = [](SceneObject& part, Vector2 at) { part.SetLocalPosition({at, part.LocalPosition().z}); };
  const Vector2 clawPlace = position + Vector2{0, clawYOffset};
  place(*claw, clawPlace);
  place(*cab, {cab->LocalPosition().x, clawPlace.y - cabBelowClaw});
  for (size_t i = 0; i < craneArmSegments.size(); ++i) {
    SceneObject& segment = *craneArmSegments[i];
    const float furthest = armDefaults[i] + float(i) * maxArmSegmentExtension;
    place(segment, {std::clamp(clawPlace.x + armAheadOfClaw, armDefaults[i], furthest), segment.LocalPosition().y});
  }
}

// ---- The operator

void CraneView::Animate(Vector2 way, float delta) {
  if (IsHolding() != isClosed) {
    isClosed = IsHolding();
    openClaw->SetActive(!isClosed);
    closedClaw->SetActive(isClosed);
  }
  using enum ViewState;
  if (std::abs(way.y) > leastMotion) {
    idleTime = 0;
    return SetViewState(way.y > 0 ? MoveDown : MoveUp);
  }
  if (std::abs(way.x) > leastMotion) {
    idleTime = 0;
    return SetViewState(way.x > 0 ? MoveBackward : MoveForward);
  }
  idleTime += delta;
  if (viewState != Wait && viewState != Bored) return SetViewState(Wait);
  if (idleTime < (viewState == Bored ? boredAnimationTime : idleAnimationTime)) return;
  idleTime = 0;
  SetViewState(viewState == Bored ? Wait : Bored);
}

void CraneView::SetViewState(ViewState wanted) {
  if (wanted == viewState) return;
  viewState = wanted;
  constexpr const char* animations[] = {
      "Operate_CraneForward", "Operate_CraneBackward", "Move", "Move", "Idle2", "Idle"};
  cabin->Play(1, animations[size_t(viewState)], viewState < ViewState::Wait);
}
