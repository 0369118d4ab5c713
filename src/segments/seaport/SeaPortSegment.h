#pragma once
#include "playfield/ICharacterNameController.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/machines/TransportSegment.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/SeaPortDefaultCraneManager.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"
#include "states/SeaPortStates.h"

// Owns the ships, cranes, forklifts and belt of a port, and computes what they earn. The views of the port let them
// work.
class SeaPortSegment final
    : public TransportSegment<ISeaPortSegment, SeaPortSegmentPersistentState, SeaPortSegmentConfigurationReader> {
 public:
  SeaPortSegment() : TransportSegment("SeaPortSegment: Set state type mismatch!") {}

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
  void Restore(const SeaPortSegmentPersistentState& saved, SegmentItem& item) override;
  Signal<>& VehicleCountChanged() const override { return ships->ItemCountChanged; }
  void FollowVehicles() override { cranes->SetEnabled(!IsLocked()); }
  bool UnlocksWithEachVehicle() const override { return false; }
  bool HasAllVehicles() const override { return TransportSegment::HasAllVehicles() || ships->MaxItemsReached(); }

  Inject<SeaPortDefaultShipManager> ships;
  Inject<SeaPortDefaultCraneManager> cranes;
  Inject<CargoTransporterManager> forklifts;
  Inject<ICharacterNameController> names;

  std::vector<SeaPortConveyorState> conveyors;  // only the first one is in use
};
