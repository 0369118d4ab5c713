#pragma once

class SceneObject;

// A belt on the playfield, for those who lead the player to it.
class IConveyorView {
 public:
  virtual ~IConveyorView() = default;
  // What the player taps to open its screen; inactive while that can't be done.
  virtual SceneObject& ControlBox() const = 0;
};
