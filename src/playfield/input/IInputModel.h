#pragma once
#include <vector>

#include "architecture/InputState.h"
#include "base/Signal.h"

// What the player did in this frame beyond the plain touch.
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
using IInputStateTrucks = InputStateTrucks;  // what readers get

// Turns the player's devices into one state for each frame. Only the update controllers read it; everyone else listens
// to NewInputSignal.
class IInputModel {
 public:
  virtual ~IInputModel() = default;
  virtual IInputStateTrucks& ReadInput(float deltaTime) = 0;
  // The state of the last read.
  virtual IInputState& GetLastInputState() = 0;
};

// Who is told of a frame's input, GUI first: Inject<NewInputSignal, ViewChannel::Camera>.
enum class ViewChannel { Camera, Playfield, Gui };

struct NewInputSignal : Signal<IInputStateTrucks&> {};
