#pragma once
#include "playfield/IBuilding.h"

// A hotel adds to what the crew earns while the player is away.
class IHotelSegment : public virtual IBuilding {
 public:
  virtual double IdleBonus() const = 0;  // soft currency per minute; 0 until the hotel is built
  virtual double GetIdleBonusByLevel(int level) const = 0;
};
