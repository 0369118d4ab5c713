#pragma once
#include "architecture/InputState.h"

class SceneObject;

// The tutorial's hints, in front of all screens. They never take a touch.
class ITutorialUIOverlay {
 public:
  virtual ~ITutorialUIOverlay() = default;
  // Once, when the screens stand: builds its canvases below the root.
  virtual void Initialize(SceneObject& root) = 0;
  // Once a frame, after the screens.
  virtual void UpdateInput(IInputState& input) = 0;
};
