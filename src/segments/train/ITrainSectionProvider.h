#pragma once
#include <string>

class SceneObject;
class VehicleSection;

// Knows how engines look, by their level. The last one there is stands for levels that have none.
class ITrainSectionProvider {
 public:
  virtual ~ITrainSectionProvider() = default;
  // Below the parent. None, with an error line, when it can't be made.
  virtual VehicleSection* GetEngineAttachment(int engineLevel, SceneObject& parent) = 0;
  // For screens: the picture, and the part of it that takes the colour of the cargo.
  virtual std::string GetEngineSprite(int engineLevel) const = 0;
  std::string GetEngineSpriteMask(int engineLevel) const { return GetEngineSprite(engineLevel) + "_Tint"; }
};
