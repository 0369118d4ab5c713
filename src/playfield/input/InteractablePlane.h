#pragma once
#include "engine/Component.h"
#include "playfield/input/IInteractable.h"

// Passes taps on its object on to the nearest component above it that can be tapped.
class InteractablePlane final : public Component, public IInteractable {
 public:
  void Created() override;
  void Interact() override;

 private:
  Handle<IInteractable> target;
};
