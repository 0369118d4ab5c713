/*
 * Builds the catalogue from the default sheets with some columns replaced, and checks the
 * definitions that result. A test pins its columns, builds, and then fetches definitions by name,
 * type or category; offers are compared as lines of text that name their rewards and prices. A
 * profile influences the catalogue as well, so tests with saved boosters or bundles hand it over
 * before they build. Errors logged on the way are compared at the end of each test.
 */
#include <set>

#include "CatalogueFixture.h"
#include "configuration/ILocalizationController.h"
#include "configuration/catalogue/CatalogueContexts.h"

namespace {

class Catalogue : public CatalogueFixture {
 protected:
  // Runs after each test, so an unexpected error fails even a test that doesn't look for errors. A
  // test that provokes some must list them all, in order, in `expectedErrors`.
  ~Catalogue() override { EXPECT_EQ(errors, expectedErrors); }

  // Returns an offer with its rewards and charges in one line: "Offer: 5 Currency.Hard for 10 Currency.Soft".
  std::string Summary(const OfferDefinition& offer) {
    // Rewards come before charges, and either may be missing: an offer that only sells something
    // reads "Offer.X: for 50 Currency.Hard". The cast drops the decimals of an amount.
    std::string text = offer.name + ":";
    for (const RewardDefinition* reward : offer.ExecutedRewards())
      text += " " + std::to_string(int64_t(reward->gainAmount)) + " " + reward->gainDefinition->name;
    for (const ChargeDefinition* charge : offer.ChargeDefinitions())
      text += " for " + std::to_string(charge->feeAmount) + " " + charge->feeDefinition->name;
    return text;
  }
  std::vector<std::string> OffersOf(std::string_view category) {
    std::vector<std::string> found;
    const int64_t id = Get<CategoryDefinition>(category).id;
    // The offer must belong to this category alone; one that is in two categories isn't found. The
    // lines keep the order of the catalogue.
    for (const OfferDefinition* offer : catalogue->GetDefinitions<OfferDefinition>())
      if (offer->categoryDefinitionIds == std::vector{id}) found.push_back(Summary(*offer));
    return found;
  }
  std::vector<std::string> expectedErrors;
};
using Lines = std::vector<std::string>;

TEST_F(Catalogue, HoldsWhatOthersFetchWhateverIsSwitchedOff) {
  Build({{"TropicalIslandEventFeatureEnabled", {0}},
         {"TropicalIslandEventAutoStartEnabled", {0}},
         {"ShortTermContractFeatureEnabled", {0}},
         {"ContractChallengeAutoStartEnabled", {0}},
         {"SubscriptionEnabled", {0}},
         {"BoostRainbowEnableBird", {0}},
         {"DroneEnabled", {0}},
         {"BankIsDisabled", {1}},
         {"WorldmapEnabled", {0}}});
  // Get throws when a name is missing, so these bare calls are checks in themselves.
  for (const char* name :
       {"Currency.Soft", "Currency.Hard", "Currency.Breakthroughs", "Currency.TropicalIsland", "Resource.SkipAds"})
    Get<ResourceDefinition>(name);
  for (const char* name : {"Category.OneTimeOffer", "Category.Shop.Booster.MegaDoublers",
                           "Category.Shop.BreakthroughsOffer", "Category.SeaPort.Ships", "Category.SeaPort.Cranes",
                           "Category.SeaPort.Forklifts", "Category.Quests.ShortTermContracts"})
    Get<CategoryDefinition>(name);
  Get<ShopDefinition>("Shop.Main");
  Get<EntityDefinition>("Booster.ProfitDoubler");
  Get<EntityDefinition>("Booster.SubscriptionDoubler");
  Get<SpecialOfferDefinition>("Offer.Booster.SubscriptionDoubler");
  Get<SpecialOfferDefinition>("Offer.Booster.SubscriptionDoublerMonthly");
  Get<SpecialOfferDefinition>("tollbrook.special.bundle06");
  Get<IdleTimeExtendDefinition>("Subscription.VIP.IdleExtend");
  Get<OfferDefinition>("Offer.WatchAds01");
  Get<ChargeModificationDefinition>("DiscountForAds.ChargeModifier.Event");
  Get<LandmarkWorldMapDefinition>("Category.Special.Event.Landmark.TropicalIsland0");
  Get<LandmarkWorldMapDefinition>("Category.Special.Event.Landmark.TropicalIsland1");
  EXPECT_GT(Get<QuestDefinition>("Tropical.Island.Event.Quest1").id, 0);
  // Switching the event off leaves its definitions in place and only clears this flag.
  EXPECT_FALSE(Get<SpecialEventDefinition>("Special.Event.Tropical.Island").enabled);

  // Several discounts share one name and differ by location. The set shows that each location from
  // 0 to 3 has one.
  std::set<int32_t> discounts;
  for (const auto* discount :
       catalogue->GetDefinitions<ChargeModificationDefinition>("DiscountForAds.ChargeModifier.Soft"))
    discounts.insert(discount->locationIndex);
  EXPECT_EQ(discounts, (std::set{0, 1, 2, 3}));
  std::set<std::pair<RainbowBoosterType, int32_t>> rainbows;
  for (const auto* rainbow : catalogue->GetDefinitions<RainbowBoosterDefinition>())
    rainbows.insert({rainbow->rainbowBoosterType, rainbow->locationIndex});
  // Pairs of type and location are counted, so a duplicate rainbow can't make up for a missing
  // one.
  EXPECT_EQ(rainbows.size(), 8u);
}

TEST_F(Catalogue, NumbersItsDefinitionsInOrder) {
  Build();
  // The ids start at 2, as the loop raises this number before it compares. They have no gaps, and
  // the list comes in the order of the ids.
  int64_t id = 1;
  for (const DefinitionBase* definition : catalogue->GetDefinitions<DefinitionBase>()) EXPECT_EQ(definition->id, ++id);
  const char* first[] = {"Currency.Soft",
                         "Currency.Hard",
                         "Currency.Breakthroughs",
                         "Shop.Main",
                         "Category.Special.Event",
                         "Category.Shop.HardCurrency",
                         "Offer.Shop.Package.HardCurrency01"};
  // The first name has index 0 and id 2. A definition inserted before these would shift all ids
  // after it.
  for (size_t i = 0; i < std::size(first); ++i) EXPECT_EQ(catalogue->GetDefinition(int64_t(i) + 2)->name, first[i]);

  // These totals come from the default sheets and change with their rows.
  EXPECT_EQ(catalogue->GetDefinitions<SegmentDefinition>().Size(), 54u);
  EXPECT_EQ(catalogue->GetDefinitions<OwnerComponentDefinition>().Size(), 367u + 10u);  // and the event's quests
  std::set<std::pair<DefinitionBase*, int64_t>> prices;
  for (const ChargeDefinition* charge : catalogue->GetDefinitions<ChargeDefinition>())
    EXPECT_TRUE(prices.insert({charge->feeDefinition, charge->feeAmount}).second);

  // Analytics use these ids to tell what a payment brought.
  const PaymentRewards& paid = *context.Get<PaymentRewards>();
  // In the default sheets, the first reward of bundle 1 is the one noted for hard currency. None
  // is noted for soft currency, which leaves 0.
  EXPECT_EQ(paid.hardCurrency, Get<SpecialOfferDefinition>("tollbrook.special.bundle01").executedRewardsIds.front());
  EXPECT_EQ(paid.softCurrency, 0);
}

TEST_F(Catalogue, HasTheTextsAndPicturesThatItNames) {
  Build();
  const auto texts = context.Get<ILocalizationController>();
  texts->LoadLanguage();
  // The names come without their ending, just as `asset` holds them.
  const std::vector<std::string> pictures = assets.List("GUI/Pictures/Catalogue", ".svg");
  // Collects everything that is missing, so that one run names it all, each entry once.
  std::set<std::string> missing;
  for (const DefinitionBase* definition : catalogue->GetDefinitions<DefinitionBase>()) {
    std::string text;
    // A definition without a tag or an asset needs no text or picture.
    if (!definition->localizationTag.empty() && !texts->TryGet(definition->localizationTag, text))
      missing.insert(definition->localizationTag);
    if (!definition->asset.empty() && std::find(pictures.begin(), pictures.end(), definition->asset) == pictures.end())
      missing.insert(definition->asset + ".svg");
  }
  EXPECT_EQ(missing, std::set<std::string>());
}

TEST_F(Catalogue, SellsEachLaneAndMachineOfASegment) {
  // Works on a copy, so that the extra column stays in this test.
  PinnedColumns prices = firstYards;
  // Rows name segments from 1 and the code counts from 0: "S2" is the segment with index 1, whose
  // offers are called Trucklane02. On the island, the price is in the event's currency.
  prices.push_back({"CraneUnlock", {1500}, "LocSegment_Trucks_Event_Location0", "S2"});
  Build(prices);
  struct Case {
    LocationType locationType;
    int32_t locationIndex, segmentIndex;
    const char* category;
    Lines expected;
  };
  const Case cases[] = {
      {LocationType::Generic,
       1,
       0,
       "Category.Trucks.Lanes",
       {"Offer.Trucklane01.Truck01.SC: for 1000 Currency.Soft", "Offer.Trucklane01.Truck02.SC: for 40 Currency.Soft",
        "Offer.Trucklane01.Truck03.SC: for 150 Currency.Soft", "Offer.Trucklane01.Truck04.SC: for 600 Currency.Soft",
        "Offer.Trucklane01.Truck05.SC: for 1500 Currency.Soft"}},
      {LocationType::Event,
       0,
       1,
       "Category.Trucks.Cranes",
       {"Offer.Trucklane02.Crane01.SC: for 1500 Currency.TropicalIsland"}}};
  for (const Case& c : cases) {
    const SegmentDefinition* segment = nullptr;
    for (const SegmentDefinition* other : catalogue->GetDefinitions<SegmentDefinition>())
      if (other->segmentType == SegmentType::TruckLoadingArea && other->locationType == c.locationType &&
          other->locationIndex == c.locationIndex && other->segmentIndex == c.segmentIndex)
        segment = other;
    // Has to be an ASSERT, because the segment is dereferenced below.
    ASSERT_NE(segment, nullptr);
    Lines offers;
    for (const OfferDefinition* offer : catalogue->GetDefinitions<OfferDefinition>())
      if (offer->offerOwnerDefinitionIds == std::vector{segment->id} &&
          offer->CategoryDefinitions().front()->name == c.category) {
        EXPECT_TRUE(dynamic_cast<EntityDefinition&>(*offer->offeredDefinition).ContainsOwner(*segment));
        // Within a segment and category, the sort index counts from 0 in the order of the list.
        EXPECT_EQ(offer->sortIndex, int32_t(offers.size()));
        offers.push_back(Summary(*offer));
      }
    EXPECT_EQ(offers, c.expected);
  }
}

TEST_F(Catalogue, SharesEqualBoostersAndKeepsSavedOnes) {
  // The ids given here link the saved boosters below to their categories and currencies: 5 and 6
  // are categories, 7 to 9 currencies. Number 9 is a currency that the catalogue doesn't know.
  profile.resourceStates = {{7, "Currency.Soft", 1}, {8, "Currency.TropicalIsland", 1}, {9, "Currency.Forgotten", 1}};
  profile.categoryStates = {{5, "Category.Booster.MegaDoublers"}, {6, "Category.Booster.ProfitDoublers"}};
  // Each entry starts with its categories, the factor and the duration, and ends with the
  // currencies. The first equals the doubler in the shop, the second is the same for the island,
  // and the third has a mega doubler's category only in second place. The fourth is a profit
  // doubler, and the fifth boosts the unknown currency.
  profile.boosterStates = {{{5}, 2, 3600, 0, 0, {7}},
                           {{5}, 2, 3600, 0, 0, {8}},
                           {{6, 5}, 4, 7200, 0, 0, {8}},
                           {{6}, 5, 7200, 0, 0, {7}},
                           {{5}, 6, 7200, 0, 0, {9}}};
  // The profile has to be there before the build, which creates definitions for the saved
  // boosters.
  UseProfile();
  Build({{"MegaDoublerId", {1, 2, 3, 4}},
         {"MegaDoublerEnabled", {1, 0.5, 1, 0.6}},
         {"MegaDoublerMultiplier", {2, 3, 2, 3}},
         {"MegaDoublerDuration", {3600, 3600, 3600, 3600}},
         {"MegaDoublerHCCost", {50, 80, 90, 0}}});
  EXPECT_EQ(OffersOf("Category.Shop.Booster.MegaDoublers"),
            (Lines{"Offer.Shop.Booster.MegaDoubler01: for 50 Currency.Hard",
                   "Offer.Shop.Booster.MegaDoubler03: for 90 Currency.Hard",
                   "Offer.Shop.Booster.MegaDoubler04: for 0 Currency.Hard"}));
  // Rows 1 and 3 agree in factor and duration and differ only in price, so both offers sell the
  // same definition.
  EXPECT_EQ(Get<OfferDefinition>("Offer.Shop.Booster.MegaDoubler01").offeredDefinition,
            Get<OfferDefinition>("Offer.Shop.Booster.MegaDoubler03").offeredDefinition);
  const auto factors = [&](std::string_view name, float duration) {
    std::vector<float> found;
    // Looks for the entity behind each booster component, as the name and the timer belong to the
    // entity and only the factor to the component.
    for (const auto* booster : catalogue->GetDefinitions<BoosterComponentDefinition>())
      if (const EntityDefinition* entity = booster->GetEntityDefinition();
          entity->name == name && entity->GetEntityComponent<TimerComponentDefinition>()->duration == duration)
        found.push_back(booster->boostFactor);
    return found;
  };
  // The saved booster for the island doesn't share the definition of the doubler for cash. The factor 5 is a bundle's.
  EXPECT_EQ(factors("Booster.MegaDoubler.Currency.TropicalIsland", 3600), (std::vector<float>{2, 5}));
  // This is the third saved booster: its mega doubler category counts although it isn't the first.
  EXPECT_EQ(factors("Booster.MegaDoubler.Currency.TropicalIsland", 7200), std::vector<float>{4});
  // This doubler is a daily reward. The saved boosters are profit doublers, or boost an unknown currency.
  EXPECT_EQ(factors("Booster.MegaDoubler", 7200), std::vector<float>{2});
}

TEST_F(Catalogue, BundlesJoinTheirRowsUntilANumberIsTooHigh) {
  // The player already has bundle 4, so it stays in the catalogue although its row is switched
  // off.
  profile.specialOfferStates = {{"tollbrook.special.bundle04"}};
  UseProfile();
  // Row 1 has the number 9 but is switched off and does no harm. Rows 2 and 3 share the number 1
  // and become one bundle. Row 6 is switched off and unknown to the profile, so there is no bundle
  // 5. Row 7 is switched on with the number 9 and ends the table, so bundle 3 in row 8 is never
  // reached.
  Build({{"SpecialOfferId", {9, 1, 1, 2, 4, 5, 9, 3}},
         {"SpecialOfferEnabled", {0, 1, 1, 1, 0, 0, 1, 1}},
         {"SpecialOfferRequirementEventId", {0, 0, 0, 1, 0, 0, 0, 0}},
         {"SpecialOfferRewardType", {1, 1, 4, 3, 2, 1, 1, 1}},
         {"SpecialOfferRewardAmount", {1, 100, 1, 1, 50, 1, 1, 1}},
         {"SpecialOfferRewardParam1", {0, 0, 30, 3, 0, 0, 0, 0}},
         {"SpecialOfferStyle", {1, 2, 1, 1, 1, 1, 1, 1}}});
  expectedErrors = {"CatalogueBuilder: Bundle row 7 has the number 9. Above 8, it ends the table."};
  EXPECT_EQ(OffersOf("Category.OneTimeOffer"),
            (Lines{"tollbrook.special.bundle01: 100 Currency.Soft 1 tollbrook.special.bundle01.IdleExtend",
                   "tollbrook.special.bundle02: 1 Booster.MegaDoubler.Currency.TropicalIsland",
                   "tollbrook.special.bundle04: 50 Currency.Hard"}));
  const auto& extension = Get<IdleTimeExtendDefinition>("tollbrook.special.bundle01.IdleExtend");
  EXPECT_EQ(extension.asset, "Boss_IdleExtend");
  // The parameter 30 is in minutes.
  EXPECT_EQ(extension.extendDuration, 30 * 60 * IClock::ticksPerSecond);
  const auto& ofEvent = Get<SpecialOfferDefinition>("tollbrook.special.bundle02");
  // A bundle that requires the event is paid under a name of its own and can be bought again.
  EXPECT_EQ(ofEvent.paymentIdentifier, "tollbrook.special.bundle02.tropical");
  EXPECT_FALSE(ofEvent.canOnlyBeBoughtOnce);
  // Now the first reward of bundle 1 is soft currency, so its id is noted here.
  EXPECT_EQ(context.Get<PaymentRewards>()->softCurrency,
            Get<OfferDefinition>("tollbrook.special.bundle01").executedRewardsIds.front());
}

TEST_F(Catalogue, RewardsShowTheirSizeAmongTheirKind) {
  // Days 1 to 6 give rising sums of cash, day 7 has two rows, and day 8 has a type whose amount is
  // converted to cash.
  Build({{"DailyRewardId", {1, 2, 3, 4, 5, 6, 7, 7, 8}},
         {"DailyRewardRewardType", {1, 1, 1, 1, 1, 1, 2, 4, 5}},
         {"DailyRewardRewardAmount", {100, 100, 250, 500, 1000, 5000, 9, 1, 3}},
         {"DailyRewardRewardParam1", {0, 0, 0, 0, 0, 0, 0, 0, 0}},
         {"DailyRewardRewardParam2", {0, 0, 0, 0, 0, 0, 0, 0, 0}}});
  // The picture shows the rank of a sum among the different sums of cash. Sorted, these are 100,
  // 120 (from day 8), 250, 500, 1000 and 5000. Both days with 100 thus get 01, day 8 gets 02, 250
  // gets 03, and everything from 500 on stays at 04, the highest. Day 7 has several rewards and
  // gets a picture of its own.
  const char* expected[] = {"Cash01", "Cash01", "Cash03", "Cash04", "Cash04", "Cash04", "Day7", "Cash02"};
  for (size_t day = 1; day <= std::size(expected); ++day) {
    const auto& offer = Get<OfferDefinition>("offer.daily.rewards" + std::to_string(day));
    EXPECT_EQ(offer.asset, std::string("Daily_Rewards_Icon_Big_") + expected[day - 1]);
    EXPECT_EQ(offer.sortIndex, int32_t(day));
  }
  const auto& several = Get<OfferDefinition>("offer.daily.rewards7");
  // Inside day 7, each reward still has a picture by its own kind. Its hard currency is the
  // smallest such sum and gets 01.
  EXPECT_EQ(several.ExecutedRewards()[0]->asset, "Daily_Rewards_Icon_Big_SuperCash01");
  EXPECT_EQ(Summary(Get<OfferDefinition>("offer.daily.rewards8")), "offer.daily.rewards8: 120 Currency.Soft");
}

TEST_F(Catalogue, WrongRewardsAreReportedAndLeftOut) {
  // Rows in these messages count from 1.
  expectedErrors = {"CatalogueBuilder: Watch ads row 2 has the unknown reward type 3.",
                    "CatalogueBuilder: Player compensation row 2 has the unknown reward type 9.",
                    "Player Compensation with ID 2 and threshold value 50 contains no rewards!"};
  Build({{"WatchAdsId", {1, 2, 3, 4}},
         {"WatchAdsEnabled", {1, 1, 0, 1}},
         {"WatchAdsRewardType", {2, 3, 1, 1}},
         {"WatchAdsRewardAmount", {5, 5, 5, 7}},
         {"PlayerCompensationThresholdID", {1, 2, 3}},
         {"PlayerCompensationThresholdValue", {1, 50, 90}},
         {"PlayerCompensationRewardThresholdID", {1, 2, 3, 1}},
         {"PlayerCompensationRewardType", {2, 9, 2, 5}}});
  // Row 2 is left out for its type and row 3 for its switch. The remaining offers keep the numbers
  // of their rows, so 04 follows 01.
  EXPECT_EQ(OffersOf("Category.WatchAds"),
            (Lines{"Offer.WatchAds01: 5 Currency.Hard", "Offer.WatchAds04: 7 Currency.Soft"}));
  // Rewards find their threshold by its ID, so the first and the last reward row both go to
  // threshold 1. Threshold 2 loses its only reward, and its empty offer remains. Threshold 3 has a
  // valid reward but isn't built, as the table ends at the empty one.
  EXPECT_EQ(OffersOf("Category.PlayerCompensationThreshold"),
            (Lines{"offer.player.compensation1: 100 Currency.Hard 1000 Booster.SuperBuilding",
                   "offer.player.compensation2:"}));
  EXPECT_EQ(catalogue->GetDefinitions<PlayerCompensationDefinition>().Size(), 1u);
  EXPECT_EQ(PlayerCompensationDefinition::confirmButtonVisibleDelay, 3);
}

TEST_F(Catalogue, ContractsFollowOneAnotherInACircle) {
  Build({{"ShortTermContractAmountPoolId", {10, 20, 30}},
         {"ShortTermContractAmountPoolSize", {1, 4, -3e9}},
         {"ShortTermContractId", {7, 8, 7, 9}},
         {"ShortTermContractRewardType", {1, 5, 2, 3}},
         {"ShortTermContractRewardAmount", {2.5, 1, 3.5, 1}},
         {"ShortTermContractRewardParam1", {0, 0, 0, 2}},
         {"ShortTermContractRewardParam2", {0, 0, 0, 1800}}});
  const QuestDefinition& quest = Get<QuestDefinition>("ShortTermContracts.Quest01");
  ASSERT_EQ(quest.TaskDefinitions().size(), 1u);
  const TaskDefinition& task = *quest.TaskDefinitions().front();
  Lines rewards;
  for (const OfferDefinition* offer : task.possibleRewardOffers) rewards.push_back(Summary(*offer));
  // Rows 1 and 3 share the number 7 and are joined, although another row lies between them. Halves
  // are rounded to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4. Number 8 has a reward type
  // that gives nothing here, so its offer is left out without an error.
  EXPECT_EQ(rewards, (Lines{"offer.shortTerm.contract.rewards7: 2 Currency.Soft 4 Currency.Hard",
                            "offer.shortTerm.contract.rewards9: 1 Booster.MegaDoubler"}));
  const auto& contract = *task.GetEntityComponent<TaskShortTermContractComponentDefinition>();
  std::vector<std::pair<int32_t, int32_t>> steps;
  for (const ShortTermContractNode& node : contract.shortTermContractNodes) steps.push_back({node.id, node.nextId});
  // Each contract leads to the one in the next row, and the last one back to the first.
  EXPECT_EQ(steps, (std::vector<std::pair<int32_t, int32_t>>{{10, 20}, {20, 30}, {30, 10}}));
  EXPECT_EQ(contract.shortTermContractNodes[1].cargoAmountSize, CargoAmountSize::Massive);
  EXPECT_FALSE(contract.cargoAmounts.contains(contract.shortTermContractNodes[2].cargoAmountSize));
  EXPECT_EQ(contract.cargoAmounts.at(CargoAmountSize::Big), (std::vector<int32_t>{30, 40}));
  EXPECT_EQ(contract.possibleCargoTypes.size(), 20u);
}

TEST_F(Catalogue, ChallengesHaveRanksWindowsAndMoodyBots) {
  constexpr int64_t hour = 3600 * IClock::ticksPerSecond;
  Build({{"ContractChallengeBotID", {3, 4, 3, 3}},
         {"ContractChallengeBotScoreMultiplier", {0.5, 9, 1, 2}},
         {"ContractChallengeBotScoreMultiplierTimeWeight", {0, 1, 1, 2}},
         {"ContractChallengeRewardRank", {1, 2, 1}},
         {"ContractChallengeRewardIconType", {-1, 0, 4}},
         {"ContractChallengeRewardType", {1, 2, 5}},
         {"ContractChallengeRewardAmount", {10, 20, 30}},
         {"ContractChallengeDeliveryID", {1, 2}},
         {"ContractChallengeDeliveryStartDate", {202106151800, 202106151800}},
         {"ContractChallengeDeliveryEndDate", {202106161800, 20210616180}}});
  const auto* bot = catalogue->GetDefinitions<ContractChallengeBotDefinition>().First();
  std::vector<std::tuple<int64_t, int64_t, float>> spans;
  for (const auto& span : bot->scoreMultiplierTickRangePairs)
    spans.push_back({span.startTicks / hour, span.endTicks / hour, span.multiplier});
  // The 48 hours are shared out by weight, and a weight of 0 counts as 1. For bot 3 this makes 1 +
  // 1 + 2 = 4 shares of 12 hours: the first two moods last 12 hours each, the third 24.
  EXPECT_EQ(spans, (std::vector<std::tuple<int64_t, int64_t, float>>{{0, 12, 0.5f}, {12, 24, 1.f}, {24, 48, 2.f}}));
  EXPECT_EQ(bot->localizationTag, "Contract_Challenge_Bot3");

  const auto& windows = catalogue->GetDefinitions<ContractChallengeDeliveryDefinition>().First()->deliverySets;
  ASSERT_EQ(windows.size(), 2u);
  // The sheet writes a date as twelve digits: year, month, day, hour and minute. Here it has
  // become ticks.
  EXPECT_EQ(windows[0].startDate, 637'593'768'000'000'000);
  EXPECT_EQ(windows[0].endDate - windows[0].startDate, 24 * hour);
  // The end in row 2 lacks a digit. Its window stays in the list, so that the others keep their
  // places, but all its fields are 0.
  EXPECT_EQ(windows[1].id + windows[1].startDate + windows[1].endDate, 0);

  EXPECT_EQ(
      OffersOf("Category.ContractChallenge"),
      (Lines{"offer.contract.challenge1: 10 Currency.Soft 30 Booster.SuperBuilding",
             "offer.contract.challenge2: 20 Currency.Hard", "contract.challenge.booster1: for 50 Currency.Hard"}));
  // The first row of rank 1 has the icon -1, which doesn't count, so the icon of its other row is
  // used.
  EXPECT_EQ(catalogue->GetDefinitions<ContractChallengeRewardDefinition>().First()->rewardIconType, 4);
}

TEST_F(Catalogue, TheEventHasDatesQuestsAndMainRewards) {
  Build({{"TropicalIslandEventDateId", {4, 5}},
         {"TropicalIslandEventFeatureStartsDate", {202106151800, 0}},
         {"TropicalIslandEventFeatureEndsDate", {202106181800, 202106181800}},
         {"TropicalIslandEventRunningDurationInHours", {71.9, 72}},
         {"TropicalIslandEventAutoStartRunningDurationInHours", {71.9}}});
  const auto& event = Get<SpecialEventDefinition>("Special.Event.Tropical.Island");
  EXPECT_TRUE(event.enabled);
  EXPECT_EQ(event.mainRewardQuestLevel, 8);
  std::vector<int64_t> minutes;
  for (const auto* date : catalogue->GetDefinitions<SpecialEventDateDefinition>())
    minutes.push_back(date->eventRunningDuration / IClock::ticksPerSecond / 60);
  // A date from the table is cut to whole hours: 71.9 becomes 71. The last entry is the automatic
  // start, which keeps its fraction: 71.9 * 60 = 4314 minutes. The row that starts at 0 gives no
  // date, otherwise 72 * 60 = 4320 would be listed too.
  EXPECT_EQ(minutes, (std::vector<int64_t>{71 * 60, 4314}));

  // The quests form a chain: the sort index of each is the id of the quest before it, and -1 marks
  // the first.
  int64_t previous = -1;
  for (int number = 1; number <= 10; ++number) {
    const auto& quest = Get<QuestDefinition>("Tropical.Island.Event.Quest" + std::to_string(number));
    EXPECT_EQ(quest.sortIndex, previous);
    EXPECT_EQ(quest.TaskDefinitions().size(), 1u);
    previous = quest.id;
  }
  ASSERT_EQ(event.mainRewards.size(), 3u);
  const auto& mainReward = *event.mainRewards[1].offer->ExecutedRewards().front();
  // The landmarks are numbered from 0 and their pictures from 1, so the second reward has the name
  // with 1 and the picture with 02.
  EXPECT_EQ(mainReward.gainDefinition->name, "Category.Special.Event.Landmark.TropicalIsland1");
  EXPECT_EQ(mainReward.asset, "Landmark_Tropical_Island02");
  const auto& deliver = *Get<TaskDefinition>("Tropical.Island.Event.Quest4.Task1")
                             .GetEntityComponent<TaskFinishCargosComponentDefinition>();
  EXPECT_EQ(deliver.cargoType, CargoType::Melon);
}

TEST_F(Catalogue, UnlocksNeedOneOfSeveralGroups) {
  // Rows are sorted by type first, then by group. Type 1 has rows 1, 3 and 4, and type 3 has only
  // row 2.
  Build({{"UnlockCriteriaTypeID", {1, 3, 1, 1}},
         {"UnlockCriteriaGroupID", {2, 1, 1, 2}},
         {"UnlockCriteriaSegmentType", {1, 1, 2, 8}}});
  const auto criteria = catalogue->GetDefinitions<UnlockCriteriaDefinition>().Copy();
  ASSERT_EQ(criteria.size(), 2u);
  EXPECT_EQ(criteria[1]->unlockCriteriaType, UnlockCriteriaType::DiscountForAds);
  ASSERT_EQ(criteria[0]->unlockConditions.size(), 2u);
  // Groups stand in the order in which they first appear, not by number. Group 2 comes first and
  // has rows 1 and 4; the segment type 8 of row 4 is the airport.
  ASSERT_EQ(criteria[0]->unlockConditions[0].size(), 2u);
  EXPECT_EQ(criteria[0]->unlockConditions[0][1].segmentType, SegmentType::Airport);
}

TEST_F(Catalogue, RewardsShowWhatKindOfBoosterTheyAre) {
  Build({{"AdsSoftCurrencyDiscountPercent", {25}}});
  // The flags tell which of the three contexts must be set for a gain. Plain currency has none,
  // and each other gain has exactly one.
  struct Case {
    const char* gain;
    bool booster, extension, buildings;
  };
  const Case cases[] = {{"Currency.Soft", false, false, false},
                        {"Booster.ProfitDoubler", true, false, false},
                        {"Subscription.VIP.IdleExtend", false, true, false},
                        {"Booster.SuperBuilding", false, false, true}};
  // One reward serves all cases; only its gain is exchanged before a new context is built from it.
  RewardDefinition reward(0);
  for (const Case& c : cases) {
    reward.gainDefinition = catalogue->GetDefinition(c.gain);
    const ExtendedRewardDefinitionContext shown(reward);
    EXPECT_EQ(shown.GainBoosterDefinitionContext.Get() != nullptr, c.booster) << c.gain;
    EXPECT_EQ(shown.GainIdleTimeExtendDefinition.Get() != nullptr, c.extension) << c.gain;
    EXPECT_EQ(shown.GainSuperBuildingBoosterDefinition.Get() != nullptr, c.buildings) << c.gain;
  }
  const BoosterDefinitionContext doubler(Get<EntityDefinition>("Booster.ProfitDoubler"));
  EXPECT_EQ(doubler.BoostFactor, 2);
  EXPECT_EQ(doubler.DurationInSeconds, 3600);
  EXPECT_EQ(doubler.MainCategoryName.Get(), "Category.Booster.ProfitDoublers");
  // This doubler has no timer component, unlike the one above.
  EXPECT_FALSE(BoosterDefinitionContext(Get<EntityDefinition>("Booster.SubscriptionDoubler")).HasTimer);

  auto& discount = Get<ChargeModificationDefinition>("DiscountForAds.ChargeModifier.Soft");
  // The sheet gives the discount in percent, the definition the part of the price that is left: 1
  // - 25 / 100 = 0.75.
  EXPECT_DOUBLE_EQ(discount.modificationValue, 0.75);
  EXPECT_EQ(ChargeModificationDefinitionContext(discount).Duration, 600);
}

}  // namespace
