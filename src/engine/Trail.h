#pragma once
#include <vector>

#include "engine/Renderer.h"
#include "engine/Visual.h"

// A ribbon of light behind an object that moves. It narrows and fades towards its end.
class Trail final : public Visual {
 public:
  Color color;
  float width = 0.1f;     // units, at the object
  float duration = 0.5f;  // seconds until a part of it has faded

  void Clear() { points.clear(); }

  void Describe(Members& m) override;
  void LateUpdate(float delta) override;
  void Disabled() override { Clear(); }
  Rectangle BoundsAt(const WorldPlace& place) const override;
  void Draw(const SceneView& view, const WorldPlace& place) const override;

 private:
  struct Point {
    Vector2 place;
    float age;
  };
  std::vector<Point> points;  // in the world, the oldest first
  mutable std::vector<Vertex> vertices;
};
