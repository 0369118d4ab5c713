#pragma once

// A component that the player can tap. It sits on an object of the layer "Dropable", beside a Box.
class IInteractable {
 public:
  virtual ~IInteractable() = default;
  virtual void Interact() = 0;
};
