#pragma once
#include "engine/LayoutRect.h"
#include "playfield/camera/ICameraTransformationProvider.h"

// Marks a column of HUD buttons at the side of the screen. Signs above the playfield must not be covered by it.
class HudColumn final : public Element {
 public:
  using Listed = HudColumn;
};

// Marks the price of the next lane. Sums that float over the playfield avoid it.
class LanePriceSign final : public Element {
 public:
  using Listed = LanePriceSign;
};

// A horizontal range, in pixels of the screen.
struct Stretch {
  float left = -1e9f, right = 1e9f;
};
// Returns the horizontal range that the HUD's columns leave free for a sign, at the height of `area`.
Stretch FreeStretch(const LayoutRect& sign, const Rectangle& area);

// Places a sign above a place on the playfield. A sign that a column of the HUD would cover is moved beside the column,
// by up to `room` units of the playfield. If that isn't enough, the sign fades out until the camera moves back.
void PlaceSign(LayoutRect& sign, const ICameraTransformationProvider& camera, Vector3 place, float room = 1.4f);
