/*
 * Names the columns of the truck sheets and ties the shared segment templates to them.
 * ISegmentSheets::Column accepts a key of whatever enum, so generic code must pass the keys of the
 * matching transport: CraneSpeed is number 14 here but 16 for trains.
 */
#pragma once
#include "configuration/ISegmentConfiguration.h"

enum class TruckSegmentConfigType {
  TruckSpeedUpgradeCost,
  TruckSpeedTimeDepart,
  TruckSpeedTimeDelivery,
  TruckSpeedTimeArrival,
  TruckSpeedVisualLevel,
  TruckSpeedIdleBonus,
  TruckCargoUpgradeCost,
  TruckCargoAmount,
  TruckCargoValue,
  TruckCargoManualBonus,
  TruckCargoManualReducedBonus,
  TruckCargoIdleBonus,
  LaneCost,
  LaneHCCost,
  CraneSpeed,
  CraneSpeedUpgradeCost,
  CraneUnlockCost,
  CraneUnlockHCCost,
  CraneIdleMultiplier,
  ConveyorSpeed,
  ConveyorUpgradeCost,
  CargoTypeUpgradeCost,
  CargoTypeValueBonus,
  CargoTypeDragBonus,
  DroneUpgrade,
  DroneIdle,
  DroneSpeed,
  DroneUnlock,
  DroneBoostDuration,
  DroneMarkingReward,
  DroneMarkingDuration,
  DroneRequiredTrucksCount,
  DroneRequiredTrucksLevel
};

using ITruckSegmentConfiguration = ISegmentConfiguration<TruckSegmentConfigType>;
using ITruckSegmentConfigurationDictionary = ISegmentConfigurationDictionary<TruckSegmentConfigType>;
