#pragma once
#include "playfield/cargo/IPickUpable.h"

enum class DropType { Manual, Crane };

// A component on which cargo can be dropped. To receive cargo from the player, it must be on an object of the layer
// "Dropable" that also has a Box.
class IDropReceiver {
 public:
  virtual ~IDropReceiver() = default;
  // Takes the object, or returns false and changes nothing.
  virtual bool TryReceive(IPickUpable& object, DropType dropType) = 0;
  virtual Vector3 Position() const = 0;
};

// A component that is called in every frame in which the player holds an object over it.
class IDropHoverable {
 public:
  virtual ~IDropHoverable() = default;
  virtual void OnHover(IPickUpable& object) = 0;
};
