#pragma once
#include <cstdint>

#include "playfield/cargo/CargoSignals.h"

// All that segments are paid for. The economy credits it; quests and the tutorial count what the player drops by hand.

// A truck is back from its trip.
struct TruckDeliveryCompletedSignal : Signal<const CargoDeliverySignalParameters&> {};
// The player dropped a cargo onto a truck.
struct TruckCargoPlacedManualSignal : Signal<const CargoDeliverySignalParameters&> {};

// A cargo is on a train, by the player's hand or a crane.
struct TrainCargoPlacedManualParameters {
  Vector2 WorldPosition;
  int64_t CargoValue = 0;
  ResourceDefinition* CargoResource = nullptr;
  CargoType cargoType = CargoType::None;
  bool IsFull = false;  // it filled the train
  bool IsManual = false;
  int32_t LocationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
struct TrainCargoPlacedManualSignal : Signal<const TrainCargoPlacedManualParameters&> {
  using Parameters = TrainCargoPlacedManualParameters;
};

// The player dropped a ship's cargo onto the quay; a cargo is sold there.
struct SeaPortCargoPlacedManualSignal : Signal<const CargoDeliverySignalParameters&> {};
struct SeaPortFinishedCargoSignal : Signal<const CargoDeliverySignalParameters&> {};

// The player dropped a cargo onto a lifter; an airplane has sold one.
struct AirportCargoPlacedManualSignal : Signal<const CargoDeliverySignalParameters&> {};
struct AirplaneCargoFullyLoadedSignal : Signal<const CargoDeliverySignalParameters&> {};
