#pragma once
#include "engine/Geometry.h"
#include "states/Enumerations.h"

class CargoMono;
class IConveyorManager;
class SceneObject;

// Runs a belt on the playfield: moves its cargo at the speed of the model, and adds new cargo. Each injection makes a
// new manager.
class IConveyorViewManager {
 public:
  virtual ~IConveyorViewManager() = default;
  virtual void Initialize(SceneObject& root, Vector3 localPosition, IConveyorManager& model) = 0;
  // Called once a frame.
  virtual void Update(float deltaTime) = 0;
  // Returns the first cargo from the belt's entry that lies on the belt or, with `dragged`, that is being carried away.
  // Returns nullptr when there is no such cargo.
  virtual CargoMono* GetCargo(CargoType cargoType, bool dragged) const = 0;
  virtual CargoMono* GetCargo(bool dragged) const = 0;
};
