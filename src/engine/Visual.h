#pragma once
#include "engine/Component.h"
#include "engine/Geometry.h"

class IRenderer;

// A visual in a later layer covers all visuals in earlier layers, whatever their depth.
enum class SortingLayer { Default, Dragging, PlayfieldOverlays };

// The position, rotation and scale of an object in the world, including those of all objects above it.
struct WorldPlace {
  Vector2 origin;
  Vector2 right{1, 0};  // the local x axis in the world; as long as one local unit
  Vector2 up{0, 1};
  float z = 0;

  explicit WorldPlace(const SceneObject& object);
  Vector2 At(Vector2 local) const { return origin + right * local.x + up * local.y; }
  Rectangle Around(const Rectangle& local) const;
  Vector2 Scale() const { return {right.Length(), up.Length()}; }
  float Rotation() const;  // degrees, counter-clockwise
  bool IsMirrored() const { return right.x * up.y < right.y * up.x; }
};

// Maps positions in the world to pixels while the view of a camera is drawn.
struct SceneView {
  IRenderer& renderer;
  Vector2 origin;   // the world's (0, 0), in pixels
  float scale = 1;  // pixels in one unit
  Vector2 ToPixels(Vector2 world) const { return origin + world * scale; }
};

// A visible component of the playfield. SceneDrawing calls Draw(), which never changes the scene.
class Visual : public Component {
 public:
  using Listed = Visual;

  bool visible = true;
  SortingLayer sortingLayer = SortingLayer::Default;

  // Returns the area that the visual covers, in world units. Needs no renderer.
  Rectangle Bounds() const { return BoundsAt(WorldPlace(Object())); }
  virtual Rectangle BoundsAt(const WorldPlace& place) const = 0;
  virtual void Draw(const SceneView& view, const WorldPlace& place) const = 0;

  void Describe(Members& m) override;
};
