/*
 * Tests the real booster proxy with a clock that is moved by hand. A test stocks boosters with
 * Store, starts them with Use and lets time go by with Pass, whose frame makes ended boosters
 * known. Then it asks the proxy for factors and remaining times, or reads from `started` and
 * `ended` how many boosters the signals have named. Building boosters follow the same pattern but
 * have a proxy and signals of their own.
 */
#include "EconomyFixture.h"
#include "economy/BoosterProxy.h"
#include "economy/BoosterSignals.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "economy/IdleCashSignals.h"

namespace {

constexpr int64_t second = IClock::ticksPerSecond;
constexpr int64_t never = std::numeric_limits<int64_t>::max();

// Mega doublers have factors of 2, 3 and 5 and run for 14400 seconds. The profit doubler runs for 3600 seconds.
class BoostersTest : public EconomyFixture {
 protected:
  BoostersTest() { context.Bind<IBoosterProxy, BoosterProxy>().To<BoosterProxy>().AsSingleton(); }
  void SetUp() override {
    Start();
    proxy = context.Get<IBoosterProxy>();
    shells = &resources->TropicalIslandCurrency();
    // Counts boosters, not signals, because one signal can carry several. A booster that only
    // waits in the queue counts as started too.
    connections += context.Get<BoostersActivatedSignal>()->Add(
        [this](const std::vector<EntityItem*>& boosters) { started += boosters.size(); });
    connections += context.Get<BoostersFinishedSignal>()->Add(
        [this](const std::vector<EntityItem*>& boosters) { ended += boosters.size(); });
  }
  EntityDefinition& Mega(float factor) {
    for (EntityDefinition* booster : catalogue->GetDefinitions<EntityDefinition>("Booster.MegaDoubler"))
      if (const auto* timer = booster->GetEntityComponent<TimerComponentDefinition>();
          timer && timer->duration == 14400 &&
          booster->GetEntityComponent<BoosterComponentDefinition>()->boostFactor == factor)
        return *booster;
    throw std::logic_error("no such booster");
  }
  void Store(EntityDefinition& booster, int amount) {
    for (int i = 0; i < amount; ++i) Send<BookItemSignal>(&booster, 1, nullptr);
  }
  void Use(EntityDefinition& booster, int amount) { Send<ActivateBoostersSignal>(&booster, amount); }
  // The clock must move before the frame is dispatched, or the frame would still see the old time.
  void Pass(int64_t seconds) {
    clock.SetTicks(clock.Ticks() + seconds * second);
    frames.frame.Dispatch(0.1f);
  }
  float Factor() { return proxy->GetTotalBoostFactor(*soft); }
  int64_t SecondsLeft(EntityDefinition& booster) {
    return proxy->GetRemainingBoosterTime(booster, *soft, clock.Ticks()) / second;
  }

