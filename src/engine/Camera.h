#pragma once
#include <vector>

#include "engine/Input.h"
#include "engine/Scene.h"

// Shows the world without perspective. Screen points are pixels from the lower left corner; viewport points run from
// (0, 0) there to (1, 1). All conversions keep the depth.
class Camera final : public Component {
 public:
  using Listed = Camera;

  float orthographicSize = 5.5f;  // half of the visible height, in units
  float depth = 0;                // cameras are drawn in this order
  uint32_t cullingMask = ~0u;     // the visible layers, see MaskOf

  Vector3 ScreenToWorld(Vector3 screen) const { return ViewportToWorld(ScreenToViewport(screen)); }
  Vector3 WorldToScreen(Vector3 world) const { return ViewportToScreen(WorldToViewport(world)); }
  Vector3 ViewportToWorld(Vector3 viewport) const;
  Vector3 WorldToViewport(Vector3 world) const;
  Vector3 ScreenToViewport(Vector3 screen) const;
  Vector3 ViewportToScreen(Vector3 viewport) const;

  float Aspect() const;           // width / height of the screen
  Rectangle VisibleArea() const;  // in world units

  void Describe(Members& m) override;
  void Created() override;

 private:
  Vector2 Screen() const;
  Inject<Input> input;
  std::vector<Layer> layers;  // from the template; empty for all layers
};
