/*
 * Plays the contract challenge, a race for points against computer rivals, on a clock that the
 * tests set by hand. Start loads the sheets with a test's own values, Begin then creates or
 * updates the race, and Move places the clock relative to its start. Completed contracts give
 * points to the player at once and to the rivals later, as frames pass or the game prepares to
 * quit.
 */
#include <algorithm>

#include "economy/EconomyFixture.h"
#include "goals/GoalRewards.h"
#include "goals/challenge/ContractChallengeConfig.h"
#include "goals/challenge/ContractChallengeController.h"
#include "goals/quests/QuestsConfig.h"

namespace {

constexpr int64_t hour = 3600 * IClock::ticksPerSecond;

// Tests the race with the real economy. Its countdown takes two hours, and the race two days.
class Challenge : public EconomyFixture {
 protected:
  Challenge() {
    context.Bind<IAppSignals>().ToValue(application);
    context.Bind<IIdleEconomyManager>().ToValue(crew);
    context.AddConfig<GoalRewardsConfig>();
    context.AddConfig<QuestsConfig>();
    context.AddConfig<ContractChallengeConfig>();
    proxy = context.Get<IContractChallengeProxy>();
    // Answers each unlock condition at once, so no test has to fulfil one. It must be connected
    // before Begin runs the command.
    connections += context.Get<RegisterUnlockCriteriaSignal>()->Add(
        [](auto, auto, const UnlockedCallback& unlocked) { unlocked({.Immediate = true}); });
  }
  // Starts the game on `day`. Later calls change the day while the game runs.
  void Begin(int32_t day) {
    profileController.day = day;
    // exchange returns the old value, so the first call runs the command and later ones pass a
    // frame of one second.
    std::exchange(hasStarted, true) ? frames.frame.Dispatch(1)
                                    : context.Make<InitializeContractChallengeCommand>()->Execute();
  }
  // Sets the clock to `hours` after the start of the last race.
  void Move(int64_t hours) { clock.SetTicks(proxy->GetContractChallengeDataItem()->startTicks + hours * hour); }
  // Completes a contract for `amount` units.
  void CompleteContract(int32_t amount) {
    auto& contract = items->Create<QuestItem>(&Get<QuestDefinition>("ShortTermContracts.Quest01"));
    auto& task = items->Create<TaskItem>(&Get<TaskDefinition>("ShortTermContracts.Quest01.Task01"));
    // Gives the task the component that is read below, so it has to come first.
    items->SetupEntityItem(task);
    task.parentQuestItemId = contract.id;
    task.finishedTime = clock.Ticks();
    task.GetEntityComponent<TaskShortTermContractComponentItem>()->requiredAmount = amount;
    Send<ShortTermContractCompletedSignal>(contract);
  }
  // The argument chooses the field: score is what a rival has, nextScore what he is on his way to.
  std::vector<int64_t> Scores(int64_t ContractChallengeBotItem::*score = &ContractChallengeBotItem::score) {
    std::vector<int64_t> scores;
    for (const ContractChallengeBotItem* bot : items->GetItems<ContractChallengeBotItem>())
      scores.push_back(bot->*score);
    return scores;
  }

