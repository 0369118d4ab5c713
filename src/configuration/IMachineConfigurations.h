#pragma once
#include "configuration/ISegmentConfiguration.h"

// What machines read, whatever segment they stand in: their segment's reader maps these onto its own columns.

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

enum class CargoDeliveryCarConfigType {
  CarSpeedUpgradeCost,
  CarArrivingAtParkingDuration,
  CarLeavingParkingDuration,
  CarAbsenceParkingDuration,
  CarLengthUpgradeCost,
  CarLength
};
using ICargoDeliveryCarConfiguration = ISegmentConfiguration<CargoDeliveryCarConfigType>;
