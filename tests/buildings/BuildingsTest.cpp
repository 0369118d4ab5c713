#include "BuildingsFixture.h"
#include "profile/ProfileSignals.h"

namespace {

using enum SegmentType;
using State = BuildingState;

// Answers each question with null and counts it, so a test can tell whether buildings ask again
// after the start. The counter is mutable because the interface is const.
struct NoSheets final : ISegmentBuildingConfigurationProvider {
  mutable int questions = 0;
  template <class T>
  std::shared_ptr<const T> None() const {
    ++questions;
    return nullptr;
  }
  std::shared_ptr<const ISalesOfficeConfiguration> GetSalesOfficeConfiguration(SegmentType, LocationType,
                                                                               int) const override {
    return None<ISalesOfficeConfiguration>();
  }
  std::shared_ptr<const IRestaurantBuildingConfiguration> GetRestaurantConfiguration(SegmentType, LocationType,
                                                                                     int) const override {
    return None<IRestaurantBuildingConfiguration>();
  }
  std::shared_ptr<const IHotelBuildingConfiguration> GetHotelConfiguration(SegmentType, LocationType,
                                                                           int) const override {
    return None<IHotelBuildingConfiguration>();
  }
  std::shared_ptr<const IBankConfiguration> GetBankConfiguration(SegmentType, LocationType, int) const override {
    return None<IBankConfiguration>();
  }
};

class BuildingsTest : public BuildingsFixture {
 protected:
  // Starts with all segments of location 1 complete, so that their buildings are unlocked.
  void StartFinished() {
    // Each call adds one yard, and five vehicles complete it. A test that needs further states
    // saves them before calling this method, as the session starts here.
    SaveTrucks(1, 5);
    SaveTrucks(1, 5);
    StartSession();
    Frame();
  }
};

TEST(ConstructionProcess, KeepsTheShareOfTheWorkThatRemains) {
  int64_t duration = 600;
  int64_t bonus = 150;
  int completed = 0;
  ConstructionProcess process;
  // Both functions read the variables by reference, so a later change of the duration also affects
  // a process that is already running.
  process.Initialize([&] { return duration; }, [&] { return bonus; });
  const Connection heard = process.Completed.Add([&] { ++completed; });

  process.StartProcess();
  // 450 of 600 seconds remain, which is 0.75. The bonus would take off another 150 and leave 300,
  // which is 0.5.
  process.AdvanceTime(150);
  EXPECT_DOUBLE_EQ(process.NormalizedTime(), 0.75);
  EXPECT_DOUBLE_EQ(process.NormalizedTimeAfterRVBonus(), 0.5);
  process.AdvanceTime(-3600);  // the clock was set back
  EXPECT_DOUBLE_EQ(process.TimeLeft().count(), 450);
  // A boost alone doesn't change the time left. It does multiply the bonus: 450 - 2 * 150 leaves
  // 150 of 600 seconds, which is 0.25.
  process.SetBoost(2);
  EXPECT_DOUBLE_EQ(process.TimeLeft().count(), 450);
  process.SpeedUpProcess();
  EXPECT_DOUBLE_EQ(process.NormalizedTime(), 0.25);

  ConstructionProcess restored;  // restored with sheets that make construction slower
  duration = 1200;
  restored.Initialize([&] { return duration; }, [&] { return bonus; });
  // The state carries the share and not the seconds: 0.25 of the new 1200 is 300.
  restored.SetState(process.GetState());
  EXPECT_DOUBLE_EQ(restored.TimeLeft().count(), 300);

  process.SetBoost({});
  // The first process reads the new duration as well and has 300 seconds left. 299 leave one, the
  // next step completes the work, and the step after that must not report it again.
  process.AdvanceTime(299);
  EXPECT_FALSE(process.IsCompleted());
  process.AdvanceTime(2);
  process.AdvanceTime(2);
  EXPECT_TRUE(process.IsCompleted());
  EXPECT_EQ(completed, 1);

  // With no duration the share must come out as 0 and not as a division by zero. Even so, the
  // process completes only when some time passes.
  duration = 0;
  process.StartProcess();
  EXPECT_EQ(process.NormalizedTimeAfterRVBonus(), 0);
  process.AdvanceTime(0);
  EXPECT_FALSE(process.IsCompleted());
  process.AdvanceTime(0.01f);
  EXPECT_EQ(completed, 2);
}

TEST_F(BuildingsTest, CompleteLineUnlocksItsRestaurantWhichIsBoughtBuiltAndUpgraded) {
  SaveTrucks(1, 5);
  SaveTrucks(2, 5);
  StartSession();
  Switch(LocationType::Generic, 1);
  Frame();
  auto& restaurant = The<RestaurantBuildingSegment>(1);
  EXPECT_EQ(restaurant.GetBuildingState(), State::Locked);
  Complete(TruckLoadingArea, 1);
  // Unlocking changes the state of the existing building and doesn't replace it, so the reference
  // stays usable.
  ASSERT_EQ(&The<RestaurantBuildingSegment>(1), &restaurant);
  EXPECT_EQ(restaurant.GetBuildingState(), State::Unlocked);
  EXPECT_EQ(The<RestaurantBuildingSegment>(2).GetBuildingState(), State::Locked);

  // One short is refused and the exact price accepted. Only the accepted purchase appears in the
  // list.
  economy.money = restaurant.ConstructionPrice() - 1;
  restaurant.StartConstruction(Note());
  ++economy.money;
  restaurant.StartConstruction(Note());
  EXPECT_EQ(Answers(), "no yes ");
  EXPECT_EQ(economy.purchases, std::vector<std::string>{"building_TruckLoadingArea_RestaurantBuilding_construction"});
  EXPECT_EQ(economy.money, 0);

  // 59 seconds of work and 60 saved leave one of 120, so the building isn't finished until the
  // next wait.
  Wait(59);
  restaurant.SpeedUpConstruction();  // saves one of the two minutes
  EXPECT_EQ(restaurant.GetBuildingState(), State::ConstructionInProgress);
  Wait(1.1);
  EXPECT_EQ(restaurant.GetBuildingState(), State::Active);
  EXPECT_EQ(restaurant.BuildingLevel(), 1);

  restaurant.TryUpgrade(Note());
  economy.money = restaurant.UpgradePrice();
  restaurant.TryUpgrade(Note());
  EXPECT_EQ(Answers(), "no yes ");
  // The name of the purchase carries the level from which the upgrade starts, not the one it leads
  // to.
  EXPECT_EQ(economy.purchases.back(), "building_TruckLoadingArea_RestaurantBuilding_level_1");
  // The upgrade takes seven minutes: one second before the end the level is still 1, one second
  // after it 2.
  Wait(7 * 60 - 1);
  EXPECT_EQ(restaurant.BuildingLevel(), 1);
  Wait(2);
  EXPECT_EQ(restaurant.BuildingLevel(), 2);
  EXPECT_EQ(restaurant.GetBuildingState(), State::Active);
}

TEST_F(BuildingsTest, TimeAwayAdvancesWhatIsBeingBuiltAndIsKeptWithIt) {
  StartFinished();
  auto& restaurant = The<RestaurantBuildingSegment>(1);
  booster.cash = booster.construction = 2;
  restaurant.StartConstruction(Note());
  booster.cash = booster.construction =
      1;  // the booster ended during the absence, and the building hasn't been told yet
  // The 30 seconds count at the speed that holds now, so 90 of 120 remain. At the old double speed
  // it would be 60.
  context.Get<ApplicationUnPausedSignal>()->Dispatch(30, IdleTimeSource::Pause);
  EXPECT_DOUBLE_EQ(restaurant.GetConstructionProcess().TimeLeft().count(), 90);
  // No upgrade is running, so none of its time remains, and the absence must not change that.
  EXPECT_EQ(restaurant.GetUpgradeProcess().NormalizedTime(), 0);

  // The state is taken after the first absence, so the restored building continues at 90 seconds,
  // and the next 30 bring it to 60.
  saved.playfieldSegmentStates = segments->GetState();
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  auto& restored = The<RestaurantBuildingSegment>(1);
  ASSERT_NE(&restored, &restaurant);
  context.Get<IdleTimeCalculatedSignal>()->Dispatch(30, IdleTimeSource::ApplicationOff);
  EXPECT_DOUBLE_EQ(restored.GetConstructionProcess().TimeLeft().count(), 60);
  EXPECT_DOUBLE_EQ(restaurant.GetConstructionProcess().TimeLeft().count(), 90);  // this segment was replaced
  Switch(LocationType::Generic, 2);
  Wait(100);
  EXPECT_DOUBLE_EQ(restored.GetConstructionProcess().TimeLeft().count(), 60) << "work must rest at other locations";
  // Unlike the wait before, an absence counts for buildings at other locations too. The hour
  // covers the remaining minute, and one short update after the return is enough for the building
  // to be active.
  context.Get<ApplicationUnPausedSignal>()->Dispatch(3600, IdleTimeSource::Pause);
  Switch(LocationType::Generic, 1);
  Wait(0.1);
  EXPECT_EQ(restored.GetBuildingState(), State::Active);
}

TEST_F(BuildingsTest, WhilePlayerIsAskedNothingElseIsSold) {
  Save<BankSegmentPersistentState>(1).level = 1;
  StartFinished();
  auto& bank = The<BankBuildingSegment>(1);
  // Writes into the same record as Note, which shows that the signal comes before the answer to
  // the request.
  const Connection paid = context.Get<BankUpgradedSignal>()->Add([this](auto&, int64_t) { answers += "paid "; });
  economy.asksFirst = true;
  bank.TryUpgrade(Note());
  // Refused at once while the first question is open, without asking a second one.
  bank.TryUpgrade(Note());
  EXPECT_EQ(Answers(), "no ");
  ASSERT_EQ(economy.questions.size(), 1u);
  // A refusal frees the building for the next request. Its "no " is the first word in the final
  // check.
  economy.questions[0](false);
  bank.TryUpgrade(Note());
  ASSERT_EQ(economy.questions.size(), 2u);
  // An open question doesn't change the state yet. The upgrade begins with the confirmed payment.
  EXPECT_EQ(bank.GetBuildingState(), State::Active);
  economy.questions[1](true);
  EXPECT_EQ(Answers(), "no paid yes ");
  EXPECT_EQ(bank.GetBuildingState(), State::UpgradeInProgress);
  EXPECT_EQ(economy.purchases.size(), 1u);
}

TEST_F(BuildingsTest, MembershipAndBoosterMultiplyTheSpeedOfWork) {
  StartFinished();
  auto& restaurant = The<RestaurantBuildingSegment>(1);
  booster.cash = booster.construction = 1.5f;
  restaurant.StartConstruction(Note());
  // Measures how much work four seconds of play get done: 6 at speed 1.5, and 12 once the
  // membership doubles it.
  const auto secondsWorked = [&] {
    const double before = restaurant.GetConstructionProcess().TimeLeft().count();
    Wait(4);
    return before - restaurant.GetConstructionProcess().TimeLeft().count();
  };
  EXPECT_NEAR(secondsWorked(), 6, 1e-4);
  // The building doesn't notice the changed number by itself. It has to be told by the signal.
  surroundings.speed = 2;
  context.Get<ISubscriptionsSignals>()->SubscriptionActivated.Dispatch(surroundings);
  EXPECT_NEAR(secondsWorked(), 12, 1e-4);
  booster.cash = booster.construction = 1;
  context.Get<SuperBuildingBoostStartedSignal>()->Dispatch(nullptr);
  EXPECT_NEAR(secondsWorked(), 8, 1e-4);
  // A membership speed of 0 counts as none and doesn't stop the work, so four seconds do four
  // seconds of it.
  surroundings.speed = 0;
  context.Get<ISubscriptionsSignals>()->SubscriptionDeactivated.Dispatch(surroundings, false);
  EXPECT_NEAR(secondsWorked(), 4, 1e-4);
}

TEST_F(BuildingsTest, RestaurantEarnsByTheCargoThatWaitsAtItsLine) {
  Save<RestaurantBuildingSegmentPersistentState>(1).level = 2;
  SaveTrucks(2, 5);
  StartFinished();
  Switch(LocationType::Generic, 1);
  auto& restaurant = The<RestaurantBuildingSegment>(1);
  std::vector<int64_t> payouts;
  const Connection paid =
      restaurant.ProfitTimerFinished.Add([&](int64_t profit, ResourceDefinition&) { payouts.push_back(profit); });
  EXPECT_EQ(restaurant.CalculateProfitPerSecond(2), 70);  // 7 % of ten trucks' 100
  // A payout is due every five seconds and brings 5 * 70 = 350.
  Wait(4.9);
  EXPECT_TRUE(payouts.empty());
  // With the 4.9 seconds before, 16.9 have passed. This update and the next two pay once each and
  // leave 2.1. The third only adds to that, so the wait of three seconds completes the fourth
  // payout, doubled by the booster.
  restaurant.Update(12);  // one payout a frame; the remaining time counts for the next one
  restaurant.Update(0.1f);
  restaurant.Update(0.1f);
  restaurant.Update(0.1f);
  booster.cash = booster.construction = 2;
  Wait(3);
  EXPECT_EQ(payouts, (std::vector<int64_t>{350, 350, 350, 700}));

  // While the player is at another location, the restaurant neither earns nor goes on with its upgrade. Only an absence
  // brings the upgrade on.
  restaurant.TryUpgrade(Note());
  const auto secondsLeft = [&] { return restaurant.GetUpgradeProcess().TimeLeft().count(); };
  const double whole = secondsLeft();
  Switch(LocationType::Generic, 2);
  Wait(60);
  EXPECT_EQ(payouts.size(), 4u);
  EXPECT_EQ(secondsLeft(), whole);
  // Without the booster, the absence and the later wait each take exactly 60 seconds off the
  // upgrade.
  booster.cash = booster.construction = 1;
  context.Get<IdleTimeCalculatedSignal>()->Dispatch(60, IdleTimeSource::ApplicationOff);
  EXPECT_NEAR(secondsLeft(), whole - 60, 0.001);
  Switch(LocationType::Generic, 1);
  Wait(60);
  EXPECT_GT(payouts.size(), 4u);
  EXPECT_NEAR(secondsLeft(), whole - 120, 0.001);
}

TEST_F(BuildingsTest, HotelEarnsWhileThePlayerIsAwayOnceItIsBuilt) {
  auto& state = Save<HotelSegmentPersistentState>(1, TrainStation);
  state.level = 3;
  StartSession({firstHotel});
  auto& hotel = The<HotelBuildingSegment>(1, TrainStation);
  EXPECT_EQ(hotel.IdleBonus(), 2400);
  booster.cash = booster.construction = 1.5f;
  EXPECT_EQ(hotel.IdleBonus(), 3600);
  hotel.TryUpgrade(Note());
  EXPECT_EQ(hotel.GetBuildingState(), State::UpgradeInProgress);
  // An upgrade in progress doesn't interrupt the earnings of the level already reached.
  EXPECT_EQ(hotel.IdleBonus(), 3600);
  // The second hotel isn't built and earns nothing, even when asked about level 3.
  EXPECT_EQ(The<HotelBuildingSegment>(2, TrainStation).GetIdleBonusByLevel(3), 0);
}

TEST_F(BuildingsTest, BadgeCountsWhatCanBeBoughtInARow) {
  Save<HotelSegmentPersistentState>(1, TrainStation).level = 0;  // damaged: a finished building has at least level 1
  StartSession();
  auto& hotel = The<HotelBuildingSegment>(1, TrainStation);
  EXPECT_EQ(hotel.BuildingLevel(), 1);
  // Enough for exactly one upgrade gives 1, and one less gives 0.
  economy.money = hotel.UpgradePrice();
  EXPECT_EQ(hotel.GetAvailableUpgradesCount(), 1);
  --economy.money;
  EXPECT_EQ(hotel.GetAvailableUpgradesCount(), 0);
  economy.money = std::numeric_limits<int64_t>::max();
  EXPECT_EQ(hotel.GetAvailableUpgradesCount(), 8);
  int upgrades = 0;
  // The limit of 100 ends the loop should the top level never be reached. Each round waits long
  // enough for its upgrade to finish before the next is requested.
  for (; !hotel.IsMaxlevel() && upgrades < 100; ++upgrades) {
    hotel.TryUpgrade(Note());
    Wait(100 * 60);
  }
  EXPECT_EQ(hotel.BuildingLevel(), 10);  // although the sheet has 12 prices
  EXPECT_EQ(hotel.GetAvailableUpgradesCount(), 0);
  answers.clear();
  // At the top level the request is still answered, with a refusal.
  hotel.TryUpgrade(Note());
  EXPECT_EQ(Answers(), "no ");
}

TEST_F(BuildingsTest, BanksComeWithTheirLocationsAndLengthenPaidAbsence) {
  StartFinished();
  const auto controller = context.Get<BankController>();
  const auto& banks = *controller;
  auto& first = The<BankBuildingSegment>(1);
  auto& second = The<BankBuildingSegment>(2);
  // 1 is the neutral factor, as no bank has been built yet.
  EXPECT_EQ(banks.GetBoostValue(), 1);
  context.Get<WorldMapLocationUnlockedSignal>()->Dispatch(2);
  EXPECT_EQ(first.GetBuildingState(), State::Unlocked);
  context.Get<OpenWorldMapMenuSignal>()->Dispatch();
  // Opening the map a second time must not buy anything again. The purchases that were made are
  // free, so the money stays the same.
  context.Get<OpenWorldMapMenuSignal>()->Dispatch();
  EXPECT_EQ(economy.money, 1'000'000);
  EXPECT_EQ(economy.purchases.size(), 3u);  // the lab comes with location 2
  Frame();
  EXPECT_EQ(first.BuildingLevel(), 1);
  EXPECT_EQ(second.BuildingLevel(), 1);  // although it is not on screen

  const int64_t hour = 3600 * IClock::ticksPerSecond;
  const int64_t base = context.Get<IIdleEconomyManager>()->MaxIdleTimeSpanBaseValue();
  surroundings.extension = hour;
  EXPECT_EQ(banks.GetBoostValue(), 1.25f);
  EXPECT_EQ(banks.GetTotallyMaxIdleTimeBoost(), 1 + 3 * 1.25f);
  // The bank adds three eighths of the base at level 2. The extension of one hour is added
  // afterwards and not multiplied.
  EXPECT_EQ(first.MaxIdleAccumulationTime(2), base + base * 3 / 8 + hour);
  // The new profile contains no banks, so the factor must fall back to 1 instead of keeping the
  // old value.
  saved.playfieldSegmentStates.clear();
  SaveTrucks(1, 1);
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  EXPECT_EQ(banks.GetBoostValue(), 1);
}

// A save may come from a version that had no banks when the location was opened.
TEST_F(BuildingsTest, AnOpenLocationsBankComesWithTheMapAtTheLatest) {
  SaveTrucks(1, 1);
  SaveTrucks(2, 1);
  StartSession();
  // No signal has reported location 2 as unlocked, so opening the map has to make up for it. The
  // bank of location 3, which isn't open, is only unlocked.
  context.Get<OpenWorldMapMenuSignal>()->Dispatch();
  Frame();
  EXPECT_EQ(The<BankBuildingSegment>(2).BuildingLevel(), 1);
  EXPECT_EQ(The<BankBuildingSegment>(3).GetBuildingState(), State::Unlocked);
}

TEST_F(BuildingsTest, ReplacedBanksBuildNothing) {
  StartFinished();
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  context.Get<OpenWorldMapMenuSignal>()->Dispatch();
  // The one purchase belongs to the new bank of location 1. A second would show that the replaced
  // bank still reacts to the map.
  EXPECT_EQ(economy.purchases.size(), 1u);
}

TEST_F(BuildingsTest, WithoutSheetTheyCanBeBuiltButNotUpgraded) {
  NoSheets none;
  // Bound before the session starts, so that the buildings get this provider when they are
  // created.
  context.Bind<ISegmentBuildingConfigurationProvider>().ToValue(none);
  StartFinished();
  // Taken after the start. The count must not grow later, so a building has to remember that it
  // got no sheet.
  const int questions = none.questions;
  auto& restaurant = The<RestaurantBuildingSegment>(1);
  EXPECT_EQ(restaurant.ConstructionPrice(), 99);
  restaurant.StartConstruction(Note());
  // Without a sheet the price falls back to 99 and the duration to 777 minutes. One second more
  // completes the work.
  Wait(777 * 60 + 1);
  EXPECT_EQ(restaurant.GetBuildingState(), State::Active);
  EXPECT_EQ(restaurant.GetAvailableUpgradesCount(), 0);
  restaurant.TryUpgrade(Note());
  EXPECT_EQ(Answers(), "yes no ");
  EXPECT_EQ(none.questions, questions);
}

TEST_F(BuildingsTest, LabIsFreeAndReportsItsUpgrades) {
  StartFinished();
  auto& lab = The<ResearchLabSegment>(1);
  // Location 3 leaves the lab merely unlocked. Only location 2 gets it built, and it then starts
  // at level 0, while a new bank starts at level 1.
  context.Get<WorldMapLocationUnlockedSignal>()->Dispatch(3);
  EXPECT_EQ(lab.GetBuildingState(), State::Unlocked);
  context.Get<WorldMapLocationUnlockedSignal>()->Dispatch(2);
  Frame();
  EXPECT_EQ(lab.GetBuildingState(), State::Active);
  EXPECT_EQ(lab.BuildingLevel(), 0);
  EXPECT_EQ(lab.GetAvailableUpgradesCount(), 1);
  lab.TryUpgrade(Note());
  Switch(LocationType::Generic, 2);
  // Unlike a restaurant, the lab finishes its upgrade while the player is at another location.
  Wait(5 * 60 + 1);
  EXPECT_EQ(lab.BuildingLevel(), 1);
  EXPECT_EQ(analytics.events.back(), "Research_BuildingUpgraded");
}

TEST_F(BuildingsTest, SalesOfficeGrowsWithItsLine) {
  SaveTrucks(0, 5);
  SaveTrucks(0, 5);
  StartSession();
  Frame();
  auto& office = The<SalesOfficeSegment>(0);
  EXPECT_EQ(office.GetBuildingState(), State::Unlocked);
  office.StartConstruction(Note());
  Wait(2 * 60 + 1);
  EXPECT_EQ(office.BuildingLevel(), 1);
  office.TryUpgrade(Note());
  Wait(7 * 60 + 1);
  // The office has reached its top level with the first upgrade, so this request is refused.
  office.TryUpgrade(Note());
  EXPECT_EQ(Answers(), "yes yes no ");
  economy.money = 0;
  EXPECT_EQ(office.GetAvailableUpgradesCount(), 0);
  economy.money = 1'000'000;
  EXPECT_EQ(office.GetAvailableUpgradesCount(),
            1);  // the office has its top level, but a kind of cargo can be upgraded
  // While the tutorial is in this state no upgrades are counted, although the money would suffice.
  tutorial.state = TutorialState::CargoDrag;
  EXPECT_EQ(office.GetAvailableUpgradesCount(), 0);
}

}  // namespace
