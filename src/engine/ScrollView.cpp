/*
 * Keeps the scroll position of a list as its content's anchored position: (0, 0) is the beginning,
 * x falls below 0 and y rises above it towards the end. Layout measures and places the content,
 * input moves it at once or sets it going, and Update() carries on a journey, a drag's speed, a
 * spring back or a throw, in that order of precedence. Catch(), Move() and LetGo() belong
 * together, as the speed gathered between them becomes the throw. ScrollToEntry waits for the
 * layout and then starts one journey.
 */
#include "engine/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/ContextHolder.h"
#include "engine/Renderer.h"
#include "engine/Scene.h"

namespace {

constexpr float notchWay = 120;  // units for one notch of the wheel
// A throw's speed shrinks by exp(-4) in a second, to about 2 %, so a throw covers roughly a
// quarter of its starting speed in units.
constexpr float slowing = 4;     // how fast a throw ends
constexpr float springing = 14;  // how fast the content returns to its ends
constexpr float pullBeyondEnd = 0.4f;

}  // namespace

void ScrollView::Describe(Members& m) {
  LayoutGroup::Describe(m);
  m("horizontal", horizontal);
  m("vertical", vertical);
  m("maxHeight", maxHeight);
}

void ScrollView::Created() {
  LayoutGroup::Created();
  Rect().clips = true;
}

// Inactive children are skipped, so switching children on and off changes what is scrolled.
// Callers must expect nullptr.
LayoutRect* ScrollView::Content() const {
  for (const auto& object : Object().Children())
    if (object->IsActiveSelf())
      if (LayoutRect* content = LayoutRect::Find(*object)) return content;
  return nullptr;
}

Vector2 ScrollView::Measure(float width) {
  LayoutRect* content = Content();
  Vector2 size = content ? content->PreferredSize(horizontal ? 0 : width) : Vector2();
  if (maxHeight > 0) size.y = std::min(size.y, maxHeight);
  return size;
}

// The content is never smaller than the view. Its lower edge is derived from the scroll position:
// with a view 300 high, content 1000 high and y = 200, it lies at 300 - 1000 + 200 = -500, which
// puts the top 200 above the view. While held, the position is not clamped, or a pull beyond the
// end would be undone.
void ScrollView::Arrange(Vector2 size) {
  LayoutRect* content = Content();
  if (!content) return;
  if (content->Pivot() != Vector2{0, 1}) content->SetPivot({0, 1});
  const Vector2 wanted = content->PreferredSize(horizontal ? 0 : size.x);
  const Vector2 whole{horizontal ? std::max(size.x, wanted.x) : size.x, vertical ? std::max(size.y, wanted.y) : size.y};
  const Vector2 place = content->AnchoredPosition();
  content->Place({place.x, size.y - whole.y + place.y}, whole);
  if (!held) content->SetAnchoredPosition(Between(place));
}

void ScrollView::DrawOver(IRenderer& renderer, const Placement& placement) {
  const float way = Farthest().y;
  if (!vertical || way <= 0) return;
  const float unit = placement.scale;
  const float view = Rect().Size().y;
  // The handle's share of the track is the view's share of the content: 300 of 1000 gives 90
  // units, but at least 60. A positive `way` also means that Content() is not null below.
  const float handle = std::max(60.f, view * view / (view + way));
  const float done = std::clamp(Content()->AnchoredPosition().y / way, 0.f, 1.f);
  Rectangle area{placement.area.Right() + 8 * unit, placement.area.y, 12 * unit, placement.area.height};
  const Rectangle border{8, 8, 8, 8};
  const Color color{1, 1, 1, placement.alpha};
  renderer.DrawSliced("GUI/Pictures/Bars/ScrollTrack", area, border, 0.75f * unit, color);
  area.y += (view - handle) * (1 - done) * unit;
  area.height = handle * unit;
  renderer.DrawSliced("GUI/Pictures/Bars/ScrollHandle", area, border, 0.75f * unit, color);
}

Vector2 ScrollView::Farthest() const {
  const LayoutRect* content = Content();
  if (!content) return {};
  const Vector2 view = Rect().Size();
  return {-std::max(0.f, content->Size().x - view.x), std::max(0.f, content->Size().y - view.y)};
}

Vector2 ScrollView::Between(Vector2 place) const {
  const Vector2 end = Farthest();
  return {std::clamp(place.x, end.x, 0.f), std::clamp(place.y, 0.f, end.y)};
}

void ScrollView::Reset() {
  Catch();
  LetGo();
  if (LayoutRect* content = Content()) content->SetAnchoredPosition({});
}

void ScrollView::Catch() {
  held = true;
  speed = pulled = {};
  journey = {};
}

