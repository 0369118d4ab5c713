#pragma once
#include <vector>

#include "engine/Input.h"
#include "engine/Scene.h"

// Looks straight at the world, without perspective. Screen points are pixels from the lower left corner; viewport
// points run from (0, 0) there to (1, 1). Depth is passed on unchanged by all conversions.
class Camera final : public Component {
 public:
  using Listed = Camera;

  float orthographicSize = 5.5f;  // half of the height that it shows, in units
  float depth = 0;                // cameras are drawn in this order
  uint32_t cullingMask = ~0u;     // the layers that it shows

  Vector3 ScreenToWorld(Vector3 screen) const { return ViewportToWorld(ScreenToViewport(screen)); }
  Vector3 WorldToScreen(Vector3 world) const { return ViewportToScreen(WorldToViewport(world)); }
  Vector3 ViewportToWorld(Vector3 viewport) const;
  Vector3 WorldToViewport(Vector3 world) const;
  Vector3 ScreenToViewport(Vector3 screen) const;
  Vector3 ViewportToScreen(Vector3 viewport) const;

  float Aspect() const;           // width for each height
  Rectangle VisibleArea() const;  // in world units

  void Describe(Members& m) override;
  void Created() override;

 private:
  Vector2 Screen() const;
  Inject<Input> input;
  std::vector<Layer> layers;  // of the template; none: all
};
