#pragma once
#include <string>

class SceneObject;
class VehicleSection;

// Knows how engines look at each level. Levels without a look of their own use the last one.
class ITrainSectionProvider {
 public:
  virtual ~ITrainSectionProvider() = default;
  // Adds an engine below `parent`. Returns nullptr when its template can't be used.
  virtual VehicleSection* GetEngineAttachment(int engineLevel, SceneObject& parent) = 0;
  // The engine's picture for screens, and the mask of the part that takes the colour of the cargo.
  virtual std::string GetEngineSprite(int engineLevel) const = 0;
  std::string GetEngineSpriteMask(int engineLevel) const { return GetEngineSprite(engineLevel) + "_Tint"; }
};
