#pragma once
#include "engine/Camera.h"

// The area of an object that touches can hit, as a box around its centre.
class Box final : public Component {
 public:
  using Listed = Box;
  Vector3 size{1, 1, 0};
  Vector3 center;
  bool onlyForDrops = false;  // other touches reach what lies behind
  void Describe(Members& m) override;
};

// Finds what lies under a point of the screen.
class Picking {
 public:
  static constexpr float reach = 100;  // units of depth, from the camera on
  // The nearest object on one of the layers with a box there, as far as it is active; nothing if there is none.
  static SceneObject* FirstHit(const Camera& camera, Vector2 screenPoint, uint32_t layerMask, bool isDrop = false);
};
