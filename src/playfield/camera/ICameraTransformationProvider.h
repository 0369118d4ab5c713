#pragma once
#include "engine/Geometry.h"

// Where the playfield's places are on the screen, as its camera stands. Screen points are pixels from the lower left
// corner, viewport points run from (0, 0) there to (1, 1).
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
