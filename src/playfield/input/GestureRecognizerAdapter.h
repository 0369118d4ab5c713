#pragma once
#include <optional>

#include "engine/Input.h"

// A single finger that is lifted soon and close to where it was put down, once or several times in a row.
class TapRecognizer {
 public:
  TapRecognizer(int numberOfTaps, float mostCentimeters) : taps(numberOfTaps), reach(mostCentimeters) {}
  // Once a frame; true in the one in which the last tap ends. The time is a real one.
  bool Update(const Input& input, double seconds);

 private:
  static constexpr double considerationTime = 0.5;  // for each tap, and for the pause between two

  int taps;
  float reach;
  int tapped = 0;         // of them
  bool isTap = false;     // so far
  Vector2 start;          // of the first one
  double lastChange = 0;  // when the finger was put down or lifted
};

// Recognizes what fingers do on the screen. A movement counts once it has gone far enough, and is then told as what has
// changed since the frame before, until a finger is added or lifted.
class GestureRecognizerAdapter {
 public:
  void Update(const Input& input, double seconds);

  std::optional<float> deltaRotation;       // of two fingers: degrees, counter-clockwise
  std::optional<float> deltaScale;          // of two fingers: the share by which their distance has grown
  std::optional<Vector2> deltaTranslation;  // of two to five fingers: pixels
  bool tapRecognized = false;
  bool doubleTapRecognized = false;

 private:
  struct Grip {
    size_t fingers = 0;
    bool isNew = false;  // one more or less than in the frame before
    Vector2 center;
    Vector2 span;  // from the first finger to the second
  };
  static Grip GripOf(const Fingers& fingers);
  void FollowMovements(const Grip& grip, float pixelsPerCentimeter);

  TapRecognizer doubleTap{2, 1.f};
  TapRecognizer tap{1, 0.8f};
  Grip first;  // since the last change of fingers
  Grip last;
  bool rotates = false;
  bool pinches = false;
  bool pans = false;
};
