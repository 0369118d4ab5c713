#include "economy/EconomyFixture.h"
#include "goals/daily/DailyRewardsConfig.h"
#include "goals/daily/DailyRewardsMediator.h"
#include "gui/GuiFixture.h"
#include "standins/TimeZone.h"

namespace {

constexpr int64_t minute = 60 * IClock::ticksPerSecond;
constexpr int64_t hour = 60 * minute;
constexpr int64_t day = 24 * hour;
// Ticks count from the start of year 1: 2024 years of 365 days and 491 leap days make 739'251
// days.
constexpr int64_t newYear = 739'251 * day;  // 2025, a Wednesday

class DailyRewards : public EconomyFixture {
 protected:
  DailyRewards() {
    clock.SetTicks(newYear + 10 * hour);
    context.Bind<ITimeZone>().ToValue(zone);
    context.Bind<IIdleEconomyManager>().ToValue(crew);
    context.Bind<IUISoundPlayer>().ToValue(sounds);
    context.AddConfig<GoalRewardsConfig>();
    context.AddConfig<DailyRewardsConfig>();
    connections += context.Get<OpenUiScreenSignal>()->Add([this](std::string_view, const ContextPointer& shown) {
      // The cast gives null for a screen with another context, so opening one would replace the
      // calendar with null.
      calendar = std::dynamic_pointer_cast<DailyRewardsContext>(shown);
    });
    connections += context.Get<CreatePopupSignal>()->Add([this](const IPopupParameters&) { ++popups; });
  }
  void Open(const PinnedColumns& columns = {}) {
    Start(columns);
    Send<OpenDailyRewardsMenuSignal>();
  }
  // Returns a letter for each day: "C" was collected, "A" comes next.
  std::string States() {
    std::string states;
    // The state is an index into the string: 0 gives C, 1 gives A and 2 gives a dash. A cell
    // without a context gives a space.
    const auto add = [&states](const DailyRewardsContext::Cell& cell) { states += cell ? "CA-"[cell->State] : ' '; };
    for (const auto& cell : calendar->DailyRewardsItemDay1To6Contexts) add(cell);
    add(calendar->DailyRewardsSpecialItemDay7Context);
    for (const auto& cell : calendar->DailyRewardsItemDay8To13Contexts) add(cell);
    add(calendar->DailyRewardsSpecialItemDay14Context);
    return states;
  }
  // The name alone marks a reward as collected. Upper and lower case don't matter, as
  // BeginAnewAfterTheLast shows.
  void Mark(const std::string& name) {
    profile.metricStates.emplace_back();
    profile.metricStates.back().Name = name;
  }

