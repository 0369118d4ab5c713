#pragma once
#include "base/Signal.h"

class SceneObject;

// The shade over a segment that is not open yet. Each injection is a shade of its own; it is hidden at first.
class ISegmentLock {
 public:
  virtual ~ISegmentLock() = default;

  Signal<> Interacted;
  float segmentWidth = 0;

  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool wanted) = 0;

  // Makes the shade below the segment's root, or gives it another width. Nothing can be shown before.
  virtual void SetOverlay(float width, SceneObject& root) = 0;
};