void ScrollView::Move(Vector2 way) {
  LayoutRect* content = Content();
  if (!content) return;
  if (!horizontal) way.x = 0;
  if (!vertical) way.y = 0;
  // Collects the full way before it is damped, so the speed follows the drag itself.
  pulled = pulled + way;
  const Vector2 place = content->AnchoredPosition();
  // At the beginning, a drag of -50 in y moves the content by only -20.
  if (Between(place + way) != place + way) way = way * pullBeyondEnd;
  content->SetAnchoredPosition(place + way);
}

// Keeps `speed`, from which Update() continues the throw.
void ScrollView::LetGo() { held = false; }

void ScrollView::Turn(float notches) {
  LayoutRect* content = Content();
  if (!content) return;
  journey = {};
  const Vector2 way = vertical ? Vector2{0, -notches * notchWay} : Vector2{notches * notchWay, 0};
  content->SetAnchoredPosition(Between(content->AnchoredPosition() + way));
}

// A journey divides by its duration, so 0 is refused. The handle ends the journey if the element
// is destroyed on the way.
void ScrollView::ScrollTo(const LayoutRect& element, float duration, float offset) {
  const LayoutRect* content = Content();
  if (!content || duration <= 0) return;
  speed = {};
  journey = {const_cast<LayoutRect&>(element), content->AnchoredPosition(), offset, duration, 0};
}

// Returns the content's position at the end of the journey to this element.
Vector2 ScrollView::PlaceOf(const LayoutRect& element) const {
  // Content and element move together, so their difference stays the same while scrolling, and
  // Update() can ask again in each frame and follow a changed layout.
  const Vector2 start = Content()->Object().LocalPosition().Flat();
  Vector2 way = start - Object().ToLocal(element.Object().Position()).Flat();
  // Without an offset, the pivot is corrected to the element's upper left corner. Otherwise the
  // pivot itself is placed: an offset of 0.3 in a view 300 high leaves it 90 units below the top.
  if (journey.offset == 0) {
    way.x += element.Size().x * element.Pivot().x;
    way.y -= element.Size().y * (1 - element.Pivot().y);
  }
  const Vector2 before = Rect().Size() * journey.offset;
  return Between({horizontal ? way.x + before.x : 0, vertical ? way.y - before.y : 0});
}

void ScrollView::Update(float delta) {
  LayoutRect* content = Content();
  if (!content || delta <= 0) return;
  if (const LayoutRect* element = journey.element.Get()) {
    journey.time += delta;
    const float share = std::min(1.f, journey.time / journey.duration);
    content->SetAnchoredPosition(Lerp(journey.start, PlaceOf(*element), share));
    if (share >= 1) journey = {};
    return;
  }
  if (held) {
    // Averages with the previous speed, which evens out jerky input. If the player pauses before
    // releasing, the speed halves in each frame and little throw remains.
    speed = Lerp(speed, pulled * (1 / delta), 0.5f);
    pulled = {};
    return;
  }
  const Vector2 place = content->AnchoredPosition();
  const Vector2 inside = Between(place);
  // Beyond an end, the throw stops and the spring takes over. The share is limited to 1, so that a
  // long frame can't overshoot, and the last half unit is skipped because Lerp alone would only
  // creep closer.
  if (inside != place) {
    speed = {};
    const Vector2 next = Lerp(place, inside, std::min(1.f, delta * springing));
    content->SetAnchoredPosition((inside - next).Length() < 0.5f ? inside : next);
  } else if (speed.Length() > 10) {
    content->SetAnchoredPosition(place + speed * delta);
    speed = speed * std::exp(-slowing * delta);
  }
}

void ResetScrollViewOnActivate::Enabled() {
  if (auto* list = Object().Get<ScrollView>()) list->Reset();
}

void ScrollToEntry::Describe(Members& m) {
  Bind(m, "entry", entry);
  m("by", by);
  Bind(m, "duration", duration);
  m("offset", offset);
}

void ScrollToEntry::Update(float) {
  if (!waits) return;
  auto* list = Object().FindAbove<ScrollView>();
  LayoutRect* content = list ? list->Content() : nullptr;
  if (!content || content->Size() == Vector2()) return;
  const auto holders = content->Object().FindAll<ContextHolder>(false);
  if (holders.empty()) return;
  // Cleared before the search, so there is one attempt, found or not, and the player can scroll
  // freely afterwards. Changed() may set it again.
  waits = false;
  for (const ContextHolder* holder : holders) {
    const Bindable* member = holder->GetContext() ? holder->GetContext()->Find(by) : nullptr;
    if (member && TextOf(member->Read()) == TextOf(entry))
      return list->ScrollTo(*LayoutRect::Find(holder->Object()), duration, offset);
  }
}
