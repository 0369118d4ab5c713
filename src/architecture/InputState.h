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
    sinceTap += delta;
    if (newTouch.phase == TouchPhase::Began) {
      isSecond = sinceTap < doubleTapTime && (newTouch.position - lastTap).Length() < doubleTapDistance;
      isLate = isSecond && hasClosed;
    } else if (newTouch.phase == TouchPhase::Ended && isTouched && !isLate) {
      lastTap = newTouch.position;
      sinceTap = 0;
      hasClosed = false;
    }
    touch = newTouch;
    touchIndex = index;
    deltaTime = delta;
    keysDown = std::move(keys);
    isConsumed = isLate && isTouched;
  }
  void SetAsConsumed() { isConsumed = true; }
  // This tap has closed or hidden what it was on. If it was the first of a double tap, the second one was meant for
  // that, too: it is consumed from the start, so that it doesn't press what has come to light.
  void SetAsClosing() { hasClosed = true; }
  // The same for what has come under the finger since the first tap, which is `age` seconds old.
  bool IsMeantForOthersThan(float age) const {
    return isSecond && touch.phase == TouchPhase::Began && age <= sinceTap + 0.001f;
  }
  void SetAsLate() { isConsumed = isLate = true; }  // until it ends

 private:
  static constexpr float doubleTapTime = 0.3f;    // seconds from the release to the next touch
  static constexpr float doubleTapDistance = 60;  // pixels
  Vector2 lastTap;
  float sinceTap = doubleTapTime;  // since its end
  bool hasClosed = false;          // what it was on
  bool isSecond = false;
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
