#pragma once
#include <vector>

class OfferDefinition;
class SegmentDefinition;

// Finds what a transport segment can buy next. `vehicleIndex` is the number that it has already. The offers stand
// in the order of their currencies; there are none, with an error line, for what the catalogue does not know.
class ISegmentsProxy {
 public:
  using Offers = std::vector<OfferDefinition*>;
  virtual ~ISegmentsProxy() = default;

  // The lists live as long as the session.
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
