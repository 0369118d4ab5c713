#include "configuration/ConfigurationKeys.h"

#include "base/Names.h"

template <>
ConfigurationKeys KeysOf<EconomyType>() {
  using enum EconomyType;
  static constexpr ConfigurationKey keys[] = {
      {StartingMoney, "StartMoneyAmount"},
  };
  return {keys, namesOf<EconomyType>};
}

template <>
ConfigurationKeys KeysOf<CashBoostTypes>() {
  using enum CashBoostTypes;
  static constexpr ConfigurationKey keys[] = {
      {MaxDurationSeconds, "BoostAdMaxDuration"},
      {TimeAddedPerRVSeconds, "BoostAdDuration"},
      {BoostMultiplier, "BoostAdMultiplier"},
      {SpeedBoostDurationSeconds, "BoostRainbowDuration"},
      {FreeSpeedBoostReloadDuration, "FreeSpeedBoostReloadDuration"},
      {BoostRainbowEnableBird, "BoostRainbowEnableBird"},
      {BoostRainbowEnableDiagonalMovement, "BoostRainbowEnableDiagonalMovement"},
      {BoostRainbowBirdMoveSpeedMinimum, "BoostRainbowBirdMoveSpeedMinimum"},
      {BoostRainbowBirdMoveSpeedMaximum, "BoostRainbowBirdMoveSpeedMaximum"},
      {BoostRainbowBirdSpawnDelayMinimum, "BoostRainbowBirdSpawnDelayMinimum"},
      {BoostRainbowBirdSpawnDelayMaximum, "BoostRainbowBirdSpawnDelayMaximum"},
      {BoostRainbowBirdSpawnDelayAfterUseMinimum, "BoostRainbowBirdSpawnDelayAfterUseMinimum"},
      {BoostRainbowBirdSpawnDelayAfterUseMaximum, "BoostRainbowBirdSpawnDelayAfterUseMaximum"},
      {BoostRainbowEventBirdUnlockLane, "BoostRainbowEventBirdUnlockLane"},
  };
  return {keys, namesOf<CashBoostTypes>};
}

template <>
ConfigurationKeys KeysOf<VariousTypes>() {
  using enum VariousTypes;
  static constexpr ConfigurationKey keys[] = {
      {CraneUnlockConditionTrucks, "SegmentCraneUnlockTrucks"},
      {CraneUnlockConditionLanes, "SegmentCraneUnlockLanes"},
      {CraneSpeedUnloaded, "SegmentCraneUnloadedSpeed"},
      {CraneSpeedUnloadedBoosted, "SegmentCraneUnloadedSpeedBoosted"},
      {MockAdDurationInSeconds, "MockAdDurationSeconds"},
  };
  return {keys, namesOf<VariousTypes>};
}

template <>
ConfigurationKeys KeysOf<IdleEconomyTypes>() {
  using enum IdleEconomyTypes;
  static constexpr ConfigurationKey keys[] = {
      {MaxIdleTimeHours, "IdleGainsMaxIdleTimeHours"},
      {EachSegmentRequireCrane, "IdleGainsEachSegmentRequireCrane"},
  };
  return {keys, namesOf<IdleEconomyTypes>};
}

template <>
ConfigurationKeys KeysOf<ControlTypes>() {
  using enum ControlTypes;
  static constexpr ConfigurationKey keys[] = {
      {CameraSize, "ControlsCameraSize"},
      {MovementSensitivity, "ControlsMovementSensitivity"},
      {MovementInertiaDumping, "ControlsMovementInertiaDumping"},
      {CameraMoveToTargetSpeed, "ControlsCameraMoveToSegmentS"},
      {TutorialVideoAdsSequenceAvailable, "TutorialVideoTutorialAvailable"},
      {PlaceSegmentsInParallelLines, "PlaceSegmentsInParallelLines"},
      {DroneEnabled, "DroneEnabled"},
      {LockTrucksToLanes, "TrucksLockTrucksToLanes"},
      {AuthenticationGoogleEnabled, "AuthenticationGoogleEnabled"},
      {AuthenticationICloudEnabled, "AuthenticationIosEnabled"},
      {AdsForceRequireInternetConnection, "AdsForceRequireInternetConnection"},
      {SubscriptionButtonIconIndex, "SubscriptionButtonIcon"},
      {MinimumVersionNumberMajor, "AppVersionMinimumMajor"},
      {MinimumVersionNumberMid, "AppVersionMinimumMid"},
      {MinimumVersionNumberMinor, "AppVersionMinimumMinor"},
      {TruckNonMatchedTypesCargoAllowed, "TruckNonMatchedTypesCargoAllowed"},
      {TutorialOldVariantEnabled, "TutorialOldVariantEnabled"},
      {ClockTimeServerEnabled, "ClockTimeServerEnabled"},
      {SegmentsSpawnAllWithoutPreRequisites, "SegmentsSpawnAll"},
      {BankIsDisabled, "BankIsDisabled"},
      {IAPPackagesSkipAdsAmount, "IAPPackagesSkipAdsAmount"},
      {DropZoneIndicatorDelay, "DropZoneIndicatorDelay"},
      {WorldmapForceMigration, "WorldmapForceMigration"},
      {WorldmapEnabled, "WorldmapEnabled"},
  };
  return {keys, namesOf<ControlTypes>};
}

