#pragma once
#include "engine/Component.h"
#include "playfield/input/IInteractable.h"

// A tap on it counts as a tap on what it is part of.
class InteractablePlane final : public Component, public IInteractable {
 public:
  void Created() override;
  void Interact() override;

 private:
  Handle<IInteractable> target;
};
