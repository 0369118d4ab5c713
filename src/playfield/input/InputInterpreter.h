#pragma once
#include "architecture/InputState.h"
#include "base/Signal.h"
#include "engine/Camera.h"
#include "engine/GameTime.h"

// Turns the raw touches of each frame into clicks and drags in the world that a camera shows. Listeners get the touched
// place, at the depth of the camera, and the input state, which they can mark as consumed. The game doesn't use this
// class yet: CameraView reads the touches itself.
class InputInterpreter {
 public:
  static constexpr float InputMapClickPositionTolerance = 0.035f;  // viewport units
  static constexpr double DoubleClickTimeFrame = 0.5;              // seconds

  InputInterpreter(const Camera& shown, const GameTime& gameTime) : camera(shown), time(gameTime) {}
  void ProcessInput(IInputState& state);

  using Event = Signal<Vector3, IInputState&>;
  Event InputBegan;
  Event InputClick;
  Event InputDoubleClick;  // after the second of two clicks
  Event InputEnded;
  Event InputDrag;
  Event InputHover;  // dispatched in every frame, after the others

 private:
  void Click(Vector3 origin, IInputState& state);

  const Camera& camera;
  const GameTime& time;
  bool touchBegan = false;
  Vector2 initialPosition;  // viewport units
  double lastClickTime = 0;
};
