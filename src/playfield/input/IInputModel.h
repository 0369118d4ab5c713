#pragma once
#include <vector>

#include "architecture/InputState.h"
#include "base/Signal.h"

// A gesture, click or command key of this frame, in addition to the plain touch. So far the game reacts only to Click.
struct InterpretedAction {
  enum class Type { None, Rotation, Zoom, Pan, Click, DoubleClick, DestroyAll };
  Type type = Type::None;
  float value = 0;
};

struct InputStateTrucks : InputState {
  std::vector<InterpretedAction> interpretedActions;
  bool Contains(InterpretedAction::Type type) const {
    for (const InterpretedAction& action : interpretedActions)
      if (action.type == type) return true;
    return false;
  }
};
using IInputStateTrucks = InputStateTrucks;  // the name that readers of the input use

// Turns the input of the player's devices into one state for each frame. Only the update controllers call ReadInput;
// all other code listens to NewInputSignal.
class IInputModel {
 public:
  virtual ~IInputModel() = default;
  virtual IInputStateTrucks& ReadInput(float deltaTime) = 0;
  // Returns the state of the last ReadInput.
  virtual IInputState& GetLastInputState() = 0;
};

// The receivers of a frame's input. The GUI comes first, then the camera; Playfield gets no input yet. Use it as
// Inject<NewInputSignal, ViewChannel::Camera>.
enum class ViewChannel { Camera, Playfield, Gui };

struct NewInputSignal : Signal<IInputStateTrucks&> {};
