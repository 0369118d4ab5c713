/*
 * Runs the research controller from the points that a lab earns, through the breakthroughs bought
 * with them, to the skills and the factors they give. All progress lives in the profile's record,
 * which the tests overwrite to set up a case. The controller has to hear of a changed profile
 * before it uses the learned skills in a new record. Several tests load columns of their own to
 * try odd sheets.
 */
#include "EconomyFixture.h"
#include "economy/research/IResearchModel.h"
#include "economy/research/ResearchConfig.h"
#include "economy/research/ResearchController.h"
#include "standins/Localization.h"
#include "standins/Videos.h"

namespace {

struct Lab final : StandInSegment {
  Lab() { type = SegmentType::ResearchLab; }
  BuildingState state = BuildingState::Active;
  int level = 0;
  BuildingState GetBuildingState() const override { return state; }
  int BuildingLevel() const override { return level; }
};

// The default skills: three steps each, for 1, 3 and 6 breakthroughs, with factors of 1.1, 1.25 and 1.5.
class ResearchTest : public EconomyFixture {
 protected:
  // The bindings and the config are set here because Begin starts the fixture later, with columns
  // that differ from test to test.
  ResearchTest() {
    context.Bind<ILocalizationController>().ToValue(texts);
    context.Bind<IAdsController>().ToValue(videos);
    context.Bind<IIdleEconomyManager>().ToValue(idleEconomy);
    context.AddConfig<ResearchConfig>();
  }
  void Begin(const PinnedColumns& columns = {}) {
    Start(columns);
    research = std::dynamic_pointer_cast<ResearchController>(context.Get<IResearchController>());
    // Announces the profile once the controller exists, so that it takes up the record.
    ChangeProfile();
  }
  void ChangeProfile() { context.Get<IProfileSignals>()->ProfileChanged.Dispatch(profile); }
  ResearchStateCollection& Record() { return profile.researchStateCollection; }
  // Returns false both for an id that no skill has and for a skill that can't be learned now.
  bool Learn(int32_t id) {
    for (const SkillModel& skill : research->Skills())
      if (skill.Id == id) return research->TryToLearnSkill(skill);
    return false;
  }