template <>
ConfigurationKeys KeysOf<DailyRewardConfigType>() {
  using enum DailyRewardConfigType;
  static constexpr ConfigurationKey keys[] = {
      {DailyRewardId, "DailyRewardId"},
      {DailyRewardRewardType, "DailyRewardRewardType"},
      {DailyRewardRewardAmount, "DailyRewardRewardAmount"},
      {DailyRewardRewardParam1, "DailyRewardRewardParam1"},
      {DailyRewardRewardParam2, "DailyRewardRewardParam2"},
  };
  return {keys, namesOf<DailyRewardConfigType>};
}

template <>
ConfigurationKeys KeysOf<WatchAdsConfigTypes>() {
  using enum WatchAdsConfigTypes;
  static constexpr ConfigurationKey keys[] = {
      {WatchAdsId, "WatchAdsId"},
      {WatchAdsEnabled, "WatchAdsEnabled"},
      {WatchAdsStyle, "WatchAdsStyle"},
      {WatchAdsRewardType, "WatchAdsRewardType"},
      {WatchAdsRewardAmount, "WatchAdsRewardAmount"},
      {WatchAdsTimer, "WatchAdsTimer"},
      {WatchAdsIntervalInSeconds, "WatchAdsIntervalInSeconds"},
      {WatchAdsTruckSegmentUnlockedRequirements, "WatchAdsTruckSegmentUnlockedRequirements"},
  };
  return {keys, namesOf<WatchAdsConfigTypes>};
}

template <>
ConfigurationKeys KeysOf<AppRatingTypes>() {
  using enum AppRatingTypes;
  static constexpr ConfigurationKey keys[] = {
      {CoolDownMinutes, "AppRateCoolDown"},
      {PassableRating, "AppRatePassable"},
      {ShowAfterTimeInGameMinutes, "AppRateFirstShowTimeInGame"},
  };
  return {keys, namesOf<AppRatingTypes>};
}

template <>
ConfigurationKeys KeysOf<SubscriptionConfigTypes>() {
  using enum SubscriptionConfigTypes;
  static constexpr ConfigurationKey keys[] = {
      {SubscriptionEnabled, "SubscriptionEnabled"},
      {SubscriptionDurationSeconds, "SubscriptionDurationSeconds"},
      {SubscriptionOfferPriority, "SubscriptionOfferPriority"},
      {SubscriptionButtonIconIndex, "SubscriptionButtonIcon"},
      {SubscriptionGraphicStyle, "SubscriptionGraphicStyle"},
      {SubscriptionUseQuarterly, "SubscriptionUseQuarterly"},
      {SubscriptionAdsBoosterRemainsInActivation, "SubscriptionAdsBoosterRemainsInActivationUI"},
      {SubscriptionAdsBoosterRemainsInHud, "SubscriptionAdsBoosterRemainsInHud"},
      {SubscriptionAdsBoosterBoostsAreRemoved, "SubscriptionAdsBoosterBoostsAreRemoved"},
      {SubscriptionAdvertisementShowAfterIdleCash, "SubscriptionAdvertisementShowAfterIdleCash"},
      {SubscriptionAdvertisementShowAfterTutorial, "SubscriptionAdvertisementShowAfterTutorial"},
      {SubscriptionAdvertisementShowOnFirstStart, "SubscriptionAdvertisementShowOnFirstStart"},
      {SubscriptionAdvertisementShowAmountPerDay, "SubscriptionAdvertisementShowAmountPerDay"},
      {SubscriptionAdvertisementShowAmountIntervalInDays, "SubscriptionAdvertisementShowAmountIntervalInDays"},
      {SubscriptionAdvertisementShowMaxDays, "SubscriptionAdvertisementShowMaxDays"},
      {SubscriptionIdleTimeExtendDurationInMinutes, "SubscriptionIdleTimeExtendDurationInMinutes"},
  };
  return {keys, namesOf<SubscriptionConfigTypes>};
}

