/*
 * Gives each kind of machine a reader type of its own, so that a crane can't ask for a drone's
 * column.
 */
#pragma once
#include "configuration/ISegmentConfiguration.h"

// The columns that machines read. They are the same in every kind of segment: the segment maps them to its own columns.

enum class CraneConfigType { UnlockCost, SpeedUpgradeCost, Speed, IdleMultiplier };
using ICraneConfiguration = ISegmentConfiguration<CraneConfigType>;

enum class ConveyorConfigType { ConveyorUpgradeCost, ConveyorSpeed };
using IConveyorConfiguration = ISegmentConfiguration<ConveyorConfigType>;

enum class DroneConfigType {
  UnlockCost,
  UpgradeCost,
  Speed,
  Idle,
  BoostDuration,
  MarkingTime,
  MarkingReward,
  RequiredTrucksCount,
  RequiredTrucksLevel
};
using IDroneConfiguration = ISegmentConfiguration<DroneConfigType>;

enum class CargoTransporterConfigType {
  PurchaseCost,
  SpeedUpgradeCost,
  MovementSpeed,
  IdleGain,
  LoadedMovementSpeed,
  LoadSpeed,
  LoadedLoadSpeed
};
using ICargoTransporterConfiguration = ISegmentConfiguration<CargoTransporterConfigType>;

// Arriving, leaving and absence are 1, 2 and 3 here, whereas AirportConfigType lists absence
// first, at 22, then arriving and leaving. A mapping has to name each pair, since a constant
// offset would mix up the durations.
enum class CargoDeliveryCarConfigType {
  CarSpeedUpgradeCost,
  CarArrivingAtParkingDuration,
  CarLeavingParkingDuration,
  CarAbsenceParkingDuration,
  CarLengthUpgradeCost,
  CarLength
};
using ICargoDeliveryCarConfiguration = ISegmentConfiguration<CargoDeliveryCarConfigType>;
