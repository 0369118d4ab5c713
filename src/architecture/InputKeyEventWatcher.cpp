/*
 * Consumes a watched key and runs its commands, unless the watcher is inactive or text is being
 * typed.
 */
#include "architecture/InputKeyEventWatcher.h"

#include <algorithm>

#include "engine/Canvas.h"

void InputKeyEventWatcher::Describe(Members& m) {
  m("keyDownCode", keyDownCode);
  Bind(m, "OnKeyDown", OnKeyDown);
}

void InputKeyEventWatcher::UpdateInput(IInputState& input) {
  const auto& keys = input.keysDown;
  if (input.isConsumed || std::find(keys.begin(), keys.end(), keyDownCode) == keys.end()) return;
  if (!IsActive() || GetCanvas()->GetInput().typing) return;
  // Comes before the commands, as they may close the canvas.
  input.SetAsConsumed();
  OnKeyDown.Invoke();
}
