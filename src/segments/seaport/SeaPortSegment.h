#pragma once
#include <optional>

#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "playfield/ICharacterNameController.h"
#include "playfield/PlayfieldSignals.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/SeaPortDefaultCraneManager.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"
#include "states/SeaPortStates.h"

// Owns what a port has, and keeps its books. The work is done where it is seen.
class SeaPortSegment final : public ISeaPortSegment {
 public:
  void PostConstruct() { configuration.emplace(*sheets); }

  SegmentType GetSegmentType() const override { return SegmentType::SeaPort; }
  int Index() const override { return configuration->SegmentIndex(); }
  int LocationIndex() const override { return configuration->LocationIndex(); }
  LocationType GetLocationType() const override { return configuration->GetLocationType(); }
  bool IsLocked() const override { return isLocked; }
  bool IsProgressionCompleted() const override { return isProgressionCompleted; }

  bool SetState(const SegmentPersistentState& state, LocationType locationType, int segmentIndex) override;
  std::unique_ptr<SegmentPersistentState> GetState() const override;
  void Update(float) override {}

  int VehiclesCount() const override { return ships->Count(); }
  int VehiclesToComplete() const override;
  std::vector<OfferDefinition*> NextVehicleOffers() const override { return ships->NewItemOffers(); }
  std::vector<CargoType> GetUnlockedCargoTypes() const override;
  int UnlocksCount() const override;
  int UpgradesCount() const override;
  int64_t WaitingCargoValue() const override;
  void VisitParts(PartVisitor& visitor) const override;
  float GainPerIdleMinute(const IdleTerms& terms) const override;
  bool WorksUnseen() const override;

  const SeaPortSegmentConfigurationReader& Configuration() const override { return *configuration; }
  SeaPortDefaultShipManager& Ships() const override { return *ships; }
  SeaPortDefaultCraneManager& Cranes() const override { return *cranes; }
  CargoTransporterManager& Forklifts() const override { return *forklifts; }
  SeaPortConveyorState& Conveyor() override { return conveyors.front(); }

 private:
  void SetConveyors(std::vector<SeaPortConveyorState> saved);
  void OnShipCountChanged();
  void UpdateLockedState();
  void CheckSegmentProgression();

  Inject<SeaPortDefaultShipManager> ships;
  Inject<SeaPortDefaultCraneManager> cranes;
  Inject<CargoTransporterManager> forklifts;
  Inject<ISeaPortSegmentConfigurationDictionary> sheets;
  Inject<ICharacterNameController> names;
  Inject<IItemManager> items;
  Inject<BookItemSignal> book;
  Inject<SegmentUnlockedSignal> segmentUnlocked;

  std::optional<SeaPortSegmentConfigurationReader> configuration;
  std::vector<SeaPortConveyorState> conveyors;  // the first one runs
  bool isLocked = true;
  bool isProgressionCompleted = false;
  Connection shipCountChanged;
};
