/*
 * Answers questions about the current challenge from the player's items and pays its prize. The
 * public methods for the table and the reward share the private Ranking(), so the prize always
 * follows the same order that the table shows. The class keeps no state of its own besides its
 * injected services.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "engine/Clock.h"
#include "goals/GoalRewards.h"
#include "goals/challenge/ContractChallengeContexts.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "profile/IProfileController.h"

class ContractChallengeProxy final : public IContractChallengeProxy {
 public:
  // Returns nullptr until a challenge has been started. An ended challenge is still returned.
  ContractChallengeDataItem* GetContractChallengeDataItem() override;
  ContractChallengeDeliveryDefinition& GetContractChallengeDeliveryDefinition() override;
  bool IsFirstTimeOpen() override;
  void SetFirstTimeOpen(bool isFirstTimeOpen) override;

  std::vector<std::shared_ptr<ContractChallengeScoreEntryContext>> GetContractChallengeScoreEntryContexts() override;
  bool IsCountdownRunning() override;
  bool IsChallengeRunning() override;
  void CollectRankRewards() override;
  int64_t GetTotalCountdownTimeLeft() override;
  int64_t GetTotalRunningTimeLeft() override;
  bool CanCollectRewards() override;
  bool IsBoosted() override { return !items->GetItems<ContractChallengeBoosterItem>().IsEmpty(); }
  float GetContractChallengeBoostMultiplier() override;
  // `elapsedTicks` counts from the start of the challenge, not of its countdown.
  float GetBotScoreMultiplier(const ContractChallengeBotItem& bot, int64_t elapsedTicks) override;

 private:
  struct Competitor {
    int64_t score = 0;
    const ContractChallengeBotItem* bot = nullptr;  // nullptr for the player
  };
  // Best first. Needs an existing challenge, because the player's score is read from its item.
  std::vector<Competitor> Ranking();
  // Returns the reward for the player's rank. Returns nullptr when the challenge still runs, when the reward was
  // already paid, or when the rank has none.
  OfferDefinition* DueReward();
  ContractChallengeRewardDefinition* GetCurrentContractChallengeRewardDefinition(int32_t rank) const;

  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<IProfileController> profile;
  Inject<GoalRewards> rewards;
};
