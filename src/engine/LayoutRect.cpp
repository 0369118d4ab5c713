/*
 * Turns the authored place of a UI rectangle into anchors, a pivot and a size, then lays out,
 * binds, draws and hit-tests the tree of such rectangles below a canvas. A change marks the path
 * up to the canvas as dirty. The next layout pass comes back down through Arrange() or Place()
 * into SetPlace(), and goes deeper only where a size changed or a rectangle is dirty. Measuring
 * runs the other way: parents ask children for their preferred size. Binding carries one shared
 * stack of scopes down the tree. Drawing and hit tests compute the same transforms from the
 * objects' positions, so they need a finished layout.
 */
#include "engine/LayoutRect.h"

#include <algorithm>
#include <cmath>
#include <typeinfo>

#include "engine/Canvas.h"
#include "engine/ContextHolder.h"
#include "engine/LayoutGroups.h"
#include "engine/Renderer.h"
#include "engine/Scene.h"

namespace {

Vector2 Times(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }

Rectangle Overlap(const Rectangle& a, const Rectangle& b) {
  const float left = std::max(a.x, b.x);
  const float bottom = std::max(a.y, b.y);
  return {left, bottom, std::max(0.f, std::min(a.Right(), b.Right()) - left),
          std::max(0.f, std::min(a.Top(), b.Top()) - bottom)};
}

// Adds an object's view models and the context of its ContextHolder. That context comes last, so names are looked up
// there first.
void AddScopes(const SceneObject& object, Scopes& scopes) {
  const ContextHolder* holder = nullptr;
  for (const auto& component : object.Components()) {
    const Component& found = *component;
    // This matches the exact class only. The holder is kept aside instead of being pushed here,
    // because its context has to come last whatever the order of the components is.
    if (typeid(found) == typeid(ContextHolder))
      holder = static_cast<const ContextHolder*>(&found);
    else if (auto* viewModel = dynamic_cast<BindingContext*>(component.get()))
      scopes.push_back({ContextPointer(std::shared_ptr<void>(), viewModel), component->Life()});
  }
  if (holder && holder->GetContext()) scopes.push_back({holder->GetContext(), nullptr});
}

// The recursion runs before the push, so the scopes of the topmost object come first and those of
// the direct parent last, where names are looked up first.
void AddScopesAbove(const SceneObject& object, Scopes& scopes) {
  if (!object.Parent()) return;
  AddScopesAbove(*object.Parent(), scopes);
  AddScopes(*object.Parent(), scopes);
}

}  // namespace

// Maps a point of a rectangle, in canvas units from its pivot, to pixels.
struct LayoutRect::Transform {
  Vector2 origin;
  Vector2 scale{1, 1};
  float rotation = 0;

  // Scale comes before rotation, so a rectangle with unequal scales is stretched along its own
  // axes and not along those of the screen.
  Vector2 Apply(Vector2 local) const { return origin + Rotated(Times(local, scale), rotation); }
};

Vector2 AnchorPoint(Anchor anchor) {
  if (anchor == Anchor::None) anchor = Anchor::Center;
  // Without None, the anchors form three rows of three, from the top down. Bottom has index 7:
  // column 1 gives x = 0.5, and row 2 gives y = 0. The division by 3 must stay an integer
  // division.
  const int index = int(anchor) - 1;
  return {float(index % 3) / 2, 1 - float(index / 3) / 2};
}

LayoutRect* LayoutRect::Find(const SceneObject& object) {
  for (const auto& component : object.Components()) {
    Component& found = *component;
    if (typeid(found) == typeid(LayoutRect)) return static_cast<LayoutRect*>(&found);
  }
  return nullptr;
}

LayoutRect& LayoutRect::Of(SceneObject& object) {
  LayoutRect* found = Find(object);
  return found ? *found : object.Add<LayoutRect>();
}

void LayoutRect::Describe(Members& m) {
  Bind(m, "anchor", authored.anchor);
  Bind(m, "left", authored.left);
  Bind(m, "right", authored.right);
  Bind(m, "top", authored.top);
  Bind(m, "bottom", authored.bottom);
  Bind(m, "width", authored.width);
  Bind(m, "height", authored.height);
  Bind(m, "grow", grow);
  Bind(m, "visible", visible);
  Bind(m, "context", nested);
  Resolve();
}

