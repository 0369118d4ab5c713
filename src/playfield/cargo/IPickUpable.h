#pragma once
#include "engine/Geometry.h"

// Who picks an object up: the player, a machine that lifts it, or a machine that moves it but leaves it in its place.
enum class PickUpType { Player, Crane, AutomatedNonWithdraw };

// An object that can be picked up and carried. It can be destroyed at any time: keep a Handle<IPickUpable> and no
// pointer.
class IPickUpable {
 public:
  virtual ~IPickUpable() = default;
  virtual Vector2 Position() const = 0;
  virtual bool IsPickedUp() const = 0;
  virtual void PickUpStart(PickUpType type) = 0;
  // Has no effect unless the object is picked up.
  virtual void PickUpEnd() = 0;
  // Moves the object to a place in the world. The depth of `position` only counts with `overridesZDepth`.
  virtual void Drag(Vector3 position, bool overridesZDepth = false) = 0;
};
