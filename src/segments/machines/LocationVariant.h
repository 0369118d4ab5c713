#pragma once
#include <string>
#include <string_view>

#include "states/Enumerations.h"

class Scene;

// At an event's location many templates have a variant of their own; without it they look as everywhere.
std::string VariantFor(LocationType locationType, Scene& scene, std::string_view path, std::string_view eventPath);
// The variant's name ends in "_Fruit".
inline std::string VariantFor(LocationType locationType, Scene& scene, std::string_view path) {
  return VariantFor(locationType, scene, path, std::string(path).append("_Fruit"));
}