  IAppSignals application;
  StandInIdleEconomy crew;
  std::shared_ptr<IContractChallengeProxy> proxy;
  bool hasStarted = false;
};
using Points = std::vector<int64_t>;

TEST_F(Challenge, BeginsOnItsDays) {
  Start();
  for (const auto& [day, begins] : std::vector<std::pair<int32_t, bool>>{
           {0, false}, {1, true}, {2, false}, {6, false}, {7, true}, {8, false}, {14, true}, {15, false}, {21, true}}) {
    SCOPED_TRACE(day);
    if (auto* last = proxy->GetContractChallengeDataItem()) {
      // Ends the last race and clears its prize, so that the day alone decides. Otherwise the
      // countdown of day 1 would still be running on day 2.
      Move(50);
      last->rewardsCollected = true;
    }
    Begin(day);
    EXPECT_EQ(proxy->IsCountdownRunning(), begins);
  }

  // No race begins while another one counts down or runs, or while its prize waits.
  const int64_t started = proxy->GetContractChallengeDataItem()->startTicks;
  // The three times fall into the countdown, the race and the wait for the prize. The days 28, 35
  // and 42 would each begin a race if none were in the way.
  for (const int64_t hours : {-1, 1, 49}) {
    Move(hours);
    Begin(profileController.day + 7);
    EXPECT_EQ(proxy->GetContractChallengeDataItem()->startTicks, started);
  }
  proxy->CollectRankRewards();
  Begin(profileController.day);
  EXPECT_TRUE(proxy->IsCountdownRunning()) << "a race begins on the day on which the last prize was collected";
}

TEST_F(Challenge, BeginsWithinItsDates) {
  Start({{"ContractChallengeAutoStartEnabled", {0}},
         {"ContractChallengeDeliveryID", {1, 2}},
         {"ContractChallengeDeliveryStartDate", {202601990000, 202601020000}},  // the first date is January 99
         {"ContractChallengeDeliveryEndDate", {202603010000, 202601030000}}});
  const auto& date = proxy->GetContractChallengeDeliveryDefinition().deliverySets[1];
  // The start belongs to the period, the end doesn't. The unreadable first date keeps its place in
  // the list, so the valid one has index 1.
  for (const auto& [ticks, begins] : std::vector<std::pair<int64_t, bool>>{
           {date.startDate - 1, false}, {date.endDate, false}, {date.endDate - 1, true}, {date.startDate, true}}) {
    clock.SetTicks(ticks);
    // The race begun just before the end date would block the last case, so it is made to be long
    // over.
    if (auto* last = proxy->GetContractChallengeDataItem()) last->endTicks = 0;
    Begin(profileController.day + 1);
    EXPECT_EQ(proxy->IsCountdownRunning(), begins);
  }
}

// When the player completes a contract, rivals gain its amount times their own factors, in steps of five. Only a few of
// them gain at a time.
TEST_F(Challenge, RivalsKeepUp) {
  // The fourth row names rival 1 again and holds his factor for the second half, so there are
  // three rivals and not four.
  Start({{"ContractChallengeBotID", {1, 2, 3, 1}},
         {"ContractChallengeBotScoreMultiplier", {1.3, 0.5, 1, 3}},
         {"ContractChallengeBotScoreMultiplierTimeWeight", {1, 1, 1, 1}},
         {"ContractChallengeStartBotPoints", {10}},
         {"ContractChallengeBotGainPointsAfterDelayBotCount", {2}},
         {"ContractChallengeBoostMultiplier", {1.5}}});
  Begin(1);
  auto& player = *proxy->GetContractChallengeDataItem();
  // Products are rounded down to a multiple of five: 10 * 1.3 = 13 gives 10, and 10 * 0.5 gives 5.
  EXPECT_EQ(Scores(), (Points{10, 5, 10}));
  CompleteContract(20);
  EXPECT_EQ(player.score, 0) << "the race has not begun";

  Move(1);
  CompleteContract(17);
  EXPECT_EQ(player.score, 17);
  // 17 units give 22.1, 8.5 and 17, rounded down to 20, 5 and 15, on top of 10, 5 and 10.
  EXPECT_EQ(Scores(&ContractChallengeBotItem::nextScore), (Points{30, 10, 25}));
  EXPECT_EQ(Scores(), (Points{10, 5, 10}));
  frames.frame.Dispatch(1);
  int caughtUp = 0;
  for (const auto* bot : items->GetItems<ContractChallengeBotItem>()) caughtUp += bot->score == bot->nextScore;
  // Two rivals may gain at a time. Which two is left open, so the test just counts them.
  EXPECT_EQ(caughtUp, 2);
  frames.frame.Dispatch(1);
  EXPECT_EQ(Scores(), (Points{30, 10, 25}));

  // Boosters count only for the player. In the second half of the race the first rival gains more.
  items->Create<ContractChallengeBoosterItem>(catalogue->GetDefinitions<ContractChallengeBoosterDefinition>().First());
  Move(30);
  CompleteContract(25);
  EXPECT_EQ(player.score, 17 + 38) << "37.5 is rounded to the even number";
  EXPECT_EQ(Scores(&ContractChallengeBotItem::nextScore), (Points{30 + 75, 10 + 10, 25 + 25}));
  // Quitting pays out all outstanding points at once, without the limit of two rivals.
  application.PrepareQuitting.Dispatch();
  EXPECT_EQ(Scores(), (Points{105, 20, 50}));
}

TEST_F(Challenge, RivalsGainWhileThePlayerRestsButNotWhileHeLooksAtHisRank) {
  Start({{"ContractChallengeBotID", {1, 2}},
         {"ContractChallengeBotScoreMultiplier", {1, 0.6}},
         {"ContractChallengeBotScoreMultiplierTimeWeight", {1, 1}},
         {"ContractChallengeStartBotPoints", {0}},
         {"ContractChallengeAutoSessionPoints", {20}}});
  Begin(1);
  Move(1);
  application.PrepareQuitting.Dispatch();
  // The 20 points for a session are multiplied and rounded like those of a contract: 20 * 0.6 = 12
  // gives 10.
  EXPECT_EQ(Scores(), (Points{20, 10}));

  CompleteContract(100);
  Move(48);
  frames.frame.Dispatch(1);
  // Read after the frame that ends the race, so that only later changes would show.
  const Points last = Scores();
  ASSERT_TRUE(proxy->GetContractChallengeDataItem()->isCollecting);
  for (int i = 0; i < 5; ++i) frames.frame.Dispatch(1);
  application.PrepareQuitting.Dispatch();
  EXPECT_EQ(Scores(), last);

  // By the clock the race would be running again, but the prize must still be paid.
  Move(47);  // the clock is set back
  proxy->CollectRankRewards();
  EXPECT_TRUE(proxy->GetContractChallengeDataItem()->rewardsCollected);
}

}  // namespace
