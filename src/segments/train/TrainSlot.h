#pragma once
#include "playfield/cargo/IDropReceiver.h"
#include "segments/train/TrainModel.h"

// One lane of a station, for trains that carry its kind of cargo. Decides what its train takes.
class TrainSlot {
 public:
  explicit TrainSlot(CargoType served) : cargoType(served) {}
  const CargoType cargoType;

  // Loaded: where, onto a train of which cargo level, what, whether the train is full now, and whether by hand.
  Signal<Vector2, int, CargoType, bool, bool> CargoLoaded;

  TrainModel* Train() const { return train; }  // also while it is away
  bool IsEmpty() const { return !train && !waitingTrain; }
  // The lane is promised to the train, which comes when no other passes through any more.
  void HandleTrain(TrainModel& coming) { waitingTrain = &coming; }
  bool HasWaitingTrain() const { return waitingTrain != nullptr; }
  void LetWaitingTrainIn() { train = std::exchange(waitingTrain, nullptr); }
  void Release() { train = nullptr; }

  bool TryReceive(IPickUpable& object);

 private:
  TrainModel* train = nullptr;
  TrainModel* waitingTrain = nullptr;
};
