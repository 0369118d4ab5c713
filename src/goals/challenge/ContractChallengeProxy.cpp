/*
 * Works out the challenge's phase, the ranks and the due reward from the items and the clock at
 * each call, without caching. The payment runs from DueReward(), which ranks the competitors and
 * looks up the player's prize, through GoalRewards to the flags in the challenge's item. Those
 * flags decide whether later calls still find a reward.
 */
#include "goals/challenge/ContractChallengeProxy.h"

#include <algorithm>

// New profiles contain an empty item for a challenge that never took place: its `endTicks` is 0.
ContractChallengeDataItem* ContractChallengeProxy::GetContractChallengeDataItem() {
  auto* data = items->GetItems<ContractChallengeDataItem>().First();
  return data && data->endTicks > 0 ? data : nullptr;
}

// The catalogue must contain a delivery definition.
ContractChallengeDeliveryDefinition& ContractChallengeProxy::GetContractChallengeDeliveryDefinition() {
  return *items->Definitions().GetDefinitions<ContractChallengeDeliveryDefinition>().First();
}

bool ContractChallengeProxy::IsFirstTimeOpen() {
  const auto* data = GetContractChallengeDataItem();
  return data && data->isFirstTimeOpen;
}

void ContractChallengeProxy::SetFirstTimeOpen(bool isFirstTimeOpen) {
  if (auto* data = GetContractChallengeDataItem()) data->isFirstTimeOpen = isFirstTimeOpen;
}

// ---- Time

bool ContractChallengeProxy::IsCountdownRunning() {
  const auto* data = GetContractChallengeDataItem();
  const int64_t now = clock->Ticks();
  // The phases include their start and exclude their end, so they never overlap. With a countdown
  // from 100, a start at 200 and an end at 500, the countdown runs at 199, the challenge at 200,
  // and neither at 500.
  return data && data->countdownBeginTicks <= now && now < data->startTicks;
}

bool ContractChallengeProxy::IsChallengeRunning() {
  const auto* data = GetContractChallengeDataItem();
  const int64_t now = clock->Ticks();
  return data && data->startTicks <= now && now < data->endTicks;
}

// Negative once the challenge has started. Without a challenge the result is 0.
int64_t ContractChallengeProxy::GetTotalCountdownTimeLeft() {
  const auto* data = GetContractChallengeDataItem();
  return data ? data->startTicks - clock->Ticks() : 0;
}

int64_t ContractChallengeProxy::GetTotalRunningTimeLeft() {
  const auto* data = GetContractChallengeDataItem();
  return data ? data->endTicks - clock->Ticks() : 0;
}

// ---- Ranks

// With equal points, the player ranks before the rivals.
std::vector<ContractChallengeProxy::Competitor> ContractChallengeProxy::Ranking() {
  // The player goes in first, and the stable sort keeps the order of equal scores: 50 for the
  // player and 70 and 50 for two rivals give the player rank 2.
  std::vector<Competitor> ranking{{GetContractChallengeDataItem()->score}};
  for (const ContractChallengeBotItem* bot : items->GetItems<ContractChallengeBotItem>())
    ranking.push_back({bot->score, bot});
  std::stable_sort(ranking.begin(), ranking.end(),
                   [](const Competitor& a, const Competitor& b) { return a.score > b.score; });
  return ranking;
}

