/*
 * Shows, updates and feeds input to one canvas, whose objects it holds by handles because they may
 * vanish during a call. One flag gates both frames and input, and each change of it restarts the
 * age by which input meant for others is recognized.
 */
#include "architecture/CanvasFacade.h"

CanvasFacadeBase::CanvasFacadeBase(SceneObject& canvasRoot, Canvas& wrapped, CanvasMV& viewModel)
    : root(canvasRoot), canvas(wrapped), model(viewModel) {
  viewModel.OnWrapped();  // may add readers
  for (IInputReader* reader : canvasRoot.FindAll<IInputReader>()) readers.emplace_back(*reader);
}

void CanvasFacadeBase::SetEnabled(bool wanted) {
  if (enabled == wanted || !root) return;
  enabled = wanted;
  age = 0;
  canvas->enabled = enabled;
  if (enabled) canvas->BringToFront();
  root->SetActive(enabled);
}

void CanvasFacadeBase::SetParent(SceneObject& parent) {
  if (root) root->SetParent(parent);
}

void CanvasFacadeBase::SetSortingOrder(int32_t order) {
  if (canvas) canvas->sortingOrder = order;
}

void CanvasFacadeBase::Update(float deltaTime) {
  age += deltaTime;
  if (enabled && model) model->ModelUpdate(deltaTime);
}

void CanvasFacadeBase::UpdateInput(IInputState& input) {
  if (!enabled) return;
  // A reader or control may delete this facade, so the life flag is held locally and tested before
  // `enabled`, which can't be read after that.
  const std::shared_ptr<bool> life = Life();
  for (size_t i = 0; i < readers.size(); ++i) {
    if (IInputReader* reader = readers[i].Get()) reader->UpdateInput(input);
    if (!*life || !enabled) return;
  }
  Touch touch = input.touch;
  if (!input.isTouched) touch.phase = TouchPhase::Canceled;
  if (input.IsMeantForOthersThan(age) && !input.isConsumed && canvas && canvas->HitAt(touch.position))
    input.SetAsLate();
  // Taken before the touch is handled, since handling may hide or destroy the element.
  const Handle<Element> pressed = canvas ? canvas->PressedElement() : nullptr;
  if (canvas && canvas->HandleTouch(touch, input.isConsumed)) input.SetAsConsumed();
  const bool hasHidden = pressed.Life() && (!pressed || !pressed->IsActive());
  if (touch.phase == TouchPhase::Ended && (!*life || !enabled || hasHidden)) input.SetAsClosing();
}

void CanvasFacadeBase::Destroy() {
  // Cleared first, so that UpdateInput stops if a reader destroys the canvas.
  enabled = false;
  if (root) root->Destroy();
}
