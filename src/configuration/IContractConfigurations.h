/*
 * Declares the columns of the short-term contracts and of the contract challenge, and gives each
 * set its own row reader. The readers are distinct types, so a column of one can't be passed to
 * the other by mistake.
 */
#pragma once
#include "configuration/IRowConfiguration.h"

/* Values arrive as double whatever the column holds, so flags such as
   ShortTermContractFeatureEnabled and ids need a conversion by the caller. */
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
using IShortTermContractConfiguration = IRowConfiguration<ShortTermContractConfigType>;

/* Rows have to be counted with a column of the group that is read: GetValueMax of
   ContractChallengeBotID says nothing about the number of rewards or boosters. */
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
using IContractChallengeConfiguration = IRowConfiguration<ContractChallengeConfigType>;
