/*
 * Computes sizes and places for the children of a column, a row, a grid or wrapping rows.
 * Measure() returns the size a group wants at a width, where 0 or less means that none is given;
 * Arrange() places the children within the final size. Row, grid and flow groups share a helper
 * between the two, so both agree at the same width. Places are given by their lower left corner
 * with y up, so content that begins at the top counts down from size.y.
 */
#include "engine/LayoutGroups.h"

#include <algorithm>
#include <charconv>

#include "engine/Canvas.h"
#include "engine/Scene.h"

namespace {

// Returns where content of a given length begins within `room`: at `share` of the free space, or at 0 when there is
// none.
float Aligned(float room, float length, float share) { return std::max(0.f, room - length) * share; }

// Adds `left` to the lengths, in proportion to their weights. If `left` is negative, lengths shrink, but not below 0.
// Returns the part of `left` that could not be shared out.
template <class Weight>
float ShareOut(float left, std::vector<float>& lengths, Weight weight) {
  // Collected before any length changes, because a weight may be read from the lengths themselves.
  std::vector<float> weights;
  float all = 0;
  for (size_t i = 0; i < lengths.size(); ++i) all += weights.emplace_back(weight(i));
  float rest = left;
  for (size_t i = 0; all > 0 && i < lengths.size(); ++i) {
    // There is one pass: -30 shared evenly by lengths 10 and 50 takes 10 and 15, and -5 is
    // returned. If the weights add up to 0, nothing changes and all of `left` comes back.
    const float change = std::max(-lengths[i], left * weights[i] / all);
    lengths[i] += change;
    rest -= change;
  }
  return rest;
}

}  // namespace

bool FromText(std::string_view text, Padding& value) {
  int numbers[4] = {};
  int count = 0;
  while (count < 4) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), numbers[count]);
    if (error != std::errc()) break;
    text.remove_prefix(size_t(rest - text.data()));
    ++count;
  }
  if (!text.empty()) return false;
  if (count == 1) value = {numbers[0], numbers[0], numbers[0], numbers[0]};
  // Two numbers are used twice each: "10 5" gives 10 10 5 5. With three numbers or none, `value`
  // stays as it was.
  if (count == 2) value = {numbers[0], numbers[0], numbers[1], numbers[1]};
  if (count == 4) value = {numbers[0], numbers[1], numbers[2], numbers[3]};
  return count == 1 || count == 2 || count == 4;
}

std::string ToText(const Padding& value) {
  return std::to_string(value.left) + ' ' + std::to_string(value.right) + ' ' + std::to_string(value.top) + ' ' +
         std::to_string(value.bottom);
}

void LayoutGroup::Describe(Members& m) {
  m("padding", padding);
  m("alignment", alignment);
}

void LayoutGroup::Created() {
  if (Canvas* canvas = GetCanvas()) canvas->groups.push_back(this);
}

// Without this, the canvas would keep a pointer to a destroyed group.
void LayoutGroup::Destroyed() {
  if (Canvas* canvas = GetCanvas()) std::erase(canvas->groups, this);
}

void LayoutGroup::SetPadding(const Padding& newPadding) {
  if (padding == newPadding) return;
  padding = newPadding;
  Rect().MarkDirty();
}

// Leaves out inactive objects and those without a LayoutRect, so they take neither room nor
// spacing.
std::vector<LayoutRect*> LayoutGroup::ActiveChildren() const {
  std::vector<LayoutRect*> children;
  for (const auto& object : Object().Children())
    if (object->IsActiveSelf())
      if (LayoutRect* child = LayoutRect::Find(*object)) children.push_back(child);
  return children;
}

// Folds the addresses of the active children into one number and compares it with that of the last
// call. The multiplication makes the order count, so a reordering shows as well as a child that is
// added, removed or switched off. The call stores the new number, so a second call without a
// change returns false.
bool LayoutGroup::ChildrenChanged() {
  uint64_t mark = 0;
  for (const auto& object : Object().Children())
    if (object->IsActiveSelf()) mark = (mark ^ uint64_t(uintptr_t(object.get()))) * 0x9E3779B97F4A7C15u;
  return std::exchange(lastChildren, mark) != mark;
}

// ---- VerticalGroup

void VerticalGroup::Describe(Members& m) {
  LayoutGroup::Describe(m);
  m("spacing", spacing);
}

Vector2 VerticalGroup::Measure(float width) {
  const float sides = float(padding.left + padding.right);
  const auto children = ActiveChildren();
  // Three children have two gaps. The test for none is needed because size() - 1 would wrap
  // around.
  Vector2 wanted{0, children.empty() ? 0 : spacing * float(children.size() - 1)};
  for (LayoutRect* child : children) {
    // 0 stands for no given width, so a width that the padding uses up is passed on as 1.
    const Vector2 size = child->PreferredSize(width > 0 ? std::max(1.f, width - sides) : 0);
    wanted = {std::max(wanted.x, size.x), wanted.y + size.y};
  }
  return wanted + Vector2{sides, float(padding.top + padding.bottom)};
}

