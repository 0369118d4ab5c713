#pragma once
#include <memory>

#include "configuration/IControlConfiguration.h"
#include "economy/EconomySignals.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ISegmentsProxy.h"
#include "segments/machines/Earned.h"
#include "segments/trucks/ITruckLoadingAreaManager.h"
#include "segments/trucks/TruckLoadingSlot.h"

// The lanes of a truck area. Each lane that is bought has a slot; the others are for sale. Sends returning trucks to
// slots, and has the cargo paid that the player drops by hand.
class TruckLoadingAreaManager final : public ITruckLoadingAreaManager {
 public:
  using Slots = std::vector<std::unique_ptr<TruckLoadingSlot>>;
  using PurchasableLanes = std::vector<std::unique_ptr<TruckPurchasableLane>>;

  void Initialize(SegmentItem& segment, const ITruckSegmentConfiguration& columns);
  void SetState(const Earned& savedLanes);
  int32_t SavedLaneCount() const { return laneCount.Saved(); }

  int LaneCount() const override { return laneCount; }
  int MaximumLaneCount() const override { return maximumLaneCount; }
  int SegmentIndex() const override;
  SegmentItem& ParentSegment() const override { return *parentSegment; }
  const std::vector<OfferDefinition*>& NextLaneOffers() const override;
  void TryPurchaseLaneExpansion(OfferDefinition& offer, std::function<void(bool)> completed) override;
  int64_t GetIdleTruckManualValueSum() const override;

  const Slots& TruckLoadingSlots() const { return slots; }        // from left to right
  const PurchasableLanes& LanesForSale() const { return lanes; }  // to the right of the slots
  // Returns false while the segment is locked: then taps open no truck's screen, and no lane is marked as affordable.
  bool Enabled() const { return enabled; }
  void SetEnabled(bool wanted) { enabled = wanted; }
  bool CanAffordNextLane() const;

  bool HasFreeSlot() const;
  // Sends a truck to its own lane when trucks are locked to lanes. Otherwise sends it to the first free slot or,
  // without `takesFirst`, to the last one.
  void ProcessTruck(TruckModel& truck, bool takesFirst);
  // Returns whether each truck has a lane of its own, which it also keeps while it is away.
  bool TrucksLockedToLanes() const { return trucksLockedToLanes; }

 private:
  void MatchLanes();
  void MatchSlots();
  void MatchLanesForSale();
  void NumberLanes();
  TruckLoadingSlot* ChooseSlot(const TruckModel& truck, bool takesFirst) const;
  void PayDrop(Vector2 place, int cargoLevel, CargoType cargo, bool matches);
  void FinishPurchase(const OfferItem& offer);
  int64_t Value(int level, TruckSegmentConfigType type, double fallback) const;

  Inject<IEconomyController> economy;
  Inject<ISegmentsProxy> segmentsProxy;
  Inject<IControlConfiguration> controls;
  Inject<TruckLaneCountChangedSignal> countChanged;
  Inject<TruckCargoPlacedManualSignal> cargoPlaced;
  Inject<TruckLanePurchasedSignal> lanePurchased;
  Inject<ResolveOfferDeficiencySignal> resolveDeficiency;

  SegmentItem* parentSegment = nullptr;
  const ITruckSegmentConfiguration* configuration = nullptr;
  Slots slots;
  PurchasableLanes lanes;
  Connections drops;
  Earned laneCount;
  int maximumLaneCount = 0;
  bool enabled = true;
  bool trucksLockedToLanes = false;
};
