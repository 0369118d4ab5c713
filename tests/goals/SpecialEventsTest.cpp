/*
 * Takes the island event through its life with a clock and a day that the tests set: it begins on
 * certain days or between dates, counts down, runs, and ends as expired or finished. Begin starts
 * the event system the first time and afterwards only lets a frame pass, while Later moves the
 * clock and then dispatches one frame, in which the event system catches up. Save plants an
 * earlier run, whose times decide whether a new one may begin. Ended runs stay among the items, so
 * the tests tell them from a current one by asking the event proxy.
 */
#include "economy/EconomyFixture.h"
#include "economy/IIdleCashProxy.h"
#include "goals/events/SpecialEventController.h"
#include "goals/events/SpecialEventsConfig.h"
#include "standins/Tutorial.h"

namespace {

constexpr int64_t hour = 3600 * IClock::ticksPerSecond;

// Tests the island event with the real economy. An automatic run counts down for 2 hours and lasts 72 hours.
class SpecialEvents : public EconomyFixture {
 protected:
  SpecialEvents() {
    context.Bind<ITutorialManager>().ToValue(tutorial);
    context.AddConfig<SpecialEventsConfig>();
    events = context.Get<ISpecialEventProxy>();
  }
  // Starts the game on `day`. Later calls change the day while the game runs.
  void Begin(int32_t day) {
    profileController.day = day;
    // The exchange returns the old value: the first call initializes the events, and later ones
    // dispatch a frame without moving the clock.
    std::exchange(hasStarted, true) ? Later(0) : context.Make<InitializeSpecialEventCommand>()->Execute();
  }
  // Creates a run as an earlier session would have left it. An `expired` of 0 means that it hasn't
  // ended.
  SpecialEventItem& Save(int32_t dateId, int64_t countdownStarted, int64_t expired) {
    auto& run = items->Create<SpecialEventItem>(catalogue->GetDefinitions<SpecialEventDefinition>().First());
    run.eventDateId = dateId;
    run.countdownStartedTime = countdownStarted;
    run.runningStartedTime = run.expiredTime = expired;
    // An hour ahead of the clock, so that a run saved as unfinished doesn't end by itself during
    // the check.
    run.countdownFinishTime = run.expireTime = clock.Ticks() + hour;
    return run;
  }
  // Counts ended runs too.
  size_t Runs() { return items->GetItems<SpecialEventItem>().Size(); }
  void Later(int64_t ticks) {
    clock.SetTicks(clock.Ticks() + ticks);
    frames.frame.Dispatch(1);
  }

