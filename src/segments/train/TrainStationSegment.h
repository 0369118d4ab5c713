#pragma once
#include "playfield/PlayfieldSignals.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/SegmentItems.h"
#include "segments/train/ITrainStationSegment.h"
#include "segments/train/TrainCranesManager.h"
#include "segments/train/TrainManager.h"

// Owns a station's lanes, trains, cranes and belt, and makes them known to each other. The first train unlocks it.
class TrainStationSegment final : public ITrainStationSegment {
 public:
  void PostConstruct() { configuration.emplace(*sheets); }

  SegmentType GetSegmentType() const override { return SegmentType::TrainStation; }
  int Index() const override { return configuration->SegmentIndex(); }
  int LocationIndex() const override { return configuration->LocationIndex(); }
  LocationType GetLocationType() const override { return configuration->GetLocationType(); }
  bool IsLocked() const override { return trains->Trains().empty(); }
  bool IsProgressionCompleted() const override { return isProgressionCompleted; }

  bool SetState(const SegmentPersistentState& state, LocationType locationType, int segmentIndex) override;
  std::unique_ptr<SegmentPersistentState> GetState() const override;
  void Update(float deltaTime) override;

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
  TrainTrackManager& Track() const { return *track; }
  TrainCranesManager& Cranes() const { return *cranes; }

 private:
  void OnTrainCountChanged();
  void CheckSegmentProgression();
  void UpdateLockedState();

  Inject<TrainTrackManager> track;
  Inject<TrainManager> trains;
  Inject<TrainCranesManager> cranes;
  Inject<IConveyorManager> conveyor;
  Inject<ITrainSegmentConfigurationDictionary> sheets;
  Inject<IItemManager> items;
  Inject<BookItemSignal> book;
  Inject<TrainCountChangedSignal> countChanged;
  Inject<SegmentUnlockedSignal> segmentUnlocked;

  std::optional<TrainSegmentConfigurationReader> configuration;
  int trainsToComplete = 0;
  bool isProgressionCompleted = false;
  Connection trainCountChanged;
};
