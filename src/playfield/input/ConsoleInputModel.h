#pragma once
#include "base/Context.h"
#include "playfield/input/IInputModel.h"

// Reads mouse and keyboard as if they were a finger and its gestures.
class ConsoleInputModel final : public IInputModel {
 public:
  static constexpr float RotationSensitivity = 170;
  static constexpr float PanSensitivity = 100;
  static constexpr float ZoomSensitivity = 0.3f;

  IInputStateTrucks& ReadInput(float deltaTime) override;
  IInputState& GetLastInputState() override { return state; }

 private:
  Touch ReadTouch();
  void Interpret();

  Inject<Input> input;
  InputStateTrucks state;
  Vector2 lastPosition;
};
