#pragma once
#include "engine/Sprite.h"
#include "playfield/input/IInteractable.h"

// The view of a segment that is a single picture and can be tapped as a whole.
class SegmentView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;
  void Interact() override { Interacted.Dispatch(); }

  float Width() const { return spriteBoundsReference->Bounds().width; }
  float Height() const { return spriteBoundsReference->Bounds().height; }
  // The place for a canvas that floats over the segment.
  Vector3 OverlayWorldPosition() const;

  void Describe(Members& m) override;

 private:
  SceneObject* overlayPivot = nullptr;
  Sprite* spriteBoundsReference = nullptr;
};
