/*
 * Declares the column identifiers by which code asks for configuration values; there is no logic
 * or state here. ConfigurationTable takes them as plain int members, so a number has meaning only
 * with the enumeration that was given to ConfigurationTable::Of. No enumerator has an explicit
 * number: inserting or moving one shifts those behind it, and the key table has to change in the
 * same step. The machine enumerations at the end differ from the rest, because a segment's reader
 * translates them before a column is looked up.
 */
#pragma once

// Each enumeration names columns of the configuration sheets; ConfigurationKeys.cpp says which. Values are positions in
// the tables there.

// Columns of the generic sheets.
enum class EconomyType { StartingMoney };

// The bird's limits come as minimum and maximum at neighbouring positions, such as 7 and 8 for the
// move speed. A shift by one here would return a maximum where a minimum is asked for, and no type
// check would notice.
enum class CashBoostTypes {
  MaxDurationSeconds,
  TimeAddedPerRVSeconds,
  BoostMultiplier,
  SpeedBoostDurationSeconds,
  FreeSpeedBoostReloadDuration,
  BoostRainbowEnableBird,
  BoostRainbowEnableDiagonalMovement,
  BoostRainbowBirdMoveSpeedMinimum,
  BoostRainbowBirdMoveSpeedMaximum,
  BoostRainbowBirdSpawnDelayMinimum,
  BoostRainbowBirdSpawnDelayMaximum,
  BoostRainbowBirdSpawnDelayAfterUseMinimum,
  BoostRainbowBirdSpawnDelayAfterUseMaximum,
  BoostRainbowEventBirdUnlockLane
};

// MockAdDurationInSeconds is 4. A new name in front of it would make it 5, so new names are
// easiest to add at the end, here and in the key table.
enum class VariousTypes {
  CraneUnlockConditionTrucks,
  CraneUnlockConditionLanes,
  CraneSpeedUnloaded,
  CraneSpeedUnloadedBoosted,
  MockAdDurationInSeconds
};

// A table returns both columns as double, so whoever treats EachSegmentRequireCrane as a yes or no
// has to choose the threshold.
enum class IdleEconomyTypes { MaxIdleTimeHours, EachSegmentRequireCrane };

// IControlConfiguration picks its overload by the type of the fallback: 0.0f and false both work,
// but a plain 0 converts equally well to float and bool, and the call is ambiguous.
enum class ControlTypes {
  CameraSize,
  MovementSensitivity,
  MovementInertiaDumping,
  CameraMoveToTargetSpeed,
  TutorialVideoAdsSequenceAvailable,
  PlaceSegmentsInParallelLines,
  DroneEnabled,
  LockTrucksToLanes,
  AuthenticationGoogleEnabled,
  AuthenticationICloudEnabled,
  AdsForceRequireInternetConnection,
  // Position 11 here, while SubscriptionConfigTypes has the same name at position 3. Scoped
  // enumerations keep the names apart, but the two numbers can't stand in for each other.
  SubscriptionButtonIconIndex,
  // The version is spread over positions 12 to 14, so comparing it takes three look-ups, each with
  // its own fallback.
  MinimumVersionNumberMajor,
  MinimumVersionNumberMid,
  MinimumVersionNumberMinor,
  TruckNonMatchedTypesCargoAllowed,
  TutorialOldVariantEnabled,
  ClockTimeServerEnabled,
  SegmentsSpawnAllWithoutPreRequisites,
  BankIsDisabled,
  IAPPackagesSkipAdsAmount,
  DropZoneIndicatorDelay,
  WorldmapForceMigration,
  WorldmapEnabled
};

// A reward is spread over one row of several columns. Type, amount and parameters have to be read
// with the same index, or the type of one reward meets the amount of another.
enum class DailyRewardConfigType {
  DailyRewardId,
  DailyRewardRewardType,
  DailyRewardRewardAmount,
  DailyRewardRewardParam1,
  DailyRewardRewardParam2
};

enum class WatchAdsConfigTypes {
  WatchAdsId,
  WatchAdsEnabled,
  WatchAdsStyle,
  WatchAdsRewardType,
  WatchAdsRewardAmount,
  // IWatchAdsConfiguration also offers this column and the two after it through functions that
  // take no entry.
  WatchAdsTimer,
  WatchAdsIntervalInSeconds,
  WatchAdsTruckSegmentUnlockedRequirements
};

