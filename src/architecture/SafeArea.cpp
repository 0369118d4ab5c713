#include "architecture/SafeArea.h"

#include <cmath>

SafeAreaManager& SafeAreaManager::Of(Scene& scene) {
  for (Component* known : scene.Listed<SafeAreaManager>())
    if (!known->IsGone()) return static_cast<SafeAreaManager&>(*known);
  return scene.Root().CreateChild("SafeAreaManager").Add<SafeAreaManager>();
}

const Rectangle& SafeAreaManager::SafeArea() {
  if (cachedSafeArea == Rectangle()) Compute();
  return cachedSafeArea;
}

// Canvases are laid out anew when the phone is turned or the window is resized.
void SafeAreaManager::Update(float) {
  if (input->screen != lastScreen || input->SafeArea() != lastArea) Compute();
}

void SafeAreaManager::Compute() {
  if (input->screen.x <= 0 || input->screen.y <= 0) return;  // minimized
  lastScreen = input->screen;
  lastArea = cachedSafeArea = input->SafeArea();
  OnSafeAreaChange.Dispatch();
  Canvas::RefreshAll(GetScene());
}

void SafeAreaBase::Describe(Members& m) {
  m("isUsingCanvasScaler", isUsingCanvasScaler);
  m("autoRefresh", autoRefresh);
  m("modifyTop", modifyTop);
  m("modifyBottom", modifyBottom);
  m("modifyLeft", modifyLeft);
  m("modifyRight", modifyRight);
}

void SafeAreaBase::Created() {
  TakeBase();
  if (!autoRefresh) Adjust();
}

void SafeAreaBase::Enabled() {
  if (autoRefresh) {
    changes = SafeAreaManager::Of(GetScene()).OnSafeAreaChange.Add([this] { Adjust(); });
    Adjust();
  }
  if (isUsingCanvasScaler) Run(CheckScale());
}

void SafeAreaBase::Adjust() {
  const Rectangle& current = SafeAreaManager::Of(GetScene()).SafeArea();
  if (safeArea == current) return;
  safeArea = current;
  ForceAdjust();
}

// Waits a frame, because the canvas only knows its scale after its first layout.
Routine SafeAreaBase::CheckScale() {
  co_await Wait{};
  const Canvas* canvas = LayoutRect::Of(Object()).GetCanvas();
  if (!canvas || canvas->ScaleFactor() <= 0 || std::abs(lastScaleFactor - canvas->ScaleFactor()) <= 0.1f) co_return;
  lastScaleFactor = canvas->ScaleFactor();
  scaleFactor = 1 / lastScaleFactor;
  ForceAdjust();
}

SafeAreaBase::Insets SafeAreaBase::GetInsets() const {
  const Vector2 screen = SafeAreaManager::Of(GetScene()).Screen();
  return {modifyLeft ? safeArea.x * scaleFactor : 0, modifyRight ? (screen.x - safeArea.Right()) * scaleFactor : 0,
          modifyTop ? (screen.y - safeArea.Top()) * scaleFactor : 0, modifyBottom ? safeArea.y * scaleFactor : 0};
}

void SafeAreaLayoutGroup::TakeBase() {
  layout = Object().Get<LayoutGroup>();
  if (layout) baseOffsetValue = layout->GetPadding();
}

void SafeAreaLayoutGroup::ForceAdjust() {
  if (!layout) return;
  const Insets insets = GetInsets();
  Padding padding = layout->GetPadding();
  if (modifyLeft) padding.left = baseOffsetValue.left + int(insets.left);
  if (modifyRight) padding.right = baseOffsetValue.right + int(insets.right);
  if (modifyTop) padding.top = baseOffsetValue.top + int(insets.top);
  if (modifyBottom) padding.bottom = baseOffsetValue.bottom + int(insets.bottom);
  layout->SetPadding(padding);
}

void SafeAreaScaleLayoutRect::TakeBase() {
  const LayoutRect& rect = LayoutRect::Of(Object());
  baseSizeDelta = rect.SizeDelta();
  baseAnchoredPosition = rect.AnchoredPosition();
}

void SafeAreaScaleLayoutRect::ForceAdjust() {
  LayoutRect& rect = LayoutRect::Of(Object());
  const Insets insets = GetInsets();
  const Vector2 pivot = rect.Pivot();
  rect.SetSizeDelta(baseSizeDelta - Vector2{insets.left + insets.right, insets.top + insets.bottom});
  rect.SetAnchoredPosition(baseAnchoredPosition +
                           Vector2{pivot.x * (insets.left - insets.right), pivot.y * (insets.bottom - insets.top)});
}
