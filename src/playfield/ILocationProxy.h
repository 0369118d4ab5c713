#pragma once
#include <array>

#include "states/Enumerations.h"

// Which location the player looks at. SwitchLocationSignal changes it; until the session has chosen one it is the
// generic location 0.
class ILocationProxy {
 public:
  // Those of the world map. Location 0 is that of players who began before there was one.
  static constexpr std::array<int, 3> AvailableLocationIndices{1, 2, 3};

  virtual ~ILocationProxy() = default;
  virtual int CurrentLocationIndex() const = 0;
  virtual LocationType CurrentLocationType() const = 0;
};
