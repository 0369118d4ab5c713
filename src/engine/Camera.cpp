/*
 * Converts points between screen, viewport and world for a camera without perspective. Screen and
 * world meet in viewport coordinates, and the visible area is worked out anew from the object's
 * position for each conversion, so a moved camera needs no update.
 */
#include "engine/Camera.h"

void Camera::Describe(Members& m) {
  m("orthographicSize", orthographicSize);
  m("depth", depth);
  m("layers", layers);
}

// Without listed layers the mask keeps its value, by default all layers.
void Camera::Created() {
  if (layers.empty()) return;
  cullingMask = 0;
  for (Layer layer : layers) cullingMask |= MaskOf(layer);
}

// A minimised window has no size; the conversions must still give numbers.
Vector2 Camera::Screen() const { return {std::max(1.f, input->screen.x), std::max(1.f, input->screen.y)}; }

float Camera::Aspect() const { return Screen().x / Screen().y; }

// On a 1920 x 1080 screen, a size of 5.5 shows 11 units of height and about 19.56 of width.
Rectangle Camera::VisibleArea() const {
  const Vector2 center = Object().Position().Flat();
  const float halfWidth = orthographicSize * Aspect();
  return {center.x - halfWidth, center.y - orthographicSize, 2 * halfWidth, 2 * orthographicSize};
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const {
  const Rectangle area = VisibleArea();
  return {area.x + viewport.x * area.width, area.y + viewport.y * area.height, viewport.z};
}

Vector3 Camera::WorldToViewport(Vector3 world) const {
  const Rectangle area = VisibleArea();
  // A size of 0 leaves no area to divide by, so every point maps to the center.
  if (area.height <= 0) return {0.5f, 0.5f, world.z};
  return {(world.x - area.x) / area.width, (world.y - area.y) / area.height, world.z};
}

Vector3 Camera::ScreenToViewport(Vector3 screen) const {
  return {screen.x / Screen().x, screen.y / Screen().y, screen.z};
}

Vector3 Camera::ViewportToScreen(Vector3 viewport) const {
  return {viewport.x * Screen().x, viewport.y * Screen().y, viewport.z};
}
