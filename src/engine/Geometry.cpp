/*
 * Turns vectors, rectangles and colors into text and back, and calculates lengths, blends and
 * rotations. Number lists are written by Join and read by ReadNumbers; colors are written as
 * hexadecimal digits. Both directions use std::to_chars or std::from_chars for numbers, so the
 * locale has no influence. The readers parse into locals and assign `value` on success, so a
 * caller keeps its old value when FromText returns false.
 */
#include "engine/Geometry.h"

#include <charconv>
#include <cmath>
#include <numbers>

namespace {

// Reads numbers separated by blanks or commas. Returns their count, or -1 when there are more than `most` or anything
// else.
int ReadNumbers(std::string_view text, float* values, int most) {
  int count = 0;
  const char* at = text.data();
  const char* end = at + text.size();
  while (true) {
    while (at != end && (*at == ' ' || *at == ',')) ++at;
    if (at == end) return count;
    // Checked before a number is read, so `values` is not written past its end.
    if (count == most) return -1;
    const auto [rest, error] = std::from_chars(at, end, values[count]);
    if (error != std::errc()) return -1;
    at = rest;
    ++count;
  }
}

std::string Join(std::initializer_list<float> values) {
  std::string text;
  char digits[32];
  for (float value : values) {
    if (!text.empty()) text += ' ';
    // Without a precision, to_chars writes the shortest text that reads back as the same float.
    text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
  }
  return text;
}

}  // namespace

float Vector2::Length() const { return std::sqrt(x * x + y * y); }

// Color has no arithmetic operators, so the template in the header can't serve it. Shares outside
// 0 to 1 go beyond the two colors.
Color Lerp(Color from, Color to, float share) {
  return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share,
          from.a + (to.a - from.a) * share};
}

Vector2 Rotated(Vector2 vector, float degrees) {
  if (degrees == 0) return vector;
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  const float c = std::cos(angle);
  const float s = std::sin(angle);
  return {vector.x * c - vector.y * s, vector.x * s + vector.y * c};
}

std::string ToText(const Vector2& value) { return Join({value.x, value.y}); }
std::string ToText(const Vector3& value) { return Join({value.x, value.y, value.z}); }
std::string ToText(const Rectangle& value) { return Join({value.x, value.y, value.width, value.height}); }

std::string ToText(const Color& value) {
  constexpr char digits[] = "0123456789ABCDEF";
  std::string text = "#";
  for (const float share : {value.r, value.g, value.b, value.a}) {
    // A channel of 0.5 gives 127.5, which is rounded to 128 and written as "80".
    const auto byte = size_t(std::lround(std::clamp(share, 0.f, 1.f) * 255));
    text += {digits[byte / 16], digits[byte % 16]};
  }
  return text;
}

bool FromText(std::string_view text, Vector2& value) {
  float all[2] = {};
  const int count = ReadNumbers(text, all, 2);
  // One number stands for both axes: "2" gives (2, 2).
  if (count == 1) all[1] = all[0];
  if (count >= 1) value = {all[0], all[1]};
  return count >= 1;
}

bool FromText(std::string_view text, Vector3& value) {
  float all[3] = {};
  if (ReadNumbers(text, all, 3) < 2) return false;
  value = {all[0], all[1], all[2]};
  return true;
}

bool FromText(std::string_view text, Rectangle& value) {
  float all[4] = {};
  if (ReadNumbers(text, all, 4) != 4) return false;
  value = {all[0], all[1], all[2], all[3]};
  return true;
}

bool FromText(std::string_view text, Color& value) {
  if (!text.starts_with('#')) return false;
  text.remove_prefix(1);
  uint32_t bits = 0;
  const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
  if (error != std::errc() || rest != text.data() + text.size()) return false;
  // Six digits get full alpha: FF8000 becomes FF8000FF, so the shifts below work for both lengths.
  if (text.size() == 6)
    bits = bits << 8 | 0xFF;
  else if (text.size() != 8)
    return false;
  const auto part = [bits](int shift) { return float(bits >> shift & 0xFF) / 255; };
  value = {part(24), part(16), part(8), part(0)};
  return true;
}
