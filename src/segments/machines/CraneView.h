#pragma once
#include "engine/Curve.h"
#include "engine/SkeletalPlayer.h"
#include "segments/machines/CraneViewBase.h"

// The crane of truck areas and train stations: a cab that climbs a tower, and a claw below a boom that slides out.
// Everything is kept relative to the view, which a crane that faces left mirrors.
class CraneView final : public CraneViewBase {
 public:
  Vector3 ViewPosition() const override { return ClawWorldPosition(); }

  void Describe(Members& m) override;
  void Update(float delta) override;

 protected:
  void SetFacingLeft(bool facingLeft) override;
  Vector3 ClawWorldPosition() const override { return claw->Position(); }
  bool MoveTo(Vector2 target, float speedFactor) override;
  void ReturnToRest() override;

 private:
  enum class ViewState { MoveForward, MoveBackward, MoveUp, MoveDown, Wait, Bored };
  void MoveClaw(float delta);
  void PlaceParts();
  void Animate(Vector2 way, float delta);
  void SetViewState(ViewState wanted);

  // Of the template
  SceneObject* claw = nullptr;
  SceneObject* cab = nullptr;                  // with the operator; climbs with the claw
  std::vector<SceneObject*> craneArmSegments;  // from the inner to the outer one
  SceneObject* openClaw = nullptr;
  SceneObject* closedClaw = nullptr;
  SkeletalPlayer* cabin = nullptr;
  Curve clawMovementAcceleration;  // from the squared distance to the speed

  std::vector<float> armDefaults;
  Vector2 position;  // of what the claw would take
  Vector2 target;
  float speedModifier = 1;
  ViewState viewState = ViewState::Wait;
  float idleTime = 0;
  bool isClosed = false;
};
