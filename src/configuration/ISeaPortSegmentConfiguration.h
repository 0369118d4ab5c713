/*
 * Names the columns of the sea port sheets and ties the shared segment templates to them. Callers
 * read a value by key, level and fallback. ReadColumn and LastLevel turn a key into its number and
 * back, so a key's position in the list identifies its column there.
 */
#pragma once
#include "configuration/ISegmentConfiguration.h"

enum class SeaPortSegmentConfigType {
  ShipType,
  ShipPurchaseCost,
  ShipPurchaseHCCost,
  ShipsRequiredForCompletion,
  ShipSpeedUpgradeCost,
  ShipSpeedIdleGain,
  ShipSpeedAbsentDuration,
  ShipSpeedArriveDuration,
  ShipSpeedDepartDuration,
  CargoValue,
  CargoManualBonus,
  CraneCost,
  CraneHCCost,
  CraneSpeedUpgradeCost,
  CraneMovementSpeed,
  CraneIdleMultiplier,
  ForkliftCost,
  ForkliftHCCost,
  ForkliftSpeedIdleGain,
  ForkliftSpeedUpgradeCost,
  ForkliftMovementSpeed,
  ForkliftLoadedMovementSpeed,
  ForkliftForkMovementSpeed,
  ForkliftLoadedForkMovementSpeed,
  CargoTypeUpgradeCost,
  CargoTypeValueBonus,
  CargoTypeDragBonus,
  ConveyorUpgradeCost,
  ConveyorSpeed
};

using ISeaPortSegmentConfiguration = ISegmentConfiguration<SeaPortSegmentConfigType>;
using ISeaPortSegmentConfigurationDictionary = ISegmentConfigurationDictionary<SeaPortSegmentConfigType>;
