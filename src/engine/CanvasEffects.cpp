#include "engine/CanvasEffects.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Scene.h"

namespace {

constexpr float popTime = 0.16f;
constexpr float longestPopStep = popTime / 4;  // a slow first frame must not end the opening before the first layout
constexpr float leastMargin = 20;              // canvas units between a window and the lower edge of the screen
constexpr float pulseTime = 0.35f;
constexpr float pulseZoom = 0.18f;

}  // namespace

// The window is drawn once before Enabled() is called for the first time.
void PopIn::Created() {
  place = Rect().AnchoredPosition();
  Enabled();
  Keep(Rect().SizeChanged.Add([this] { HoldUpperEdge(); }));
}

void PopIn::Enabled() {
  time = 0;
  Rect().SetAnchoredPosition(place);
  Rect().zoom = 0.9f;
  Rect().alpha = 0.4f;
}

void PopIn::Disabled() {
  time = popTime;
  Rect().zoom = Rect().alpha = 1;
}

void PopIn::Update(float delta) {
  if (time >= popTime) return;
  time = std::min(popTime, time + std::min(delta, longestPopStep));
  const float left = 1 - time / popTime;
  Rect().zoom = 1 - 0.1f * left * left;
  Rect().alpha = 1 - 0.6f * left * left;
}

void PopIn::HoldUpperEdge() {
  const float growth = Rect().Size().y - std::exchange(height, Rect().Size().y);
  const LayoutRect* screen = Rect().Parent();
  if (time < popTime || !screen) return;
  const Vector2 position = Rect().AnchoredPosition();
  const float pivot = Rect().Pivot().y;
  const float lowest = leastMargin + height * pivot - screen->Size().y * Rect().AnchorMin().y;
  Rect().SetAnchoredPosition({position.x, std::max(position.y - growth * (1 - pivot), std::min(lowest, place.y))});
}

void Pulse::Describe(Members& m) { Bind(m, "on", on); }

void Pulse::Changed() {
  if (on) time = 0;
}

void Pulse::Disabled() {
  time = -1;
  Rect().zoom = 1;
}

void Pulse::Update(float delta) {
  if (time < 0) return;
  time += delta;
  const float share = std::min(1.f, time / pulseTime);
  Rect().zoom = 1 + pulseZoom * std::sin(share * std::numbers::pi_v<float>) * (1 - share / 2);
  if (share >= 1) Disabled();
}

void LayoutRectDimensionSetter::Describe(Members& m) {
  m("dimension", dimension);
  Bind(m, "value", value);
  m("source", source);
  m("sourceDimension", sourceDimension);
}

void LayoutRectDimensionSetter::Created() {
  if (source)
    Keep(source->SizeChanged.Add([this] { Rect().SetDimension(dimension, source->Dimension(sourceDimension)); }));
}

void LayoutRectDimensionSetter::Changed() {
  if (!source) Rect().SetDimension(dimension, value);
}

void LayoutRectAfterFrameCountSetter::Describe(Members& m) {
  m("source", source);
  m("frameCount", frameCount);
  m("invertY", invertY);
}

void LayoutRectAfterFrameCountSetter::Enabled() {
  if (source) Run(Copy());
}

Routine LayoutRectAfterFrameCountSetter::Copy() {
  const Handle<LayoutRect> from = *source;
  for (int i = 0; i < frameCount; ++i) co_await Wait{};
  if (!from) co_return;
  LayoutRect& rect = Rect();
  const Vector2 position = from->AnchoredPosition();
  rect.SetAnchors(from->AnchorMin(), from->AnchorMax());
  rect.SetSizeDelta(from->SizeDelta());
  rect.SetAnchoredPosition({position.x, invertY ? -position.y : position.y});
}
