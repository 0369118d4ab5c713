/*
 * Follows a touch from its beginning to its end and dispatches it as events at the matching place
 * in the world. An end near the beginning is also a click, which listeners get before InputEnded.
 * ProcessInput needs the state of every frame, because touchBegan and initialPosition carry over
 * between calls.
 */
#include "playfield/input/InputInterpreter.h"

void InputInterpreter::ProcessInput(IInputState& state) {
  const Touch touch = state.touch;
  const Vector3 origin = camera.ScreenToWorld({touch.position, camera.Object().Position().z});
  // Viewport units make the click tolerance a share of the view, independent of its resolution.
  const Vector2 position = camera.ScreenToViewport(touch.position).Flat();
  if (touch.phase == TouchPhase::Canceled) {
    touchBegan = false;
  } else if (touch.phase == TouchPhase::Began && !touchBegan) {
    touchBegan = true;
    initialPosition = position;
    InputBegan.Dispatch(origin, state);
  } else if (touch.phase == TouchPhase::Ended && touchBegan) {
    // Some devices report the end of a touch in every frame without a finger. Only the first report counts.
    touchBegan = false;
    if ((position - initialPosition).Length() <= InputMapClickPositionTolerance) Click(origin, state);
    InputEnded.Dispatch(origin, state);
  } else if (touch.phase == TouchPhase::Moved) {
    InputDrag.Dispatch(origin, state);
  }
  InputHover.Dispatch(origin, state);
}

void InputInterpreter::Click(Vector3 origin, IInputState& state) {
  InputClick.Dispatch(origin, state);
  const bool isDouble = time.realSeconds - lastClickTime <= DoubleClickTimeFrame;
  // Forgetting the time after a double click keeps a third quick click from pairing with the
  // second.
  lastClickTime = isDouble ? 0 : time.realSeconds;
  if (isDouble) InputDoubleClick.Dispatch(origin, state);
}
