#pragma once

// A component that the player can tap. It must be on an object of the layer "Dropable" that also has a Box.
class IInteractable {
 public:
  virtual ~IInteractable() = default;
  virtual void Interact() = 0;
};
