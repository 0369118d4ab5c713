/*
 * Builds the playfield's canvases below its own scene object and hands them each input signal,
 * front to back. Created() connects the signals, and AddOverlay() fills the list that
 * UpdateInput() walks. While the object is inactive, only popups are updated.
 */
#include "gui/GUIManagerView.h"

void GUIManagerView::Created() {
  overlaysRoot = Object().CreateChild("Overlays Root");
  screens->Initialize(Object());
  blocker = CanvasFactory::Build<OverlayBlockerMV>(Object());
  Keep(overlayCreated->Add([this](const std::shared_ptr<ICanvasFacade>& overlay) { AddOverlay(overlay); }));
  Keep(setViewsActive->Add([this](bool active) { Object().SetActive(active); }));
  Keep(newInput->Add([this](IInputState& input) { UpdateInput(input); }));
  if (blocker) Keep(blockerChanged->Add([this](bool on) { blocker->canvasMV->active = on; }));
}

void GUIManagerView::AddOverlay(const std::shared_ptr<ICanvasFacade>& overlay) {
  overlay->SetParent(*overlaysRoot);
  overlays.push_back(overlay);
}

void GUIManagerView::UpdateInput(IInputState& input) {
  // Initialize() leaves the HUD hidden, so the first input shows it.
  if (!std::exchange(isRunning, true)) screens->SetEnabled(true);
  const bool isActive = Object().IsActive();
  popups->UpdatePlatformInput(input);
  if (isActive) screens->UpdateCovers(input);
  popups->UpdateInput(input);
  if (!isActive) return;
  screens->UpdateInput(input);
  // An update may add an overlay and reallocate the vector, hence the index and the copied
  // pointer.
  for (size_t i = 0; i < overlays.size(); ++i) {
    const std::shared_ptr<ICanvasFacade> overlay = overlays[i];
    overlay->Update(input.deltaTime);
    overlay->UpdateInput(input);
  }
  if (!blocker) return;
  blocker->Update(input.deltaTime);
  blocker->UpdateInput(input);
}
