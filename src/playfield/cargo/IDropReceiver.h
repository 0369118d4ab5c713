#pragma once
#include "playfield/cargo/IPickUpable.h"

enum class DropType { Manual, Crane };

// A component that cargo can be dropped on. For the player's finger it sits on an object of the layer "Dropable",
// beside a Box.
class IDropReceiver {
 public:
  virtual ~IDropReceiver() = default;
  // Takes the object over, or answers false and changes nothing.
  virtual bool TryReceive(IPickUpable& object, DropType dropType) = 0;
  virtual Vector3 Position() const = 0;
};

// Told in every frame in which the player holds something over it.
class IDropHoverable {
 public:
  virtual ~IDropHoverable() = default;
  virtual void OnHover(IPickUpable& object) = 0;
};
