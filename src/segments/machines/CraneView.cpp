/*
 * Moves the claw in straight lines and arranges the cab and the boom around it. MoveClaw changes
 * the position, and PlaceParts then derives the places of the parts from it. Created stores the
 * resting places of the boom segments, which PlaceParts needs as lower limits.
 */
#include "segments/machines/CraneView.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float cabBelowClaw = 0.2f;
constexpr float armAheadOfClaw = 0.2f;
constexpr float maxArmSegmentExtension = 0.8f;
constexpr float sameHeight = 0.01f;

}  // namespace

void CraneView::Describe(Members& m) {
  CraneViewBase::Describe(m);
  m("cab", cab);
  m("craneArmSegments", craneArmSegments);
  m("clawMovementAcceleration", clawMovementAcceleration);
}

void CraneView::Created() {
  for (const SceneObject* segment : craneArmSegments) armDefaults.push_back(segment->LocalPosition().x);
}

void CraneView::SetFacingLeft(bool facingLeft) {
  const Vector2 scale{facingLeft ? -1.f : 1.f, 1};
  // Without this return a repeated call would flip position.x although nothing was mirrored.
  if (scale == Object().Scale()) return;
  Object().SetScale(scale);
  position.x = -position.x;  // the claw stays where it is
}

// The claw moves up or down first, then sideways.
void CraneView::MoveClaw(float delta) {
  if (position == target) return;
  const Vector2 way = target - position;
  // The curve takes the squared distance: 3 across and 4 up gives 25.
  const float step = clawMovementAcceleration.Evaluate(way.x * way.x + way.y * way.y) * delta * speedModifier;
  if (std::abs(way.y) > sameHeight)
    position.y = MovedTowards(position.y, target.y, step);
  else
    position.x = MovedTowards(position.x, target.x, step);
  PlaceParts();
}

void CraneView::PlaceParts() {
  const auto place = [](SceneObject& part, Vector2 at) { part.SetLocalPosition({at, part.LocalPosition().z}); };
  const Vector2 clawPlace = position + Vector2{0, clawAboveCargo};
  place(*claw, clawPlace);
  place(*cab, {cab->LocalPosition().x, clawPlace.y - cabBelowClaw});
  for (size_t i = 0; i < craneArmSegments.size(); ++i) {
    SceneObject& segment = *craneArmSegments[i];
    // The innermost segment stays fixed, while the third can slide out by up to 2 * 0.8 = 1.6.
    const float furthest = armDefaults[i] + float(i) * maxArmSegmentExtension;
    place(segment, {std::clamp(clawPlace.x + armAheadOfClaw, armDefaults[i], furthest), segment.LocalPosition().y});
  }
}
