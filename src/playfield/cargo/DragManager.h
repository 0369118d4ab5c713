/*
 * Keeps the held object as a handle, because it can be destroyed while it is dragged. DragsObject
 * also asks the object itself, so a pick-up that ended elsewhere no longer counts as dragging.
 */
#pragma once
#include "playfield/camera/ICameraTransformationProvider.h"
#include "playfield/cargo/IDragManager.h"
#include "runtime/sound/ISound.h"

class DragManager final : public IDragManager {
 public:
  bool DragsObject() const override { return pickedObject && pickedObject->IsPickedUp(); }
  Handle<IPickUpable> PickedObject() const override { return pickedObject; }
  void ActedOnDropReceiver(IDropReceiver& receiver) override;
  void ActedOnPickupable(IPickUpable& object) override;
  void InputUpdate(IInputState& input) override;

 private:
  void LetGo();

  Inject<ICameraTransformationProvider> cameraTransformation;
  Inject<ISoundClipPlayer> sounds;
  Handle<IPickUpable> pickedObject;
};
