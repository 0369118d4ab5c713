#pragma once
#include <cstdint>
#include <vector>

#include "architecture/CanvasMV.h"
#include "architecture/InputState.h"
#include "engine/Canvas.h"
#include "engine/Scene.h"

// A canvas in the hands of its manager, which updates it and passes it the input of each frame. The canvas goes with
// it. A canvas may close or destroy itself in any of these calls.
class CanvasFacadeBase : public Held {
 public:
  // `canvasRoot` is the object around the instantiated template.
  CanvasFacadeBase(SceneObject& canvasRoot, Canvas& wrapped, CanvasMV& viewModel);
  ~CanvasFacadeBase() override { Destroy(); }

  bool IsEnabled() const { return enabled; }
  // Enabled again, it stands in front of its equals.
  void SetEnabled(bool wanted);
  void SetParent(SceneObject& parent);
  int32_t SortingOrder() const { return canvas ? canvas->sortingOrder : 0; }
  void SetSortingOrder(int32_t order);

  void Update(float deltaTime);
  // Key watchers and other readers first, then the controls.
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

// For families of canvases that share a base: popups.
template <class T, class U>
class CanvasFacadeDerived final : public CanvasFacade<T> {
 public:
  CanvasFacadeDerived(SceneObject& canvasRoot, Canvas& wrapped, U& viewModel)
      : CanvasFacade<T>(canvasRoot, wrapped, viewModel), canvasDerivedMV(viewModel) {}
  const Handle<U> canvasDerivedMV;
};