  StandInLocalization texts;
  StandInVideos videos;
  StandInIdleEconomy idleEconomy;
  std::shared_ptr<ResearchController> research;
};

// ---- Points

TEST_F(ResearchTest, TheLabPaysForEachSecondOnceAwayOrNot) {
  Begin();  // 10 points an hour, 20 on the next level
  // 3,153,600,000 seconds, more than 32 bits can hold with a sign; at one point per 360 seconds
  // that makes 8,760,000 points.
  constexpr int64_t century = 100ll * 365 * 24 * 3600;
  Lab lab;
  // Starts from an empty record each time, so points and time left over from one case don't reach
  // the next.
  const auto after = [&](int64_t secondsAway, float frame) {
    Record() = {};
    if (secondsAway != 0) Send<ApplicationUnPausedSignal>(secondsAway, IdleTimeSource::Pause);
    frames.frame.Dispatch(frame);
    return Record().UncollectedResearchPoints;
  };
  EXPECT_EQ(after(3 * 3600, 0.1f), 0);
  EXPECT_EQ(Record().RPAcclamationTimerInSeconds, 3 * 3600);  // the time is kept until there is a lab
  // The list holds a pointer, so the later changes to level and state take effect without showing
  // the lab again.
  locations.query.Show({&lab});
  frames.frame.Dispatch(0.5f);
  EXPECT_EQ(Record().UncollectedResearchPoints, 30);
  EXPECT_NEAR(Record().RPAcclamationTimerInSeconds, 0.5, 1e-6);

  // One point takes 360 seconds. The frame that just reaches this time pays nothing yet, and the
  // next one does.
  EXPECT_EQ(after(0, 360), 0);
  frames.frame.Dispatch(0.1f);
  EXPECT_EQ(Record().UncollectedResearchPoints, 1);
  // Negative time away, as after a clock was set back, is ignored: only the frame's one second
  // counts.
  EXPECT_EQ(after(-3600, 1), 0);
  EXPECT_EQ(Record().RPAcclamationTimerInSeconds, 1);
  EXPECT_EQ(after(century, 1), century / 360);

  lab.level = 1;
  lab.state = BuildingState::UpgradeInProgress;
  // A lab that is being upgraded keeps earning at its present level, while one under construction
  // earns nothing.
  EXPECT_EQ(after(3600, 1), 20);
  EXPECT_EQ(research->GetResearchPointsIncomeNextLevel(), 30);
  lab.level = 10;
  // The incomes so far follow 10 * (level + 1), which would give 120 for level 11. At level 10 the
  // answer stays at 110, the value for level 10 itself.
  EXPECT_EQ(research->GetResearchPointsIncomeNextLevel(), 110);
  lab.state = BuildingState::ConstructionInProgress;
  EXPECT_EQ(after(3600, 1), 0);
}

TEST_F(ResearchTest, CollectedPointsAreDoubledByAVideoAndNeverOverflow) {
  Begin();
  int64_t announced = 0;
  connections += context.Get<ResearchPointsCollectedSignal>()->Add([&](int64_t points) { announced = points; });
  research->EarnResearchPoints(7);
  research->CollectResearchPoints(false);
  EXPECT_EQ(Record().ResearchPoints, 7);
  research->EarnResearchPoints(7);
  research->CollectResearchPoints(true);
  EXPECT_EQ(Record().ResearchPoints, 21);
  EXPECT_EQ(announced, 14);
  research->CollectResearchPoints(true);
  EXPECT_EQ(Record().ResearchPoints, 21);
  // Collecting nothing is announced too: the signal has to arrive with 0 to replace the 14.
  EXPECT_EQ(announced, 0);

  constexpr int64_t most = std::numeric_limits<int64_t>::max();
  research->EarnResearchPoints(most);
  research->CollectResearchPoints(true);
  EXPECT_EQ(Record().ResearchPoints, most);
  EXPECT_GT(research->MaximumBreakthroughAvailableForPurchase(), 1'000'000'000);
}

// ---- Breakthroughs

TEST_F(ResearchTest, PacksCostWhatTheirBreakthroughsCost) {
  struct Case {
    std::vector<double> prices;
    // `bought` decides where in the price list the next breakthrough starts.
    int64_t bought, points;
    int32_t most;       // breakthroughs that the player can buy
    int64_t packPrice;  // price of a pack of three
  };
  // Past the end of the list the last price repeats: with one bought, 4060 points pay 20 and then
  // 101 times 40, so 102 breakthroughs. A price of zero or less ends the count, but still goes
  // into the price of the pack, as in 10 + 0 + 40 = 50.
  const Case cases[] = {
      {{10, 20, 40}, 0, 69, 2, 70},    {{10, 20, 40}, 0, 70, 3, 70},           {{10, 20, 40}, 25, 119, 2, 120},
      {{10, 20, 40}, 25, 120, 3, 120}, {{10, 20, 40}, 1, 60 + 4000, 102, 100}, {{10, 0, 40}, 0, 1000, 1, 50},
      {{10, 20, 0}, 0, 1000, 2, 30},   {{10, -20}, 0, 1000, 1, -30},           {{}, 0, 1000, 0, 0},
  };
  Begin();
  for (const Case& expected : cases) {
    SCOPED_TRACE(testing::PrintToString(expected.prices) + " " + std::to_string(expected.points));
    // The column's name is followed by three rows without values; the prices start after them, one
    // per row.
    std::string column = "ResearchBreakthroughConversionCost\n,\n,\n,";
    for (const double price : expected.prices) column += "\n" + std::to_string(price);
    ASSERT_TRUE(Load(std::vector<SheetFile>{{"Prices", column}}));
    Record() = {.ResearchPoints = expected.points, .Breakthroughs = 0, .TotalBreakthroughBought = expected.bought};
    EXPECT_EQ(research->MaximumBreakthroughAvailableForPurchase(), expected.most);
    EXPECT_EQ(research->TotalCostOfBreakthroughPack(3), expected.packPrice);
    research->TryToBuyBreakthrough(3);
    // Being able to pay the pack's price is not enough. With prices of 10, 0 and 40 the pack costs
    // 50 of 1000 points, yet it is refused because only one breakthrough can be bought.
    const bool isBought = expected.most >= 3;
    EXPECT_EQ(Record().Breakthroughs, isBought ? 3 : 0);
    EXPECT_EQ(Record().ResearchPoints, expected.points - (isBought ? expected.packPrice : 0));
  }
  Record() = {.ResearchPoints = 50, .Breakthroughs = 5};
  // A negative number must not turn into a sale of breakthroughs for points.
  research->TryToBuyBreakthrough(-5);
  EXPECT_EQ(Record().Breakthroughs, 5);
}

TEST_F(ResearchTest, PacksPaidWithGemsArriveAndKeepThePrice) {
  Begin();
  SetMoney(hard, 1'000'000);
  profileController.done.clear();
  // With false as the last argument the gems are spent without an answer to a popup; the purchases
  // that pass true in PurchasesTest have to wait for one.
  economy->TryPurchase(Get<OfferDefinition>("Offer.Shop.Package.BreakthroughsOffer01"), PurchaseType::InAppShopMain, {},
                       this, false);
  EXPECT_GT(Record().Breakthroughs, 5);
  // Still the first price in the list, so breakthroughs paid with gems don't make the next one
  // dearer.
  EXPECT_EQ(research->BreakthroughCost(), 10);
  EXPECT_EQ(std::count(profileController.done.begin(), profileController.done.end(), "saved at once"), 1);

  const int64_t before = Record().Breakthroughs;
  Send<BookItemSignal>(&resources->Breakthroughs(), 3, nullptr);  // a reward of three breakthroughs
  EXPECT_EQ(Record().Breakthroughs, before + 3);
}

// ---- Skills

TEST_F(ResearchTest, SkillsAreLearnedInTheirOrderAndTheBestOneCounts) {
  Begin();
  EXPECT_FALSE(Learn(32));  // skill 31 must be learned first
  EXPECT_EQ(research->GetBoost(SkillEffect::IdleCashBoost), 1);
  EXPECT_TRUE(Learn(31));
  EXPECT_FALSE(Learn(31));
  EXPECT_EQ(research->GetBoost(SkillEffect::IdleCashBoost), 1.1);
  EXPECT_TRUE(Learn(32));
  EXPECT_FALSE(Learn(33));  // costs 6 breakthroughs, and the player has 1
  EXPECT_EQ(Record().Breakthroughs, 1);
  // The better step replaces the earlier one: 1.25, not 1.1 * 1.25 = 1.375.
  EXPECT_EQ(research->GetBoost(SkillEffect::IdleCashBoost), 1.25);
  EXPECT_EQ(research->GetBoost(SkillEffect::IdleCashBoost, LocationType::Event), 1);
  EXPECT_EQ(research->GetBoost(SkillEffect::CranesSpeedUp), 1);
  // Counts the steps before a skill: 33 needs 32, which needs 31, so its depth is 2.
  EXPECT_EQ(research->GetSkillDepth(33), 2);

  Record().Breakthroughs = 1;
  EXPECT_TRUE(Learn(1003));  // the first skill for green cargo
  EXPECT_EQ(research->GetCargoBoost(CargoType::Green), 1.1);
  EXPECT_EQ(research->GetCargoBoost(CargoType::Red), 1);

  // No skill has the id 4711; it must be passed over while 11 still counts.
  Record() = {.SkillsLearned = {11, 4711}};  // the record of another player
  ChangeProfile();
  EXPECT_EQ(research->GetBoost(SkillEffect::IdleCashBoost), 1);
  EXPECT_EQ(research->GetBoost(SkillEffect::CranesSpeedUp), 1.1);

  Record().TotalBreakthroughBought = 6;  // more than the player has left, so the skills can be reset
  research->ReSkill();
  EXPECT_EQ(Record().Breakthroughs, 6);
  EXPECT_EQ(research->GetBoost(SkillEffect::CranesSpeedUp), 1);
  EXPECT_EQ(Record().SkillsLearned, std::vector<int32_t>());
}

TEST_F(ResearchTest, OddSheetsGiveNoMoreThanTheySay) {
  // Skills 1 and 2 require each other, 3 requires a skill that doesn't exist, 4 has an unknown
  // effect, and 5 has a factor below one.
  Begin({{"ResearchSkillID", {1, 2, 3, 4, 5}},
         {"ResearchSkillPrerequisite", {2, 1, 77, 0, 0}},
         {"ResearchSkillEffectID", {1, 1, 1, 99, 1}},
         {"ResearchSkillEffectValue", {2, 2, 2, 2, 0.9}}});
  EXPECT_EQ(research->Skills().size(), 4u);  // effect 99 doesn't exist
  // Following the circle between 1 and 2 has to end somewhere; the number of skills is the limit.
  EXPECT_LE(research->GetSkillDepth(1), 4);
  EXPECT_EQ(research->GetSkillDepth(3), 1);
  for (int32_t id : {1, 2, 3}) EXPECT_FALSE(Learn(id));
  EXPECT_TRUE(Learn(5));
  // Skill 5 can be learned, but its 0.9 must not make anything slower, so the factor stays 1.
  EXPECT_EQ(research->GetBoost(SkillEffect::CranesSpeedUp), 1);
  EXPECT_EQ(research->GetSkillName(4711), "Undefined Skill");
}

TEST_F(ResearchTest, EachKindOfCargoHasItsOwnSkills) {
  Begin({{"ResearchSkillID", {7, 8, 9}},
         {"ResearchSkillEffectID", {10, 1, 10}},
         {"ResearchSkillPrerequisite", {0, 0, 7}}});
  const auto& skills = research->Skills();
  // Skill 8 plus two steps for each of 20 kinds of cargo. The rows 7 and 9 serve as patterns and
  // don't appear under their own ids.
  ASSERT_EQ(skills.size(), 41u);
  EXPECT_EQ(skills[0].Id, 8);
  for (int i = 0; i < 40; ++i) {
    const SkillModel& skill = skills[size_t(i) + 1];
    EXPECT_EQ(skill.Id, 1000 + i);
    EXPECT_EQ(skill.cargoType, CargoType(1 + i / 2));
    // For i = 3 the id is 1003, the kind is 1 + 3 / 2 = 2 and the prerequisite is 1002. The
    // sheet's link from 9 to 7 thus becomes a link within each kind.
    EXPECT_EQ(skill.PrerequisiteSkillId, i % 2 == 0 ? 0 : skill.Id - 1);
  }
}

TEST_F(ResearchTest, IdsOfCargoSkillsAreReserved) {
  Begin({{"ResearchSkillID", {7, 1041, 9}}, {"ResearchSkillEffectID", {10, 1, 10}}});
  // Rows 7 and 9 would fill the ids 1000 to 1039. Although 1041 lies beyond them, it is enough to
  // keep the forty cargo skills from being made.
  EXPECT_EQ(research->Skills().size(), 1u);
}

}  // namespace
