/*
 * Binds the airport's column names to the general segment interfaces, so that a reader for
 * airports accepts only AirportConfigType and a column of another segment kind fails to compile.
 */
#pragma once
#include "configuration/ISegmentConfiguration.h"

/* Enumerators are numbered by their order: AirplaneType is 0 and CargoDeliveryCarLength 29. Moving
   one changes the number of its neighbours too. */
enum class AirportConfigType {
  AirplaneType,
  AirplaneCost,
  AirplaneHCCost,
  AirplaneSpeedCost,
  AirplaneIdle,
  AirplaneArriveTime,
  AirplaneDepartTime,
  AirplaneAbsentTime,
  AirplaneCountRequiredForCompletion,
  TransporterCost,
  TransporterHCCost,
  TransporterUpgradeCost,
  TransporterIdleMultiplier,
  TransporterMovementSpeed,
  TransporterLoadedMovementSpeed,
  TransporterCargoLoadSpeed,
  TransporterLoadedCargoLoadSpeed,
  LifterCargoLoadingTime,
  LifterCargoLoadingCost,
  AirplaneCargoSize,
  CargoValue,
  CargoDeliveryCarSpeedUpgradeCost,
  CargoDeliveryCarAbsenceParkingDuration,
  CargoDeliveryCarArrivingAtParkingDuration,
  CargoDeliveryCarLeavingParkingDuration,
  CargoTypeUpgradeCost,
  CargoTypeValueBonus,
  CargoTypeDragBonus,
  CargoDeliveryCarLengthUpgradeCost,
  CargoDeliveryCarLength
};

using IAirPortSegmentConfiguration = ISegmentConfiguration<AirportConfigType>;
using IAirPortSegmentConfigurationDictionary = ISegmentConfigurationDictionary<AirportConfigType>;
