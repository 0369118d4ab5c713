#pragma once
#include <memory>

#include "economy/ISkillProvider.h"
#include "playfield/DeliverySignals.h"
#include "segments/train/TrainSegmentConfigurationReader.h"
#include "segments/train/TrainSlot.h"

// The lanes of a station, each for one kind of cargo. Has the player paid for every unit that is loaded there.
class TrainTrackManager {
 public:
  using TrainSlots = std::vector<std::unique_ptr<TrainSlot>>;
  static constexpr int MaximumLaneCount = 3;

  void Initialize(SegmentItem& segment, const TrainSegmentConfigurationReader& columns);

  const TrainSlots& Slots() const { return slots; }  // from left to right
  // Returns nullptr while all lanes for this kind of cargo are taken. Trains that are away take up lanes, too.
  TrainSlot* FindFreeSlot(CargoType cargoType) const;
  // The kind of cargo for the lane with this index, and for the train with the same index.
  CargoType GetNextCargoType(int index) const;

  // False while the station is locked: taps on its lanes are ignored.
  bool Enabled() const { return enabled; }
  void SetEnabled(bool wanted) { enabled = wanted; }

 private:
  void PayCargo(Vector2 place, int cargoLevel, CargoType cargo, bool isFull, bool isByHand);

  Inject<ISkillProvider> skills;
  Inject<TrainCargoPlacedManualSignal> cargoPlaced;

  SegmentItem* parentSegment = nullptr;
  const TrainSegmentConfigurationReader* configuration = nullptr;
  TrainSlots slots;
  Connections loads;
  bool enabled = false;
};
