#pragma once
#include "engine/MeshView.h"
#include "engine/Scene.h"

// What is seen of a segment's shade. When its owner hides the shade, because the player has opened the segment, light
// runs over it from left to right and takes the dark with it.
class SegmentLight final : public Component {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  // Of the template
  MeshView* shade = nullptr;  // only tells how wide it is, and whether it is there
  MeshView* dark = nullptr;
  SceneObject* light = nullptr;

  float timeLeft = 0;
};
