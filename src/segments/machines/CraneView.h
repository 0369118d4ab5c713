#pragma once
#include "engine/Curve.h"
#include "segments/machines/CraneViewBase.h"

// The crane of truck areas and train stations: a cab that climbs a tower, and a claw below a boom that slides out. A
// crane that faces left is mirrored as a whole.
class CraneView final : public CraneViewBase {
 public:
  void Describe(Members& m) override;
  void Created() override;

 protected:
  void SetFacingLeft(bool facingLeft) override;
  void MoveClaw(float delta) override;
  void PlaceParts() override;

 private:
  // From the template
  SceneObject* cab = nullptr;                  // with the operator; climbs with the claw
  std::vector<SceneObject*> craneArmSegments;  // from the inner to the outer one
  Curve clawMovementAcceleration;              // the claw's speed by its squared distance from the target

  std::vector<float> armDefaults;
};
