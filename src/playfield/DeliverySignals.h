#pragma once
#include <cstdint>

#include "playfield/cargo/CargoSignals.h"

// Signals for all cargo that earns money. The economy pays for it; quests and the tutorial count what the player drops
// by hand.

// A truck is back from its trip.
struct TruckDeliveryCompletedSignal : Signal<const CargoDeliverySignalParameters&> {};
// The player dropped a cargo onto a truck.
struct TruckCargoPlacedManualSignal : Signal<const CargoDeliverySignalParameters&> {};

// The player or a crane has put a cargo on a train.
struct TrainCargoPlacedManualParameters {
  Vector2 WorldPosition;
  int64_t CargoValue = 0;
  ResourceDefinition* CargoResource = nullptr;
  CargoType cargoType = CargoType::None;
  bool IsFull = false;  // the train is full with this cargo
  bool IsManual = false;
  int32_t LocationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
struct TrainCargoPlacedManualSignal : Signal<const TrainCargoPlacedManualParameters&> {
  using Parameters = TrainCargoPlacedManualParameters;
};

// CargoPlacedManual: the player dropped a ship's cargo on the quay. FinishedCargo: a cargo was sold on the quay.
struct SeaPortCargoPlacedManualSignal : Signal<const CargoDeliverySignalParameters&> {};
struct SeaPortFinishedCargoSignal : Signal<const CargoDeliverySignalParameters&> {};

// CargoPlacedManual: the player dropped a cargo on a lifter. CargoFullyLoaded: an airplane has sold a cargo.
struct AirportCargoPlacedManualSignal : Signal<const CargoDeliverySignalParameters&> {};
struct AirplaneCargoFullyLoadedSignal : Signal<const CargoDeliverySignalParameters&> {};
