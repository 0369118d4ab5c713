#pragma once
#include <cstdint>
#include <vector>

#include "architecture/CanvasMV.h"
#include "architecture/InputState.h"
#include "engine/Canvas.h"
#include "engine/Scene.h"

// Owns a canvas for its manager, which calls Update and UpdateInput once a frame. The canvas is destroyed with its
// facade. A canvas may close or destroy itself in any of these calls.
class CanvasFacadeBase : public Held {
 public:
  // `canvasRoot` is the object around the instantiated template.
  CanvasFacadeBase(SceneObject& canvasRoot, Canvas& wrapped, CanvasMV& viewModel);
  ~CanvasFacadeBase() override { Destroy(); }

  bool IsEnabled() const { return enabled; }
  // Shows or hides the canvas. A canvas that is shown again moves in front of the others with the same sorting order.
  void SetEnabled(bool wanted);
  void SetParent(SceneObject& parent);
  int32_t SortingOrder() const { return canvas ? canvas->sortingOrder : 0; }
  void SetSortingOrder(int32_t order);

  void Update(float deltaTime);
  // Passes the input to the canvas's input readers, such as key watchers, and then to its controls.
  void UpdateInput(IInputState& input);
  void Destroy();

  Canvas* GetCanvas() const { return canvas.Get(); }

 private:
  Handle<SceneObject> root;
  Handle<Canvas> canvas;
  Handle<CanvasMV> model;
  std::vector<Handle<IInputReader>> readers;
  bool enabled = true;
  float age = 0;  // seconds since it was enabled
};
using ICanvasFacade = CanvasFacadeBase;

template <class T>
class CanvasFacade : public CanvasFacadeBase {
 public:
  CanvasFacade(SceneObject& canvasRoot, Canvas& wrapped, T& viewModel)
      : CanvasFacadeBase(canvasRoot, wrapped, viewModel), canvasMV(viewModel) {}
  const Handle<T> canvasMV;
};

// For canvases whose view models share a base class T, such as popups.
template <class T, class U>
class CanvasFacadeDerived final : public CanvasFacade<T> {
 public:
  CanvasFacadeDerived(SceneObject& canvasRoot, Canvas& wrapped, U& viewModel)
      : CanvasFacade<T>(canvasRoot, wrapped, viewModel), canvasDerivedMV(viewModel) {}
  const Handle<U> canvasDerivedMV;
};
