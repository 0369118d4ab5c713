/*
 * Fits a tree of layout rectangles to the screen, keeps it bound and arranged, draws it and hands
 * touches to its elements. Refresh() binds new objects first, then updates texts, and arranges
 * last, since the earlier steps can change what has to be laid out. A touch that hits an element
 * is held from Press() through Drag() to Release(), and a scroll view above that element may take
 * it over on the way.
 */
#include "engine/Canvas.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/ITexts.h"
#include "engine/LayoutGroups.h"
#include "engine/LayoutRect.h"
#include "engine/Renderer.h"
#include "engine/Scene.h"
#include "engine/ScrollView.h"

namespace {

constexpr float dragThreshold = 18;  // units; a touch that moves farther drags a list and is no click

}  // namespace

void Canvas::Describe(Members& m) {
  m("space", space);
  m("sortingOrder", sortingOrder);
  m("enabled", enabled);
}

void Canvas::Created() {
  BringToFront();
  FitToScreen();
  Keep(texts->Changed.Add([this] { languageChanged = true; }));
}

// The counter is shared by all canvases, so the latest caller is drawn last among those of equal
// space and sorting order.
void Canvas::BringToFront() {
  static uint32_t turns = 0;
  turn = ++turns;
}

BindingServices Canvas::Services() const { return {texts.Get(), sprites.Get(), &GetScene().GetTemplates()}; }

// Kept as a handle, because the object may be destroyed before the next Refresh() gets to it.
void Canvas::BindLater(LayoutRect& rect) { unbound.emplace_back(rect); }

bool Canvas::IsShown() const { return enabled && IsActive(); }

// ---- Layout

void Canvas::FitToScreen() {
  const Rectangle safe = input->SafeArea();
  if (screen == input->screen && safeArea == safe) return;
  // Stored even when the window is minimized, so that coming back to the former size counts as a
  // change and fits the canvas again.
  screen = input->screen;
  safeArea = safe;
  if (screen.x <= 0 || screen.y <= 0) return;  // minimized
  // The smaller ratio wins, so that both the reference height and the least width fit into the
  // safe area: of 1.5 and 1.2, 1.2 is taken.
  scaleFactor = std::min(safe.height / referenceHeight, safe.width / leastWidth);
  Object().SetPosition({screen.x / 2, screen.y / 2, 0});
  // The parent's scale is divided out to make the world scale equal scaleFactor: under a parent
  // scaled by 2, a factor of 3 gives a local scale of 1.5. A parent scaled to 0 would divide by
  // zero.
  const Vector2 above = Object().Parent() ? Object().Parent()->WorldScale() : Vector2{1, 1};
  if (above.x != 0 && above.y != 0) Object().SetScale({scaleFactor / above.x, scaleFactor / above.y});
  Rect().MarkDirty();
}

void Canvas::Refresh() {
  // Binding may make new objects, which must be bound as well.
  while (!unbound.empty())
    for (const Handle<LayoutRect>& handle : std::exchange(unbound, {}))
      if (LayoutRect* rect = handle.Get(); rect && rect->awaitsBinding) rect->BindTree();
  if (std::exchange(languageChanged, false)) Rect().RefreshTextsOfTree();

  FitToScreen();
  if (screen.x <= 0 || screen.y <= 0) return;
  for (LayoutGroup* group : groups)
    if (group->ChildrenChanged()) group->Rect().MarkDirty();
  // The flag is cleared before arranging, so a mark set during the layout is kept for the next
  // Refresh().
  if (!std::exchange(dirty, false)) return;
  LayoutRect& root = Rect();
  root.pivot = {0.5f, 0.5f};
  // Pixels become units: 1920 x 1080 at a factor of 1.5 gives 1280 x 720.
  const Vector2 size = screen * (1 / scaleFactor);
  const bool resized = root.size != size;
  root.size = size;
  root.ArrangeChildren();
  // Dispatched last, so that listeners find the children already arranged.
  if (resized) root.SizeChanged.Dispatch();
}

void Canvas::RefreshAll(Scene& scene) {
  const auto& canvases = scene.Listed<Canvas>();
  // Goes by index and reads the size each time, because binding may create objects, and a new
  // canvas could make the list grow.
  for (size_t i = 0; i < canvases.size(); ++i) {
    auto& canvas = static_cast<Canvas&>(*canvases[i]);
    if (canvas.IsShown()) Guarded("Canvas", [&canvas] { canvas.Refresh(); });
  }
}