  StandInTimeZone zone;
  struct : StandInIdleEconomy {
    float GetResourceGainPerIdleMinute(const ResourceDefinition&) const override { return 50.7f; }
  } crew;
  StandInSounds sounds;
  std::shared_ptr<DailyRewardsContext> calendar;
  int popups = 0;
};

TEST_F(DailyRewards, PayMinutesOfIncomeOnceADay) {
  Mark("Something.Else");
  Open();
  EXPECT_EQ(States(), "A-------------");
  EXPECT_TRUE(calendar->IsCollectAvailable);
  const int64_t before = Money(soft);
  calendar->ExecuteOnCollectButtonClicked();
  calendar->ExecuteOnCollectButtonClicked();
  // The fraction of 50.7 is dropped before multiplying: 60 minutes pay 3000, not 3042. The second
  // click pays nothing.
  EXPECT_EQ(Money(soft) - before, 60 * 50);
  EXPECT_EQ(popups, 1);
  EXPECT_EQ(States(), "CA------------");
  EXPECT_EQ(Get<OfferDefinition>("offer.daily.rewards1").ExecutedRewards().front()->gainAmount, 60);

  // The next reward comes at midnight, even if the calendar stays open.
  EXPECT_FALSE(calendar->IsCollectAvailable);
  EXPECT_EQ(calendar->RemainingSeconds, 14 * 3600);
  clock.SetTicks(newYear + day - 1);
  frames.frame.Dispatch(0.5f);
  EXPECT_FALSE(calendar->IsCollectAvailable);
  clock.SetTicks(newYear + day);
  frames.frame.Dispatch(0.5f);
  EXPECT_TRUE(calendar->IsCollectAvailable);
  const int64_t gems = Money(hard);
  calendar->ExecuteOnCollectButtonClicked();
  EXPECT_EQ(Money(hard) - gems, 15);
  EXPECT_EQ(profile.metricStates.size(), 3u);

  // The calendar isn't updated after all screens were closed.
  Send<AllUiScreensClosedSignal>();
  clock.SetTicks(newYear + 2 * day);
  frames.frame.Dispatch(0.5f);
  EXPECT_FALSE(calendar->IsCollectAvailable);
  Send<OpenDailyRewardsMenuSignal>();
  EXPECT_TRUE(calendar->IsCollectAvailable);
}

TEST_F(DailyRewards, BeginAnewAfterTheLast) {
  Mark("Something.Else");
  for (int number = 1; number <= 14; ++number)
    if (number != 3) Mark("Offer.Daily.REWARDS" + std::to_string(number));
  Open();
  EXPECT_EQ(States(), "CCACCCCCCCCCCC");
  calendar->ExecuteOnCollectButtonClicked();
  EXPECT_EQ(States(), "A-------------");
  // These are the 13 marked offers, the third one and the foreign name. Old marks stay until the
  // first reward of the new round is collected.
  EXPECT_EQ(profile.metricStates.size(), 15u);
  clock.SetTicks(clock.Ticks() + 5 * day);
  calendar->ExecuteOnCollectButtonClicked();
  EXPECT_EQ(States(), "CA------------");
  ASSERT_EQ(profile.metricStates.size(), 2u);
  EXPECT_EQ(profile.metricStates[0].Name, "Something.Else");
  EXPECT_EQ(profile.metricStates[1].Name, "offer.daily.rewards1");
}

TEST_F(DailyRewards, CanBeFewer) {
  Open({{"DailyRewardId", {1, 2, 3}}});
  // There are three cells for days 1 to 6, none for days 8 to 13, and a space for each of the
  // special days 7 and 14.
  EXPECT_EQ(States(), "A--  ");
  // The clock moves on after each click, as a second click on the same day would collect nothing.
  for (int number = 0; number < 3; ++number, clock.SetTicks(clock.Ticks() + day))
    calendar->ExecuteOnCollectButtonClicked();
  EXPECT_EQ(States(), "A--  ");
}

TEST_F(DailyRewards, ComeAtLocalMidnight) {
  struct Case {
    int64_t offset, changeAt, offsetAfter;  // of local time from UTC, and when it changes
    int64_t now, next;                      // in UTC, since the new year
  };
  // At an offset of 9 hours, 14:59 in UTC is 23:59 local time, so midnight comes at 15:00. At
  // exactly 15:00 the result is the following midnight, 24 hours later.
  const Case cases[] = {
      {0, 5 * day, 0, 23 * hour + 59 * minute, day},
      {0, 5 * day, 0, day + minute, 2 * day},
      {9 * hour, 5 * day, 0, 14 * hour + 59 * minute, 15 * hour},
      {9 * hour, 5 * day, 0, 15 * hour, 39 * hour},
      {-5 * hour, 5 * day, 0, 3 * hour, 5 * hour},
      {hour, 25 * hour, 2 * hour, 24 * hour, 46 * hour},      // a day of 23 hours
      {2 * hour, 25 * hour, hour, 24 * hour, 47 * hour},      // and one of 25
      {2 * hour, 22 * hour, 3 * hour, 10 * hour, 22 * hour},  // clocks go from midnight to one
      {3 * hour, 21 * hour, 2 * hour, 10 * hour, 22 * hour},  // and from midnight back to eleven
  };
  for (const Case& example : cases) {
    zone = {example.offset, newYear + example.changeAt, example.offsetAfter};
    EXPECT_EQ(NextLocalMidnight(zone, newYear + example.now) - newYear, example.next)
        << example.offset / hour << " " << example.now / hour;
  }
}

}  // namespace
