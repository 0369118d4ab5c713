#pragma once
#include <string>

#include "engine/Element.h"

class Canvas;
class LayoutGroup;
class SceneObject;

// A side, a corner or the middle.
enum class Anchor { None, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
enum class LayoutRectDimension { Left, Right, Bottom, Top, Width, Height };

// Returns the anchor's place in a rectangle: 0, 0.5 or 1 on each axis, from the lower left corner.
Vector2 AnchorPoint(Anchor anchor);

// The rectangle of an object on a canvas: every control has one. Templates say
//
//   <Panel anchor="TopRight" right="20" top="10" width="300" height="80"/>      at a corner, side or the middle
//   <Panel left="20" right="20" bottom="0" height="100"/>                       distances from the parent's edges
//   <Text text="{Title}"/>                                                      no place given: fills its parent
//
// A rectangle with a place, but without a width or height, is as large as its content. In a layout group, the group
// decides about the place: `grow` is then the child's share of the free space, and a child with `anchor` keeps the size
// of its content across the group's direction, instead of filling it.
class LayoutRect final : public Element {
 public:
  static LayoutRect& Of(SceneObject& object);  // adds one when the object has none
  static LayoutRect* Find(const SceneObject& object);

  void Describe(Members& m) override;
  void Created() override;

  Canvas* GetCanvas() const { return canvas; }
  LayoutRect* Parent() const;

  // Layout, in canvas units. Anchors are shares of the parent's size. Positions are those of the pivot, counted from
  // the same point of the area between the anchors. The size is that of this area plus SizeDelta().
  Vector2 AnchorMin() const { return anchorMin; }
  Vector2 AnchorMax() const { return anchorMax; }
  Vector2 Pivot() const { return pivot; }
  Vector2 AnchoredPosition() const { return anchoredPosition; }
  Vector2 SizeDelta() const { return sizeDelta; }
  Vector2 OffsetMin() const;  // from AnchorMin() to the lower left corner
  Vector2 OffsetMax() const;  // from AnchorMax() to the upper right corner
  void SetAnchors(Vector2 least, Vector2 most);
  void SetPivot(Vector2 newPivot);
  void SetAnchoredPosition(Vector2 position);
  void SetSizeDelta(Vector2 delta);
  void SetOffsets(Vector2 least, Vector2 most);
  float Dimension(LayoutRectDimension dimension) const;
  void SetDimension(LayoutRectDimension dimension, float value);

  // The size that the last layout gave, in canvas units. SizeChanged is dispatched when it has changed.
  Vector2 Size() const { return size; }
  Signal<> SizeChanged;

  // Makes the canvas lay out its objects again before it draws the next frame.
  void MarkDirty();
  // Calls MarkDirty() if the size of this rectangle depends on its content.
  void ContentChanged();

  // The pivot's position on the screen, in pixels. A position set here stays until the layout moves the object.
  Vector2 ScreenPosition() const;
  void SetScreenPosition(Vector2 pixels);
  // Returns the area that the rectangle covers on the screen, in pixels, without rotation and `zoom`.
  Rectangle ScreenArea() const;

  // For drawing and touches. These members also apply to all objects below.
  float zoom = 1;  // scales about the rectangle's middle
  float alpha = 1;
  bool clips = false;      // hides everything outside of the rectangle
  bool blocksHits = true;  // if false, touches pass through

  // For layout groups and elements
  bool HasWidth() const;
  bool HasHeight() const;
  Vector2 PreferredSize(float width);
  Vector2 ContentSize(float width) override;
  bool TakesContentSize() const;
  float Grow() const { return grow; }
  Anchor GetAnchor() const { return authored.anchor; }
  // Sets the size, and the place of the lower left corner, counted from the parent's lower left corner.
  void Place(Vector2 corner, Vector2 newSize);

  // With false, hides the object even if `visible` is true. Repeaters hide unused entries in this way.
  void SetPresent(bool wanted);

  // Binds this object and all objects below: looks up their names in the contexts around them.
  void BindTree();
  bool AwaitsBinding() const { return awaitsBinding; }
  // Ends the bindings of this object's other elements and of all objects below, until BindTree() is called.
  void UnbindTree();

 private:
  friend class Canvas;
  struct Transform;
  struct Authored {
    Anchor anchor = Anchor::None;
    float left = unset, right = unset, bottom = unset, top = unset, width = unset, height = unset;
    bool operator==(const Authored&) const = default;
  };
  static constexpr float unset = -1e9f;

  void Changed() override;
  void Resolve();
  void Arrange(LayoutRect& parent);
  void ArrangeChildren();
  void SetPlace(Vector2 local, Vector2 newSize);

  const std::vector<Element*>& Parts();
  LayoutGroup* Group();
  void AttachTree(Scopes& scopes);
  void RefreshTextsOfTree();
  Transform PlaceOn(const Transform& parent) const;
  Placement PlacementOn(const Transform& own, float inheritedAlpha) const;
  void DrawTree(IRenderer& renderer, const Transform& parent, float inheritedAlpha, const Rectangle& visible);
  Element* HitTree(Vector2 point, const Transform& parent);
  void DrawCanvas(IRenderer& renderer);
  Element* HitCanvas(Vector2 point);
  Transform TransformAbove() const;

  Canvas* canvas = nullptr;
  Authored authored;
  Authored resolved;
  Vector2 anchorMin;
  Vector2 anchorMax{1, 1};
  Vector2 pivot{0.5f, 0.5f};
  Vector2 anchoredPosition;
  Vector2 sizeDelta;
  float grow = 0;
  Vector2 size;
  Vector2 arranged{unset, unset};  // the position that the last layout gave
  bool sizedByCode = false;
  bool fitsWidth = false;
  bool fitsHeight = false;
  bool dirty = true;
  bool awaitsBinding = true;
  struct Measured {
    float width = -1;
    Vector2 size;
  } measured[2];  // the last two results of PreferredSize

  bool present = true;
  bool visible = true;
  ContextPointer nested;  // context="{Shop}"; while this is null, the object is hidden
  bool shown = true;

  std::vector<Element*> parts;  // the elements of the same object
  size_t partsCounted = 0;
  LayoutGroup* group = nullptr;
};
