#pragma once
#include <memory>

#include "economy/ISkillProvider.h"
#include "playfield/DeliverySignals.h"
#include "segments/train/TrainSegmentConfigurationReader.h"
#include "segments/train/TrainSlot.h"

// The lanes of a station, each for one kind of cargo. Pays every unit that is loaded there.
class TrainTrackManager {
 public:
  using TrainSlots = std::vector<std::unique_ptr<TrainSlot>>;
  static constexpr int MaximumLaneCount = 3;

  void Initialize(SegmentItem& segment, const TrainSegmentConfigurationReader& columns);

  const TrainSlots& Slots() const { return slots; }  // from left to right
  // None while all lanes of the kind are taken. Trains keep theirs while they are away.
  TrainSlot* FindFreeSlot(CargoType cargoType) const;
  // Of a lane, and of the train that came as that one.
  CargoType GetNextCargoType(int index) const;

  // Nobody taps the lanes of a locked station.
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
