#pragma once
#include <string>

#include "engine/Element.h"

class Canvas;
class LayoutGroup;
class SceneObject;

// A side, a corner or the middle.
enum class Anchor { None, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
enum class LayoutRectDimension { Left, Right, Bottom, Top, Width, Height };

// 0, 0.5 or 1 on each axis.
Vector2 AnchorPoint(Anchor anchor);

// The rectangle of an object on a canvas: every control has one. Templates say
//
//   <Panel anchor="TopRight" right="20" top="10" width="300" height="80"/>      at a corner, side or the middle
//   <Panel left="20" right="20" bottom="0" height="100"/>                       distances from the parent's edges
//   <Text text="{Title}"/>                                                      nothing: fills its parent
//
// A size that isn't given is that of the content. In a layout group the group decides about the place; `grow` then
// gives a share of the room that is left, and `anchor` keeps the size that the content has across the group's
// direction.
class LayoutRect final : public Element {
 public:
  static LayoutRect& Of(SceneObject& object);  // added when missing
  static LayoutRect* Find(const SceneObject& object);

  void Describe(Members& m) override;
  void Created() override;

  Canvas* GetCanvas() const { return canvas; }
  LayoutRect* Parent() const;

  // Layout. Positions are those of the pivot, from its place between the anchors.
  Vector2 AnchorMin() const { return anchorMin; }
  Vector2 AnchorMax() const { return anchorMax; }
  Vector2 Pivot() const { return pivot; }
  Vector2 AnchoredPosition() const { return anchoredPosition; }
  Vector2 SizeDelta() const { return sizeDelta; }
  Vector2 OffsetMin() const;  // of the lower left corner from its anchor
  Vector2 OffsetMax() const;  // of the upper right corner
  void SetAnchors(Vector2 least, Vector2 most);
  void SetPivot(Vector2 newPivot);
  void SetAnchoredPosition(Vector2 position);
  void SetSizeDelta(Vector2 delta);
  void SetOffsets(Vector2 least, Vector2 most);
  float Dimension(LayoutRectDimension dimension) const;
  void SetDimension(LayoutRectDimension dimension, float value);

  // The resulting size, and an event when it has changed.
  Vector2 Size() const { return size; }
  Signal<> SizeChanged;

  // The canvas lays out anew before it draws the next time.
  void MarkDirty();
  // The same, unless its size doesn't depend on what is in it.
  void ContentChanged();

  // The pivot's place on the screen, in pixels. A place that was set stays until the layout changes it.
  Vector2 ScreenPosition() const;
  void SetScreenPosition(Vector2 pixels);
  // What it covers on the screen, in pixels.
  Rectangle ScreenArea() const;

  // For drawing, with everything below it
  float zoom = 1;  // about its middle
  float alpha = 1;
  bool clips = false;      // hides what lies outside
  bool blocksHits = true;  // otherwise touches pass through

  // For groups
  bool HasWidth() const;
  bool HasHeight() const;
  Vector2 PreferredSize(float width);
  Vector2 ContentSize(float width) override;
  bool TakesContentSize() const;
  float Grow() const { return grow; }
  Anchor GetAnchor() const { return authored.anchor; }
  // Puts the lower left corner there, in the parent.
  void Place(Vector2 corner, Vector2 newSize);

  // Takes it from its place without regard to `visible`, until it is wanted again.
  void SetPresent(bool wanted);

  // Looks up the names in this object and below, in all contexts around.
  void BindTree();
  bool AwaitsBinding() const { return awaitsBinding; }
  // Lets go of all contexts, until there is another one.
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
  Vector2 arranged{unset, unset};  // the place that the layout gave it last
  bool sizedByCode = false;
  bool fitsWidth = false;
  bool fitsHeight = false;
  bool dirty = true;
  bool awaitsBinding = true;
  struct Measured {
    float width = -1;
    Vector2 size;
  } measured[2];  // what PreferredSize found last

  bool present = true;
  bool visible = true;
  ContextPointer nested;  // context="{Shop}": hidden while there is none
  bool shown = true;

  std::vector<Element*> parts;  // of the same object
  size_t partsCounted = 0;
  LayoutGroup* group = nullptr;
};
