/*
 * Owns a station's trains and decides which of them gets a free lane. Restored and bought trains
 * both pass through `ManageTrain()`, which gives them a lane at once or puts them in
 * `arrivalQueue`. Departed trains join the same queue, and `Update()` serves it. `Initialize()`
 * must come first, because adding a train needs the lanes and the configuration.
 */
#include "segments/train/TrainManager.h"

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"

void TrainManager::Initialize(SegmentItem& segment, TrainTrackManager& lanes,
                              const TrainSegmentConfigurationReader& columns) {
  InitializeSale(segment, {&ISegmentsProxy::GetTrainOffers, PurchaseType::PurchaseTrain},
                 columns.GetValueMax(TrainSegmentConfigType::TrainPurchaseCost) + 1);
  track = &lanes;
  configuration = &columns;
}

// ---- The list

void TrainManager::SetState(const std::vector<TrainState>& states) {
  // The order matters, because a train's position decides its cargo.
  for (const TrainState& state : states) ManageTrain(state);
}

std::vector<TrainState> TrainManager::GetState() const {
  std::vector<TrainState> states;
  for (const auto& train : trains) states.push_back(train->State());
  return states;
}

// A train carries the kind of cargo of the lane with its number, whatever was saved. Trains that weren't on a trip
// arrive again.
void TrainManager::ManageTrain(TrainState state) {
  // Read before the train is added, so the first train asks for number 0.
  state.cargoType = track->GetNextCargoType(int(trains.size()));
  const TrainServices services{*economy, *upgrades, *skins, *speedBoost, *rainbowBoost, *upgraded};
  // Held by pointer, so the addresses in `arrivalQueue` stay valid when the list grows.
  trains.push_back(std::make_unique<TrainModel>(state, ParentSegment(), *configuration, services));
  TrainModel& train = *trains.back();
  departures += train.TrainDeparted.Add([this](TrainModel& departed) { arrivalQueue.push_back(&departed); });

  TrainSlot* slot = nullptr;
  // A train on a trip keeps its saved state and waits in the queue, even if a lane is free.
  if (!train.IsAway()) {
    train.SetDrivingState(TrainState::DrivingState::ReturnedFromDelivery);
    slot = track->FindFreeSlot(train.GetCargoType());
  }
  if (slot)
    slot->HandleTrain(train);
  else
    arrivalQueue.push_back(&train);

  if (std::find(receivableCargo.begin(), receivableCargo.end(), train.GetCargoType()) == receivableCargo.end())
    receivableCargo.push_back(train.GetCargoType());
  ItemCountChanged.Dispatch();
}

// ---- The cycle

void TrainManager::Update(float seconds) {
  for (const auto& train : trains) train->Update(seconds);
  // At most one train gets a lane in each frame.
  for (auto next = arrivalQueue.begin(); next != arrivalQueue.end(); ++next)
    if (TrainSlot* slot = track->FindFreeSlot((*next)->GetCargoType())) {
      // The queue is searched from the front, but a train without a fitting lane doesn't block
      // those behind it. `HandleTrain()` must not change the queue, because `next` is still used
      // afterwards.
      slot->HandleTrain(**next);
      arrivalQueue.erase(next);
      return;
    }
}

void TrainManager::AddBoughtItem(const OfferItem& offer) {
  // The default state is enough, since the cargo is set from the lane. The train is in the list
  // before the purchase is announced.
  ManageTrain({});
  purchased->Dispatch(ParentSegment().Definition()->locationIndex, offer);
}
