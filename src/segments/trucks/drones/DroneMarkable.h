#pragma once
#include "engine/Scene.h"
#include "engine/Sprite.h"

class TruckLoadingSlotView;

// A crate on a truck that a drone can scan. The component sits beside the crate's Sprite, and makes itself known to the
// truck's slot.
class DroneMarkable final : public Component {
 public:
  Signal<> TruckDeparted;  // the truck has left, or was made anew

  bool CanBeMarked() const { return IsActive() && crate->visible; }
  bool IsMarkedByDrone() const { return isMarkedByDrone; }
  void StartMarking() { crate->hoverEffect = 1; }
  void SetMarked();

  void Created() override { crate = Object().Get<Sprite>(); }
  void Enabled() override;
  void Disabled() override;

 private:
  Sprite* crate = nullptr;
  Handle<TruckLoadingSlotView> slot;
  bool isMarkedByDrone = false;
};
