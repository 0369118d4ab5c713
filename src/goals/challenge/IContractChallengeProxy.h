#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"

struct ContractChallengeScoreEntryContext;

// The race against other hauliers, as it stands.
class IContractChallengeProxy {
 public:
  virtual ~IContractChallengeProxy() = default;

  virtual ContractChallengeDataItem* GetContractChallengeDataItem() = 0;  // none before the first challenge
  virtual ContractChallengeDeliveryDefinition& GetContractChallengeDeliveryDefinition() = 0;
  virtual bool IsFirstTimeOpen() = 0;
  virtual void SetFirstTimeOpen(bool isFirstTimeOpen) = 0;

  // Best first.
  virtual std::vector<std::shared_ptr<ContractChallengeScoreEntryContext>> GetContractChallengeScoreEntryContexts() = 0;
  virtual bool IsCountdownRunning() = 0;
  virtual bool IsChallengeRunning() = 0;
  // Pays what the player's rank earns, once; the callback comes when he has seen it.
  virtual void CollectRankRewards(std::function<void()> success) = 0;
  // Ticks; negative when it has passed.
  virtual int64_t GetTotalCountdownTimeLeft() = 0;
  virtual int64_t GetTotalRunningTimeLeft() = 0;
  virtual bool CanCollectRewards() = 0;
  virtual bool IsBoosted() = 0;
  virtual float GetContractChallengeBoostMultiplier() = 0;
  virtual float GetBotScoreMultiplier(const ContractChallengeBotItem& bot, int64_t elapsedTicks) = 0;
};
