#pragma once
#include "engine/Geometry.h"
#include "states/Enumerations.h"

class CargoMono;
class IConveyorManager;
class SceneObject;

// The belt on the playfield: moves its cargo in the rhythm of the model, and lets new cargo come. Each injection makes
// a new one.
class IConveyorViewManager {
 public:
  virtual ~IConveyorViewManager() = default;
  virtual void Initialize(SceneObject& root, Vector3 localPosition, IConveyorManager& model) = 0;
  // Once a frame.
  virtual void Update(float deltaTime) = 0;
  // The first one, from the belt's entry, that lies there or is being carried away.
  virtual CargoMono* GetCargo(CargoType cargoType, bool dragged) const = 0;
  virtual CargoMono* GetCargo(bool dragged) const = 0;
};
