#pragma once
#include "base/Random.h"
#include "segments/airport/AirplanesController.h"
#include "segments/airport/AirportSegmentConfigurationReader.h"
#include "segments/airport/CargoDeliveryCarModel.h"
#include "segments/airport/IAirportSegment.h"
#include "segments/airport/LiftersController.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/machines/TransportSegment.h"

// Owns the airplanes, lifters, transporters and delivery car of an airport, and computes what they earn.
class AirportSegment final
    : public TransportSegment<IAirportSegment, AirportSegmentState, AirportSegmentConfigurationReader> {
 public:
  AirportSegment() : TransportSegment("AirportSegment: Set state type mismatch!") {}

  std::unique_ptr<SegmentPersistentState> GetState() const override;
  void Update(float deltaTime) override;

  int VehiclesCount() const override { return airplanes->Count(); }
  int VehiclesToComplete() const override { return airplanes->PlanesToComplete(); }
  std::vector<OfferDefinition*> NextVehicleOffers() const override { return airplanes->NewItemOffers(); }
  std::vector<CargoType> GetUnlockedCargoTypes() const override;
  int UnlocksCount() const override { return airplanes->Count() + transporters->Count(); }
  int UpgradesCount() const override;
  int64_t WaitingCargoValue() const override;
  void VisitParts(PartVisitor& visitor) const override;
  float GainPerIdleMinute(const IdleTerms& terms) const override;

  const AirportSegmentConfigurationReader& Configuration() const override { return *configuration; }
  AirplanesController& Airplanes() const override { return *airplanes; }
  LiftersController& Lifters() const override { return *lifters; }
  CargoTransporterManager& Transporters() const override { return *transporters; }
  CargoDeliveryCarModel& DeliveryCar() const override { return *deliveryCar; }

 private:
  void Restore(const AirportSegmentState& saved, SegmentItem& item) override;
  Signal<>& VehicleCountChanged() const override { return airplanes->ItemCountChanged; }
  void FollowVehicles() override { lifters->FollowAirplanes(airplanes->Count()); }
  bool HasAllVehicles() const override { return TransportSegment::HasAllVehicles() || airplanes->MaxItemsReached(); }

  Inject<AirplanesController> airplanes;
  Inject<LiftersController> lifters;
  Inject<CargoTransporterManager> transporters;
  Inject<CargoDeliveryCarModel> deliveryCar;
  Inject<Random> random;

  float untilBeginning = 0;
};
