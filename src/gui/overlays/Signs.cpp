/*
 * Projects a place to the screen and puts a sign there, shifted sideways or faded where HUD
 * columns would cover it. PlaceSign moves the sign to the wanted pixels first, because FreeStretch
 * needs the area it takes up there to find the columns at its height.
 */
#include "gui/overlays/Signs.h"

#include <algorithm>

#include "engine/Canvas.h"
#include "engine/Scene.h"

namespace {

constexpr float fadeWay = 0.6f;  // units of the playfield

}  // namespace

Stretch FreeStretch(const LayoutRect& sign, const Rectangle& area) {
  Stretch free;
  const float middle = LayoutRect::Of(sign.GetCanvas()->Object()).ScreenArea().Center().x;
  for (Component* component : sign.GetScene().Listed<HudColumn>()) {
    if (component->IsGone() || !component->IsActive()) continue;
    const Rectangle column = static_cast<HudColumn*>(component)->Rect().ScreenArea();
    // A column that lies wholly above or below the sign, or just touches it, doesn't limit it.
    if (area.y >= column.Top() || area.Top() <= column.y) continue;
    if (column.Center().x > middle)
      free.right = std::min(free.right, column.x);
    else
      free.left = std::max(free.left, column.Right());
  }
  return free;
}

void PlaceSign(LayoutRect& sign, const ICameraTransformationProvider& camera, Vector3 place, float room) {
  const Vector2 wanted = camera.WorldToScreenSpace(place);
  sign.SetScreenPosition(wanted);
  const Rectangle area = sign.ScreenArea();
  const Stretch free = FreeStretch(sign, area);
  const float left = std::max(0.f, area.Right() - free.right), right = std::max(0.f, free.left - area.x);  // in pixels
  const float unit = camera.WorldToScreenSpace(place + Vector3(1, 0)).x - wanted.x;
  const float excess = std::max(left, right) - room * unit;
  // If one playfield unit is 100 pixels and the room is 1.4, a needed shift of 170 pixels exceeds
  // the allowed 140 by 30. The fade takes 60 pixels, so alpha is 0.5. The lower bound of 1
  // prevents a division by zero.
  sign.alpha = std::clamp(1 - excess / std::max(1.f, fadeWay * unit), 0.f, 1.f);
  sign.blocksHits = sign.alpha > 0;
  if (sign.blocksHits) sign.SetScreenPosition(wanted + Vector2{right - left, 0});
}
