#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/SpecialEventSignals.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/ICraneModel.h"
#include "segments/trucks/ITruckLoadingZoneSegment.h"
#include "segments/trucks/TruckManager.h"
#include "segments/trucks/drones/DroneManager.h"

class SegmentDefinition;

// The truck area, the first kind of segment at every location. Owns its lanes, trucks, crane, belt and drone, and makes
// them known to each other.
class TruckLoadingZoneSegment final : public ITruckLoadingZoneSegment {
 public:
  void PostConstruct() { configuration.emplace(*sheets); }

  SegmentType GetSegmentType() const override { return SegmentType::TruckLoadingArea; }
  int Index() const override { return configuration->SegmentIndex(); }
  int LocationIndex() const override { return configuration->LocationIndex(); }
  LocationType GetLocationType() const override { return configuration->GetLocationType(); }
  bool IsLocked() const override { return isLocked; }
  bool IsProgressionCompleted() const override { return isProgressionCompleted; }

  bool SetState(const SegmentPersistentState& state, LocationType locationType, int segmentIndex) override;
  std::unique_ptr<SegmentPersistentState> GetState() const override;
  void Update(float deltaTime) override;

  int VehiclesCount() const override { return area->LaneCount(); }
  bool HasPurchasableLane() const override { return !isLocked && !area->HasMaximumLanes(); }
  int VehiclesToComplete() const override { return area->MaximumLaneCount(); }
  std::vector<OfferDefinition*> NextVehicleOffers() const override { return area->NextLaneOffers(); }
  bool IsCraneUnlocked() const override { return crane->IsCraneUnlocked(); }
  std::vector<CargoType> GetUnlockedCargoTypes() const override;
  int UnlocksCount() const override { return area->LaneCount() + IsCraneUnlocked() + (drones->Drone() != nullptr); }
  int UpgradesCount() const override;
  int64_t WaitingCargoValue() const override { return area->GetIdleTruckManualValueSum(); }
  void VisitParts(PartVisitor& visitor) const override;
  float GainPerIdleMinute(const IdleTerms& terms) const override;
  bool WorksUnseen() const override { return !crane->DisabledByUser(); }

  TruckLoadingAreaManager& LoadingArea() const override { return *area; }
  const TruckManager::Trucks& Trucks() const override { return trucks->All(); }
  ICraneModel& Crane() const override { return *crane; }
  IConveyorManager& Conveyor() const override { return *conveyor; }
  DroneManager& Drones() const { return *drones; }

 private:
  SegmentItem* GetSegmentItem(int segmentIndex, int locationIndex, LocationType locationType) const;
  SegmentDefinition* FindDefinition(int segmentIndex, int locationIndex, LocationType locationType) const;
  bool CanUnlockCrane() const;
  void OnLaneCountChanged();
  void CheckSegmentProgression();
  void UpdateLockedState();
  // An event's area rests until the player has been told about the event.
  void SetIntroduced(bool wanted);

  Inject<TruckLoadingAreaManager> area;
  Inject<TruckManager> trucks;
  Inject<ICraneModel> crane;
  Inject<IConveyorManager> conveyor;
  Inject<DroneManager> drones;
  Inject<ITruckSegmentConfigurationDictionary> sheets;
  Inject<ISegmentsProxy> segmentsProxy;
  Inject<IPlayfieldQuery, LocationType::Generic> genericQuery;
  Inject<IPlayfieldQuery, LocationType::Event> eventQuery;
  Inject<IItemManager> items;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<BookItemSignal> book;
  Inject<SegmentUnlockedSignal> segmentUnlocked;
  Inject<SpecialEventQuestTutorialScreenClosedSignal> introductionClosed;

  std::optional<TruckSegmentConfigurationReader> configuration;
  bool isLocked = true;
  bool isProgressionCompleted = false;
  Connection laneCountChanged;
  Connection introduced;
};
