#pragma once
#include "base/Signal.h"

class SceneObject;

// The shade over a segment that is not open yet. Each injection creates a new shade, which is hidden at first. Segments
// don't use this interface yet: their views call CreateOverlayMesh.
class ISegmentLock {
 public:
  virtual ~ISegmentLock() = default;

  Signal<> Interacted;
  float segmentWidth = 0;

  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool wanted) = 0;

  // Creates the shade below the segment's root, or changes its width. SetEnabled has no effect before the first call.
  virtual void SetOverlay(float width, SceneObject& root) = 0;
};
