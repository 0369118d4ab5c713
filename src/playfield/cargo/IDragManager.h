#pragma once
#include "architecture/InputState.h"
#include "playfield/cargo/IDropReceiver.h"

// The player's hand: holds one object under the finger and gives it to what it is dropped on.
class IDragManager {
 public:
  virtual ~IDragManager() = default;
  virtual bool DragsObject() const = 0;
  virtual Handle<IPickUpable> PickedObject() const = 0;
  // The finger was lifted over a receiver. Nothing happens with an empty hand.
  virtual void ActedOnDropReceiver(IDropReceiver& receiver) = 0;
  // The finger was put down on something.
  virtual void ActedOnPickupable(IPickUpable& object) = 0;
  // After both, once for each frame's input, which it takes as long as it holds something.
  virtual void InputUpdate(IInputState& input) = 0;
};
