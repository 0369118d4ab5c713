#pragma once
#include "engine/Camera.h"

// The box in which touches hit an object. Size and centre are in the object's local units.
class Box final : public Component {
 public:
  using Listed = Box;
  Vector3 size{1, 1, 0};
  Vector3 center;
  bool onlyForDrops = false;  // found only for dropped cargo; other touches hit the objects behind
  bool onlyForTaps = false;   // dropped cargo hits the objects behind
  void Describe(Members& m) override;
};

// Finds what lies under a point of the screen.
class Picking {
 public:
  static constexpr float reach = 100;  // units; boxes farther away from the camera are not found
  // Returns the nearest active object on one of the layers that has a Box at this point, or nullptr.
  static SceneObject* FirstHit(const Camera& camera, Vector2 screenPoint, uint32_t layerMask, bool isDrop = false);
};
