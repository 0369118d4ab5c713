/*
 * Once the challenge is unlocked, a repeated update either queues the reward of an ended challenge
 * or looks for a new one to start. Contracts completed while it runs raise the player's score at
 * once and the rivals' `nextScore`. A delayed update then copies `nextScore` to `score` for some
 * rivals and schedules itself again until none is behind. Scores and times live in the items,
 * while `checkedDay` and `botUpdate` exist only in this object.
 */
#include "goals/challenge/ContractChallengeController.h"

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"

namespace {

constexpr int64_t challengeDay = 24 * 3600 * IClock::ticksPerSecond;

// Halves go to the even neighbour: 2.5 seconds become 2, and 3.5 become 4.
int64_t WholeSeconds(int64_t ticks) { return RoundHalfEven(double(ticks) / IClock::ticksPerSecond); }

// Multiplies as float, the precision in which multipliers are configured.
int64_t Multiplied(int64_t points, float multiplier) { return RoundHalfEven(double(multiplier * float(points))); }

}  // namespace

void ContractChallengeController::Initialize() {
  // These two are connected before the unlock. Their handlers return early as long as there is no
  // challenge.
  connections += application->PrepareQuitting.Add([this] { PrepareQuitting(); });
  connections += contractCompleted->Add([this](QuestItem& contract) { OnContractCompleted(contract); });
  registerUnlock->Dispatch(UnlockCriteriaType::ContractChallenge, this, [this](const UnlockedInformation&) {
    Update();
    connections += updates->Register([this](float) { Update(); }, 1);
    // Forgetting the day lets the next update look for a due challenge again, even on the same
    // day.
    connections += playerIsBack->Add([this](int64_t, IdleTimeSource) { checkedDay = noDay; });
  });
}

void ContractChallengeController::Update() {
  if (challenge->CanCollectRewards()) {
    // This makes CanCollectRewards() false, so the following updates don't queue the reward again.
    challenge->GetContractChallengeDataItem()->isCollecting = true;
    greetWithReward->Dispatch();
  }
  if (IsCollecting()) return;  // `checkedDay` stays: a challenge may still start today, after the reward is collected
  const int32_t today = profile->GetDay();
  // The day is recorded before the attempt, so a day on which nothing is due is checked once, not
  // on every update.
  if (std::exchange(checkedDay, today) != today && TryStartNextContractChallenge()) greetWithTeaser->Dispatch();
}

// ---- The next challenge

bool ContractChallengeController::TryStartNextContractChallenge() {
  if (challenge->IsCountdownRunning() || challenge->IsChallengeRunning()) return false;
  return IsDue() && StartNextContractChallenge();
}

bool ContractChallengeController::IsDue() const {
  const ContractChallengeDeliveryDefinition& delivery = challenge->GetContractChallengeDeliveryDefinition();
  // Automatic starts go by the profile's day number and ignore the delivery's windows of dates.
  if (delivery.autoStartEnabled) {
    const int64_t today = profile->GetDay();
    const int64_t interval = delivery.autoStartTriggerDay / challengeDay;
    if (today == delivery.autoStartOneTimeActivationDay / challengeDay) return true;
    // An interval of 7 matches days 7, 14 and 21, but not day 0. An interval of 0 matches day 0
    // only, and the check for 0 also avoids a division by zero.
    return interval == 0 ? today == 0 : today >= interval && today % interval == 0;
  }
  const int64_t now = clock->Ticks();
  return std::any_of(delivery.deliverySets.begin(), delivery.deliverySets.end(),
                     [now](const auto& window) { return window.startDate <= now && now < window.endDate; });
}

bool ContractChallengeController::StartNextContractChallenge() {
  auto* definition = items->Definitions().GetDefinitions<ContractChallengeDataDefinition>().First();
  if (!definition) return false;
  // The booking must have created the item when Dispatch() returns, because the next line
  // dereferences it. An item from an earlier challenge is used again, so its fields are reset
  // below.
  if (items->GetItems<ContractChallengeDataItem>().IsEmpty()) book->Dispatch(definition, 1, {});
  ContractChallengeDataItem& data = *items->GetItems<ContractChallengeDataItem>().First();
  const ContractChallengeDeliveryDefinition& delivery = challenge->GetContractChallengeDeliveryDefinition();
  data.rewardsCollected = false;
  data.isCollecting = false;
  data.score = 0;
  data.sessionStartScore = 0;
  data.countdownBeginTicks = clock->Ticks();
  // The times build on each other: a begin of 1000, a countdown of 200 and a duration of 500 give
  // a start of 1200 and an end of 1700.
  data.startTicks = AddSaturating(data.countdownBeginTicks, delivery.countdownDuration);
  data.endTicks = AddSaturating(data.startTicks, delivery.runningDuration);
  data.isFirstTimeOpen = true;
  // While `botUpdate` is set, no other update is scheduled, so one left from the previous
  // challenge is dropped.
  botUpdate = {};

  // A booster that stayed among the items would also multiply the points of the new challenge.
  for (auto* booster : items->GetItems<ContractChallengeBoosterItem>()) debit->Dispatch(booster, 1, {});
  // Must follow the assignment of the times: the rivals' first points depend on `startTicks`, and
  // the proxy returns the item only when `endTicks` is above 0.
  ResetContractChallengeBots();
  return true;
}

void ContractChallengeController::ResetContractChallengeBots() {
  for (auto* bot : items->Definitions().GetDefinitions<ContractChallengeBotDefinition>())
    if (!items->GetItem(bot)) book->Dispatch(bot, 1, {});
  SetNewContractChallengeBotValues();
}

