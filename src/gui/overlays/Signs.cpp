#include "gui/overlays/Signs.h"

#include <algorithm>

#include "engine/Canvas.h"
#include "engine/Scene.h"

namespace {

constexpr float fadeWay = 0.6f;  // units of the playfield

}  // namespace

void PlaceSign(LayoutRect& sign, const ICameraTransformationProvider& camera, Vector3 place, float room) {
  const Vector2 wanted = camera.WorldToScreenSpace(place);
  sign.SetScreenPosition(wanted);
  const Rectangle area = sign.ScreenArea();
  const float middle = LayoutRect::Of(sign.GetCanvas()->Object()).ScreenArea().Center().x;
  float left = 0, right = 0;  // ways out
  for (Component* component : sign.GetScene().Listed<HudColumn>()) {
    if (component->IsGone() || !component->IsActive()) continue;
    const Rectangle column = static_cast<HudColumn*>(component)->Rect().ScreenArea();
    if (area.y >= column.Top() || area.Top() <= column.y) continue;
    if (column.Center().x > middle)
      left = std::max(left, area.Right() - column.x);
    else
      right = std::max(right, column.Right() - area.x);
  }
  const float unit = camera.WorldToScreenSpace(place + Vector3(1, 0)).x - wanted.x;
  const float excess = std::max(left, right) - room * unit;
  sign.alpha = std::clamp(1 - excess / std::max(1.f, fadeWay * unit), 0.f, 1.f);
  sign.blocksHits = sign.alpha > 0;
  if (sign.blocksHits) sign.SetScreenPosition(wanted + Vector2{right - left, 0});
}
