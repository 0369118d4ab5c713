/*
 * Turns the fingers of each frame into taps and into changes of rotation, distance and position.
 * Every update condenses the fingers into a Grip and compares it with two earlier ones: `first`
 * decides whether a movement has gone far enough, and `last` gives the change to report. The two
 * tap recognizers read the same input independently, so a double tap also reports single taps.
 */
#include "playfield/input/GestureRecognizerAdapter.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float leastRotation = 10;   // degrees
constexpr float leastPinch = 0.4f;    // centimeters
constexpr float leastPan = 0.5f;      // centimeters
constexpr size_t mostPanFingers = 5;  // a hand

// The remainder keeps the turn between -180 and 180 degrees. From 179 to -179 degrees the
// difference is -358, which becomes 2 instead of nearly a full turn.
float Degrees(Vector2 from, Vector2 to) {
  const float turn = (std::atan2(to.y, to.x) - std::atan2(from.y, from.x)) * 180 / std::numbers::pi_v<float>;
  return std::remainder(turn, 360.f);
}

}  // namespace

// ---- TapRecognizer

bool TapRecognizer::Update(const Input& input, double seconds) {
  const auto& fingers = input.fingers.All();
  if (fingers.empty()) return false;
  const Finger& finger = fingers.front();
  const bool isLate = seconds - lastChange > considerationTime;
  const bool isFar = (finger.position - start).Length() > reach * input.pixelsPerCentimeter;
  if (finger.phase == TouchPhase::Began) {
    // A finger that lands too late or too far away doesn't continue the series, but begins a new
    // one.
    if (tapped == 0 || isLate || isFar) {
      tapped = 0;
      start = finger.position;
    }
    isTap = true;
    lastChange = seconds;
  } else if (isLate || isFar) {
    isTap = false;
  }
  if (fingers.size() > 1 || finger.phase == TouchPhase::Canceled) isTap = false;
  if (!isTap) tapped = 0;
  if (!isTap || finger.phase != TouchPhase::Ended) return false;
  lastChange = seconds;
  // With two taps, the first end gives 1 and reports nothing, and the second wraps to 0 and
  // reports. The wrap also lets the next tap begin a new series.
  tapped = (tapped + 1) % taps;
  return tapped == 0;
}

// ---- GestureRecognizerAdapter

void GestureRecognizerAdapter::Update(const Input& input, double seconds) {
  FollowMovements(GripOf(input.fingers), input.pixelsPerCentimeter);
  doubleTapRecognized = doubleTap.Update(input, seconds);
  tapRecognized = tap.Update(input, seconds);
}

GestureRecognizerAdapter::Grip GestureRecognizerAdapter::GripOf(const Fingers& fingers) {
  Grip grip;
  for (const Finger& finger : fingers.All()) {
    grip.isNew |= finger.phase == TouchPhase::Began || finger.IsOver();
    if (finger.IsOver()) continue;
    // Until the loop ends, `center` is a sum. For the second finger it holds just the first one's
    // position, so the span becomes second minus first.
    if (grip.fingers < 2) grip.span = finger.position - grip.center;
    grip.center = grip.center + finger.position;
    ++grip.fingers;
  }
  if (grip.fingers > 0) grip.center = grip.center * (1.f / float(grip.fingers));
  return grip;
}

void GestureRecognizerAdapter::FollowMovements(const Grip& grip, float pixelsPerCentimeter) {
  const Grip before = std::exchange(last, grip);
  deltaRotation.reset();
  deltaScale.reset();
  deltaTranslation.reset();
  // A changed grip moves the center and span by a jump that is no gesture, so it only sets a new
  // starting point.
  if (grip.isNew || grip.fingers != before.fingers) {
    first = grip;
    rotates = pinches = pans = false;
    return;
  }
  if (grip.fingers < 2 || grip.fingers > mostPanFingers) return;
  // Once set, the flag stays set until the grip changes, so going back toward the start doesn't
  // interrupt the gesture.
  pans |= (grip.center - first.center).Length() >= leastPan * pixelsPerCentimeter;
  if (pans) deltaTranslation = grip.center - before.center;

  if (grip.fingers > 2) return;
  rotates |= std::abs(Degrees(first.span, grip.span)) >= leastRotation;
  if (rotates) deltaRotation = Degrees(before.span, grip.span);
  const float distance = grip.span.Length();
  pinches |= std::abs(distance - first.span.Length()) >= leastPinch * pixelsPerCentimeter;
  // A distance that grows from 160 to 200 pixels gives 200 / 160 - 1 = 0.25. The minimum of one
  // pixel avoids a division by zero.
  if (pinches) deltaScale = distance / std::max(1.f, before.span.Length()) - 1;
}
