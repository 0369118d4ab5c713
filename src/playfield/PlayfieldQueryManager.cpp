#include "playfield/PlayfieldQueryManager.h"

#include <algorithm>

namespace {

constexpr SegmentType transportKinds[] = {SegmentType::TruckLoadingArea, SegmentType::TrainStation,
                                          SegmentType::SeaPort, SegmentType::Airport};

}  // namespace

void PlayfieldQueryManager::PostConstruct() {
  connection = segmentsChanged->Add([this] { OnSegmentsChanged(); });
}

void PlayfieldQueryManager::OnSegmentsChanged() {
  for (auto& [kind, segments] : byKind) segments.clear();
  for (ISegment* segment : Segments())
    if (std::count(std::begin(transportKinds), std::end(transportKinds), segment->GetSegmentType()))
      byKind[segment->GetSegmentType()].push_back(segment);
  SegmentsChanged.Dispatch();
}

std::span<ISegment* const> PlayfieldQueryManager::SegmentsOf(SegmentType transportKind) const {
  const auto found = byKind.find(transportKind);
  return found == byKind.end() ? std::span<ISegment* const>() : found->second;
}

int PlayfieldQueryManager::GetSegmentsCount(SegmentType segmentType, int locationIndex) const {
  if (Segments().empty()) return 0;
  const auto [entry, isNew] = segmentCounts.try_emplace({locationIndex, segmentType});
  if (isNew) entry->second = SegmentList<ISegment>(Segments(), KindsOf(segmentType), locationIndex).Count();
  return entry->second;
}

int PlayfieldQueryManager::GetTotalUnlocksCount(int locationIndex) const {
  if (locationIndex < 0 || locationIndex >= int(Controller().LayoutInstructions().size())) return -1;
  const auto [entry, isNew] = totalUnlocksCounts.try_emplace(locationIndex);
  if (isNew) entry->second = CountUnlocks(locationIndex);
  return entry->second;
}

// Everything that the sheets sell at the places of the layout, also at those that have not appeared yet.
int PlayfieldQueryManager::CountUnlocks(int locationIndex) const {
  const auto& rows = Controller().LayoutInstructions()[size_t(locationIndex)];
  const auto count = [&]<class Columns>(SegmentType kind, const ISegmentConfigurationDictionary<Columns>& sheets,
                                        std::initializer_list<Columns> prices, int perSegment = 0) {
    const auto segments =
        int(std::count_if(rows.begin(), rows.end(), [kind](const auto& row) { return row.segmentType == kind; }));
    int unlocks = segments * perSegment;
    for (int segment = 0; segment < segments; ++segment)
      for (const Columns price : prices)
        unlocks += sheets.GetValueMax(segment, price, locationIndex, LocationType::Generic) + 1;
    return unlocks;
  };
  using Truck = TruckSegmentConfigType;
  using Train = TrainSegmentConfigType;
  using Port = SeaPortSegmentConfigType;
  using Air = AirportConfigType;
  constexpr int trainCranes = 2;
  return count(SegmentType::TruckLoadingArea, *truckConfiguration,
               {Truck::LaneCost, Truck::CraneUnlockCost, Truck::DroneUnlock}) +
         count(SegmentType::TrainStation, *trainConfiguration, {Train::TrainPurchaseCost}, trainCranes) +
         count(SegmentType::SeaPort, *seaPortConfiguration,
               {Port::ShipPurchaseCost, Port::ForkliftCost, Port::CraneCost}) +
         count(SegmentType::Airport, *airPortConfiguration, {Air::AirplaneCost, Air::TransporterCost}) +
         GetSegmentsCount(SegmentType::RestaurantBuilding, locationIndex) +
         GetSegmentsCount(SegmentType::Hotel, locationIndex);
}
