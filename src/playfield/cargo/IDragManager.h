#pragma once
#include "architecture/InputState.h"
#include "playfield/cargo/IDropReceiver.h"

// The player's hand: holds one object under the finger, and passes it to the receiver on which it is dropped.
class IDragManager {
 public:
  virtual ~IDragManager() = default;
  virtual bool DragsObject() const = 0;
  virtual Handle<IPickUpable> PickedObject() const = 0;
  // Called when the finger is lifted over a receiver. Has no effect while the player holds no object.
  virtual void ActedOnDropReceiver(IDropReceiver& receiver) = 0;
  // Called when the finger touches an object that can be picked up.
  virtual void ActedOnPickupable(IPickUpable& object) = 0;
  // Called once for each frame's input, after the two functions above. Consumes the input while the player holds an
  // object.
  virtual void InputUpdate(IInputState& input) = 0;
};
