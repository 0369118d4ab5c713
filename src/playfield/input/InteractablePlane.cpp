/*
 * Looks up its target once, starting at the parent, and ignores taps when there is none.
 */
#include "playfield/input/InteractablePlane.h"

#include "engine/Scene.h"

void InteractablePlane::Created() {
  if (const SceneObject* parent = Object().Parent()) target = parent->FindAbove<IInteractable>();
}

void InteractablePlane::Interact() {
  if (target) target->Interact();
}