void LayoutRect::Created() {
  canvas = Object().Get<Canvas>();
  // The nearest object above whose LayoutRect knows a canvas decides. An object with a Canvas of
  // its own starts a separate tree, which is why the walks below compare the canvas of a child
  // with this one.
  for (SceneObject* above = Object().Parent(); above && !canvas; above = above->Parent())
    if (const LayoutRect* known = Find(*above)) canvas = known->canvas;
  if (!canvas) return;
  // The parent may be a plain object. It gets a LayoutRect, too, so that the layout reaches this one.
  if (canvas != Object().Get<Canvas>()) Of(*Object().Parent());
  MarkDirty();
  const LayoutRect* parent = Parent();
  // A parent that still waits will reach this rectangle in its own AttachTree(). Only when the
  // parent is already bound, or there is none, does this one have to ask for itself.
  if (!parent || !parent->awaitsBinding) canvas->BindLater(*this);
}

LayoutRect* LayoutRect::Parent() const {
  // The canvas object is the root even if it has a parent. This ends the upward walk in
  // MarkDirty().
  if (canvas && &canvas->Object() == &Object()) return nullptr;
  return Object().Parent() ? Find(*Object().Parent()) : nullptr;
}

// ---- Layout

void LayoutRect::Resolve() {
  // Changed() compares against this copy to notice that a binding has written a new place.
  resolved = authored;
  const auto given = [](float value) { return value != unset; };
  const auto orZero = [&given](float value) { return given(value) ? value : 0; };
  // Works out one axis and returns true when the length has to come from the content. `start` is
  // the left or bottom edge, `end` the right or top one.
  const auto axis = [&](float start, float end, float length, float anchor, float Vector2::*part) {
    const bool free = authored.anchor == Anchor::None && !given(start) && !given(end) && !given(length);
    // The rectangle stretches with its parent. With left="20" and right="20", sizeDelta is -40 and
    // the position 0, so a parent 800 wide gives a width of 760. A length is ignored here, as the
    // two edges already determine it.
    if ((given(start) && given(end)) || free) {
      anchorMin.*part = 0;
      anchorMax.*part = 1;
      pivot.*part = 0.5f;
      anchoredPosition.*part = (orZero(start) - orZero(end)) / 2;
      sizeDelta.*part = -orZero(start) - orZero(end);
      return false;
    }
    // Without an authored anchor, the one edge that is given pins the rectangle to that side. If
    // only the length is given, the middle from AnchorPoint() stays.
    if (authored.anchor == Anchor::None && given(start)) anchor = 0;
    if (authored.anchor == Anchor::None && given(end)) anchor = 1;
    // The pivot lies on the anchor, so the distance is measured between matching edges: right="20"
    // gives anchor 1 and position -20, which puts the right edge 20 units inside the parent's.
    anchorMin.*part = anchorMax.*part = pivot.*part = anchor;
    anchoredPosition.*part = orZero(start) - orZero(end);
    sizeDelta.*part = orZero(length);
    return !given(length);
  };
  const Vector2 anchor = AnchorPoint(authored.anchor);
  fitsWidth = axis(authored.left, authored.right, authored.width, anchor.x, &Vector2::x);
  // Bottom is the start, because y grows upwards.
  fitsHeight = axis(authored.bottom, authored.top, authored.height, anchor.y, &Vector2::y);
}

void LayoutRect::MarkDirty() {
  // The rectangles above must be marked as well. Their sizes may depend on this one, and
  // SetPlace() would not descend through a clean rectangle whose size stays the same.
  for (LayoutRect* rect = this; rect; rect = rect->Parent()) {
    rect->dirty = true;
    // A width of -1 marks an empty entry, so the next PreferredSize() measures again.
    rect->measured[0].width = rect->measured[1].width = -1;
  }
  if (canvas) canvas->dirty = true;
}

void LayoutRect::ContentChanged() {
  if (!HasWidth() || !HasHeight()) MarkDirty();
}

Vector2 LayoutRect::OffsetMin() const { return anchoredPosition - Times(sizeDelta, pivot); }
Vector2 LayoutRect::OffsetMax() const { return OffsetMin() + sizeDelta; }

// Position and SizeDelta() keep their values and now count from the new anchors. When an authored
// place value changes later, Resolve() overwrites what was set here.
void LayoutRect::SetAnchors(Vector2 least, Vector2 most) {
  anchorMin = least;
  anchorMax = most;
  MarkDirty();
}

