/*
 * Stores the first finger as the frame's touch, updates the gestures, and then turns their results
 * into actions. Interpret must come last, since it reads what the update found in this frame.
 */
#include "playfield/input/TouchInputModule.h"

#include <cmath>

IInputStateTrucks& TouchInputModule::ReadInput(float deltaTime) {
  const auto& fingers = input->fingers.All();
  // Without a finger, every frame reports an ended touch, so readers must tell a real end from
  // idleness themselves.
  state.Set(fingers.empty() ? Touch{{}, TouchPhase::Ended} : Touch(fingers.front()), 0, deltaTime, input->keysDown);
  gestures.Update(*input, time->realSeconds);
  Interpret();
  return state;
}

void TouchInputModule::Interpret() {
  using enum InterpretedAction::Type;
  auto& actions = state.interpretedActions;
  actions.clear();
  // This value is already scaled: a turn of 0.5 degrees gives -35, which is within the limit of 70
  // below, so panning continues.
  const float rotation = gestures.deltaRotation.value_or(0) * -RotationSensitivity;
  if (gestures.deltaRotation) actions.push_back({Rotation, rotation});
  if (gestures.deltaScale) actions.push_back({Zoom, *gestures.deltaScale * -ZoomSensitivity});
  // Two fingers that turn by a degree or more in a frame are rotating, not panning.
  if (gestures.deltaTranslation && std::abs(rotation) < RotationSensitivity)
    actions.push_back({Pan, gestures.deltaTranslation->y * -PanSensitivity});
  if (gestures.tapRecognized) actions.push_back({Click, 1});
  if (gestures.doubleTapRecognized) actions.push_back({DoubleClick, 1});
}
