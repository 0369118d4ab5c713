#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "base/Members.h"
#include "engine/Geometry.h"

class Templates;

// A value that changes with time or distance. Between two keys the curve follows their slopes; without slopes it is a
// straight line. Templates contain a curve, or name the asset of one:
//
//   <Curve><Key time="0" value="0" out="2"/><Key time="1" value="1" in="0"/></Curve>
class Curve {
 public:
  struct Key {
    float time = 0;
    float value = 0;
    std::optional<float> in = {};   // slope just before the key
    std::optional<float> out = {};  // slope just after the key
    void Describe(Members& m);
  };
  enum class Wrap { Clamp, Loop, PingPong };  // how the curve goes on outside its keys

  Curve() = default;
  explicit Curve(std::vector<Key> sortedKeys, Wrap outside = Wrap::Clamp)
      : keys(std::move(sortedKeys)), wrap(outside) {}

  // Returns the value at a time, or the time itself when the curve has no keys.
  float Evaluate(float time) const;
  bool IsEmpty() const { return keys.empty(); }
  void Describe(Members& m);

 private:
  float Wrapped(float time) const;
  std::vector<Key> keys;
  Wrap wrap = Wrap::Clamp;
};

// Loads a curve asset, such as the camera's. Returns nullopt, and logs an error, when there is none.
std::optional<Curve> LoadCurveConfig(Templates& templates, std::string_view path);

// A colour that changes with time, such as the rainbow over boosted trucks.
class ColorGradient {
 public:
  struct Key {
    float time = 0;
    Color color;
    void Describe(Members& m);
  };
  ColorGradient() = default;
  explicit ColorGradient(std::vector<Key> sortedKeys) : keys(std::move(sortedKeys)) {}

  Color Evaluate(float time) const;  // white without keys
  void Describe(Members& m);

 private:
  std::vector<Key> keys;
};
