/*
 * Names the columns of the train station sheets and ties the shared segment templates to them.
 * Some names also occur for other kinds of transport, but at other positions: CargoTypeUpgradeCost
 * is number 18 here and 24 for sea ports.
 */
#pragma once
#include "configuration/ISegmentConfiguration.h"

enum class TrainSegmentConfigType {
  TrainPurchaseCost,
  TrainPurchaseHCCost,
  TrainSpeedUpgradeCost,
  TrainTimeDelivery,
  TrainTimeStop,
  TrainSpeedIdleBonus,
  TrainSpeedVisualLevel,
  TrainCargoUpgradeCost,
  TrainTrolleyAmount,
  TrainCargoValue,
  TrainCargoDragValue,
  TrainCargoFullBonus,
  TrainCargoIdle,
  CranePurchaseCost,
  CranePurchaseHCCost,
  CraneSpeedUpgradeCost,
  CraneSpeed,
  CraneIdleBonus,
  CargoTypeUpgradeCost,
  CargoTypeValueBonus,
  CargoTypeDragBonus,
  TrainsRequiredForUnlock,
  TDroneUpgrade,
  TDroneIdle,
  TDroneSpeed,
  TDroneUnlock,
  TConveyorSpeed,
  TConveyorUpgradeCost
};

using ITrainSegmentConfiguration = ISegmentConfiguration<TrainSegmentConfigType>;
using ITrainSegmentConfigurationDictionary = ISegmentConfigurationDictionary<TrainSegmentConfigType>;
