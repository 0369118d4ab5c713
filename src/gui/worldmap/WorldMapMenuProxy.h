#pragma once
#include <string_view>
#include <utility>

#include "economy/IMetricProxy.h"
#include "gui/worldmap/WorldMapSignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"

// The key of a location's name; nothing for those without one.
std::string_view GetLocalizationTag(WorldMapLocation location);

// Which places of the world map the player has opened. The profile remembers them as metrics.
class WorldMapMenuProxy {
 public:
  // The next location to unlock, or -1.
  int GetTargetUnlockLocationID() const;
  // How much of the location before that one is unlocked, and how much there is.
  std::pair<int, int> GetLocationUnlocks() const;
  // Whether everything at the location before the next one is unlocked, so that the player can open the next one.
  bool CanUnlockLocation() const;
  // Whatever is missing before it: who calls this has looked.
  void UnlockLocation(WorldMapLocation location);

  void UnlockWorldMapBuilding(WorldMapBuilding building);
  bool IsWorldMapBuildingUnlocked(WorldMapBuilding building) const;

 private:
  Inject<IMetricProxy> metrics;
  Inject<IPlayfieldQuery> playfield;
  Inject<WorldMapLocationUnlockedSignal> unlocked;
};
