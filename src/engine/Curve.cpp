/*
 * Evaluates values and colours that are given by keys sorted by time. Both Evaluate methods return
 * the outermost key outside the range and otherwise blend the two keys around the time, which
 * KeyBehind finds. A Curve first maps the time into its range, if it repeats, and can bend between
 * keys; a ColorGradient does neither.
 */
#include "engine/Curve.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "engine/Templates.h"

namespace {

// Returns the index of the first key after `time`. The time must lie between the first and the last key.
template <class Key>
size_t KeyBehind(const std::vector<Key>& keys, float time) {
  // Starting at 1 guarantees a key before the result. Keys at the same time are passed together:
  // with 0, 1, 1, 2 and time 1 the result is 3, so the interval never has the length 0.
  size_t behind = 1;  // there are few keys
  while (behind < keys.size() && !(time < keys[behind].time)) ++behind;
  return behind;
}

}  // namespace

void Curve::Key::Describe(Members& m) {
  m("time", time);
  m("value", value);
  m("in", in);
  m("out", out);
}

void Curve::Describe(Members& m) {
  m("wrap", wrap);
  m("keys", keys, "Key");
}

// Needs at least one key. With keys from 0 to 1, time 1.25 becomes 0.25 for Loop and 0.75 for
// PingPong, which runs backwards in odd turns. Rounding down makes this work for times before the
// first key too.
float Curve::Wrapped(float time) const {
  const float start = keys.front().time;
  const float length = keys.back().time - start;
  if (wrap == Wrap::Clamp || length <= 0) return time;
  const float turns = (time - start) / length;
  const float share = turns - std::floor(turns);
  const bool back = wrap == Wrap::PingPong && std::fmod(std::floor(turns), 2.f) != 0;
  return start + length * (back ? 1 - share : share);
}

float Curve::Evaluate(float time) const {
  if (keys.empty()) return time;
  time = Wrapped(time);
  // Written as a negation so that a NaN ends here as well.
  if (!(time > keys.front().time)) return keys.front().value;
  if (time >= keys.back().time) return keys.back().value;
  const size_t behind = KeyBehind(keys, time);
  const Key& a = keys[behind - 1];
  const Key& b = keys[behind];
  const float length = b.time - a.time;
  const float rise = b.value - a.value;
  const float t = (time - a.time) / length;
  // A cubic curve, written as the straight line between both keys plus the distance from it.
  const float leaving = a.out ? *a.out * length - rise : 0;
  const float arriving = b.in ? *b.in * length - rise : 0;
  // For the keys 0 and 1 with the slopes 2 and 0, leaving is 1 and arriving is -1. At t = 0.5 this
  // gives 0.5 + 0.25 * (0.5 + 0.5) = 0.75. The added part is 0 at both keys.
  return a.value + rise * t + t * (1 - t) * (leaving * (1 - t) - arriving * t);
}

std::optional<Curve> LoadCurveConfig(Templates& templates, std::string_view path) {
  Curve curve;
  if (!templates.Fill(path, curve)) {
    LogError("CurveConfig: Unable to load config at " + std::string(path));
    return std::nullopt;
  }
  // A curve without keys would return the time itself, so it counts as a failure.
  if (curve.IsEmpty()) {
    LogError("CurveConfig: Unable to get CurveConfig component from object at " + std::string(path));
    return std::nullopt;
  }
  return curve;
}

void ColorGradient::Key::Describe(Members& m) {
  m("time", time);
  m("color", color);
}

void ColorGradient::Describe(Members& m) { m("keys", keys, "Key"); }

Color ColorGradient::Evaluate(float time) const {
  if (keys.empty()) return {};
  if (!(time > keys.front().time)) return keys.front().color;
  if (time >= keys.back().time) return keys.back().color;
  const size_t behind = KeyBehind(keys, time);
  const Key& a = keys[behind - 1];
  const Key& b = keys[behind];
  return Lerp(a.color, b.color, (time - a.time) / (b.time - a.time));
}
