#pragma once
#include <vector>

#include "engine/Input.h"
#include "engine/Touch.h"

// One frame's input, handed from reader to reader: popups first, then screens, HUD and overlays, at last the camera.
// Whoever takes it says so, and the others leave it alone.
struct InputState {
  Touch touch;
  int touchIndex = 0;
  float deltaTime = 0;
  std::vector<Key> keysDown;  // pressed in this frame
  bool isConsumed = false;
  bool isTouched = false;  // a finger is down, or was until now

  void Set(const Touch& newTouch, int index, float delta, std::vector<Key> keys) {
    const auto isOver = [](TouchPhase phase) { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; };
    // Without a finger some devices report the end of a touch in every frame.
    isTouched = !isOver(newTouch.phase) || !isOver(touch.phase);
    sinceClosing += delta;
    if (newTouch.phase == TouchPhase::Began)
      isLate = sinceClosing < doubleTapTime && (newTouch.position - closingTap).Length() < doubleTapDistance;
    touch = newTouch;
    touchIndex = index;
    deltaTime = delta;
    keysDown = std::move(keys);
    isConsumed = isLate && isTouched;
  }
  void SetAsConsumed() { isConsumed = true; }
  // This tap has closed or hidden what it was on. If it was the first of a double tap, the second one was meant for
  // that, too: it is consumed from the start, so that it doesn't press what has come to light.
  void SetAsClosing() {
    closingTap = touch.position;
    sinceClosing = 0;
  }

 private:
  static constexpr float doubleTapTime = 0.3f;    // seconds from the release to the next touch
  static constexpr float doubleTapDistance = 60;  // pixels
  Vector2 closingTap;
  float sinceClosing = doubleTapTime;
  bool isLate = false;
};
using IInputState = InputState;  // what readers get

// A component of a canvas that reads input before the canvas's controls do. While it is hidden itself it has to leave
// the input alone.
class IInputReader {
 public:
  virtual ~IInputReader() = default;
  virtual void UpdateInput(IInputState& input) = 0;
};
