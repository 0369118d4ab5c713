#pragma once
#include "architecture/InputState.h"
#include "engine/Element.h"

// Runs a command when a key is pressed: <InputKeyEventWatcher keyDownCode="Escape" OnKeyDown="{OnCloseClicked}"/>.
// Without a command it only keeps the key from the canvases behind.
class InputKeyEventWatcher final : public Element, public IInputReader {
 public:
  void Describe(Members& m) override;
  void UpdateInput(IInputState& input) override;

 private:
  Key keyDownCode = Key::Escape;
  Commands OnKeyDown;
};