std::vector<std::shared_ptr<ContractChallengeScoreEntryContext>>
ContractChallengeProxy::GetContractChallengeScoreEntryContexts() {
  if (!GetContractChallengeDataItem()) return {};
  std::vector<std::shared_ptr<ContractChallengeScoreEntryContext>> entries;
  for (const Competitor& competitor : Ranking()) {
    auto& entry = *entries.emplace_back(std::make_shared<ContractChallengeScoreEntryContext>());
    // The new row is already in the list, so its size is the rank, counted from 1.
    entry.Rank = int32_t(entries.size());
    entry.Score = competitor.score;
    entry.IsPlayer = !competitor.bot;
    if (competitor.bot) {
      entry.NameIndex = competitor.bot->nameIndex;
    } else {
      entry.PlayerName = profile->PlayerName();
      entry.IsDefaultPlayerName = profile->IsDefaultPlayerName();
    }
    const auto* reward = GetCurrentContractChallengeRewardDefinition(entry.Rank);
    // A rank without a reward still gets its row, just with no rewards in it.
    if (!reward) continue;
    entry.RewardIconType = reward->rewardIconType;
    std::vector<std::shared_ptr<ExtendedRewardDefinitionContext>> earned;
    for (RewardDefinition* each : reward->offerDefinition->ExecutedRewards())
      earned.push_back(std::make_shared<ExtendedRewardDefinitionContext>(*each));
    entry.ExtendedRewardDefinitionContexts = std::move(earned);
  }
  return entries;
}

ContractChallengeRewardDefinition* ContractChallengeProxy::GetCurrentContractChallengeRewardDefinition(
    int32_t rank) const {
  for (auto* reward : items->Definitions().GetDefinitions<ContractChallengeRewardDefinition>())
    if (reward->rank == rank) return reward;
  return nullptr;
}

// ---- Rewards

// `isCollecting` counts as ended: the player has seen the final table, and keeps the reward even if the clock is set
// back.
OfferDefinition* ContractChallengeProxy::DueReward() {
  const auto* data = GetContractChallengeDataItem();
  if (!data || data->rewardsCollected || (clock->Ticks() < data->endTicks && !data->isCollecting)) return nullptr;
  const auto ranking = Ranking();
  const auto player = std::find_if(ranking.begin(), ranking.end(), [](const Competitor& each) { return !each.bot; });
  // The search always finds the player, because Ranking() puts exactly one entry without a bot in
  // the list. Index 0 is rank 1.
  const auto* reward = GetCurrentContractChallengeRewardDefinition(int32_t(player - ranking.begin()) + 1);
  return reward ? reward->offerDefinition : nullptr;
}

bool ContractChallengeProxy::CanCollectRewards() {
  // A due reward implies that the item exists, so the right side may dereference it.
  return DueReward() && !GetContractChallengeDataItem()->isCollecting;
}

// The payment and `rewardsCollected` are written in the same save.
void ContractChallengeProxy::CollectRankRewards() {
  OfferDefinition* reward = DueReward();
  if (!reward) return;
  const auto paid = rewards->Pay(*reward, PurchaseType::ContractChallenge);
  // After a failed payment the flags stay unchanged, so the reward remains due and a later call
  // can pay it.
  if (!paid) return;
  ContractChallengeDataItem& data = *GetContractChallengeDataItem();
  // From here on DueReward() returns nullptr, which keeps a second call from paying again.
  // Clearing `isCollecting` lets the controller look for the next challenge.
  data.rewardsCollected = true;
  data.isCollecting = false;
  profile->Save(true);
  rewards->ShowCollected(paid, {}, "PopupContractChallengeRewardsCollectedMV");
}

// ---- Points

float ContractChallengeProxy::GetContractChallengeBoostMultiplier() {
  float sum = 0;
  for (const ContractChallengeBoosterItem* booster : items->GetItems<ContractChallengeBoosterItem>())
    sum += booster->Definition()->boostMultiplier;
  // Multipliers add up: boosters of 2 and 3 give 5, not 6. Without a booster the sum is 0, which
  // would wipe out all points, hence the 1.
  return IsBoosted() ? sum : 1;
}

float ContractChallengeProxy::GetBotScoreMultiplier(const ContractChallengeBotItem& bot, int64_t elapsedTicks) {
  // The first matching phase wins, and its end is exclusive. With 0.5 from 0 to 100 and 1.2 from
  // 100 to 200, an elapsed time of 100 gives 1.2, and 200 gives 1.
  for (const auto& phase : bot.Definition()->scoreMultiplierTickRangePairs)
    if (phase.startTicks <= elapsedTicks && elapsedTicks < phase.endTicks) return phase.multiplier;
  return 1;
}