void VerticalGroup::Arrange(Vector2 size) {
  const Vector2 room{size.x - float(padding.left + padding.right), size.y - float(padding.top + padding.bottom)};
  const auto children = ActiveChildren();
  std::vector<Vector2> sizes;
  float used = children.empty() ? 0 : spacing * float(children.size() - 1);
  float growing = 0;
  for (LayoutRect* child : children) {
    Vector2 wanted = child->PreferredSize(std::max(1.f, room.x));
    // A child with neither a width nor an anchor of its own fills the column.
    if (!child->HasWidth() && child->GetAnchor() == Anchor::None) wanted.x = room.x;
    sizes.push_back({std::min(wanted.x, room.x), wanted.y});
    used += wanted.y;
    growing += child->Grow();
  }
  const float left = room.y - used;
  // The offset counts down from the top, hence 1 - y: with a room of 100, 40 used and y at 0.5,
  // the first child begins 30 below the padding. Growing children take up the free space, so they
  // get no offset.
  float top = size.y - float(padding.top) - (growing > 0 ? 0 : Aligned(room.y, used, 1 - AnchorPoint(alignment).y));
  for (size_t i = 0; i < children.size(); ++i) {
    LayoutRect& child = *children[i];
    // `left` is negative when the content is too tall; growing children then shrink, but not below
    // 0.
    if (growing > 0) sizes[i].y = std::max(0.f, sizes[i].y + left * child.Grow() / growing);
    const Anchor side = child.GetAnchor() == Anchor::None ? alignment : child.GetAnchor();
    const float x = float(padding.left) + Aligned(room.x, sizes[i].x, AnchorPoint(side).x);
    child.Place({x, top - sizes[i].y}, sizes[i]);
    top -= sizes[i].y + spacing;
  }
}

// ---- HorizontalGroup

void HorizontalGroup::Describe(Members& m) {
  LayoutGroup::Describe(m);
  m("spacing", spacing);
}

// Children with `grow` share the free space. When there is too little space, they shrink first, then all children
// without a width of their own.
std::vector<float> HorizontalGroup::Widths(const std::vector<LayoutRect*>& children, float width) const {
  std::vector<float> widths;
  // `children` must not be empty, or size() - 1 wraps around. Both callers return before that.
  float left = width - float(padding.left + padding.right) - spacing * float(children.size() - 1);
  for (LayoutRect* child : children) {
    widths.push_back(child->PreferredSize(0).x);
    left -= widths.back();
  }
  if (width <= 0) return widths;
  left = ShareOut(left, widths, [&](size_t i) { return children[i]->Grow(); });
  // Weighted by the current widths, so children shrink in proportion: two of 60 in a room of 100
  // lose 10 each. Children with a width of their own have weight 0 and keep it, even if the row
  // stays too wide.
  if (left < 0) ShareOut(left, widths, [&](size_t i) { return children[i]->HasWidth() ? 0 : widths[i]; });
  return widths;
}

Vector2 HorizontalGroup::Measure(float width) {
  const auto children = ActiveChildren();
  if (children.empty()) return {float(padding.left + padding.right), float(padding.top + padding.bottom)};
  const auto widths = Widths(children, width);
  Vector2 wanted{spacing * float(children.size() - 1), 0};
  // The height is asked for at the shared-out width, because it can depend on it.
  for (size_t i = 0; i < children.size(); ++i)
    wanted = {wanted.x + widths[i], std::max(wanted.y, children[i]->PreferredSize(std::max(1.f, widths[i])).y)};
  return wanted + Vector2{float(padding.left + padding.right), float(padding.top + padding.bottom)};
}

void HorizontalGroup::Arrange(Vector2 size) {
  const auto children = ActiveChildren();
  if (children.empty()) return;
  const auto widths = Widths(children, size.x);
  const Vector2 room{size.x - float(padding.left + padding.right), size.y - float(padding.top + padding.bottom)};
  float used = spacing * float(children.size() - 1);
  for (const float width : widths) used += width;
  float x = float(padding.left) + Aligned(room.x, used, AnchorPoint(alignment).x);
  for (size_t i = 0; i < children.size(); ++i) {
    LayoutRect& child = *children[i];
    const bool fills = !child.HasHeight() && child.GetAnchor() == Anchor::None;
    const float height = fills ? room.y : std::min(room.y, child.PreferredSize(std::max(1.f, widths[i])).y);
    const Anchor side = child.GetAnchor() == Anchor::None ? alignment : child.GetAnchor();
    child.Place({x, float(padding.bottom) + Aligned(room.y, height, AnchorPoint(side).y)}, {widths[i], height});
    x += widths[i] + spacing;
  }
}