  std::shared_ptr<IBoosterProxy> proxy;
  ResourceDefinition* shells = nullptr;
  size_t started = 0;
  size_t ended = 0;
};

TEST_F(BoostersTest, OfAKindRunOneAfterTheOtherAndDifferentOnesAddUp) {
  EXPECT_EQ(Factor(), 0);
  EXPECT_EQ(proxy->GetMinRemainingDuration(clock.Ticks(), *soft), 2147483647);
  Store(Mega(2), 3);
  Store(Mega(3), 1);
  Pass(1);  // boosters that were never started don't count as ended
  EXPECT_EQ(ended, 0u);
  EXPECT_EQ(Factor(), 0);

  Use(Mega(2), 2);
  EXPECT_EQ(SecondsLeft(Mega(2)), 28800);
  EXPECT_EQ(Factor(), 2);
  Pass(400);
  Use(Mega(3), 5);  // only one is left in stock
  EXPECT_EQ(started, 3u);
  EXPECT_EQ(Factor(), 5);
  EXPECT_EQ(proxy->GetTotalBoostFactor(*shells), 0);
  // The queue of factor 2 has 2 * 14400 - 400 = 28400 seconds left and that of factor 3 has 14400.
  // The shorter queue counts, not the 14000 seconds of the booster that ends first.
  EXPECT_EQ(proxy->GetMinRemainingDuration(clock.Ticks(), *soft), 14400);
  Use(Mega(2), 1);
  EXPECT_EQ(SecondsLeft(Mega(2)), 3 * 14400 - 400);
  EXPECT_EQ(proxy->GetRunningBoosters(clock.Ticks()).size(), 2u);

  // That makes 14400 seconds since the first start. One booster of factor 2 ends and the next
  // takes over, so the sum stays 2 + 3.
  Pass(14000);
  EXPECT_EQ(ended, 1u);
  EXPECT_EQ(Factor(), 5);
  Pass(400);
  EXPECT_EQ(Factor(), 2);
  // 44800 seconds after the first start the whole queue of factor 2 is over, as it was 43200
  // seconds long.
  Pass(30000);
  EXPECT_EQ(Factor(), 0);
  EXPECT_EQ(ended, 4u);
  Use(Mega(2), 1);
  EXPECT_EQ(Factor(), 0);
}

TEST_F(BoostersTest, MultiplyWhatIsEarned) {
  Store(Mega(5), 1);
  Use(Mega(5), 1);
  // 16,777,217 is 2^24 + 1, which a float can't hold. It becomes 16,777,216, and five times that
  // is 83,886,080. Five times never / 2 doesn't fit into 64 bits and is capped.
  for (const auto& [gain, boosted] : std::vector<std::pair<int64_t, int64_t>>{
           {0, 0}, {7, 35}, {-7, -35}, {16'777'217, 83'886'080}, {never / 2, never}})
    EXPECT_EQ(proxy->GetBoostedGainAmount(gain, *soft), boosted);
  EXPECT_EQ(proxy->GetBoostedGainAmount(never, *shells), never);
}

TEST_F(BoostersTest, ForVideosGrowWithTheSkillAtHome) {
  auto& doubler = Get<EntityDefinition>("Booster.ProfitDoubler");
  auto& shellDoubler = Get<EntityDefinition>("Booster.ProfitDoubler.TropicalIslandCurrency");
  for (EntityDefinition* booster : {&doubler, &shellDoubler}) {
    Store(*booster, 1);
    Use(*booster, 1);
  }
  // The skill changes while the booster runs and the factor follows: 2 * 1.5 = 3. The booster for
  // shells keeps its 2.
  skills.adsWatchAmount = 1.5;
  EXPECT_EQ(Factor(), 3);
  EXPECT_EQ(proxy->GetTotalBoostFactor(*shells), 2);
}

TEST_F(BoostersTest, StayUntilTheIncomeOfTheirCurrencyIsPaid) {
  Store(Mega(2), 2);
  Use(Mega(2), 1);
  Pass(20000);
  // The booster ended after 14400 seconds, but its item is kept until the income of its currency
  // is reset.
  EXPECT_EQ(proxy->GetFinishedBoosters(clock.Ticks()).size(), 1u);
  Send<IdleCashResettedSignal>(*shells);
  EXPECT_EQ(items->GetItems(&Mega(2)).Size(), 2u);
  Send<IdleCashResettedSignal>(*soft);
  EXPECT_EQ(items->GetItems(&Mega(2)).Size(), 1u);
  EXPECT_EQ(proxy->GetNotRunningAndNotScheduledBoosters().size(), 1u);
}

TEST_F(BoostersTest, OfTwoCurrenciesStartOnceBehindTheLaterQueue) {
  Mega(2).GetEntityComponent<BoosterComponentDefinition>()->boostedResources.push_back(shells);
  Store(Mega(2), 4);
  Use(Mega(2), 1);
  EXPECT_EQ(started, 1u);
  Use(Mega(2), 2);
  EXPECT_EQ(started, 3u);
  EXPECT_EQ(proxy->GetRemainingBoosterTime(Mega(2), *shells, clock.Ticks()), 3 * 14400 * second);
}

TEST_F(BoostersTest, MembersHaveTheirsForAsLongAsTheyPay) {
  auto& doubler = Get<EntityDefinition>("Booster.SubscriptionDoubler");
  Store(doubler, 1);
  const auto renew = [&] {
    // The start lies 100 seconds back, but the time left is counted from now to the given end.
    Send<ActivateBoosterSignal>(
        ActivateBoosterParameters{&doubler, clock.Ticks() - 100 * second, clock.Ticks() + 900 * second});
  };
  renew();
  EXPECT_EQ(SecondsLeft(doubler), 900);
  // The members' doubler has no duration of its own. Then the time left of another currency's booster counts.
  auto& shellDoubler = Get<EntityDefinition>("Booster.ProfitDoubler.TropicalIslandCurrency");
  EXPECT_EQ(proxy->GetMinRemainingDuration(clock.Ticks(), *soft), 2147483647);
  Store(shellDoubler, 1);
  Use(shellDoubler, 1);
  EXPECT_EQ(proxy->GetMinRemainingDuration(clock.Ticks(), *soft), 3600);
  Pass(1000);
  EXPECT_EQ(Factor(), 0);
  renew();  // the item of the expired booster still exists
  EXPECT_EQ(Factor(), 2);
  Send<DeactivateBoosterSignal>(*items->GetItem<EntityItem>(&doubler));
  EXPECT_EQ(Factor(), 0);
  Pass(1);
  // The expiry and the deactivation count as one end each. The booster for shells has run for 1001
  // of its 3600 seconds.
  EXPECT_EQ(ended, 2u);
  EXPECT_EQ(proxy->GetTotalBoostFactor(*shells), 2);
}

TEST_F(BoostersTest, NothingFollowsWhatNeverEnds) {
  Store(Mega(2), 2);
  Send<ActivateBoosterSignal>(ActivateBoosterParameters{&Mega(2), clock.Ticks(), never});
  // An endless booster leaves no time at which the next could start, so this one stays in stock
  // and isn't even queued.
  Use(Mega(2), 1);
  EXPECT_EQ(started, 1u);
  EXPECT_EQ(Factor(), 2);
  EXPECT_EQ(SecondsLeft(Mega(2)), 0);
  EXPECT_EQ(proxy->GetNotRunningAndNotScheduledBoosters().size(), 1u);
}

TEST_F(BoostersTest, OfBuildingsFormAChain) {
  const auto buildings = context.Get<ISuperBuildingBoosterProxy>();
  std::string events;
  // A null booster reports that the chain has run out.
  connections += context.Get<SuperBuildingBoostStartedSignal>()->Add(
      [&](SuperBuildingBoosterItem* booster) { events += booster ? "started " : "none left "; });
  connections +=
      context.Get<SuperBuildingBoostFinishedSignal>()->Add([&](SuperBuildingBoosterItem&) { events += "finished "; });
  // Nothing is stored yet, so this has no effect and isn't remembered for later.
  Send<SuperBuildingBoostActivatedSignal>();
  for (int i = 0; i < 4; ++i) Send<AddSuperBuildingBoosterSignal>();
  Pass(1);
  EXPECT_EQ(buildings->GetStoredBoostersCount(), 4);
  EXPECT_FALSE(buildings->HasActiveSuperBuildingBooster());
  EXPECT_EQ(events, "");

  // The second booster queues silently: 2 * 3600 seconds are left, but only one start is reported.
  for (int i = 0; i < 2; ++i) Send<SuperBuildingBoostActivatedSignal>();
  EXPECT_EQ(buildings->GetTotalDurationLeft(clock.Ticks()), 7200 * second);
  EXPECT_EQ(std::exchange(events, ""), "started ");
  Pass(3600);
  EXPECT_EQ(std::exchange(events, ""), "finished started ");
  Send<SuperBuildingBoostActivatedSignal>();
  EXPECT_EQ(buildings->GetTotalDurationLeft(clock.Ticks()), 7200 * second);
  EXPECT_EQ(events, "");
  Pass(8000);  // a long gap, in which both boosters end
  EXPECT_EQ(std::exchange(events, ""), "finished started finished none left ");
  EXPECT_FALSE(buildings->HasActiveSuperBuildingBooster());
  // The chain had 7200 of the 8000 seconds left, so it ended 800 seconds ago. The time of the
  // frame that noticed it doesn't matter.
  EXPECT_EQ(buildings->LastElapseTime(), clock.Ticks() - 800 * second);
  EXPECT_EQ(buildings->GetStoredBoostersCount(), 1);
  Send<SuperBuildingBoostActivatedSignal>();
  EXPECT_EQ(buildings->GetTotalDurationLeft(clock.Ticks()), 3600 * second);
  EXPECT_EQ(events, "started ");
}

}  // namespace
