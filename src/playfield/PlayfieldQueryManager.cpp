/*
 * Sorts the segments by kind whenever they change, and computes counts when they are first
 * requested. Computed counts are stored and returned again by later calls.
 */
#include "playfield/PlayfieldQueryManager.h"

#include <algorithm>

void PlayfieldQueryManager::PostConstruct() {
  connection = segmentsChanged->Add([this] { OnSegmentsChanged(); });
}

// The lists are complete before the facade's own signal goes out, so its listeners can query them
// at once. Spans from SegmentsOf must not be kept across this call.
void PlayfieldQueryManager::OnSegmentsChanged() {
  for (auto& [kind, segments] : byKind) segments.clear();
  for (ISegment* segment : Segments()) byKind[segment->GetSegmentType()].push_back(segment);
  SegmentsChanged.Dispatch();
}

std::span<ISegment* const> PlayfieldQueryManager::SegmentsOf(SegmentType segmentType) const {
  const auto found = byKind.find(segmentType);
  return found == byKind.end() ? std::span<ISegment* const>() : found->second;
}

int PlayfieldQueryManager::GetSegmentsCount(SegmentType segmentType, int locationIndex) const {
  // This 0 is not stored; otherwise a request made before the segments exist would fix the count
  // at 0.
  if (Segments().empty()) return 0;
  const auto [entry, isNew] = segmentCounts.try_emplace({locationIndex, segmentType});
  if (isNew) entry->second = SegmentList<ISegment>(Segments(), KindsOf(segmentType), locationIndex).Count();
  return entry->second;
}

// Returns -1 for a location outside the layout.
int PlayfieldQueryManager::GetTotalUnlocksCount(int locationIndex) const {
  if (locationIndex < 0 || locationIndex >= int(Controller().LayoutInstructions().size())) return -1;
  const auto [entry, isNew] = totalUnlocksCounts.try_emplace(locationIndex);
  if (isNew) entry->second = CountUnlocks(locationIndex);
  return entry->second;
}

// Counts everything that can be bought at the places of the layout, even where no segment has appeared yet.
int PlayfieldQueryManager::CountUnlocks(int locationIndex) const {
  const auto& rows = Controller().LayoutInstructions()[size_t(locationIndex)];
  int unlocks = GetSegmentsCount(SegmentType::RestaurantBuilding, locationIndex) +
                GetSegmentsCount(SegmentType::Hotel, locationIndex);
  for (const auto& [segmentType, kind] : traffic->All()) {
    const auto isAlike = [type = segmentType](const auto& row) { return row.segmentType == type; };
    const auto segments = int(std::count_if(rows.begin(), rows.end(), isAlike));
    unlocks += segments * kind->furtherUnlocks;
    // Levels count from 0, hence the + 1. Two rows of a kind with one further unlock and a single
    // price column whose last level is 4 add 2 * 1 + 2 * 5 = 12.
    for (int segment = 0; segment < segments; ++segment)
      for (const ISegmentSheets::Column price : kind->unlockColumns)
        unlocks += kind->sheets->LastLevel(segment, price, locationIndex, LocationType::Generic) + 1;
  }
  return unlocks;
}