template <>
ConfigurationKeys KeysOf<SpecialOfferConfigTypes>() {
  using enum SpecialOfferConfigTypes;
  static constexpr ConfigurationKey keys[] = {
      {SpecialOfferId, "SpecialOfferId"},
      {SpecialOfferEnabled, "SpecialOfferEnabled"},
      {SpecialOfferRequirementType, "SpecialOfferRequirementType"},
      {SpecialOfferRequiredEventId, "SpecialOfferRequirementEventId"},
      {SpecialOfferPriority, "SpecialOfferPriority"},
      {SpecialOfferAutoOpenOverallTimeInMins, "SpecialOfferAutoOpenOverallTimeInMins"},
      {SpecialOfferAutoOpenIntervalInMins, "SpecialOfferAutoOpenIntervalInMins"},
      {SpecialOfferAvailabilityDurationInMins, "SpecialOfferAvailabilityDurationInMins"},
      {SpecialOfferValueFactor, "SpecialOfferValueFactor"},
      {SpecialOfferStyle, "SpecialOfferStyle"},
      {SpecialOfferRewardType, "SpecialOfferRewardType"},
      {SpecialOfferRewardAmount, "SpecialOfferRewardAmount"},
      {SpecialOfferRewardParam1, "SpecialOfferRewardParam1"},
      {SpecialOfferRewardParam2, "SpecialOfferRewardParam2"},
      {SpecialOfferHUDMaxIcons, "SpecialOfferHUDMaxIcons"},
      {SpecialOfferAutoPopupMaxPopups, "SpecialOfferAutoPopupMaxPopups"},
  };
  return {keys, namesOf<SpecialOfferConfigTypes>};
}

template <>
ConfigurationKeys KeysOf<MegaDoublerConfigType>() {
  using enum MegaDoublerConfigType;
  static constexpr ConfigurationKey keys[] = {
      {MegaDoublerId, "MegaDoublerId"},
      {MegaDoublerHCCost, "MegaDoublerHCCost"},
      {MegaDoublerMultiplier, "MegaDoublerMultiplier"},
      {MegaDoublerDuration, "MegaDoublerDuration"},
      {MegaDoublerEnabled, "MegaDoublerEnabled"},
  };
  return {keys, namesOf<MegaDoublerConfigType>};
}

template <>
ConfigurationKeys KeysOf<DiscountForAdConfigType>() {
  using enum DiscountForAdConfigType;
  static constexpr ConfigurationKey keys[] = {
      {AdsSoftCurrencyDiscountPercent, "AdsSoftCurrencyDiscountPercent"},
      {AdsSoftCurrencyDiscountTimeInSeconds, "AdsSoftCurrencyDiscountTimeInSeconds"},
  };
  return {keys, namesOf<DiscountForAdConfigType>};
}

template <>
ConfigurationKeys KeysOf<SuperBuildingBoosterConfigTypes>() {
  using enum SuperBuildingBoosterConfigTypes;
  static constexpr ConfigurationKey keys[] = {
      {BuildingBoosterDuration, "BuildingBoosterDuration"},
      {BuildingBoosterSoftCurrencyBonusMultiplier, "BuildingBoosterSoftCurrencyBonusMultiplier"},
      {BuildingBoosterConstructionTimeBonusMultiplier, "BuildingBoosterConstructionTimeBonusMultiplier"},
  };
  return {keys, namesOf<SuperBuildingBoosterConfigTypes>};
}

template <>
ConfigurationKeys KeysOf<BreakthroughsOfferConfigType>() {
  using enum BreakthroughsOfferConfigType;
  static constexpr ConfigurationKey keys[] = {
      {BreakthroughsOfferId, "BreakthroughsOfferId"},
      {BreakthroughsOfferHardCurrencyCost, "BreakthroughsOfferHardCurrencyCost"},
      {BreakthroughsOfferOfferAmount, "BreakthroughsOfferOfferAmount"},
  };
  return {keys, namesOf<BreakthroughsOfferConfigType>};
}

template <>
ConfigurationKeys KeysOf<IapPackagesConfigTypes>() {
  using enum IapPackagesConfigTypes;
  static constexpr ConfigurationKey keys[] = {
      {PackagesHardCurrency, "IAPPackagesHC"},
  };
  return {keys, namesOf<IapPackagesConfigTypes>};
}

template <>
ConfigurationKeys KeysOf<ResearchConfigType>() {
  using enum ResearchConfigType;
  static constexpr ConfigurationKey keys[] = {
      {ResearchSkillID, "ResearchSkillID"},
      {ResearchSkillIconID, "ResearchSkillIconID"},
      {ResearchSkillEffectID, "ResearchSkillEffectID"},
      {ResearchSkillEffectValue, "ResearchSkillEffectValue"},
      {ResearchSkillPriceRP, "ResearchSkillPriceRP"},
      {ResearchSkillPrerequisite, "ResearchSkillPrerequisite"},
      {ResearchSkillTab, "ResearchSkillTab"},
      {ResearchSkillStage, "ResearchSkillStage"},
      {ResearchBreaktroughConversionCost, "ResearchBreakthroughConversionCost"},
      {ResearchPointsPerHour, "ResearchPointsPerHour"},
      {ResearchBuildingUpgradePrice, "ResearchBuildingUpgradePrice"},
      {ResearchTimeInMinutes, "ResearchTimeInMinutes"},
      {ResearchTimeReductionRV, "ResearchTimeReductionRV"},
  };
  return {keys, namesOf<ResearchConfigType>};
}

