#pragma once
#include <string_view>
#include <utility>

#include "economy/IMetricProxy.h"
#include "gui/worldmap/WorldMapSignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"

// Returns the key of a location's name, or an empty text for locations without a name.
std::string_view GetLocalizationTag(WorldMapLocation location);

// Manages which places of the world map the player has unlocked. They are saved in the profile as metrics.
class WorldMapMenuProxy {
 public:
  // Returns the next location to unlock, or -1 when all are unlocked.
  int GetTargetUnlockLocationID() const;
  // Returns the number of unlocks at the location before the next one, and the number of all possible unlocks there.
  std::pair<int, int> GetLocationUnlocks() const;
  // Returns true when everything at the location before the next one is unlocked, so that the player can unlock the
  // next one.
  bool CanUnlockLocation() const;
  // Returns the location that was unlocked last while the player owns nothing there yet, or -1.
  int GetUntouchedLocationID() const;
  // Unlocks the location. Doesn't check CanUnlockLocation(): the caller must.
  void UnlockLocation(WorldMapLocation location);

  void UnlockWorldMapBuilding(WorldMapBuilding building);
  bool IsWorldMapBuildingUnlocked(WorldMapBuilding building) const;

 private:
  Inject<IMetricProxy> metrics;
  Inject<IPlayfieldQuery> playfield;
  Inject<WorldMapLocationUnlockedSignal> unlocked;
};