  StandInTutorial tutorial;
  std::shared_ptr<ISpecialEventProxy> events;
  bool hasStarted = false;
};

TEST_F(SpecialEvents, BeginOnTheirDaysOneAtATime) {
  struct Case {
    int32_t day;
    int64_t savedCountdown, savedEnd;  // of an earlier run; it doesn't count when both are 0
    bool begins;
  };
  Start();
  // Without an open run, an event begins on day 2 and on the listed multiples of 7. A run that
  // ended, as on day 21, doesn't stop the next one, but one that only started its countdown, as on
  // day 28, does.
  for (const Case& example : {Case{0, 0, 0, false},
                              {1, 0, 0, false},
                              {2, 0, 0, true},
                              {3, 0, 0, false},
                              {7, 0, 0, true},
                              {8, 0, 0, false},
                              {14, 0, 0, true},
                              {21, 5, 9, true},
                              {28, 5, 0, false},
                              {35, 0, 0, true}}) {
    SCOPED_TRACE(example.day);
    // Removing changes the collection, so the loop goes over a copy.
    for (SpecialEventItem* run : items->GetItems<SpecialEventItem>().Copy()) items->RemoveOrArchive(*run, 1);
    Save(1, example.savedCountdown, example.savedEnd);
    Begin(example.day);
    // One run is the saved one; a second is there only if an event began.
    EXPECT_EQ(Runs(), example.begins ? 2u : 1u);
  }
}

// An event begins strictly between its dates. If several are due, the latest one begins. No event begins twice.
TEST_F(SpecialEvents, BeginOnTheirDates) {
  // With the automatic start off, only the dates decide. Dates 5 and 6 overlap by a day, and 7
  // comes much later.
  Start({{"TropicalIslandEventAutoStartEnabled", {0}},
         {"TropicalIslandEventDateId", {5, 6, 7}},
         {"TropicalIslandEventFeatureStartsDate", {202601010000, 202601020000, 202602010000}},
         {"TropicalIslandEventFeatureEndsDate", {202601030000, 202601040000, 202602020000}}});
  std::vector<int64_t> starts;
  for (const auto* date : catalogue->GetDefinitions<SpecialEventDateDefinition>())
    if (!date->isAutoStartDefinition) starts.push_back(date->deliveryStartDate);
  ASSERT_EQ(starts.size(), 3u);
  struct Case {
    int64_t ticks;
    int32_t playedBefore, begins;  // ids of dates; 0 for no event
  };
  // At its exact start an event isn't due yet, but one tick later it is. The last row is the exact
  // end of date 6, when nothing is due. After date 7 was played, the earlier date 6 doesn't begin
  // any more.
  for (const Case& example : {Case{starts[0], 0, 0},
                              {starts[0] + 1, 0, 5},
                              {starts[0] + 1, 5, 0},
                              {starts[1], 0, 5},
                              {starts[1] + 1, 0, 6},
                              {starts[1] + 1, 5, 6},
                              {starts[1] + 1, 7, 0},
                              {starts[1] + 48 * hour, 0, 0}}) {
    for (SpecialEventItem* run : items->GetItems<SpecialEventItem>().Copy()) items->RemoveOrArchive(*run, 1);
    if (example.playedBefore) Save(example.playedBefore, 1, 2);
    clock.SetTicks(example.ticks);
    // Every row gets a new day of its own.
    Begin(profileController.day + 1);
    const SpecialEventItem* begun = events->ActiveEvent();
    EXPECT_EQ(begun ? begun->eventDateId : 0, example.begins) << example.ticks - starts[0];
  }
}

// Each main reward is offered until it was won, or missed three times.
TEST_F(SpecialEvents, GoOnWhileTheGameIsNeverClosed) {
  Start();
  Begin(0);
  std::string prizes;
  for (int32_t day = 1; day <= 60; ++day) {
    profileController.day = day;
    // The countdown of 2 hours is over within this step, so an event that begins on day 2 is first
    // seen running on day 3.
    Later(24 * hour);
    SpecialEventItem* run = events->RunningEvent();
    // A run lasts three days and would be met again on the next ones; the flag makes it count
    // once.
    if (!run || run->announced) continue;
    run->announced = true;
    const auto& rewards =
        *Get<QuestDefinition>("Tropical.Island.Event.Quest8").GetEntityComponent<QuestRewardsComponentDefinition>();
    const std::string& prize = rewards.offerDefinitions.front()->ExecutedRewards().front()->gainDefinition->name;
    prizes += std::to_string(day) + prize.back() + " ";
    // The runs of days 3, 8 and 15 miss the first prize, so day 22 offers the second. That one is
    // won, and from day 29 on the third is offered.
    run->mainRewardAchieved = day > 21;
  }
  EXPECT_EQ(prizes, "30 80 150 221 29d 36d 43d 50d 57d ") << "day, and the last letter of the prize";
}

TEST_F(SpecialEvents, RunUntilTheirEndAndLeaveNothingBehind) {
  Start();
  // At this step of the tutorial the event doesn't begin, even on the right day. It begins as soon
  // as the signal tells of a later step.
  tutorial.state = TutorialState::ConveyorUpgrade;
  Begin(2);
  EXPECT_EQ(Runs(), 0u);
  tutorial.state = TutorialState::SpeedBooster;
  Send<TutorialStateChangedSignal>(tutorial.state);
  SpecialEventItem* run = events->ActiveEvent();
  ASSERT_TRUE(run);
  const int64_t start = clock.Ticks();
  ResourceDefinition& fruitMoney = resources->TropicalIslandCurrency();
  EXPECT_EQ(Money(&fruitMoney), 100);
  EXPECT_TRUE(events->IsSpecialEventResource(fruitMoney));
  EXPECT_FALSE(events->IsSpecialEventResource(*soft));

  Later(2 * hour - 1);
  EXPECT_FALSE(events->RunningEvent());
  EXPECT_EQ(events->GetRemainingTimeUntilCountdownFinished(run), 1);
  // The countdown had one tick left, so the event has been running for 29 ticks now.
  Later(30);
  ASSERT_EQ(events->RunningEvent(), run);
  EXPECT_EQ(run->runningStartedTime, start + 2 * hour);  // the planned time, not that of the next frame
  EXPECT_EQ(events->GetRemainingTimeUntilExpire(run), 72 * hour - 29);

  SetMoney(&fruitMoney, 1'000'000'000'000);
  // Both yards have saved gains, to see that only those of the island are cleared.
  profile.tropicalIslandEventIdleGainState.AccumulatedGains = 7;
  profile.idleGainState.AccumulatedGains = 8;
  const int64_t softMoney = Money(soft);
  int removed = 0;
  connections += context.Get<RemoveSpecialEventPlayfieldStateSignal>()->Add([&] { ++removed; });
  // This is one tick before 68 hours after the start. The event ends after 74, so a little more
  // than 6 hours are left; two ticks later it is a little less, and the end counts as near.
  Later(66 * hour - 30);
  EXPECT_FALSE(events->IsSpecialEventEndsSoon(*run));
  Later(2);
  EXPECT_TRUE(events->IsSpecialEventEndsSoon(*run));
  EXPECT_EQ(removed, 0);
  Later(10 * hour);
  EXPECT_FALSE(events->ActiveEvent());
  // The frame comes about 4 hours late, but the planned end is recorded.
  EXPECT_EQ(run->expiredTime, start + 74 * hour);
  EXPECT_EQ(removed, 1);
  EXPECT_EQ(Money(&fruitMoney), 0);
  // What is left of the island's money is lost and not exchanged.
  EXPECT_EQ(Money(soft), softMoney);
  EXPECT_EQ(profile.tropicalIslandEventIdleGainState.AccumulatedGains, 0);
  EXPECT_EQ(profile.idleGainState.AccumulatedGains, 8);
  Later(hour);
  // The playfield is removed once and not again with each later frame.
  EXPECT_EQ(removed, 1);
  EXPECT_EQ(Runs(), 1u);
}

TEST_F(SpecialEvents, AreFinishedWhenTheirQuestsAreDone) {
  Start();
  Begin(2);
  SpecialEventItem* run = events->ActiveEvent();
  Send<UnlockWorldMapBuildingSignal>(*run, WorldMapBuilding::TropicalIsland);
  EXPECT_FALSE(run->IsMainRewardReceived());  // the event doesn't run yet
  Later(3 * hour);
  Send<UnlockWorldMapBuildingSignal>(*run, WorldMapBuilding::TropicalIsland);
  Later(100 * hour);
  // With the main reward received, the run ends as finished at its planned end, and the time of
  // expiry stays 0.
  EXPECT_EQ(run->finishedTime, run->expireTime);
  EXPECT_EQ(run->expiredTime, 0);
}

}  // namespace
