#pragma once
#include <string>
#include <string_view>

#include "states/Enumerations.h"

class Scene;

// Returns the path of the template for a type of location: `eventPath` at an event's location, if there is such a
// template, and `path` otherwise.
std::string VariantFor(LocationType locationType, Scene& scene, std::string_view path, std::string_view eventPath);
// The event's variant has the same path with "_Fruit" at its end.
inline std::string VariantFor(LocationType locationType, Scene& scene, std::string_view path) {
  return VariantFor(locationType, scene, path, std::string(path).append("_Fruit"));
}
