#pragma once
#include "engine/Geometry.h"

// Converts between places of the playfield and of the screen, for the current position of the camera. Screen points are
// pixels from the lower left corner. Viewport points run from (0, 0) at that corner to (1, 1).
class ICameraTransformationProvider {
 public:
  virtual ~ICameraTransformationProvider() = default;
  virtual Vector3 CameraPosition() const = 0;
  virtual Vector3 ScreenToWorldSpace(Vector3 screenPoint) const = 0;
  virtual Vector2 WorldToScreenSpace(Vector3 worldPoint) const = 0;
  virtual Vector3 ViewportToWorldSpace(Vector3 viewportPoint) const = 0;
  virtual Vector3 WorldSpaceToViewportSpace(Vector3 worldPoint) const = 0;
  virtual Vector3 ViewportToScreenSpace(Vector3 viewportPoint) const = 0;
};