enum class AppRatingTypes { CoolDownMinutes, PassableRating, ShowAfterTimeInGameMinutes };

// Units differ between columns and a table returns bare numbers, so the reader converts: 30 in
// SubscriptionIdleTimeExtendDurationInMinutes equals 1800 in a column of seconds.
enum class SubscriptionConfigTypes {
  SubscriptionEnabled,
  SubscriptionDurationSeconds,
  SubscriptionOfferPriority,
  SubscriptionButtonIconIndex,
  SubscriptionGraphicStyle,
  SubscriptionUseQuarterly,
  SubscriptionAdsBoosterRemainsInActivation,
  SubscriptionAdsBoosterRemainsInHud,
  SubscriptionAdsBoosterBoostsAreRemoved,
  SubscriptionAdvertisementShowAfterIdleCash,
  SubscriptionAdvertisementShowAfterTutorial,
  SubscriptionAdvertisementShowOnFirstStart,
  SubscriptionAdvertisementShowAmountPerDay,
  SubscriptionAdvertisementShowAmountIntervalInDays,
  SubscriptionAdvertisementShowMaxDays,
  SubscriptionIdleTimeExtendDurationInMinutes
};

// Row counts belong to single columns. With 5 ids and 2 values of SpecialOfferHUDMaxIcons the
// counts are 5 and 2, so the column that is asked decides how far a loop over offers runs.
enum class SpecialOfferConfigTypes {
  SpecialOfferId,
  SpecialOfferEnabled,
  SpecialOfferRequirementType,
  SpecialOfferRequiredEventId,
  SpecialOfferPriority,
  SpecialOfferAutoOpenOverallTimeInMins,
  SpecialOfferAutoOpenIntervalInMins,
  SpecialOfferAvailabilityDurationInMins,
  SpecialOfferValueFactor,
  SpecialOfferStyle,
  SpecialOfferRewardType,
  SpecialOfferRewardAmount,
  SpecialOfferRewardParam1,
  SpecialOfferRewardParam2,
  SpecialOfferHUDMaxIcons,
  SpecialOfferAutoPopupMaxPopups
};

enum class MegaDoublerConfigType {
  MegaDoublerId,
  MegaDoublerHCCost,
  MegaDoublerMultiplier,
  MegaDoublerDuration,
  MegaDoublerEnabled
};

// The tropical island has a pair of its own in TropicalIslandEventConfigType, at positions 24 and
// 25 instead of 0 and 1.
enum class DiscountForAdConfigType { AdsSoftCurrencyDiscountPercent, AdsSoftCurrencyDiscountTimeInSeconds };

enum class SuperBuildingBoosterConfigTypes {
  BuildingBoosterDuration,
  BuildingBoosterSoftCurrencyBonusMultiplier,
  BuildingBoosterConstructionTimeBonusMultiplier
};

enum class BreakthroughsOfferConfigType {
  BreakthroughsOfferId,
  BreakthroughsOfferHardCurrencyCost,
  BreakthroughsOfferOfferAmount
};

// The packages are rows of this one column, so a further package needs a value in the sheet and no
// new enumerator.
enum class IapPackagesConfigTypes { PackagesHardCurrency };

// A loop over skills has to stop at the row count, since an index past the end gives no error:
// with 40 rows, index 40 returns the value of row 39 again.
enum class ResearchConfigType {
  ResearchSkillID,
  ResearchSkillIconID,
  ResearchSkillEffectID,
  ResearchSkillEffectValue,
  ResearchSkillPriceRP,
  ResearchSkillPrerequisite,
  ResearchSkillTab,
  ResearchSkillStage,
  ResearchBreaktroughConversionCost,
  ResearchPointsPerHour,
  ResearchBuildingUpgradePrice,
  ResearchTimeInMinutes,
  ResearchTimeReductionRV
};

// An id is a cell of the sheet. It equals the row's index only where the sheet numbers its rows
// from 0.
enum class RainbowBoosterConfigType {
  RainbowBoosterId,
  RainbowBoosterDuration,
  RainbowBoosterMultiplier,
  RainbowBoosterDroneSpeed,
  RainbowBoosterSeaPortShipDurationFactor,
  RainbowBoosterTrainDeliveryFactor,
  RainbowBoosterTruckBoost,
  RainbowBoosterTruckDeliveryTime,
  RainbowBoosterCargoFactor
};

