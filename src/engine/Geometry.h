#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

struct Vector2 {
  float x = 0;
  float y = 0;
  bool operator==(const Vector2&) const = default;
  Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
  Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
  Vector2 operator*(float f) const { return {x * f, y * f}; }
  float Length() const;
};

// x points right, y up. A smaller z is nearer.
struct Vector3 {
  float x = 0;
  float y = 0;
  float z = 0;
  Vector3() = default;
  Vector3(float x_, float y_, float z_ = 0) : x(x_), y(y_), z(z_) {}
  Vector3(Vector2 flat, float z_ = 0) : x(flat.x), y(flat.y), z(z_) {}  // NOLINT: meant to convert
  bool operator==(const Vector3&) const = default;
  Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
  Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
  Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
  Vector2 Flat() const { return {x, y}; }
};

struct Color {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;
  bool operator==(const Color&) const = default;
  Color Faded(float alpha) const { return {r, g, b, a * alpha}; }
};

struct Rectangle {
  float x = 0;  // left
  float y = 0;  // bottom
  float width = 0;
  float height = 0;
  bool operator==(const Rectangle&) const = default;
  float Right() const { return x + width; }
  float Top() const { return y + height; }
  Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < Right() && p.y < Top(); }
  bool Overlaps(const Rectangle& o) const { return x < o.Right() && o.x < Right() && y < o.Top() && o.y < Top(); }
};

template <class T>
T Lerp(T from, T to, float share) {
  return from + (to - from) * share;
}
Color Lerp(Color from, Color to, float share);
// Turns a vector counter-clockwise.
Vector2 Rotated(Vector2 vector, float degrees);

// Writes and reads values as in template attributes: "1.5 2", "1 2 -0.5", "#RRGGBB" or "#RRGGBBAA", and for a rectangle
// "x y width height". FromText returns false when the text has another form.
std::string ToText(const Vector2& value);
std::string ToText(const Vector3& value);
std::string ToText(const Color& value);
std::string ToText(const Rectangle& value);
bool FromText(std::string_view text, Vector2& value);
bool FromText(std::string_view text, Vector3& value);
bool FromText(std::string_view text, Color& value);
bool FromText(std::string_view text, Rectangle& value);