template <>
ConfigurationKeys KeysOf<RainbowBoosterConfigType>() {
  using enum RainbowBoosterConfigType;
  static constexpr ConfigurationKey keys[] = {
      {RainbowBoosterId, "RainbowBoosterId"},
      {RainbowBoosterDuration, "RainbowBoosterDuration"},
      {RainbowBoosterMultiplier, "RainbowBoosterMultiplier"},
      {RainbowBoosterDroneSpeed, "RainbowBoosterDroneSpeed"},
      {RainbowBoosterSeaPortShipDurationFactor, "RainbowBoosterSeaPortShipDurationFactor"},
      {RainbowBoosterTrainDeliveryFactor, "RainbowBoosterTrainDeliveryFactor"},
      {RainbowBoosterTruckBoost, "RainbowBoosterTruckBoost"},
      {RainbowBoosterTruckDeliveryTime, "RainbowBoosterTruckDeliveryTime"},
      {RainbowBoosterCargoFactor, "RainbowBoosterCargoFactor"},
  };
  return {keys, namesOf<RainbowBoosterConfigType>};
}

template <>
ConfigurationKeys KeysOf<ShortTermContractConfigType>() {
  using enum ShortTermContractConfigType;
  static constexpr ConfigurationKey keys[] = {
      {ShortTermContractTimeToNewContractSeconds, "ShortTermContractTimeToNewContractSeconds"},
      {ShortTermContractTaskCargoSmallAmount, "ShortTermContractTaskCargoSmallAmount"},
      {ShortTermContractTaskCargoMediumAmount, "ShortTermContractTaskCargoMediumAmount"},
      {ShortTermContractTaskCargoBigAmount, "ShortTermContractTaskCargoBigAmount"},
      {ShortTermContractTaskCargoMassiveAmount, "ShortTermContractTaskCargoMassiveAmount"},
      {ShortTermContractTaskCargoType, "ShortTermContractTaskCargoType"},
      {ShortTermContractFeatureEnabled, "ShortTermContractFeatureEnabled"},
      {ShortTermContractId, "ShortTermContractId"},
      {ShortTermContractRewardType, "ShortTermContractRewardType"},
      {ShortTermContractRewardAmount, "ShortTermContractRewardAmount"},
      {ShortTermContractRewardParam1, "ShortTermContractRewardParam1"},
      {ShortTermContractRewardParam2, "ShortTermContractRewardParam2"},
      {ShortTermContractRewardWeight, "ShortTermContractRewardWeight"},
      {ShortTermContractAllowDecline, "ShortTermContractAllowDecline"},
      {ShortTermContractAmountPoolId, "ShortTermContractAmountPoolId"},
      {ShortTermContractAmountPoolSize, "ShortTermContractAmountPoolSize"},
  };
  return {keys, namesOf<ShortTermContractConfigType>};
}

