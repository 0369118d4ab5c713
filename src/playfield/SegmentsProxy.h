/*
 * Declares the lookup of offers by segment, vehicle index and kind of equipment, with a store for
 * the results. The public getters differ only in the category that they hand to GetOffers, which
 * fills the store through FindOffers.
 */
#pragma once
#include <map>
#include <tuple>

#include "architecture/items/IItemManager.h"
#include "playfield/ISegmentsProxy.h"

// Keeps each answer, because segments ask again whenever something about them has changed.
class SegmentsProxy final : public ISegmentsProxy {
 public:
  // The returned references point into `found`. They stay valid as long as this object, because
  // entries are not removed and a std::map does not move its elements when others are added.
  const Offers& GetTrucksLaneOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetTrucksCraneOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetTrainOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetTrainsCraneOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetShipOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetSeaPortCraneOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetForkliftOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetAirplaneOffers(const SegmentDefinition& segment, int vehicleIndex) override;
  const Offers& GetTransporterOffers(const SegmentDefinition& segment, int vehicleIndex) override;

 private:
  const Offers& GetOffers(const SegmentDefinition& segment, int vehicleIndex, const char* category);
  // Does the search itself and leaves `found` alone, so only GetOffers writes to it.
  Offers FindOffers(const SegmentDefinition& segment, int vehicleIndex, const char* category) const;

  Inject<IItemManager> items;
  std::map<std::tuple<int64_t, int, const char*>, Offers> found;  // by segment, index and category
};
