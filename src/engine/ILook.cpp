/*
 * Changes an object's picture or alpha through whichever suitable component is found first; an
 * object without one stays as it is, without notice.
 */
#include "engine/ILook.h"

#include "engine/Controls.h"
#include "engine/Scene.h"

void SetPicture(SceneObject& object, std::string_view path) {
  if (auto* look = object.Get<ILook>())
    look->SetPicture(path);
  else if (auto* image = object.Get<Image>())
    image->picture = path;
}

void SetAlpha(SceneObject& object, float alpha) {
  if (auto* rect = LayoutRect::Find(object))
    rect->alpha = alpha;
  else if (auto* look = object.Get<ILook>())
    look->SetAlpha(alpha);
}