template <>
ConfigurationKeys KeysOf<TropicalIslandEventConfigType>() {
  using enum TropicalIslandEventConfigType;
  static constexpr ConfigurationKey keys[] = {
      {TropicalIslandEventFeatureEnabled, "TropicalIslandEventFeatureEnabled"},
      {TropicalIslandEventId, "TropicalIslandEventId"},
      {TropicalIslandEventCountdownDurationInHours, "TropicalIslandEventCountdownDurationInHours"},
      {TropicalIslandEventRunningDurationInHours, "TropicalIslandEventRunningDurationInHours"},
      {TropicalIslandEventEndsSoonDurationInHours, "TropicalIslandEventEndsSoonDurationInHours"},
      {TropicalIslandEventCurrencyStartAmount, "TropicalIslandEventCurrencyStartAmount"},
      {TropicalIslandEventDateId, "TropicalIslandEventDateId"},
      {TropicalIslandEventFeatureStartsDate, "TropicalIslandEventFeatureStartsDate"},
      {TropicalIslandEventFeatureEndsDate, "TropicalIslandEventFeatureEndsDate"},
      {TropicalIslandEventGoalType, "TropicalIslandEventGoalType"},
      {TropicalIslandEventAutoStartEnabled, "TropicalIslandEventAutoStartEnabled"},
      {TropicalIslandEventAutoStartOneTimeActivationDay, "TropicalIslandEventAutoStartOneTimeActivationDay"},
      {TropicalIslandEventAutoStartTriggerDay, "TropicalIslandEventAutoStartTriggerDay"},
      {TropicalIslandEventAutoStartId, "TropicalIslandEventAutoStartId"},
      {TropicalIslandEventAutoStartCountdownDurationInHours, "TropicalIslandEventAutoStartCountdownDurationInHours"},
      {TropicalIslandEventAutoStartRunningDurationInHours, "TropicalIslandEventAutoStartRunningDurationInHours"},
      {TropicalIslandEventAutoStartEndsSoonDurationInHours, "TropicalIslandEventAutoStartEndsSoonDurationInHours"},
      {TropicalIslandEventGoalNumber, "TropicalIslandEventGoalNumber"},
      {TropicalIslandEventGoalParam1, "TropicalIslandEventGoalParam1"},
      {TropicalIslandEventGoalParam2, "TropicalIslandEventGoalParam2"},
      {TropicalIslandEventRewardType, "TropicalIslandEventRewardType"},
      {TropicalIslandEventRewardAmount, "TropicalIslandEventRewardAmount"},
      {TropicalIslandEventRewardParam1, "TropicalIslandEventRewardParam1"},
      {TropicalIslandEventRewardParam2, "TropicalIslandEventRewardParam2"},
      {AdsTropicalCurrencyDiscountPercent, "AdsTropicalCurrencyDiscountPercent"},
      {AdsTropicalCurrencyDiscountTimeInSeconds, "AdsTropicalCurrencyDiscountTimeInSeconds"},
      {TropicalProfitDoublerAdDuration, "TropicalProfitDoublerAdDuration"},
      {TropicalProfitDoublerAdMaxDuration, "TropicalProfitDoublerAdMaxDuration"},
      {TropicalProfitDoublerAdMultiplier, "TropicalProfitDoublerAdMultiplier"},
      {TropicalIslandEventMainRewardId, "TropicalIslandEventMainRewardId"},
      {TropicalIslandEventMainRewardRewardType, "TropicalIslandEventMainRewardRewardType"},
      {TropicalIslandEventMainRewardRewardAmount, "TropicalIslandEventMainRewardRewardAmount"},
      {TropicalIslandEventMainRewardRewardParam1, "TropicalIslandEventMainRewardRewardParam1"},
      {TropicalIslandEventMainRewardRewardParam2, "TropicalIslandEventMainRewardRewardParam2"},
      {TropicalIslandEventMainRewardMaxRunsForReward, "TropicalIslandEventMainRewardMaxRunsForReward"},
  };
  return {keys, namesOf<TropicalIslandEventConfigType>};
}

template <>
ConfigurationKeys KeysOf<PlayerCompensationConfigType>() {
  using enum PlayerCompensationConfigType;
  static constexpr ConfigurationKey keys[] = {
      {PlayerCompensationThresholdID, "PlayerCompensationThresholdID"},
      {PlayerCompensationThresholdValue, "PlayerCompensationThresholdValue"},
      {PlayerCompensationRewardThresholdID, "PlayerCompensationRewardThresholdID"},
      {PlayerCompensationRewardType, "PlayerCompensationRewardType"},
      {PlayerCompensationRewardAmount, "PlayerCompensationRewardAmount"},
      {PlayerCompensationRewardParam1, "PlayerCompensationRewardParam1"},
      {PlayerCompensationRewardParam2, "PlayerCompensationRewardParam2"},
      {PlayerCompensationRewardParam3, "PlayerCompensationRewardParam3"},
      {PlayerCompensationConfirmButtonDelay, "PlayerCompensationConfirmButtonDelay"},
  };
  return {keys, namesOf<PlayerCompensationConfigType>};
}