// ---- Drawing

void Canvas::Draw(IRenderer& renderer) {
  if (screen.x > 0 && screen.y > 0) Rect().DrawCanvas(renderer);
}

void Canvas::DrawAll(Scene& scene, IRenderer& renderer) {
  // Camera canvases lie behind all others; then the sorting order decides, then the turn.
  const auto isBehind = [](const Canvas* a, const Canvas* b) {
    if (a->space != b->space) return a->space == ScreenSpaceType::Camera;
    return a->sortingOrder != b->sortingOrder ? a->sortingOrder < b->sortingOrder : a->turn < b->turn;
  };
  static std::vector<Canvas*> shown;  // keeps its memory from frame to frame
  shown.clear();
  for (Component* component : scene.Listed<Canvas>())
    if (auto* canvas = static_cast<Canvas*>(component); canvas->IsShown())
      shown.insert(std::upper_bound(shown.begin(), shown.end(), canvas, isBehind), canvas);
  for (Canvas* canvas : shown) canvas->Draw(renderer);
}

// ---- Touches

Element* Canvas::HitAt(Vector2 pixels) { return Rect().HitCanvas(pixels); }

// Returns true when this canvas claims the touch; `taken` means that something else already has
// it. A held touch stays with the canvas even when the finger leaves its elements.
bool Canvas::HandleTouch(const Touch& touch, bool taken) {
  const bool began = touch.phase == TouchPhase::Began;
  const bool untouched = touch.phase == TouchPhase::Canceled;
  if (holds) {
    // A fast finger is first seen to move when it is lifted.
    if (!began && !untouched && !taken) Drag(touch.position);
    // A new touch during a hold ends the old one without a click and then goes on below as a fresh
    // press.
    if (began || untouched || touch.phase == TouchPhase::Ended)
      Release(touch.position, taken || touch.phase != TouchPhase::Ended);
    if (!began) return !untouched;
  }
  if (taken) return false;
  // Without a hold, a canceled touch only carries the mouse wheel.
  if (untouched) return Turn(touch.position, input->wheel);
  return began ? Press(touch.position) : HitAt(touch.position) != nullptr;
}

bool Canvas::Press(Vector2 position) {
  Element* hit = HitAt(position);
  if (!hit) return false;
  pressed = *hit;
  scrolled = hit->Object().FindAbove<ScrollView>();
  holds = true;
  dragged = false;
  // The state is complete before Pressed() runs the element's own code.
  pressedAt = lastPosition = position;
  if (ScrollView* list = scrolled.Get()) list->Catch();
  hit->Pressed(position);
  return true;
}

void Canvas::Drag(Vector2 position) {
  ScrollView* list = scrolled.Get();
  // The threshold is in units and the positions are in pixels: at a factor of 2, the finger must
  // move more than 36 pixels. Without a scroll view no drag starts, and the control stays pressed.
  if (list && !dragged && (position - pressedAt).Length() > dragThreshold * scaleFactor) {
    dragged = true;
    if (Element* control = pressed.Get()) control->Released(false);
  }
  // Moves by the last step only, not by the whole way since the press: at a factor of 1, going 10
  // and then 30 pixels from the start moves the list by 20.
  if (list && dragged) list->Move((position - lastPosition) * (1 / scaleFactor));
  lastPosition = position;
}

// It is a click only if the finger is lifted over the same, still active element. After a drag the
// control is left alone, as Drag() has already released it.
void Canvas::Release(Vector2 position, bool taken) {
  holds = false;
  if (ScrollView* list = scrolled.Get(); list) list->LetGo();
  Element* control = pressed.Get();
  pressed = nullptr;
  if (control && !dragged) control->Released(!taken && control->IsActive() && HitAt(position) == control);
}

// Any element under the pointer claims the wheel, even one without a scroll view above it.
bool Canvas::Turn(Vector2 position, float wheel) {
  Element* hit = wheel == 0 ? nullptr : HitAt(position);
  if (!hit) return false;
  if (auto* list = hit->Object().FindAbove<ScrollView>()) list->Turn(wheel);
  return true;
}
