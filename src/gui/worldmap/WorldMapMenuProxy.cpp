/*
 * Derives the state of the world map's places from saved metrics and counts of the playfield, and
 * keeps no state of its own. GetTargetUnlockLocationID is the base: the unlock counts, the check
 * and the untouched location start from its result. Saving a location's metric therefore moves
 * them on at the next call.
 */
#include "gui/worldmap/WorldMapMenuProxy.h"

namespace {

constexpr std::string_view SpecialEventQuestTropicalIslandStatueName = "special.event.quest.tropical.island";

std::string_view ToMetricID(WorldMapLocation location) {
  switch (location) {
    case WorldMapLocation::Location01:
      return "unlocked.location01";
    case WorldMapLocation::Location02:
      return "unlocked.location02";
    case WorldMapLocation::Location03:
      return "unlocked.location03";
    default:
      return {};
  }
}

std::string_view ToMetricID(WorldMapBuilding building) {
  return building == WorldMapBuilding::TropicalIsland ? SpecialEventQuestTropicalIslandStatueName : std::string_view();
}

}  // namespace

std::string_view GetLocalizationTag(WorldMapLocation location) {
  switch (location) {
    case WorldMapLocation::Location01:
      return "World_Map_Location_01";
    case WorldMapLocation::Location02:
      return "World_Map_Location_02";
    case WorldMapLocation::Location03:
      return "World_Map_Location_03";
    default:
      return {};
  }
}

int WorldMapMenuProxy::GetTargetUnlockLocationID() const {
  // Tests the locations in ascending order, so the lowest one without a metric wins; location 1 is
  // never a target.
  for (const WorldMapLocation location : {WorldMapLocation::Location02, WorldMapLocation::Location03})
    if (!metrics->ContainsMetricState(ToMetricID(location))) return int(location);
  return -1;
}

std::pair<int, int> WorldMapMenuProxy::GetLocationUnlocks() const {
  const int before = GetTargetUnlockLocationID() - 1;
  return {playfield->GetCurrentUnlocksCount(before), playfield->GetTotalUnlocksCount(before)};
}

bool WorldMapMenuProxy::CanUnlockLocation() const {
  if (GetTargetUnlockLocationID() < 0) return false;
  const auto [current, required] = GetLocationUnlocks();
  return current >= required;
}

int WorldMapMenuProxy::GetUntouchedLocationID() const {
  const int target = GetTargetUnlockLocationID();
  // With target 3 the last unlocked location is 2; with no target left it is 3. A truck loading
  // area unlocked there makes it count as touched.
  const int last = target < 0 ? int(WorldMapLocation::Location03) : target - 1;
  return playfield->GetFirstUnlocked(SegmentType::TruckLoadingArea, last) ? -1 : last;
}

void WorldMapMenuProxy::UnlockLocation(WorldMapLocation location) {
  // Goes out before the metric is saved, so a listener that runs within Dispatch can still find
  // this location as the target.
  unlocked->Dispatch(int(location));
  if (const std::string_view metric = ToMetricID(location); !metric.empty()) metrics->SaveMetricState(metric);
}

void WorldMapMenuProxy::UnlockWorldMapBuilding(WorldMapBuilding building) {
  if (const std::string_view metric = ToMetricID(building); !metric.empty()) metrics->SaveMetricState(metric);
}

bool WorldMapMenuProxy::IsWorldMapBuildingUnlocked(WorldMapBuilding building) const {
  const std::string_view metric = ToMetricID(building);
  return !metric.empty() && metrics->ContainsMetricState(metric);
}