void LayoutRect::SetPivot(Vector2 newPivot) {
  pivot = newPivot;
  MarkDirty();
}

// Moves the object at once. The layout stays valid, since no size changes.
void LayoutRect::SetAnchoredPosition(Vector2 position) {
  const Vector2 way = position - anchoredPosition;
  if (way == Vector2()) return;
  anchoredPosition = position;
  // Moving the remembered position along keeps the next layout pass from taking this for a new
  // place. The object moves by the difference, so an offset that other code gave it is kept.
  arranged = arranged + way;
  Object().SetLocalPosition(Object().LocalPosition() + Vector3(way));
}

void LayoutRect::SetSizeDelta(Vector2 delta) {
  if (delta == sizeDelta && !fitsWidth && !fitsHeight) return;
  sizeDelta = delta;
  fitsWidth = fitsHeight = false;
  sizedByCode = true;
  MarkDirty();
}

void LayoutRect::SetOffsets(Vector2 least, Vector2 most) {
  sizeDelta = most - least;
  // The reverse of OffsetMin() and OffsetMax(). The position needs the new sizeDelta: offsets of
  // 20 and -20 with a pivot of 0.5 give a sizeDelta of -40 and a position of 20 - 20 = 0.
  anchoredPosition = least + Times(sizeDelta, pivot);
  MarkDirty();
}

float LayoutRect::Dimension(LayoutRectDimension dimension) const {
  switch (dimension) {
    case LayoutRectDimension::Left:
      return OffsetMin().x;
    case LayoutRectDimension::Right:
      // The sign is turned for Right and Top, so a positive value means a distance inwards, as in
      // the templates: an offset of -20 is returned as 20.
      return -OffsetMax().x;
    case LayoutRectDimension::Bottom:
      return OffsetMin().y;
    case LayoutRectDimension::Top:
      return -OffsetMax().y;
    case LayoutRectDimension::Width:
      return sizeDelta.x;
    case LayoutRectDimension::Height:
      return sizeDelta.y;
  }
  return 0;
}

void LayoutRect::SetDimension(LayoutRectDimension dimension, float value) {
  const Vector2 current = arranged.x == unset ? sizeDelta : size;  // before the first layout, `size` is not known
  const Vector2 least = OffsetMin();
  const Vector2 most = OffsetMax();
  switch (dimension) {
    case LayoutRectDimension::Left:
      return SetOffsets({value, least.y}, most);
    case LayoutRectDimension::Right:
      return SetOffsets(least, {-value, most.y});
    case LayoutRectDimension::Bottom:
      return SetOffsets({least.x, value}, most);
    case LayoutRectDimension::Top:
      return SetOffsets(least, {most.x, -value});
    case LayoutRectDimension::Width:
      return SetSizeDelta({value, current.y});
    case LayoutRectDimension::Height:
      return SetSizeDelta({current.x, value});
  }
  // Reached only by a number cast to the enum that is none of the six cases.
  throw std::out_of_range("LayoutRect: there is no dimension " + std::to_string(int(dimension)) + ".");
}

// Returns the size that the object's elements need, and the children that reach from edge to edge.
Vector2 LayoutRect::ContentSize(float width) {
  if (LayoutGroup* own = Group()) return own->Measure(width);
  Vector2 wanted;
  for (Element* part : Parts()) {
    // This LayoutRect is among its own parts. Without this test the call would recurse without
    // end.
    if (part == this) continue;
    const Vector2 content = part->ContentSize(width);
    wanted = {std::max(wanted.x, content.x), std::max(wanted.y, content.y)};
  }
  for (const auto& object : Object().Children()) {
    LayoutRect* child = object->IsActiveSelf() ? Find(*object) : nullptr;
    if (!child || child->canvas != canvas) continue;
    const bool wide = child->anchorMin.x != child->anchorMax.x;
    const bool high = child->anchorMin.y != child->anchorMax.y;
    // A child fixed to a point on both axes has no say in the size. Only stretched children push
    // their parent's edges outwards.
    if (!wide && !high) continue;
    const Vector2 margins = child->sizeDelta * -1;
    // A width of 0 means that there is no limit, so a limit must stay above 0 even where the
    // margins use up the whole width. With a width of 300 and margins of 40, the child is measured
    // at 260 and the margins are added back below.
    const Vector2 content = child->PreferredSize(width > 0 && wide ? std::max(1.f, width - margins.x) : 0);
    if (wide) wanted.x = std::max(wanted.x, content.x + margins.x);
    if (high) wanted.y = std::max(wanted.y, content.y + margins.y);
  }
  return wanted;
}

