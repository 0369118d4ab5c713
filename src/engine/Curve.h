#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "base/Members.h"
#include "engine/Geometry.h"

class Templates;

// A value that changes with time or distance. Between two keys it follows the slopes given there; without slopes it
// runs straight. As an asset of its own, or within a template:
//
//   <Curve><Key time="0" value="0" out="2"/><Key time="1" value="1" in="0"/></Curve>
class Curve {
 public:
  struct Key {
    float time = 0;
    float value = 0;
    std::optional<float> in = {};   // slope when it arrives
    std::optional<float> out = {};  // slope when it leaves
    void Describe(Members& m);
  };
  enum class Wrap { Clamp, Loop, PingPong };  // what lies outside the keys

  Curve() = default;
  explicit Curve(std::vector<Key> sortedKeys, Wrap outside = Wrap::Clamp)
      : keys(std::move(sortedKeys)), wrap(outside) {}

  // Without keys it gives back what it is asked for.
  float Evaluate(float time) const;
  bool IsEmpty() const { return keys.empty(); }
  void Describe(Members& m);

 private:
  float Wrapped(float time) const;
  std::vector<Key> keys;
  Wrap wrap = Wrap::Clamp;
};

// The curve asset at a path, such as the camera's; nothing, and a line in the log, when there is none.
std::optional<Curve> LoadCurveConfig(Templates& templates, std::string_view path);

// Colours that blend into each other: the rainbow over boosted trucks.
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
