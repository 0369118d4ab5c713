/*
 * Builds a canvas in two stages: Instantiate puts a template under a new child of the root and
 * finds its Canvas, then Build looks there for the view model. If either is missing, Reject logs
 * it and destroys the child.
 */
#include "architecture/CanvasFactory.h"

#include "base/Log.h"
#include "engine/Templates.h"

CanvasFactory::Built CanvasFactory::Instantiate(SceneObject& root, std::string_view typeName, std::string_view path,
                                                ScreenSpaceType type) {
  const std::string location = "GUI/Canvas Prefabs/" + std::string(path);
  Scene& scene = root.GetScene();
  if (!scene.GetTemplates().Load(location)) {
    LogError("CanvasBuilder: Unable to load prefab for canvas type: " + std::string(path));
    return {};
  }
  SceneObject& space = root.CreateChild("Canvas Space (" + std::string(typeName) + ")");
  space.layer = Layer::UI;
  scene.Instantiate(location, space);
  auto* canvas = space.Find<Canvas>();
  if (!canvas) {
    Reject({&space, nullptr}, NameOf<Canvas>());
    return {};
  }
  // Overlay, the default, leaves the space that the template has set.
  if (type == ScreenSpaceType::Camera) canvas->space = type;
  canvas->Object().SetActive(true);
  canvas->enabled = true;
  return {&space, canvas};
}

void CanvasFactory::Reject(const Built& built, std::string_view missing) {
  // An empty result means that Instantiate has already logged the reason.
  if (!built.root) return;
  const auto& children = built.root->Children();
  LogError("CanvasBuilder: There is no " + std::string(missing) + " in " +
           (children.empty() ? built.root->name : children.front()->name));
  built.root->Destroy();
}