bool LayoutRect::HasWidth() const {
  // A stretched axis normally takes its length from the parent. It counts as fixed only after
  // SetSizeDelta(), and where the content or a group above would otherwise decide.
  return anchorMin.x == anchorMax.x ? !fitsWidth : sizedByCode && TakesContentSize();
}
bool LayoutRect::HasHeight() const {
  return anchorMin.y == anchorMax.y ? !fitsHeight : sizedByCode && TakesContentSize();
}

Vector2 LayoutRect::PreferredSize(float width) {
  const bool wide = HasWidth();
  const bool high = HasHeight();
  if (wide && high) return sizeDelta;
  // Two results are kept because Arrange() may ask twice per pass: with 0 for the natural width,
  // then with the final width for the height.
  for (const Measured& known : measured)
    if (known.width == width) return known.size;
  // A fixed width replaces the one asked for, since the height of wrapped content depends on the
  // width it really gets.
  const Vector2 content = ContentSize(wide ? sizeDelta.x : width);
  measured[1] = measured[0];
  measured[0] = {width, {wide ? sizeDelta.x : content.x, high ? sizeDelta.y : content.y}};
  return measured[0].size;
}

bool LayoutRect::TakesContentSize() const {
  LayoutRect* parent = Parent();
  return fitsWidth || fitsHeight || (parent && parent->Group());
}

void LayoutRect::Arrange(LayoutRect& parent) {
  // The part of the parent between the anchors. It is zero on an axis where both anchors are
  // equal, and the size is then sizeDelta alone.
  const Vector2 room = Times(anchorMax - anchorMin, parent.size);
  Vector2 newSize = room + sizeDelta;
  if (fitsWidth) {
    newSize.x = PreferredSize(0).x;
    // A text that is too wide is broken into lines, and may then be narrower than the parent.
    if (newSize.x > parent.size.x) newSize.x = std::min(PreferredSize(parent.size.x).x, parent.size.x);
  }
  // The width must be final before this, as it decides how high the content gets.
  if (fitsHeight) newSize.y = PreferredSize(newSize.x).y;
  // Margins larger than the parent would give a negative size.
  newSize = {std::max(0.f, newSize.x), std::max(0.f, newSize.y)};
  const Vector2 anchor = Times(anchorMin, parent.size) + Times(room, pivot);
  // Local positions count from the parent's pivot, anchors from its lower left corner. With
  // right="20" in a parent 800 wide with a pivot of 0.5, x is 800 - 20 - 400 = 380.
  SetPlace(anchor + anchoredPosition - Times(parent.pivot, parent.size), newSize);
}

void LayoutRect::Place(Vector2 corner, Vector2 newSize) {
  // The rectangle must have a parent with a LayoutRect; the root of a canvas has none.
  const LayoutRect& parent = *Parent();
  SetPlace(corner + Times(pivot, newSize) - Times(parent.pivot, parent.size), newSize);
}

void LayoutRect::SetPlace(Vector2 local, Vector2 newSize) {
  // Other code may have moved the object. That position stays until the layout has a new one.
  if (local != arranged) {
    arranged = local;
    Object().SetLocalPosition({local.x, local.y, Object().LocalPosition().z});
  }
  const bool resized = newSize != size;
  size = newSize;
  // The children read `size`, so it is set before this. SizeChanged comes afterwards, when its
  // listeners find the children already in their new places.
  if (resized || dirty) ArrangeChildren();
  if (resized) SizeChanged.Dispatch();
}

void LayoutRect::ArrangeChildren() {
  // Cleared first, so that a MarkDirty() during the loop is kept for the next pass.
  dirty = false;
  if (LayoutGroup* own = Group()) return own->Arrange(size);
  const auto& children = Object().Children();
  for (size_t i = 0; i < children.size(); ++i) {
    LayoutRect* child = Find(*children[i]);
    if (child && child->canvas == canvas) child->Arrange(*this);
  }
}

Vector2 LayoutRect::ScreenPosition() const { return Object().Position().Flat(); }

void LayoutRect::SetScreenPosition(Vector2 pixels) {
  if (canvas) canvas->FitToScreen();  // otherwise the canvas would move this object later, if the window was resized
  Object().SetPosition({pixels.x, pixels.y, 0});
}