// The size of a cargo task selects a column, not a row: small, medium, big and massive are
// positions 1 to 4.
enum class ShortTermContractConfigType {
  ShortTermContractTimeToNewContractSeconds,
  ShortTermContractTaskCargoSmallAmount,
  ShortTermContractTaskCargoMediumAmount,
  ShortTermContractTaskCargoBigAmount,
  ShortTermContractTaskCargoMassiveAmount,
  ShortTermContractTaskCargoType,
  ShortTermContractFeatureEnabled,
  ShortTermContractId,
  ShortTermContractRewardType,
  ShortTermContractRewardAmount,
  ShortTermContractRewardParam1,
  ShortTermContractRewardParam2,
  ShortTermContractRewardWeight,
  ShortTermContractAllowDecline,
  ShortTermContractAmountPoolId,
  ShortTermContractAmountPoolSize
};

// The event, its dates, its automatic starts and its main rewards have separate id columns, at
// positions 1, 6, 13 and 29. An index found by searching one of them counts that column's rows and
// need not fit the other groups.
enum class TropicalIslandEventConfigType {
  TropicalIslandEventFeatureEnabled,
  TropicalIslandEventId,
  TropicalIslandEventCountdownDurationInHours,
  TropicalIslandEventRunningDurationInHours,
  TropicalIslandEventEndsSoonDurationInHours,
  TropicalIslandEventCurrencyStartAmount,
  TropicalIslandEventDateId,
  TropicalIslandEventFeatureStartsDate,
  TropicalIslandEventFeatureEndsDate,
  TropicalIslandEventGoalType,
  TropicalIslandEventAutoStartEnabled,
  TropicalIslandEventAutoStartOneTimeActivationDay,
  TropicalIslandEventAutoStartTriggerDay,
  TropicalIslandEventAutoStartId,
  TropicalIslandEventAutoStartCountdownDurationInHours,
  TropicalIslandEventAutoStartRunningDurationInHours,
  TropicalIslandEventAutoStartEndsSoonDurationInHours,
  TropicalIslandEventGoalNumber,
  TropicalIslandEventGoalParam1,
  TropicalIslandEventGoalParam2,
  TropicalIslandEventRewardType,
  TropicalIslandEventRewardAmount,
  TropicalIslandEventRewardParam1,
  TropicalIslandEventRewardParam2,
  AdsTropicalCurrencyDiscountPercent,
  AdsTropicalCurrencyDiscountTimeInSeconds,
  TropicalProfitDoublerAdDuration,
  TropicalProfitDoublerAdMaxDuration,
  TropicalProfitDoublerAdMultiplier,
  TropicalIslandEventMainRewardId,
  TropicalIslandEventMainRewardRewardType,
  TropicalIslandEventMainRewardRewardAmount,
  TropicalIslandEventMainRewardRewardParam1,
  TropicalIslandEventMainRewardRewardParam2,
  TropicalIslandEventMainRewardMaxRunsForReward
};

// Threshold ids appear twice, at 0 beside the threshold's value and at 2 beside the reward, which
// lets several reward rows carry the id of one threshold.
enum class PlayerCompensationConfigType {
  PlayerCompensationThresholdID,
  PlayerCompensationThresholdValue,
  PlayerCompensationRewardThresholdID,
  PlayerCompensationRewardType,
  PlayerCompensationRewardAmount,
  PlayerCompensationRewardParam1,
  PlayerCompensationRewardParam2,
  PlayerCompensationRewardParam3,
  PlayerCompensationConfirmButtonDelay
};

