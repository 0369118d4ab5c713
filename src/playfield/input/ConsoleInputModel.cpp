/*
 * Builds one touch from the pointer and its button, then derives actions from that touch, the keys
 * and the wheel. ReadTouch must run once a frame and before Interpret: it moves lastPosition on,
 * and Interpret reads the phase that was just set.
 */
#include "playfield/input/ConsoleInputModel.h"

#include <algorithm>

namespace {

bool Contains(const std::vector<Key>& keys, Key key) { return std::find(keys.begin(), keys.end(), key) != keys.end(); }

}  // namespace

IInputStateTrucks& ConsoleInputModel::ReadInput(float deltaTime) {
  state.Set(ReadTouch(), 0, deltaTime, input->keysDown);
  Interpret();
  return state;
}

Touch ConsoleInputModel::ReadTouch() {
  const bool moved = (input->pointer - lastPosition).Length() >= 1e-5f;
  lastPosition = input->pointer;
  if (input->pressed && !input->wasPressed) return {input->pointer, TouchPhase::Began};
  if (!input->pressed && input->wasPressed) return {input->pointer, TouchPhase::Ended};
  // A pointer without a pressed button counts as Canceled, so that hovering isn't taken for a
  // touch. Ended is reported only in the one frame of the release.
  if (!input->pressed) return {input->pointer, TouchPhase::Canceled};
  return {input->pointer, moved ? TouchPhase::Moved : TouchPhase::Stationary};
}

void ConsoleInputModel::Interpret() {
  using enum InterpretedAction::Type;
  auto& actions = state.interpretedActions;
  actions.clear();
  const auto held = [this](Key key) { return !input->typing && Contains(input->keysHeld, key); };
  // If two opposite keys are held, the first one counts.
  if (held(Key::Q) || held(Key::E))
    actions.push_back({Rotation, held(Key::Q) ? RotationSensitivity : -RotationSensitivity});
  if (held(Key::R) || held(Key::F)) actions.push_back({Pan, held(Key::R) ? PanSensitivity : -PanSensitivity});
  // A release gives a Click however far the pointer moved while it was pressed.
  if (state.touch.phase == TouchPhase::Ended) actions.push_back({Click, 1});
  if (!input->typing && Contains(input->keysDown, Key::X)) actions.push_back({DestroyAll, 1});
  if (input->wheel != 0) actions.push_back({Zoom, input->wheel < 0 ? ZoomSensitivity : -ZoomSensitivity});
}