template <>
ConfigurationKeys KeysOf<ContractChallengeConfigType>() {
  using enum ContractChallengeConfigType;
  static constexpr ConfigurationKey keys[] = {
      {ContractChallengeCountdownDurationInHours, "ContractChallengeCountdownDurationInHours"},
      {ContractChallengeRunningDurationInHours, "ContractChallengeRunningDurationInHours"},
      {ContractChallengeNameListEntryCount, "ContractChallengeNameListEntryCount"},
      {ContractChallengeStartBotPoints, "ContractChallengeStartBotPoints"},
      {ContractChallengeAutoSessionPoints, "ContractChallengeAutoSessionPoints"},
      {ContractChallengeBotGainPointsDelayLowerBoundInSeconds,
       "ContractChallengeBotGainPointsDelayLowerBoundInSeconds"},
      {ContractChallengeBotGainPointsDelayUpperBoundInSeconds,
       "ContractChallengeBotGainPointsDelayUpperBoundInSeconds"},
      {ContractChallengeBotGainPointsAfterDelayBotCount, "ContractChallengeBotGainPointsAfterDelayBotCount"},
      {ContractChallengeAutoStartEnabled, "ContractChallengeAutoStartEnabled"},
      {ContractChallengeAutoStartOneTimeActivationDay, "ContractChallengeAutoStartOneTimeActivationDay"},
      {ContractChallengeAutoStartTriggerDay, "ContractChallengeAutoStartTriggerDay"},
      {ContractChallengeDeliveryID, "ContractChallengeDeliveryID"},
      {ContractChallengeDeliveryStartDate, "ContractChallengeDeliveryStartDate"},
      {ContractChallengeDeliveryEndDate, "ContractChallengeDeliveryEndDate"},
      {ContractChallengeBotID, "ContractChallengeBotID"},
      {ContractChallengeBotScoreMultiplier, "ContractChallengeBotScoreMultiplier"},
      {ContractChallengeBotScoreMultiplierTimeWeight, "ContractChallengeBotScoreMultiplierTimeWeight"},
      {ContractChallengeRewardRank, "ContractChallengeRewardRank"},
      {ContractChallengeRewardIconType, "ContractChallengeRewardIconType"},
      {ContractChallengeRewardType, "ContractChallengeRewardType"},
      {ContractChallengeRewardAmount, "ContractChallengeRewardAmount"},
      {ContractChallengeRewardParam1, "ContractChallengeRewardParam1"},
      {ContractChallengeRewardParam2, "ContractChallengeRewardParam2"},
      {ContractChallengeRewardParam3, "ContractChallengeRewardParam3"},
      {ContractChallengeBoosterID, "ContractChallengeBoosterID"},
      {ContractChallengeBoostMultiplier, "ContractChallengeBoostMultiplier"},
      {ContractChallengeBoosterHardCurrencyCost, "ContractChallengeBoosterHardCurrencyCost"},
  };
  return {keys, namesOf<ContractChallengeConfigType>};
}

template <>
ConfigurationKeys KeysOf<UnlockCriteriaConfigType>() {
  using enum UnlockCriteriaConfigType;
  static constexpr ConfigurationKey keys[] = {
      {UnlockCriteriaTypeID, "UnlockCriteriaTypeID"},
      {UnlockCriteriaGroupID, "UnlockCriteriaGroupID"},
      {UnlockCriteriaLocationIndex, "UnlockCriteriaLocationIndex"},
      {UnlockCriteriaSegmentType, "UnlockCriteriaSegmentType"},
      {UnlockCriteriaSegmentCount, "UnlockCriteriaSegmentCount"},
      {UnlockCriteriaVehicleCount, "UnlockCriteriaVehicleCount"},
  };
  return {keys, namesOf<UnlockCriteriaConfigType>};
}

template <>
ConfigurationKeys KeysOf<TruckSegmentConfigType>() {
  using enum TruckSegmentConfigType;
  static constexpr ConfigurationKey keys[] = {
      {TruckSpeedUpgradeCost, "SpeedCost"},
      {TruckSpeedTimeDepart, "SpeedTDepart"},
      {TruckSpeedTimeDelivery, "SpeedTOut"},
      {TruckSpeedTimeArrival, "SpeedTArrive"},
      {TruckSpeedVisualLevel, "SpeedVisualUpdate"},
      {TruckSpeedIdleBonus, "SpeedIdle"},
      {TruckCargoUpgradeCost, "CargoCost"},
      {TruckCargoAmount, "CargoAmount"},
      {TruckCargoValue, "CargoValue"},
      {TruckCargoManualBonus, "CargoDragV"},
      {TruckCargoManualReducedBonus, "CargoDragVReduced"},
      {TruckCargoIdleBonus, "CargoIdle"},
      {LaneCost, "LaneCost"},
      {LaneHCCost, "LaneHCCost"},
      {CraneSpeed, "CraneSpeed"},
      {CraneSpeedUpgradeCost, "CraneCost"},
      {CraneUnlockCost, "CraneUnlock"},
      {CraneUnlockHCCost, "CraneUnlockHC"},
      {CraneIdleMultiplier, "CraneIdle"},
      {ConveyorSpeed, "ConveyorSpeed"},
      {ConveyorUpgradeCost, "ConveyorCost"},
      {CargoTypeUpgradeCost, "CargoTypePrice"},
      {CargoTypeValueBonus, "CargoTypeValueBonus"},
      {CargoTypeDragBonus, "CargoTypeDragBonus"},
      {DroneUpgrade, "DroneUpgradeCost"},
      {DroneIdle, "DroneIdle"},
      {DroneSpeed, "DroneSpeed"},
      {DroneUnlock, "DroneUnlockCost"},
      {DroneBoostDuration, "DroneBoostDuration"},
      {DroneMarkingReward, "DroneMarkingReward"},
      {DroneMarkingDuration, "DroneMarkingDuration"},
      {DroneRequiredTrucksCount, "DroneUnlockTrucks"},
      {DroneRequiredTrucksLevel, "DroneUnlockCargoLVL"},
  };
  return {keys, namesOf<TruckSegmentConfigType>};
}

