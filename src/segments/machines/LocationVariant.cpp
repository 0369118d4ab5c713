/*
 * Picks the event's template only when the location is an event and that template loads; other
 * locations skip the load.
 */
#include "segments/machines/LocationVariant.h"

#include "engine/Scene.h"
#include "engine/Templates.h"

std::string VariantFor(LocationType locationType, Scene& scene, std::string_view path, std::string_view eventPath) {
  const bool hasOwn = locationType == LocationType::Event && scene.GetTemplates().Load(eventPath);
  return std::string(hasOwn ? eventPath : path);
}
