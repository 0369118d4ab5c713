#pragma once
#include "engine/Curve.h"
#include "segments/machines/CraneViewBase.h"

// The crane of truck areas and train stations: a cab that climbs a tower, and a claw below a boom that slides out. One
// that faces left is mirrored as a whole.
class CraneView final : public CraneViewBase {
 public:
  void Describe(Members& m) override;
  void Created() override;

 protected:
  void SetFacingLeft(bool facingLeft) override;
  void MoveClaw(float delta) override;
  void PlaceParts() override;

 private:
  // Of the template
  SceneObject* cab = nullptr;                  // with the operator; climbs with the claw
  std::vector<SceneObject*> craneArmSegments;  // from the inner to the outer one
  Curve clawMovementAcceleration;              // from the squared distance to the speed

  std::vector<float> armDefaults;
};
