/*
 * Carries one object from a touch to its release: picking up replaces the object held before, each
 * frame's input moves it, and the end of the touch lets it go. A receiver must act before
 * InputUpdate sees that end, because LetGo clears the handle.
 */
#include "playfield/cargo/DragManager.h"

void DragManager::ActedOnPickupable(IPickUpable& object) {
  if (pickedObject.Get() == &object) return;
  LetGo();
  pickedObject = object;
  object.PickUpStart(PickUpType::Player);
  sounds->PlayClip("Sound/PickUp", 0.35f);
}

void DragManager::ActedOnDropReceiver(IDropReceiver& receiver) {
  if (!DragsObject()) return;
  const bool received = receiver.TryReceive(*pickedObject, DropType::Manual);
  sounds->PlayClip(received ? "Sound/Drop" : "Sound/Refused", received ? 0.45f : 0.35f);
}

void DragManager::InputUpdate(IInputState& input) {
  // Letting go comes first, so the last frame of a touch neither moves the object nor consumes the
  // input.
  if (input.touch.phase == TouchPhase::Ended || input.touch.phase == TouchPhase::Canceled) LetGo();
  if (!DragsObject()) return;
  input.SetAsConsumed();
  pickedObject->Drag(cameraTransformation->ScreenToWorldSpace(input.touch.position));
}

void DragManager::LetGo() {
  if (DragsObject()) pickedObject->PickUpEnd();
  pickedObject = nullptr;
}