Rectangle LayoutRect::ScreenArea() const {
  const Vector2 scale = Object().WorldScale();
  // The position is that of the pivot. At x = 400, with a pivot of 0.5, a size of 100 and a scale
  // of 2, the area starts at 300 and is 200 wide.
  const Vector2 corner = ScreenPosition() - Times(Times(pivot, size), scale);
  return {corner.x, corner.y, size.x * scale.x, size.y * scale.y};
}

// ---- The other components of the object

const std::vector<Element*>& LayoutRect::Parts() {
  const auto& components = Object().Components();
  if (partsCounted == components.size()) return parts;
  partsCounted = components.size();
  parts.clear();
  group = nullptr;
  for (const auto& component : components)
    if (auto* part = dynamic_cast<Element*>(component.get())) {
      parts.push_back(part);
      if (auto* found = dynamic_cast<LayoutGroup*>(part)) group = found;
    }
  return parts;
}

LayoutGroup* LayoutRect::Group() {
  // Called for its side effect: it brings `group` up to date along with the list.
  Parts();
  return group;
}

// ---- Binding

void LayoutRect::Changed() {
  if (authored != resolved) {
    Resolve();
    MarkDirty();
  }
  const bool waits = IsBound(&nested);
  if (waits) ContextHolder::Of(Object()).SetContext(nested);
  // A bound context that is null hides the object even when `visible` is true.
  const bool wanted = present && visible && (nested || !waits);
  // The test is against the last wish and not the object's real state, so a SetActive() by other
  // code stands until the wish changes.
  if (wanted == shown) return;
  shown = wanted;
  Object().SetActive(shown);
  if (LayoutRect* parent = Parent()) parent->ContentChanged();
}

void LayoutRect::SetPresent(bool wanted) {
  present = wanted;
  Changed();
}

void LayoutRect::BindTree() {
  Scopes scopes;
  AddScopesAbove(Object(), scopes);
  AttachTree(scopes);
}

void LayoutRect::AttachTree(Scopes& scopes) {
  awaitsBinding = false;
  // The stack is cut back to this length at the end, so siblings do not see the scopes added here.
  const size_t outer = scopes.size();
  if (IsBound(&nested)) {
    // The nested context is looked up before this object's scopes are pushed, so its name is
    // resolved in the surroundings and not in the context it selects.
    AttachOnly(&nested, scopes);
    ContextHolder::Of(Object()).context = nested;
  }
  AddScopes(Object(), scopes);
  bool descends = nested || !IsBound(&nested);
  // There is nothing to bind against without the context: Changed() hides the object, and older
  // bindings below it end.
  if (!descends) {
    Changed();
    UnbindTree();
  }
  // Parts() is asked again in each round, because attaching may add components to this object.
  for (size_t i = 0; descends && i < Parts().size(); ++i) {
    Element* part = Parts()[i];
    if (part == this)
      AttachExcept(&nested, scopes);
    else
      part->Attach(scopes);
  }
  // One element that owns the children is enough to keep this walk away from them.
  for (const Element* part : Parts()) descends = descends && !part->OwnsChildren();
  // Bindings may add and destroy children during this loop.
  const auto& children = Object().Children();
  for (size_t i = 0; descends && i < children.size(); ++i) {
    LayoutRect* child = Find(*children[i]);
    if (child && child->canvas == canvas) child->AttachTree(scopes);
  }
  scopes.resize(outer);
}

void LayoutRect::UnbindTree() {
  // This LayoutRect's own bindings stay: they notice when the nested context is set again.
  for (Element* part : Parts())
    if (part != this) part->Detach();
  for (const auto& object : Object().Children())
    if (LayoutRect* child = Find(*object); child && child->canvas == canvas) {
      // UnbindTree() spares the bindings of the rectangle it is called on, so the child's own must
      // end here.
      child->Detach();
      child->UnbindTree();
    }
}

void LayoutRect::RefreshTextsOfTree() {
  for (size_t i = 0; i < Parts().size(); ++i) Parts()[i]->RefreshTexts();
  const auto& children = Object().Children();
  for (size_t i = 0; i < children.size(); ++i)
    if (LayoutRect* child = Find(*children[i]); child && child->canvas == canvas) child->RefreshTextsOfTree();
}

// ---- Drawing and touches

