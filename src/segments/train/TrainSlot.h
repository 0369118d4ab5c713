#pragma once
#include "playfield/cargo/IDropReceiver.h"
#include "segments/train/TrainModel.h"

// One lane of a station, for trains that carry its kind of cargo. Decides which cargo the train takes.
class TrainSlot {
 public:
  explicit TrainSlot(CargoType served) : cargoType(served) {}
  const CargoType cargoType;

  // A unit was loaded. Arguments: where it was dropped, the train's cargo level, the kind of cargo, whether the train
  // is full now, and whether the player loaded it by hand.
  Signal<Vector2, int, CargoType, bool, bool> CargoLoaded;

  TrainModel* Train() const { return train; }  // also while it is away
  bool IsEmpty() const { return !train && !waitingTrain; }
  // Reserves the lane for the train, which comes in as soon as no other train is passing through.
  void HandleTrain(TrainModel& coming) { waitingTrain = &coming; }
  bool HasWaitingTrain() const { return waitingTrain != nullptr; }
  void LetWaitingTrainIn() { train = std::exchange(waitingTrain, nullptr); }
  void Release() { train = nullptr; }

  bool TryReceive(IPickUpable& object);

 private:
  TrainModel* train = nullptr;
  TrainModel* waitingTrain = nullptr;
};
