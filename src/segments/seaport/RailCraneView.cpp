/*
 * Moves a rail crane's claw towards its target and arranges the parts that follow it. MoveClaw()
 * advances `position` and `wreathHeight` by one step, with `isRaising` kept between frames, and
 * PlaceParts() then lays out cab, block, ropes, chain and wheels to suit.
 */
#include "segments/seaport/RailCraneView.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float newTarget = 0.22f;  // smaller changes come from the bobbing ship
constexpr float railArrived = 0.01f;
constexpr float verticalSpeed = 2;  // times the speed along the rail
constexpr float clawBelowWreath = 0.35f;
constexpr float wreathAboveTarget = 1.3f;
constexpr float wheelDegreesPerUnit = 500;

}  // namespace

void RailCraneView::Describe(Members& m) {
  CraneViewBase::Describe(m);
  m("craneOperator", craneOperator);
  m("cab", cab);
  m("wreath", wreath);
  m("ropes", ropes);
  m("chain", chain);
  m("wheels", wheels);
  m("boxCollider", boxCollider);
  m("highestWreath", highestWreath);
  m("lowestWreath", lowestWreath);
}

// First the claw is pulled up to the block, then both go to the target, and the claw comes down there.
void RailCraneView::MoveClaw(float delta) {
  // Runs before the early return so that `aim` stays current. A jump of 0.3 between two frames
  // starts a raise, while one of 0.1 is followed without it.
  if ((target - std::exchange(aim, target)).Length() > newTarget) isRaising = true;
  if (position == target) return;
  const float step = speedModifier * delta;
  const float hangingHeight = wreathHeight - clawBelowWreath - clawAboveCargo;
  if (isRaising) {
    position.y = MovedTowards(position.y, hangingHeight, step * verticalSpeed);
    isRaising = std::abs(position.y - hangingHeight) > railArrived;
  } else {
    // With the default limits, a target at -1 puts the block at 0.3, and one at 0 would need 1.3
    // but gets 0.6.
    const float wanted = std::clamp(target.y + wreathAboveTarget, lowestWreath, highestWreath);
    const bool isThere = std::abs(target.x - position.x) < railArrived && std::abs(wanted - wreathHeight) < railArrived;
    if (isThere) {
      position.y = MovedTowards(position.y, target.y, step * verticalSpeed);
    } else {
      position.x = MovedTowards(position.x, target.x, step);
      // The claw climbs by the same amount as the block, so the chain keeps its length on the way.
      const float climb = MovedTowards(wreathHeight, wanted, step * verticalSpeed) - wreathHeight;
      wreathHeight += climb;
      position.y += climb;
    }
  }
  PlaceParts();
}

void RailCraneView::PlaceParts() {
  // Must be read before the operator is moved, as it is the distance just travelled. Moving 0.1 to
  // the right turns the wheels by -50 degrees.
  const float along = position.x - craneOperator->LocalPosition().x;
  const auto place = [](SceneObject& part, Vector2 at) { part.SetLocalPosition({at, part.LocalPosition().z}); };
  place(*craneOperator, {position.x, craneOperator->LocalPosition().y});
  place(*wreath, {0, wreathHeight - craneOperator->LocalPosition().y});
  const float clawHeight = position.y + clawAboveCargo;
  place(*claw, {position.x, clawHeight});
  ropes->size.y = std::max(0.01f, ropes->Object().Position().y - wreath->Position().y);
  chain->size.y = std::max(0.01f, wreathHeight - clawHeight);
  for (SceneObject* wheel : wheels)
    wheel->SetRotation(std::fmod(wheel->Rotation() - along * wheelDegreesPerUnit, 360.f));
  if (boxCollider) boxCollider->center.x = position.x;
}
