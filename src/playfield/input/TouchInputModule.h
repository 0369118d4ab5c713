#pragma once
#include "base/Context.h"
#include "engine/GameTime.h"
#include "playfield/input/GestureRecognizerAdapter.h"
#include "playfield/input/IInputModel.h"

// Reads the first finger, and the gestures of all fingers, on phones and tablets.
class TouchInputModule final : public IInputModel {
 public:
  static constexpr float RotationSensitivity = 70;
  static constexpr float PanSensitivity = 10;
  static constexpr float ZoomSensitivity = 0.75f;

  IInputStateTrucks& ReadInput(float deltaTime) override;
  IInputState& GetLastInputState() override { return state; }

 private:
  void Interpret();

  Inject<Input> input;
  Inject<GameTime> time;
  InputStateTrucks state;
  GestureRecognizerAdapter gestures;
};