// Deliveries, bots and boosters have id columns at 11, 14 and 24, and rewards go by the rank at
// 17. Each group is indexed by its own rows.
enum class ContractChallengeConfigType {
  ContractChallengeCountdownDurationInHours,
  ContractChallengeRunningDurationInHours,
  ContractChallengeNameListEntryCount,
  ContractChallengeStartBotPoints,
  ContractChallengeAutoSessionPoints,
  ContractChallengeBotGainPointsDelayLowerBoundInSeconds,
  ContractChallengeBotGainPointsDelayUpperBoundInSeconds,
  ContractChallengeBotGainPointsAfterDelayBotCount,
  ContractChallengeAutoStartEnabled,
  ContractChallengeAutoStartOneTimeActivationDay,
  ContractChallengeAutoStartTriggerDay,
  ContractChallengeDeliveryID,
  ContractChallengeDeliveryStartDate,
  ContractChallengeDeliveryEndDate,
  ContractChallengeBotID,
  ContractChallengeBotScoreMultiplier,
  ContractChallengeBotScoreMultiplierTimeWeight,
  ContractChallengeRewardRank,
  ContractChallengeRewardIconType,
  ContractChallengeRewardType,
  ContractChallengeRewardAmount,
  ContractChallengeRewardParam1,
  ContractChallengeRewardParam2,
  ContractChallengeRewardParam3,
  ContractChallengeBoosterID,
  ContractChallengeBoostMultiplier,
  ContractChallengeBoosterHardCurrencyCost
};

// A column that ends before the others repeats its last value for the later rows instead of giving
// 0, so a criterion can pick up the vehicle count of the one before it.
enum class UnlockCriteriaConfigType {
  UnlockCriteriaTypeID,
  UnlockCriteriaGroupID,
  UnlockCriteriaLocationIndex,
  UnlockCriteriaSegmentType,
  UnlockCriteriaSegmentCount,
  UnlockCriteriaVehicleCount
};

// Columns of the segment sheets, read by level for one segment.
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
  // These three cargo type columns exist in all four segment enumerations, but they start at 21
  // here, 18 for trains, 24 for sea ports and 25 for airports. Code shared by segments can't pass
  // one number to all of them.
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

// The drone group has four columns here against nine for trucks, so parts of DroneConfigType, such
// as BoostDuration, have no column of a like name in this enumeration.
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

// Ships, cranes and forklifts each have a Cost column directly followed by its HCCost column: 1
// and 2, 11 and 12, 16 and 17.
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

// For the transporter, the unloaded speed precedes the loaded one: 13 and 14 for moving, 15 and 16
// for loading cargo.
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

// Columns of the building sheets, read by level for one building.
enum class SalesOfficeTypes {
  SalesOfficePrice,
  SalesOfficeTimeInMinutes,
  SalesOfficeTimeReductionRV,
  SalesOfficeRequiredTruckSegments
};

// Past the last level a table repeats the last price, so ConfigurationTable::LastLevel, and not a
// missing value, tells where the upgrades end.
enum class RestaurantTypes {
  RestaurantPrice,
  RestaurantTimeInMinutes,
  RestaurantTimeReductionRV,
  RestaurantProfitDelay,
  RestaurantCargoMultiplier,
  RestaurantUpgradePrice,
  RestaurantRequiredTrucksSegments
};

enum class HotelTypes {
  HotelPrice,
  HotelTimeInMinutes,
  HotelTimeReductionRV,
  HotelUpgradePrice,
  HotelIdleProfit,
  HotelRequiredTrucksSegments
};

// The name BankConstructionTime states no unit, unlike the TimeInMinutes columns of the other
// buildings.
enum class BankTypes { BankConstructionTime, BankIdleMaxTimeBoost, BankUpgradePrice, BankConstructionTimeRvBonus };

// What machines read, whatever segment they stand in: their segment's reader maps these onto its own columns.
enum class CraneConfigType { UnlockCost, SpeedUpgradeCost, Speed, IdleMultiplier };

// The order differs from the truck columns, where ConveyorSpeed is 19 and ConveyorUpgradeCost 20.
// Adding an offset would therefore swap speed and cost; each value needs its own mapping.
enum class ConveyorConfigType { ConveyorUpgradeCost, ConveyorSpeed };

// MarkingTime precedes MarkingReward here, but TruckSegmentConfigType has DroneMarkingReward at 29
// and DroneMarkingDuration at 30, so these have to be mapped one by one as well.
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

enum class CargoTransporterConfigType {
  PurchaseCost,
  SpeedUpgradeCost,
  MovementSpeed,
  IdleGain,
  LoadedMovementSpeed,
  LoadSpeed,
  LoadedLoadSpeed
};
