#pragma once
#include <array>

#include "states/Enumerations.h"

// Knows which location the player looks at. SwitchLocationSignal changes it; before the first switch it is the generic
// location 0.
class ILocationProxy {
 public:
  // The locations of the world map. Location 0 belongs to players who began before the game had a world map.
  static constexpr std::array<int, 3> AvailableLocationIndices{1, 2, 3};

  virtual ~ILocationProxy() = default;
  virtual int CurrentLocationIndex() const = 0;
  virtual LocationType CurrentLocationType() const = 0;
};
