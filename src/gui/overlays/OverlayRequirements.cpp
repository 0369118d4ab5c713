/*
 * Picks the kind of requirement from the wanted segment's unlock conditions. If none of them names
 * a building, the vehicles on the previous segment are set against the number that the wanted one
 * demands; otherwise the buildings at the wanted segment's location are counted.
 */
#include "gui/overlays/OverlayRequirements.h"

#include <algorithm>

#include "states/SegmentTypeExtensions.h"

namespace {

// Banks don't count: they are in the list of segments, but the player builds them on the world map.
bool IsPresent(const ISegment& building) {
  const BuildingState state = building.GetBuildingState();
  return building.GetSegmentType() != SegmentType::Bank &&
         (state == BuildingState::UpgradeInProgress || state == BuildingState::Active);
}

}  // namespace

OverlayRequirements OverlayRequirements::GetOverlayRequirements(const ISegmentViewMediator* current,
                                                                const ISegmentViewMediator* previous,
                                                                std::span<ISegment* const> all) {
  if (!current) return {};
  const ISegment& wanted = current->Segment();
  const auto& conditions = wanted.unlockConditions;
  const bool needsBuildings = std::any_of(conditions.begin(), conditions.end(), [](const SegmentCondition& condition) {
    return IsBuilding(condition.segmentType, true);
  });
  if (!needsBuildings)
    return {true, true, previous ? previous->Segment().VehiclesCount() : 0, wanted.VehiclesToComplete()};

  OverlayRequirements buildings{true, false, 0, 0};
  for (const ISegment* segment : all) {
    if (segment->LocationIndex() != wanted.LocationIndex() || !IsBuilding(segment->GetSegmentType())) continue;
    // Each bool adds 0 or 1. With buildings at layout indices 1, 2 and 4 and a wanted index of 3,
    // RequiredCount is 2; if just the first is active, CurrentCount is 1.
    buildings.CurrentCount += IsPresent(*segment);
    buildings.RequiredCount += segment->layoutIndex < wanted.layoutIndex;
  }
  return buildings;
}
