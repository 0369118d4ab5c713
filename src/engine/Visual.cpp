#include "engine/Visual.h"

#include <cmath>
#include <numbers>

#include "engine/Scene.h"

WorldPlace::WorldPlace(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    if (!at->IsOnlyMoved())
      for (Vector2* v : {&origin, &right, &up})
        *v = Rotated({v->x * at->Scale().x, v->y * at->Scale().y}, at->Rotation());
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
