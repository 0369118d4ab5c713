#pragma once
#include <limits>
#include <vector>

#include "engine/Sprite.h"

// The ground below a segment: a kerb at each end, and between them tiles that stretch with the segment's width.
class EnvironmentBackground final : public Component {
 public:
  // Creates the ground at the position of `root`. Returns nullptr when there is no such template.
  static EnvironmentBackground* Create(SceneObject& root, std::string_view resourcePath);

  Vector2 Size() const { return size; }
  void SetSize(Vector2 newSize);

  void Describe(Members& m) override;

 private:
  void LayOut();

  std::vector<Sprite*> stretchTiles;
  Sprite* curbLeft = nullptr;
  Sprite* curbRight = nullptr;
  // Infinite until the first SetSize, so that the first size always differs and is applied.
  Vector2 size{-std::numeric_limits<float>::infinity(), -std::numeric_limits<float>::infinity()};
};
