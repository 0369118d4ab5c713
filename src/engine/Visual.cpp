#include "engine/Visual.h"

#include <cmath>
#include <numbers>

#include "engine/Scene.h"

WorldPlace::WorldPlace(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    const Vector2 scale = at->Scale();
    const auto lift = [scale](Vector2 v) { return Vector2{v.x * scale.x, v.y * scale.y}; };
    origin = lift(origin);
    right = lift(right);
    up = lift(up);
    if (at->Rotation() != 0) {
      const float angle = at->Rotation() * std::numbers::pi_v<float> / 180;
      const float c = std::cos(angle);
      const float s = std::sin(angle);
      const auto turn = [c, s](Vector2 v) { return Vector2{v.x * c - v.y * s, v.x * s + v.y * c}; };
      origin = turn(origin);
      right = turn(right);
      up = turn(up);
    }
    origin = origin + at->LocalPosition().Flat();
    z += at->LocalPosition().z;
  }
}

Rectangle WorldPlace::Around(const Rectangle& local) const {
  const Vector2 center = At(local.Center());
  const float width = std::abs(right.x) * local.width + std::abs(up.x) * local.height;
  const float height = std::abs(right.y) * local.width + std::abs(up.y) * local.height;
  return {center.x - width / 2, center.y - height / 2, width, height};
}

float WorldPlace::Rotation() const {
  return up.x == 0 && up.y >= 0 ? 0 : std::atan2(-up.x, up.y) * 180 / std::numbers::pi_v<float>;
}

void Visual::Describe(Members& m) {
  m("visible", visible);
  m("sortingLayer", sortingLayer);
}