// ---- GridGroup

void GridGroup::Describe(Members& m) {
  LayoutGroup::Describe(m);
  m("columns", columns);
  // `m` may have just changed the value, and the grid divides by it.
  columns = std::max(1, columns);
  m("spacing", spacing);
}

Vector2 GridGroup::CellSize(const std::vector<LayoutRect*>& children, float width) const {
  const float room = width - float(padding.left + padding.right) - spacing.x * float(columns - 1);
  // The columns share what padding and gaps leave: a width of 340 with 10 of padding on both
  // sides, a spacing of 10 and 3 columns gives (340 - 20 - 20) / 3 = 100.
  Vector2 size{width > 0 ? std::max(0.f, room / float(columns)) : 0, 0};
  for (LayoutRect* child : children) {
    const Vector2 wanted = child->PreferredSize(size.x);
    if (width <= 0) size.x = std::max(size.x, wanted.x);
    size.y = std::max(size.y, wanted.y);
  }
  return size;
}

Vector2 GridGroup::Measure(float width) {
  const auto children = ActiveChildren();
  const Vector2 size = CellSize(children, width);
  // Rounds up: 7 children in 3 columns give (7 + 2) / 3 = 3 rows. No children give 0 rows, for
  // which the gap count below is kept from becoming -1.
  const auto rows = float((int(children.size()) + columns - 1) / columns);
  return {size.x * float(columns) + spacing.x * float(columns - 1) + float(padding.left + padding.right),
          size.y * rows + spacing.y * std::max(0.f, rows - 1) + float(padding.top + padding.bottom)};
}

void GridGroup::Arrange(Vector2 size) {
  const auto children = ActiveChildren();
  const Vector2 one = CellSize(children, size.x);
  const float room = size.x - float(padding.left + padding.right);
  for (size_t i = 0; i < children.size(); ++i) {
    const size_t row = i / size_t(columns);
    // The last row can be shorter and is aligned by its own width: of 7 children in 3 columns, the
    // last is in row 2 with min(3, 7 - 6) = 1 cell.
    const size_t inRow = std::min(size_t(columns), children.size() - row * size_t(columns));
    const float used = one.x * float(inRow) + spacing.x * float(inRow - 1);
    const float x = float(padding.left) + Aligned(room, used, AnchorPoint(alignment).x) +
                    float(i % size_t(columns)) * (one.x + spacing.x);
    const float top = size.y - float(padding.top) - float(row) * (one.y + spacing.y);
    children[i]->Place({x, top - one.y}, one);
  }
}

// ---- FlowGroup

void FlowGroup::Describe(Members& m) {
  LayoutGroup::Describe(m);
  m("spacing", spacing);
}

// Here y counts down from the top of the content, so Top() of a place is its lower edge. Measure()
// takes the height from it, and Arrange() subtracts it from the group's height to get y up again.
std::vector<Rectangle> FlowGroup::Places(const std::vector<LayoutRect*>& children, float width) const {
  std::vector<Rectangle> places;
  const float room = width - float(padding.left + padding.right);
  float x = 0, top = 0, height = 0;  // of the current row; `x` is where the next child goes
  for (LayoutRect* child : children) {
    const Vector2 size = child->PreferredSize(0);
    // Testing x > 0 keeps a first child that is too wide from leaving an empty row above it. With
    // a room of 100, a spacing of 10 and children of 40, the third would reach from 100 to 140, so
    // it begins a new row.
    if (x > 0 && width > 0 && x + size.x > room) {
      top += height + spacing.y;
      x = height = 0;
    }
    places.push_back({x, top, size.x, size.y});
    x += size.x + spacing.x;
    height = std::max(height, size.y);
  }
  return places;
}

Vector2 FlowGroup::Measure(float width) {
  Vector2 wanted;
  for (const Rectangle& place : Places(ActiveChildren(), width))
    wanted = {std::max(wanted.x, place.Right()), std::max(wanted.y, place.Top())};
  return wanted + Vector2{float(padding.left + padding.right), float(padding.top + padding.bottom)};
}

void FlowGroup::Arrange(Vector2 size) {
  const auto children = ActiveChildren();
  const auto places = Places(children, size.x);
  for (size_t i = 0; i < children.size(); ++i)
    children[i]->Place({float(padding.left) + places[i].x, size.y - float(padding.top) - places[i].Top()},
                       {places[i].width, places[i].height});
}
