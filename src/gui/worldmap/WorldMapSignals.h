#pragma once
#include "base/Signal.h"
#include "engine/Geometry.h"

class SpecialEventItem;

// Where the world map leads. The numbers are those of the locations, apart from the event's island.
enum class WorldMapLocation {
  DeprecatedLocation,  // that of saves from before there was a map
  Location01,
  Location02,
  Location03,
  EventLocation = 100
};

// What events add to the map for good.
enum class WorldMapBuilding { TropicalIsland };
// The player has mastered the event's quests.
struct UnlockWorldMapBuildingSignal : Signal<SpecialEventItem&, WorldMapBuilding> {
  using UnlockType = WorldMapBuilding;
};
// Something new stands there on the map: a landmark's offset.
struct SlideMapToParticularPositionSignal : Signal<Vector2> {};
