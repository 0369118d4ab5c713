#pragma once
#include <string>

#include "engine/LayoutRect.h"

// Room between a group's edges and its children.
struct Padding {
  int left = 0;
  int right = 0;
  int top = 0;
  int bottom = 0;
  bool operator==(const Padding&) const = default;
};
// "10" for all edges, "20 10" for sides and ends, or left, right, top and bottom.
bool FromText(std::string_view text, Padding& value);
std::string ToText(const Padding& value);

// Lays out the active children of its object. Without a size of its own it is as large as they need.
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
  // Whether children came, went, changed places, or were switched on or off since the last time.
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

// Cells of one size in rows from the top. The columns share the width.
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
