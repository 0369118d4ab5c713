#pragma once
#include <memory>
#include <string_view>

#include "architecture/CanvasFacade.h"
#include "base/Names.h"

// Builds canvases from the templates in "GUI/Canvas Prefabs/". A template has the name of its view model unless a path
// is given. Returns nullptr and logs the reason when there is no usable template.
class CanvasFactory {
 public:
  template <class T>
  static std::unique_ptr<CanvasFacade<T>> Build(SceneObject& root, std::string_view path = {},
                                                ScreenSpaceType type = ScreenSpaceType::Overlay) {
    const Built built = Instantiate(root, NameOf<T>(), path.empty() ? NameOf<T>() : path, type);
    T* viewModel = built.root ? built.root->Find<T>() : nullptr;
    if (!viewModel) return Reject(built, NameOf<T>()), nullptr;
    return std::make_unique<CanvasFacade<T>>(*built.root, *built.canvas, *viewModel);
  }
  template <class T>
  static std::unique_ptr<CanvasFacade<T>> Build(SceneObject& root, ScreenSpaceType type) {
    return Build<T>(root, {}, type);
  }
  template <class T, class U>
  static std::unique_ptr<CanvasFacadeDerived<T, U>> Build(SceneObject& root, std::string_view path = {}) {
    const Built built = Instantiate(root, NameOf<T>(), path.empty() ? NameOf<U>() : path, ScreenSpaceType::Overlay);
    U* viewModel = built.root ? built.root->Find<U>() : nullptr;
    if (!viewModel) return Reject(built, NameOf<U>()), nullptr;
    return std::make_unique<CanvasFacadeDerived<T, U>>(*built.root, *built.canvas, *viewModel);
  }

 private:
  struct Built {
    SceneObject* root = nullptr;
    Canvas* canvas = nullptr;
  };
  static Built Instantiate(SceneObject& root, std::string_view typeName, std::string_view path, ScreenSpaceType type);
  static void Reject(const Built& built, std::string_view missing);
};
