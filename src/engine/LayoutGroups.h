#pragma once
#include <string>

#include "engine/LayoutRect.h"

// The free space between a group's edges and its children, in canvas units.
struct Padding {
  int left = 0;
  int right = 0;
  int top = 0;
  int bottom = 0;
  bool operator==(const Padding&) const = default;
};
// Reads "10" (all edges), "20 10" (left and right, then top and bottom) or "1 2 3 4" (left, right, top, bottom).
// Returns false when the text has another form.
bool FromText(std::string_view text, Padding& value);
std::string ToText(const Padding& value);

// Gives each active child of its object a place and a size. A group without a size of its own is as large as its
// children need.
class LayoutGroup : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;

  void Describe(Members& m) override;
  void Created() override;
  void Destroyed() override;

  const Padding& GetPadding() const { return padding; }
  void SetPadding(const Padding& newPadding);

  virtual Vector2 Measure(float width) = 0;
  virtual void Arrange(Vector2 size) = 0;

 protected:
  std::vector<LayoutRect*> ActiveChildren() const;
  void Changed() override { Rect().MarkDirty(); }

  Padding padding;
  Anchor alignment = Anchor::TopLeft;

 private:
  friend class Canvas;
  // Returns true when children were added, removed, reordered, or switched on or off since the last call.
  bool ChildrenChanged();
  uint64_t lastChildren = 0;
};

class VerticalGroup final : public LayoutGroup {
 public:
  VerticalGroup() { alignment = Anchor::Top; }
  void Describe(Members& m) override;
  Vector2 Measure(float width) override;
  void Arrange(Vector2 size) override;

 private:
  float spacing = 0;
};

class HorizontalGroup final : public LayoutGroup {
 public:
  HorizontalGroup() { alignment = Anchor::Left; }
  void Describe(Members& m) override;
  Vector2 Measure(float width) override;
  void Arrange(Vector2 size) override;

 private:
  std::vector<float> Widths(const std::vector<LayoutRect*>& children, float width) const;
  float spacing = 0;
};

// Places its children in rows of equal cells, from the top down. The columns share the width.
class GridGroup final : public LayoutGroup {
 public:
  void Describe(Members& m) override;
  Vector2 Measure(float width) override;
  void Arrange(Vector2 size) override;

 private:
  Vector2 CellSize(const std::vector<LayoutRect*>& children, float width) const;
  int columns = 2;
  Vector2 spacing;
};

// Lines its children up from the top left, each as large as it wants to be. Where the width ends, another row begins.
class FlowGroup final : public LayoutGroup {
 public:
  void Describe(Members& m) override;
  Vector2 Measure(float width) override;
  void Arrange(Vector2 size) override;

 private:
  // The children's places, from the upper left corner down and without the padding.
  std::vector<Rectangle> Places(const std::vector<LayoutRect*>& children, float width) const;
  Vector2 spacing;
};
