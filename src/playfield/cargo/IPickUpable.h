#pragma once
#include "engine/Geometry.h"

// By finger; by a machine that lifts it; by one that moves it without taking it out of its place.
enum class PickUpType { Player, Crane, AutomatedNonWithdraw };

// What can be picked up and carried. It can be gone at any time: whoever remembers one keeps a Handle<IPickUpable>.
class IPickUpable {
 public:
  virtual ~IPickUpable() = default;
  virtual Vector2 Position() const = 0;
  virtual bool IsPickedUp() const = 0;
  virtual void PickUpStart(PickUpType type) = 0;
  // Without effect unless it is picked up.
  virtual void PickUpEnd() = 0;
  // To a place in the world. Its depth only counts with `overridesZDepth`.
  virtual void Drag(Vector3 position, bool overridesZDepth = false) = 0;
};
