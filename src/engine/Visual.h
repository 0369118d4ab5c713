#pragma once
#include "engine/Component.h"
#include "engine/Geometry.h"

class IRenderer;

// What lies in a later layer covers everything in the earlier ones, whatever its depth.
enum class SortingLayer { Default, Dragging, PlayfieldOverlays };

// Where an object stands in the world, with all that the objects above do to it.
struct WorldPlace {
  Vector2 origin;
  Vector2 right{1, 0};  // one local unit along x, and along y
  Vector2 up{0, 1};
  float z = 0;

  explicit WorldPlace(const SceneObject& object);
  Vector2 At(Vector2 local) const { return origin + right * local.x + up * local.y; }
  Rectangle Around(const Rectangle& local) const;
  Vector2 Scale() const { return {right.Length(), up.Length()}; }
  float Rotation() const;  // degrees, counter-clockwise
  bool IsMirrored() const { return right.x * up.y < right.y * up.x; }
};

// The view of a camera while it is drawn.
struct SceneView {
  IRenderer& renderer;
  Vector2 origin;   // the pixel of the world's (0, 0)
  float scale = 1;  // pixels in one unit
  Vector2 ToPixels(Vector2 world) const { return origin + world * scale; }
};

// Anything of the playfield that can be seen. SceneDrawing asks it to draw itself, which never changes the scene.
class Visual : public Component {
 public:
  using Listed = Visual;

  bool visible = true;
  SortingLayer sortingLayer = SortingLayer::Default;

  // The area that it covers, in world units; known without a renderer.
  Rectangle Bounds() const { return BoundsAt(WorldPlace(Object())); }
  virtual Rectangle BoundsAt(const WorldPlace& place) const = 0;
  virtual void Draw(const SceneView& view, const WorldPlace& place) const = 0;

  void Describe(Members& m) override;
};
