/*
 * Sets up a saved game with a train station and gives tests short ways to work with it. A test
 * first calls SaveStation, may still change the returned record, and then calls OpenStation, which
 * finds the station and its view. Train, Lane, Load and BuyTrain use the pointers that this sets,
 * so they must come later. Payments for cargo are collected in the order in which the game signals
 * them.
 */
#pragma once
#include "segments/train/TrainStationSegmentViewMediator.h"
#include "trucks/TrucksFixture.h"

// The first train station of location 1, beside a truck area.
class TrainsFixture : public TrucksFixture {
 protected:
  using Driving = TrainState::DrivingState;

  TrainsFixture() {
    connections +=
        context.Get<TrainCargoPlacedManualSignal>()->Add([this](const auto& paid) { loads.push_back(paid); });
  }

  TrainSegmentPersistentState& SaveStation(std::vector<TrainState> trains) {
    SaveArea(1);
    auto state = std::make_unique<TrainSegmentPersistentState>();
    state->LocationIndex = 1;
    state->trainStates = std::move(trains);
    saved.playfieldSegmentStates.push_back(std::move(state));
    // The save owns the record through a pointer, so this reference stays valid when the list of
    // segments grows.
    return static_cast<TrainSegmentPersistentState&>(*saved.playfieldSegmentStates.back());
  }
  static TrainState SavedTrain(int speedLevel = 0, int cargoLevel = 0, Driving state = Driving::ReturnedFromDelivery,
                               float seconds = 0) {
    TrainState train;
    train.speedLevel = speedLevel;
    train.cargoLevel = cargoLevel;
    train.drivingState = state;
    train.drivingStateTime = seconds;
    return train;
  }
  void OpenStation() {
    Open();
    for (ISegmentViewMediator& shown : location->GetActiveSegments(SegmentType::TrainStation))
      if (shown.SegmentIndex() == 0) stationView = &dynamic_cast<TrainStationSegmentViewMediator&>(shown);
    // A failure leaves just this method, not the test that called it.
    ASSERT_TRUE(stationView);
    station = &stationView->SegmentModel();
  }
  TrainModel& Train(int index = 0) const { return *station->Trains().Trains()[size_t(index)]; }
  TrainSlotView& Lane(int index = 0) const { return *stationView->TrainSlots()[size_t(index)]; }

  // Drops new cargo on a lane, as the player does. Returns false when the lane refuses it.
  bool Load(CargoType cargoType, int lane = 0) {
    CargoMono* cargo = context.Get<ICargoManager>()->GetNewCargo(cargoType, 1, LocationType::Generic, false);
    // The drop happens while the cargo is held, and the pick-up is ended even when the lane
    // refuses.
    cargo->PickUpStart(PickUpType::Player);
    const bool isTaken = Lane(lane).TryReceive(*cargo, DropType::Manual);
    cargo->PickUpEnd();
    return isTaken;
  }
  bool BuyTrain() {
    bool isBought = false;
    const auto& offers = station->Trains().NewItemOffers();
    // The callback sets a local variable, so the result is right only if the purchase answers
    // before the call returns. Without offers, nothing is bought.
    if (!offers.empty()) station->Trains().TryPurchaseItem(*offers.front(), [&](bool bought) { isBought = bought; });
    return isBought;
  }
  // Returns a value of the default sheets.
  double Column(TrainSegmentConfigType type, int level, int location = 1) {
    return context.Get<ITrainSegmentConfigurationDictionary>()->GetValue(0, level, type, -1, location,
                                                                         LocationType::Generic);
  }
  // The sheet's double becomes a whole amount, so that tests can compare it exactly with Money.
  int64_t Pay(TrainSegmentConfigType type, int level = 0) { return Truncate(Column(type, level)); }

  TrainStationSegment* station = nullptr;
  TrainStationSegmentViewMediator* stationView = nullptr;
  std::vector<TrainCargoPlacedManualParameters> loads;
};
