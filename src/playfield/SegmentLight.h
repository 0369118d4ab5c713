#pragma once
#include "engine/MeshView.h"
#include "engine/Scene.h"

// The visible part of a segment's shade. When the player opens the segment, its owner hides the shade; a light then
// runs over the segment from left to right, and the dark disappears behind it.
class SegmentLight final : public Component {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  // From the template
  MeshView* shade = nullptr;  // never drawn: gives the width, and whether the segment is shaded
  MeshView* dark = nullptr;
  SceneObject* light = nullptr;

  float timeLeft = 0;
};
