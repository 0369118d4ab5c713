#pragma once
#include "base/Signal.h"
#include "engine/Geometry.h"

class SpecialEventItem;

// The destinations on the world map. The numbers are the indexes of the locations, except for the event's island.
enum class WorldMapLocation {
  DeprecatedLocation,  // used by saves from before the world map
  Location01,
  Location02,
  Location03,
  EventLocation = 100
};

// Buildings that special events add to the map permanently.
enum class WorldMapBuilding { TropicalIsland };
// The player has completed all quests of the event.
struct UnlockWorldMapBuildingSignal : Signal<SpecialEventItem&, WorldMapBuilding> {
  using UnlockType = WorldMapBuilding;
};
// Moves the map to a new landmark. The argument is the landmark's offset on the map.
struct SlideMapToParticularPositionSignal : Signal<Vector2> {};
