#pragma once
#include <memory>
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"

struct ContractChallengeScoreEntryContext;

// Gives access to the contract challenge, the race for points against other hauliers.
class IContractChallengeProxy {
 public:
  virtual ~IContractChallengeProxy() = default;

  virtual ContractChallengeDataItem* GetContractChallengeDataItem() = 0;  // nullptr before the first challenge
  virtual ContractChallengeDeliveryDefinition& GetContractChallengeDeliveryDefinition() = 0;
  virtual bool IsFirstTimeOpen() = 0;
  virtual void SetFirstTimeOpen(bool isFirstTimeOpen) = 0;

  // Returns the rows of the table, the best rank first.
  virtual std::vector<std::shared_ptr<ContractChallengeScoreEntryContext>> GetContractChallengeScoreEntryContexts() = 0;
  virtual bool IsCountdownRunning() = 0;
  virtual bool IsChallengeRunning() = 0;
  // Pays the reward for the player's rank, once, and shows it.
  virtual void CollectRankRewards() = 0;
  // Return ticks, negative when the time has passed, and 0 without a challenge.
  virtual int64_t GetTotalCountdownTimeLeft() = 0;
  virtual int64_t GetTotalRunningTimeLeft() = 0;
  virtual bool CanCollectRewards() = 0;
  virtual bool IsBoosted() = 0;
  virtual float GetContractChallengeBoostMultiplier() = 0;
  virtual float GetBotScoreMultiplier(const ContractChallengeBotItem& bot, int64_t elapsedTicks) = 0;
};
