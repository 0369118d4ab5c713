/*
 * Models a train station by joining three managers, for track, trains and cranes, with a conveyor,
 * all of them injected. Most queries are forwarded to the part that holds the data, so the station
 * keeps hardly any state of its own. Restoring, following and announcing vehicles are private
 * overrides, to be called through the base class template.
 */
#pragma once
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/TransportSegment.h"
#include "segments/train/ITrainStationSegment.h"
#include "segments/train/TrainCranesManager.h"
#include "segments/train/TrainManager.h"

// Owns a station's lanes, trains, cranes and belt, and makes them known to each other. The first train unlocks it.
class TrainStationSegment final
    : public TransportSegment<ITrainStationSegment, TrainSegmentPersistentState, TrainSegmentConfigurationReader> {
 public:
  TrainStationSegment() : TransportSegment("TrainStationSegment: Unable to cast state to concrete type.") {}

  std::unique_ptr<SegmentPersistentState> GetState() const override;
  void Update(float deltaTime) override;

  // Includes trains that are away, as they stay in the list. The view also uses this number as the
  // index of the next lane to buy.
  int VehiclesCount() const override { return int(trains->Trains().size()); }
  bool HasPurchasableLane() const override;
  int VehiclesToComplete() const override { return trainsToComplete; }
  std::vector<OfferDefinition*> NextVehicleOffers() const override { return trains->NewItemOffers(); }
  bool IsCraneUnlocked() const override { return cranes->HasUnlockedCrane(); }
  std::vector<CargoType> GetUnlockedCargoTypes() const override { return trains->GetReceivableCargo(); }
  int UnlocksCount() const override;
  int UpgradesCount() const override;
  int64_t WaitingCargoValue() const override;
  void VisitParts(PartVisitor& visitor) const override;
  float GainPerIdleMinute(const IdleTerms& terms) const override;
  bool WorksUnseen() const override { return cranes->HasWorkingCrane(); }

  ITrainManager& Trains() const override { return *trains; }
  IConveyorManager& Conveyor() const override { return *conveyor; }
  // Track() and Cranes() return concrete managers and override nothing, so callers need this class
  // rather than ITrainStationSegment.
  TrainTrackManager& Track() const { return *track; }
  TrainCranesManager& Cranes() const { return *cranes; }

 private:
  void Restore(const TrainSegmentPersistentState& saved, SegmentItem& item) override;
  Signal<>& VehicleCountChanged() const override { return trains->ItemCountChanged; }
  void FollowVehicles() override;
  void AnnounceVehicle() override;

  Inject<TrainTrackManager> track;
  Inject<TrainManager> trains;
  Inject<TrainCranesManager> cranes;
  Inject<IConveyorManager> conveyor;
  Inject<TrainCountChangedSignal> countChanged;

  // VehiclesToComplete() reports 0 until a value is assigned here.
  int trainsToComplete = 0;
};
