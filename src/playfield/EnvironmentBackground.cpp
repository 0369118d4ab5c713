/*
 * Resizes a background made from a template: SetSize stores a new size and LayOut then places the
 * curbs and stretches the tiles between them, while changes below a small threshold are skipped.
 */
#include "playfield/EnvironmentBackground.h"

#include "engine/Scene.h"

namespace {
constexpr float leastChange = 1e-5f;
}

EnvironmentBackground* EnvironmentBackground::Create(SceneObject& root, std::string_view resourcePath) {
  SceneObject* made = root.GetScene().Instantiate(resourcePath, root);
  return made ? made->Get<EnvironmentBackground>() : nullptr;
}

void EnvironmentBackground::Describe(Members& m) {
  m("stretchTiles", stretchTiles);
  m("curbLeft", curbLeft);
  m("curbRight", curbRight);
}

void EnvironmentBackground::SetSize(Vector2 newSize) {
  if ((newSize - size).Length() < leastChange) return;
  size = newSize;
  LayOut();
}

void EnvironmentBackground::LayOut() {
  const float left = curbLeft ? curbLeft->Size().x : 0;
  const float right = curbRight ? curbRight->Size().x : 0;
  const auto placeCurb = [this](Sprite* curb, float width, float x) {
    if (!curb) return;
    curb->Object().SetLocalPosition({x, size.y / 2, curb->Object().LocalPosition().z});
    curb->size = {width, size.y};
  };
  placeCurb(curbLeft, left, left / 2);
  placeCurb(curbRight, right, size.x - right / 2);
  // With width 100 and curbs of 10 and 20, 70 is left, and each tile is centered at 10 + 35 = 45.
  const float between = size.x - left - right;
  for (Sprite* tile : stretchTiles) {
    SceneObject& object = tile->Object();
    const Vector3 place = object.LocalPosition();
    object.SetLocalPosition({left + between / 2, place.y, place.z});
    // Divides by the object's scale, which multiplies the width again when drawn: 70 at scale 2
    // needs 35.
    tile->size = {between / object.Scale().x, tile->Size().y};
  }
}
