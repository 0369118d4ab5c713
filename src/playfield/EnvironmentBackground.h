#pragma once
#include <limits>
#include <vector>

#include "engine/Sprite.h"

// The ground below a segment: kerbs at both ends, and between them what stretches with the segment's width.
class EnvironmentBackground final : public Component {
 public:
  // At the root's place. None for a missing template.
  static EnvironmentBackground* Create(SceneObject& root, std::string_view resourcePath);

  Vector2 Size() const { return size; }
  void SetSize(Vector2 newSize);

  void Describe(Members& m) override;

 private:
  void LayOut();

  std::vector<Sprite*> stretchTiles;
  Sprite* curbLeft = nullptr;
  Sprite* curbRight = nullptr;
  // No size at all: the first one always counts.
  Vector2 size{-std::numeric_limits<float>::infinity(), -std::numeric_limits<float>::infinity()};
};