template <>
ConfigurationKeys KeysOf<TrainSegmentConfigType>() {
  using enum TrainSegmentConfigType;
  static constexpr ConfigurationKey keys[] = {
      {TrainPurchaseCost, "TrainCost"},
      {TrainPurchaseHCCost, "TrainHCCost"},
      {TrainSpeedUpgradeCost, "TrainSpeedCost"},
      {TrainTimeDelivery, "TrainTDelivery"},
      {TrainTimeStop, "TrainTStop"},
      {TrainSpeedIdleBonus, "TrainSpeedIdleBonus"},
      {TrainSpeedVisualLevel, "TrainSpeedVisualLevel"},
      {TrainCargoUpgradeCost, "TrainCargoCost"},
      {TrainTrolleyAmount, "TrainCargoTrolleys"},
      {TrainCargoValue, "TrainCargoValue"},
      {TrainCargoDragValue, "TrainCargoDragV"},
      {TrainCargoFullBonus, "TrainCargoFullBonus"},
      {TrainCargoIdle, "TrainCargoIdleAdd"},
      {CranePurchaseCost, "TCraneCost"},
      {CranePurchaseHCCost, "TCraneHCCost"},
      {CraneSpeedUpgradeCost, "TCraneSpeedCost"},
      {CraneSpeed, "TCraneSpeed"},
      {CraneIdleBonus, "TCraneIdleBonus"},
      {CargoTypeUpgradeCost, "TCargoTypePrice"},
      {CargoTypeValueBonus, "TCargoTypeValueBonus"},
      {CargoTypeDragBonus, "TCargoTypeDragBonus"},
      {TrainsRequiredForUnlock, "SegmentTrainsForUnlock"},
      {TDroneUpgrade, "TDroneUpgradeCost"},
      {TDroneIdle, "TDroneIdle"},
      {TDroneSpeed, "TDroneSpeed"},
      {TDroneUnlock, "TDroneUnlockCost"},
      {TConveyorSpeed, "TConveyorSpeed"},
      {TConveyorUpgradeCost, "TConveyorCost"},
  };
  return {keys, namesOf<TrainSegmentConfigType>};
}

template <>
ConfigurationKeys KeysOf<SeaPortSegmentConfigType>() {
  using enum SeaPortSegmentConfigType;
  static constexpr ConfigurationKey keys[] = {
      {ShipType, "ShipType"},
      {ShipPurchaseCost, "ShipCost"},
      {ShipPurchaseHCCost, "ShipHCCost"},
      {ShipsRequiredForCompletion, "ShipCountRequiredForCompletion"},
      {ShipSpeedUpgradeCost, "ShipSpeedCost"},
      {ShipSpeedIdleGain, "ShipSpeedIdle"},
      {ShipSpeedAbsentDuration, "ShipSpeedAbsentTime"},
      {ShipSpeedArriveDuration, "ShipSpeedArriveTime"},
      {ShipSpeedDepartDuration, "ShipSpeedDepartTime"},
      {CargoValue, "SPCargoValue"},
      {CargoManualBonus, "SPCargoDragV"},
      {CraneCost, "SPCraneCost"},
      {CraneHCCost, "SPCraneHCCost"},
      {CraneSpeedUpgradeCost, "SPCraneSpeedCost"},
      {CraneMovementSpeed, "SPCraneSpeed"},
      {CraneIdleMultiplier, "SPCraneIdleBonus"},
      {ForkliftCost, "SPForkliftCost"},
      {ForkliftHCCost, "SPForkliftHCCost"},
      {ForkliftSpeedIdleGain, "SPForkliftLevelIdleGain"},
      {ForkliftSpeedUpgradeCost, "SPForkliftUpgradeCost"},
      {ForkliftMovementSpeed, "SPForkliftMovementSpeed"},
      {ForkliftLoadedMovementSpeed, "SPForkliftLoadedMovementSpeed"},
      {ForkliftForkMovementSpeed, "SPForkliftForkMovementSpeed"},
      {ForkliftLoadedForkMovementSpeed, "SPForkliftForkMovementSpeedLoaded"},
      {CargoTypeUpgradeCost, "SPCargoTypePrice"},
      {CargoTypeValueBonus, "SPCargoTypeValueBonus"},
      {CargoTypeDragBonus, "SPCargoTypeDragBonus"},
      {ConveyorUpgradeCost, "SPConveyorUpgradeCost"},
      {ConveyorSpeed, "SPConveyorSpeed"},
  };
  return {keys, namesOf<SeaPortSegmentConfigType>};
}

