#pragma once

class SceneObject;

// A belt on the playfield, as the tutorial needs it.
class IConveyorView {
 public:
  virtual ~IConveyorView() = default;
  // Returns the box that the player taps to open the belt's screen. It is inactive while the belt can't be tapped.
  virtual SceneObject& ControlBox() const = 0;
};
