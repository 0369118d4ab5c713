/*
 * Joins the parts of a truck area behind one segment interface. Counts, offers and unlocks are
 * read from the lanes, crane and drone at each call, so no copy of them has to be kept up to date
 * here. The private overrides supply the segment's item, its lane count signal and the steps that
 * bring the parts in line with the lanes and the lock.
 */
#pragma once
#include "playfield/IPlayfieldQuery.h"
#include "playfield/SpecialEventSignals.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/ICraneModel.h"
#include "segments/machines/TransportSegment.h"
#include "segments/trucks/ITruckLoadingZoneSegment.h"
#include "segments/trucks/TruckManager.h"
#include "segments/trucks/drones/DroneManager.h"

class SegmentDefinition;

// The truck area, the first kind of segment at every location. Owns its lanes, trucks, crane, belt and drone, and
// connects them.
class TruckLoadingZoneSegment final : public TransportSegment<ITruckLoadingZoneSegment, TruckLoadingAreaPersistentState,
                                                              TruckSegmentConfigurationReader> {
 public:
  TruckLoadingZoneSegment() : TransportSegment("TruckLoadingZoneSegment: Set state type mismatch!") {}

  std::unique_ptr<SegmentPersistentState> GetState() const override;
  void Update(float deltaTime) override;

  // Lanes stand for vehicles here, so a truck that is away still counts through its lane.
  int VehiclesCount() const override { return area->LaneCount(); }
  // A locked segment reports no lane to buy, even when some are left.
  bool HasPurchasableLane() const override { return !IsLocked() && !area->HasMaximumLanes(); }
  int VehiclesToComplete() const override { return area->MaximumLaneCount(); }
  std::vector<OfferDefinition*> NextVehicleOffers() const override { return area->NextLaneOffers(); }
  bool IsCraneUnlocked() const override { return crane->IsCraneUnlocked(); }
  std::vector<CargoType> GetUnlockedCargoTypes() const override;
  // The two conditions count as 0 or 1, so 3 lanes with a crane and no drone give 4.
  int UnlocksCount() const override { return area->LaneCount() + IsCraneUnlocked() + (drones->Drone() != nullptr); }
  int UpgradesCount() const override;
  bool HasUpgradesLeft() const override;
  int64_t WaitingCargoValue() const override { return area->GetIdleTruckManualValueSum(); }
  void VisitParts(PartVisitor& visitor) const override;
  float GainPerIdleMinute(const IdleTerms& terms) const override;
  // Depends only on whether the user disabled the crane, not on whether the crane is unlocked.
  bool WorksUnseen() const override { return !crane->DisabledByUser(); }

  TruckLoadingAreaManager& LoadingArea() const override { return *area; }
  const TruckManager::Trucks& Trucks() const override { return trucks->All(); }
  ICraneModel& Crane() const override { return *crane; }
  IConveyorManager& Conveyor() const override { return *conveyor; }
  DroneManager& Drones() const { return *drones; }

 private:
  void Restore(const TruckLoadingAreaPersistentState& saved, SegmentItem& item) override;
  Signal<>& VehicleCountChanged() const override { return area->LaneCountChanged; }
  void FollowVehicles() override;
  bool HasAllVehicles() const override { return area->HasMaximumLanes(); }
  SegmentItem* FindItem() const override;
  // Returns nullptr when no definition fits, and FindItem then does the same.
  SegmentDefinition* FindDefinition() const;
  bool CanUnlockCrane() const;
  // An event's area rests until the player has been told about the event.
  void SetIntroduced(bool wanted);

  Inject<TruckLoadingAreaManager> area;
  Inject<TruckManager> trucks;
  Inject<ICraneModel> crane;
  Inject<IConveyorManager> conveyor;
  Inject<DroneManager> drones;
  Inject<ISegmentsProxy> segmentsProxy;
  Inject<IPlayfieldQuery, LocationType::Generic> genericQuery;
  Inject<IPlayfieldQuery, LocationType::Event> eventQuery;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<SpecialEventQuestTutorialScreenClosedSignal> introductionClosed;

  // Starts as true because Restore changes it only for event areas, so the others run without an
  // introduction.
  bool isIntroduced = true;
  // Holds the connection to introductionClosed, which is made only when an event's area is
  // restored.
  Connection introduced;
};