template <>
ConfigurationKeys KeysOf<AirportConfigType>() {
  using enum AirportConfigType;
  static constexpr ConfigurationKey keys[] = {
      {AirplaneType, "AirplaneType"},
      {AirplaneCost, "AirplaneCost"},
      {AirplaneHCCost, "AirplaneHCCost"},
      {AirplaneSpeedCost, "AirplaneSpeedCost"},
      {AirplaneIdle, "AirplaneIdle"},
      {AirplaneArriveTime, "AirplaneArriveTime"},
      {AirplaneDepartTime, "AirplaneDepartTime"},
      {AirplaneAbsentTime, "AirplaneAbsentTime"},
      {AirplaneCountRequiredForCompletion, "AirplaneCountRequiredForCompletion"},
      {TransporterCost, "APTransporterCost"},
      {TransporterHCCost, "APTransporterHCCost"},
      {TransporterUpgradeCost, "APTransporterUpgradeCost"},
      {TransporterIdleMultiplier, "APTransporterIdleMultiplier"},
      {TransporterMovementSpeed, "APTransporterMovementSpeed"},
      {TransporterLoadedMovementSpeed, "APTransporterLoadedMovementSpeed"},
      {TransporterCargoLoadSpeed, "APTransporterCargoLoadSpeed"},
      {TransporterLoadedCargoLoadSpeed, "APTransporterLoadedCargoLoadSpeed"},
      {LifterCargoLoadingTime, "LifterCargoLoadingTime"},
      {LifterCargoLoadingCost, "LifterCargoLoadingCost"},
      {AirplaneCargoSize, "AirplaneCargoSize"},
      {CargoValue, "CargoValue"},
      {CargoDeliveryCarSpeedUpgradeCost, "CargoDeliveryCarSpeedUpgradeCost"},
      {CargoDeliveryCarAbsenceParkingDuration, "CargoDeliveryCarAbsenceParkingDuration"},
      {CargoDeliveryCarArrivingAtParkingDuration, "CargoDeliveryCarArrivingAtParkingDuration"},
      {CargoDeliveryCarLeavingParkingDuration, "CargoDeliveryCarLeavingParkingDuration"},
      {CargoTypeUpgradeCost, "APCargoTypePrice"},
      {CargoTypeValueBonus, "APCargoTypeValueBonus"},
      {CargoTypeDragBonus, "APCargoTypeDragBonus"},
      {CargoDeliveryCarLengthUpgradeCost, "CargoDeliveryCarLengthUpgradeCost"},
      {CargoDeliveryCarLength, "CargoDeliveryCarLength"},
  };
  return {keys, namesOf<AirportConfigType>};
}

template <>
ConfigurationKeys KeysOf<SalesOfficeTypes>() {
  using enum SalesOfficeTypes;
  static constexpr ConfigurationKey keys[] = {
      {SalesOfficePrice, "SalesOfficePrice"},
      {SalesOfficeTimeInMinutes, "SalesOfficeTimeInMinutes"},
      {SalesOfficeTimeReductionRV, "SalesOfficeTimeReductionRV"},
      {SalesOfficeRequiredTruckSegments, "SalesOfficeRequiredTruckSegments"},
  };
  return {keys, namesOf<SalesOfficeTypes>};
}

template <>
ConfigurationKeys KeysOf<RestaurantTypes>() {
  using enum RestaurantTypes;
  static constexpr ConfigurationKey keys[] = {
      {RestaurantPrice, "RestaurantPrice"},
      {RestaurantTimeInMinutes, "RestaurantTimeInMinutes"},
      {RestaurantTimeReductionRV, "RestaurantTimeReductionRV"},
      {RestaurantProfitDelay, "RestaurantProfitFrequency"},
      {RestaurantCargoMultiplier, "RestaurantCargoMultiplier"},
      {RestaurantUpgradePrice, "RestaurantUpgradePrice"},
      {RestaurantRequiredTrucksSegments, "RestaurantRequiredTrucksSegments"},
  };
  return {keys, namesOf<RestaurantTypes>};
}

template <>
ConfigurationKeys KeysOf<HotelTypes>() {
  using enum HotelTypes;
  static constexpr ConfigurationKey keys[] = {
      {HotelPrice, "HotelPrice"},
      {HotelTimeInMinutes, "HotelTimeInMinutes"},
      {HotelTimeReductionRV, "HotelTimeReductionRV"},
      {HotelUpgradePrice, "HotelUpgradePrice"},
      {HotelIdleProfit, "HotelIdleProfit"},
      {HotelRequiredTrucksSegments, "HotelRequiredTrucksSegments"},
  };
  return {keys, namesOf<HotelTypes>};
}

template <>
ConfigurationKeys KeysOf<BankTypes>() {
  using enum BankTypes;
  static constexpr ConfigurationKey keys[] = {
      {BankConstructionTime, "BankConstructionTime"},
      {BankIdleMaxTimeBoost, "BankIdleMaxTimeBoost"},
      {BankUpgradePrice, "BankUpgradePrice"},
      {BankConstructionTimeRvBonus, "BankConstructionTimeRvBonus"},
  };
  return {keys, namesOf<BankTypes>};
}
