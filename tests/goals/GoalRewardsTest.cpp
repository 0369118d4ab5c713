/*
 * Checks what GoalRewards pays for an offer and how the popup presents it. An amount of money in
 * the catalogue is a length of time, in seconds or minutes as the caller says, and is paid as the
 * crew's income over that time. SetUp binds the crew before the config is added, starts the
 * economy with two pinned offers and keeps the last popup, so that a test can inspect and close
 * it.
 */
#include "configuration/catalogue/CatalogueContexts.h"
#include "economy/EconomyFixture.h"
#include "goals/GoalRewards.h"

namespace {

// A crew that earns `perMinute` of every currency.
struct Crew final : StandInIdleEconomy {
  float perMinute = 0;
  float GetResourceGainPerIdleMinute(const ResourceDefinition&) const override { return perMinute; }
};

class GoalRewardsTest : public EconomyFixture {
 protected:
  void SetUp() override {
    context.Bind<IIdleEconomyManager>().ToValue(crew);
    context.AddConfig<GoalRewardsConfig>();
    // Each column holds one value per offer: the first pays 300 units of time, and the 1800 of the
    // second becomes the DurationInSeconds of a booster.
    Start({{"DailyRewardId", {1, 2}},
           {"DailyRewardRewardType", {1, 3}},
           {"DailyRewardRewardAmount", {300, 1}},
           {"DailyRewardRewardParam1", {0, 2}},
           {"DailyRewardRewardParam2", {0, 1800}}});
    connections += context.Get<CreatePopupSignal>()->Add([this](const IPopupParameters& popup) { shown = popup; });
  }
  GoalRewards::Collected Pay(const std::string& offer, GoalRewards::Time time) {
    return context.Get<GoalRewards>()->Pay(Get<OfferDefinition>(offer), PurchaseType::Quest, time);
  }
  Crew crew;
  IPopupParameters shown;
};

TEST_F(GoalRewardsTest, MoneyIsPaidAsTheIncomeOfThatTime) {
  using enum GoalRewards::Time;
  // This refers to the catalogue's own reward, so the check in the loop would notice an amount
  // that stayed scaled after paying.
  const RewardDefinition& configured = *Get<OfferDefinition>("offer.daily.rewards1").ExecutedRewards().front();
  struct Case {
    GoalRewards::Time time;
    float perMinute, boost;
    int64_t paid;
  };
  // 300 seconds are 5 minutes, so 600 a minute with a boost of 2 pay 6000. A boost of 0 counts as
  // none, and 600.9 is cut to 600. Without income, seconds still pay 5, but minutes pay 0.
  for (const Case& c : {Case{Seconds, 600, 2, 6000}, Case{Seconds, 600.9f, 0, 3000}, Case{Seconds, 0, 0, 5},
                        Case{Minutes, 1000, 0, 300'000}, Case{Minutes, 0, 3, 0}}) {
    SetMoney(soft, 0);
    crew.perMinute = c.perMinute;
    boosters.factor = c.boost;
    const auto paid = Pay("offer.daily.rewards1", c.time);
    EXPECT_EQ(Money(soft), c.paid);
    ASSERT_TRUE(paid);
    EXPECT_EQ(paid->Definition->RewardsGrouped[0]->GainAmount, float(c.paid));
    EXPECT_EQ(configured.gainAmount, 300);
  }
}

TEST_F(GoalRewardsTest, AFailureWhilePayingLeavesTheCatalogueAsItWas) {
  crew.perMinute = 1000;
  context.commandFailed = nullptr;
  // The stock changes in the middle of a payment, so this exception interrupts Pay before it is
  // through.
  connections += context.Get<ItemsStockChangedSignal>()->Add([](const auto&) { throw std::runtime_error("broken"); });
  Pay("offer.daily.rewards1", GoalRewards::Time::Minutes);
  EXPECT_EQ(Get<OfferDefinition>("offer.daily.rewards1").ExecutedRewards().front()->gainAmount, 300);
}

TEST_F(GoalRewardsTest, ThePlayerSeesWhatHeGot) {
  bool hasSeen = false;
  context.Get<GoalRewards>()->ShowCollected(Pay("offer.daily.rewards2", GoalRewards::Time::Minutes),
                                            [&] { hasSeen = true; });
  EXPECT_EQ(shown.PrefabName, "PopupDailyRewardsCollectedMV");
  EXPECT_EQ(shown.SortingOrder, 200);
  const auto offer = std::dynamic_pointer_cast<OfferItemContext>(std::any_cast<ContextPointer>(shown.Parameters));
  const auto booster =
      std::dynamic_pointer_cast<BoosterDefinitionContext>(offer->Definition->RewardsGrouped[0]->GainDefinition.Get());
  ASSERT_TRUE(booster);
  EXPECT_EQ(booster->DurationInSeconds, 1800);
  EXPECT_FALSE(hasSeen);
  // Closing is simulated by hand. The callback given to ShowCollected must wait for it and not run
  // when the popup is shown.
  shown.ClosedCallback(shown.Parameters);
  EXPECT_TRUE(hasSeen);
}

}  // namespace
