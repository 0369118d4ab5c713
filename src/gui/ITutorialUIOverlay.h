#pragma once
#include "architecture/InputState.h"

class SceneObject;

// The tutorial's hints, in front of all screens. They never take a touch.
class ITutorialUIOverlay {
 public:
  virtual ~ITutorialUIOverlay() = default;
  // Builds the canvases below `root`. Must be called once, after the screens are built.
  virtual void Initialize(SceneObject& root) = 0;
  // Called once a frame, after the screens are updated.
  virtual void UpdateInput(IInputState& input) = 0;
};
