#pragma once
#include <optional>

#include "architecture/items/IItemManager.h"
#include "base/Random.h"
#include "configuration/catalogue/BookingSignals.h"
#include "playfield/PlayfieldSignals.h"
#include "segments/airport/AirplanesController.h"
#include "segments/airport/AirportSegmentConfigurationReader.h"
#include "segments/airport/CargoDeliveryCarModel.h"
#include "segments/airport/IAirportSegment.h"
#include "segments/airport/LiftersController.h"
#include "segments/machines/CargoTransporterManager.h"

// Owns what an airport has, lets it work, and keeps its books.
class AirportSegment final : public IAirportSegment {
 public:
  void PostConstruct() { configuration.emplace(*sheets); }

  SegmentType GetSegmentType() const override { return SegmentType::Airport; }
  int Index() const override { return configuration->SegmentIndex(); }
  int LocationIndex() const override { return configuration->LocationIndex(); }
  LocationType GetLocationType() const override { return configuration->GetLocationType(); }
  bool IsLocked() const override { return airplanes->Count() == 0; }
  bool IsProgressionCompleted() const override { return isProgressionCompleted; }

  bool SetState(const SegmentPersistentState& state, LocationType locationType, int segmentIndex) override;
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
  void OnAirplanesCountChanged();
  void CheckSegmentProgression();

  Inject<AirplanesController> airplanes;
  Inject<LiftersController> lifters;
  Inject<CargoTransporterManager> transporters;
  Inject<CargoDeliveryCarModel> deliveryCar;
  Inject<IAirPortSegmentConfigurationDictionary> sheets;
  Inject<IItemManager> items;
  Inject<BookItemSignal> book;
  Inject<SegmentUnlockedSignal> segmentUnlocked;
  Inject<Random> random;

  std::optional<AirportSegmentConfigurationReader> configuration;
  bool isProgressionCompleted = false;
  float untilBeginning = 0;
  Connection airplanesCountChanged;
};
