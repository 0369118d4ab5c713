#pragma once
#include <optional>

#include "engine/Input.h"

// Recognizes a tap or double tap: a single finger that is lifted soon, and close to where it touched the screen.
class TapRecognizer {
 public:
  TapRecognizer(int numberOfTaps, float mostCentimeters) : taps(numberOfTaps), reach(mostCentimeters) {}
  // Called once a frame. Returns true in the frame in which the last tap ends. `seconds` is real time, not game time.
  bool Update(const Input& input, double seconds);

 private:
  static constexpr double considerationTime = 0.5;  // seconds for each tap, and for the pause between two

  int taps;
  float reach;
  int tapped = 0;         // taps so far
  bool isTap = false;     // the current touch may still be a tap
  Vector2 start;          // where the first tap began
  double lastChange = 0;  // when the finger was put down or lifted
};

// Recognizes the gestures of fingers on the screen. A movement counts once it has gone far enough. From then on its
// change since the last frame is reported, until a finger is added or lifted.
class GestureRecognizerAdapter {
 public:
  void Update(const Input& input, double seconds);

  std::optional<float> deltaRotation;       // two fingers: degrees, counter-clockwise
  std::optional<float> deltaScale;          // two fingers: growth of their distance, 0.1 for a tenth
  std::optional<Vector2> deltaTranslation;  // two to five fingers: pixels
  bool tapRecognized = false;
  bool doubleTapRecognized = false;

 private:
  struct Grip {
    size_t fingers = 0;
    bool isNew = false;  // a finger was added or lifted in this frame
    Vector2 center;
    Vector2 span;  // from the first finger to the second
  };
  static Grip GripOf(const Fingers& fingers);
  void FollowMovements(const Grip& grip, float pixelsPerCentimeter);

  TapRecognizer doubleTap{2, 1.f};
  TapRecognizer tap{1, 0.8f};
  Grip first;  // when the number of fingers last changed
  Grip last;
  bool rotates = false;
  bool pinches = false;
  bool pans = false;
};
