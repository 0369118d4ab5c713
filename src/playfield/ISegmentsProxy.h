#pragma once
#include <vector>

class OfferDefinition;
class SegmentDefinition;

// Finds the offers for the next vehicle or machine of a transport segment. `vehicleIndex` is how many of them the
// segment has already. Offers are sorted by their currency. The list is empty, and an error is logged, when the
// catalogue has no such vehicle.
class ISegmentsProxy {
 public:
  using Offers = std::vector<OfferDefinition*>;
  virtual ~ISegmentsProxy() = default;

  // The returned lists live until the session ends.
  virtual const Offers& GetTrucksLaneOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetTrucksCraneOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetTrainOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetTrainsCraneOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetShipOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetSeaPortCraneOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetForkliftOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetAirplaneOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
  virtual const Offers& GetTransporterOffers(const SegmentDefinition& segment, int vehicleIndex) = 0;
};
