#pragma once
#include "engine/LayoutRect.h"
#include "playfield/camera/ICameraTransformationProvider.h"

// Marks a column of the HUD's buttons at the screen's side. No sign that floats over the playfield is seen below it.
class HudColumn final : public Element {
 public:
  using Listed = HudColumn;
};

// From left to right, in pixels.
struct Stretch {
  float left = -1e9f, right = 1e9f;
};
// What the columns beside an area leave free for a sign.
Stretch FreeStretch(const LayoutRect& sign, const Rectangle& area);

// Puts a sign over its place on the playfield. Where a column would cover it, it stands beside that, as long as it
// doesn't have to move further than `room`; then it fades away, and comes back with the view.
void PlaceSign(LayoutRect& sign, const ICameraTransformationProvider& camera, Vector3 place, float room = 1.4f);
