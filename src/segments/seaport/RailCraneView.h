#pragma once
#include "engine/Picking.h"
#include "segments/machines/CraneViewBase.h"

// A port's crane: a cab that runs along a rail, with a block on ropes below it, and the claw on a chain below that.
class RailCraneView final : public CraneViewBase {
 public:
  void Describe(Members& m) override;
  void Created() override { wreathHeight = highestWreath; }

 protected:
  void SetFacingLeft(bool facingLeft) override { cab->SetScale({facingLeft ? -1.f : 1.f, 1}); }
  void MoveClaw(float delta) override;
  void PlaceParts() override;

 private:
  // From the template
  SceneObject* craneOperator = nullptr;  // everything that runs along the rail, except the claw
  SceneObject* cab = nullptr;
  SceneObject* wreath = nullptr;
  Sprite* ropes = nullptr;  // from the cab to the block; ropes and chain hang from their upper ends
  Sprite* chain = nullptr;  // from the block to the claw
  std::vector<SceneObject*> wheels;
  Box* boxCollider = nullptr;
  float highestWreath = 0.6f;
  float lowestWreath = -2;

  Vector2 aim;  // target of the last frame
  float wreathHeight = 0;
  bool isRaising = false;
};