// Gives the rivals new names and points. The names are distinct if there are enough of them.
void ContractChallengeController::SetNewContractChallengeBotValues() {
  const ContractChallengeDataDefinition& data = Data();
  std::vector<int32_t> names;
  for (int32_t name = 0; name < data.nameListEntryCount; ++name) names.push_back(name);
  const bool areDistinct = Bots().Size() < names.size();
  if (areDistinct) random->Shuffle(names);
  size_t number = 0;
  for (ContractChallengeBotItem* bot : Bots()) {
    bot->score = bot->nextScore = 0;
    bot->nameIndex = areDistinct ? names[number++] : int32_t(random->Int(0, data.nameListEntryCount));
  }
  const auto& starts = data.possibleStartBotPoints;
  const int64_t start = starts.empty() ? 0 : starts[size_t(random->Int(0, int64_t(starts.size())))];
  // Passing the start itself gives an elapsed time of 0, so the multiplier for the very beginning
  // applies.
  AddBotScorePoints(start, challenge->GetContractChallengeDataItem()->startTicks, true);
}

// ---- Points

void ContractChallengeController::OnContractCompleted(const QuestItem& contract) {
  // Contracts completed during the countdown or after the end bring no points.
  if (!challenge->IsChallengeRunning()) return;
  for (const TaskItem* task : quests->GetQuestTasks(contract))
    if (const auto* demand = task->GetEntityComponent<TaskShortTermContractComponentItem>())
      AddScorePoints(demand->requiredAmount, task->finishedTime);
}

// The rivals get their points from the unboosted amount: the player's boosters don't help them.
void ContractChallengeController::AddScorePoints(int64_t points, int64_t finishedTicks) {
  const int64_t boosted = Multiplied(points, challenge->GetContractChallengeBoostMultiplier());
  int64_t& score = challenge->GetContractChallengeDataItem()->score;
  score = AddSaturating(score, boosted);
  pointsGained->Dispatch(points, boosted);
  AddBotScorePoints(points, finishedTicks, false);
  UpdateBotScoresAfterGeneratedDelay();
  profile->Save(true);
}

void ContractChallengeController::AddBotScorePoints(int64_t points, int64_t finishedTicks, bool isImmediate) {
  const int64_t elapsed = std::abs(finishedTicks - challenge->GetContractChallengeDataItem()->startTicks);
  for (ContractChallengeBotItem* bot : Bots()) {
    // The integer division rounds down to a multiple of 5: 31 points times 1.5 are 46.5, rounded
    // to 46, which gives 45.
    const int64_t gain = Multiplied(points, challenge->GetBotScoreMultiplier(*bot, elapsed)) / 5 * 5;
    int64_t& score = isImmediate ? bot->score : bot->nextScore;
    score = AddSaturating(score, gain);
    // With both values equal, the delayed update finds nothing left to show for this rival.
    if (isImmediate) bot->nextScore = bot->score;
  }
}

void ContractChallengeController::UpdateBotScoresAfterGeneratedDelay() {
  // One pending update is enough: contracts completed meanwhile raise `nextScore`, and the update
  // reads its newest value.
  if (botUpdate) return;
  const ContractChallengeDataDefinition& data = Data();
  // Int() excludes its upper limit, as the array index in SetNewContractChallengeBotValues()
  // relies on. The + 1 lets the longest delay occur, too.
  const int64_t delay =
      random->Int(WholeSeconds(data.botGainPointsLowerBoundDelay), WholeSeconds(data.botGainPointsUpperBoundDelay) + 1);
  botUpdate = updates->Register(
      [this](float) {
        // Must be cleared first, or the call below couldn't schedule the next round.
        botUpdate = {};
        UpdateRandomlySelectedBotScores();
      },
      0, float(delay), 1);
}

void ContractChallengeController::UpdateRandomlySelectedBotScores() {
  std::vector<ContractChallengeBotItem*> behind = Bots().Copy();
  std::erase_if(behind, [](const ContractChallengeBotItem* bot) { return bot->score == bot->nextScore; });
  if (behind.empty() || IsCollecting()) return;
  random->Shuffle(behind);
  // With 8 rivals behind and a configured count of 3, the rounds show 3, 3 and 2 of them, if no
  // points are added meanwhile.
  const int64_t count = std::clamp<int64_t>(Data().botGainPointsAfterDelayBotCount, 0, int64_t(behind.size()));
  for (int64_t i = 0; i < count; ++i) behind[size_t(i)]->score = behind[size_t(i)]->nextScore;
  UpdateBotScoresAfterGeneratedDelay();
}

// Rivals also gain points in a session in which the player gained none.
void ContractChallengeController::PrepareQuitting() {
  const auto* data = challenge->GetContractChallengeDataItem();
  if (!data || IsCollecting()) return;
  if (data->score == data->sessionStartScore) AddBotScorePoints(Data().autoSessionPoints, clock->Ticks(), true);
  // The pending update exists only in memory, so what it would have shown is applied now.
  for (ContractChallengeBotItem* bot : Bots()) bot->score = bot->nextScore;
}

bool ContractChallengeController::IsCollecting() const {
  const auto* data = challenge->GetContractChallengeDataItem();
  return data && data->isCollecting;
}

const ContractChallengeDataDefinition& ContractChallengeController::Data() const {
  return *items->Definitions().GetDefinitions<ContractChallengeDataDefinition>().First();
}