LayoutRect::Transform LayoutRect::PlaceOn(const Transform& parent) const {
  const SceneObject& object = Object();
  Vector2 local = object.LocalPosition().Flat();
  // Zoom also scales the distance from the pivot to the middle, so the lost part is added to keep
  // the middle in place. With a pivot of 0, a width of 100 and a zoom of 0.5, the shift is 25 and
  // the rectangle covers 25 to 75.
  if (zoom != 1) local = local + Times(Times(Vector2{0.5f, 0.5f} - pivot, size), object.Scale()) * (1 - zoom);
  return {parent.Apply(local), Times(parent.scale, object.Scale()) * zoom, parent.rotation + object.Rotation()};
}

Placement LayoutRect::PlacementOn(const Transform& own, float inheritedAlpha) const {
  const Vector2 center = own.Apply(Times(Vector2{0.5f, 0.5f} - pivot, size));
  // A negative scale mirrors the rectangle, but its extent must stay positive. The last value of
  // the result reports a mirrored x axis.
  const Vector2 extent{size.x * std::abs(own.scale.x), size.y * std::abs(own.scale.y)};
  return {{center.x - extent.x / 2, center.y - extent.y / 2, extent.x, extent.y},
          std::abs(own.scale.y),
          own.rotation,
          inheritedAlpha * alpha,
          own.scale.x < 0};
}

void LayoutRect::DrawTree(IRenderer& renderer, const Transform& parent, float inheritedAlpha,
                          const Rectangle& visibleArea) {
  const Transform own = PlaceOn(parent);
  const Placement placement = PlacementOn(own, inheritedAlpha);
  // Alpha is multiplied on the way down, so nothing below could become visible again.
  if (placement.alpha <= 0) return;
  Rectangle inner = visibleArea;
  if (clips) {
    inner = Overlap(visibleArea, placement.area);
    // This return has to come before PushClip(), or the clip would stay on the renderer without
    // its PopClip().
    if (inner.width <= 0 || inner.height <= 0) return;
    renderer.PushClip(placement.area);
  }
  for (Element* part : Parts()) part->Draw(renderer, placement);
  for (const auto& object : Object().Children()) {
    if (!object->IsActiveSelf()) continue;
    LayoutRect* child = Find(*object);
    if (!child || child->canvas != canvas) continue;
    if (clips) {  // skips the hidden entries of long lists
      const Rectangle area = child->PlacementOn(child->PlaceOn(own), 1).area;
      if (Overlap(inner, area).width <= 0 || Overlap(inner, area).height <= 0) continue;
    }
    child->DrawTree(renderer, own, placement.alpha, inner);
  }
  // DrawOver() is reached only by rectangles that clip. It runs after the children and outside of
  // this clip, so it can cover them.
  if (!clips) return;
  renderer.PopClip();
  for (Element* part : Parts()) part->DrawOver(renderer, placement);
}

Element* LayoutRect::HitTree(Vector2 point, const Transform& parent) {
  if (!blocksHits) return nullptr;
  const Transform own = PlaceOn(parent);
  const Placement placement = PlacementOn(own, 1);
  if (clips && !placement.area.Contains(point)) return nullptr;
  const auto& children = Object().Children();
  // The reverse of the drawing order: what was drawn last lies on top and gets the touch first.
  // The object's own elements come after its children for the same reason.
  for (size_t i = children.size(); i-- > 0;) {
    if (!children[i]->IsActiveSelf()) continue;
    LayoutRect* child = Find(*children[i]);
    if (!child || child->canvas != canvas) continue;
    if (Element* hit = child->HitTree(point, own)) return hit;
  }
  for (size_t i = Parts().size(); i-- > 0;)
    if (Parts()[i]->IsHit(point, placement)) return Parts()[i];
  return nullptr;
}

void LayoutRect::DrawCanvas(IRenderer& renderer) {
  DrawTree(renderer, TransformAbove(), 1, {0, 0, renderer.TargetSize().x, renderer.TargetSize().y});
}

Element* LayoutRect::HitCanvas(Vector2 point) { return HitTree(point, TransformAbove()); }

LayoutRect::Transform LayoutRect::TransformAbove() const {
  const SceneObject* above = Object().Parent();
  if (!above) return {};
  // Objects above the canvas still move, scale and turn it. Drawing and hit tests both start here,
  // so they agree on where things are.
  return {above->Position().Flat(), above->WorldScale(), above->WorldRotation()};
}
