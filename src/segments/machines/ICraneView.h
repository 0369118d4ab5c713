#pragma once
#include "base/Signal.h"
#include "engine/Geometry.h"

// A crane on the playfield.
class ICraneView {
 public:
  virtual ~ICraneView() = default;
  Signal<ICraneView&> Interacted;                      // tapped
  virtual Vector3 ViewPosition() const = 0;            // the claw's place in the world
  virtual bool IsUnlocked() const = 0;                 // bought, and in an unlocked segment
  virtual void SetBasePosition(Vector3 position) = 0;  // relative to the segment; the claw returns to its rest
};
