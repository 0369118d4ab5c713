#include "CatalogueFixture.h"

namespace {

// Tests the player's items, which are made from a profile and the current catalogue.
class PlayerItems : public CatalogueFixture {
 protected:
  ~PlayerItems() override { EXPECT_EQ(errors, expectedErrors); }

  int64_t Stock(std::string_view resource) {
    return items->GetDefinitionTotalStockAmount(catalogue->GetDefinition(resource));
  }
  template <class T>
  size_t Count() {
    return items->GetItems<T>().Size();
  }
  TimerComponentItem& TimerOf(std::string_view entity, size_t index = 0) {
    std::vector<EntityItem*> found;
    for (EntityItem* item : items->GetItems<EntityItem>())
      if (item->definition->name == entity) found.push_back(item);
    return *found.at(index)->GetEntityComponent<TimerComponentItem>();
  }
  const CarriedRecords& Carried() { return *context.Get<CarriedRecords>(); }

  std::vector<std::string> expectedErrors;
  static constexpr int64_t second = IClock::ticksPerSecond;
};

TEST_F(PlayerItems, ANewPlayerHasTheStartMoneyAlone) {
  Build();
  profile.resourceStates = {{0, "Currency.Soft", 40}};
  profile.contractChallengeState.emplace();
  Restore(true);
  EXPECT_EQ(Count<ItemBase>(), 4u);
  const char* names[] = {"Currency.Soft", "Currency.Hard", "Currency.TropicalIsland", "Currency.Breakthroughs"};
  for (int64_t id = 1; id <= 4; ++id) {
    EXPECT_EQ(items->GetItem(id)->definition->name, names[id - 1]);
    EXPECT_EQ(Stock(names[id - 1]), id == 1 ? 40 : 0);
  }
}

TEST_F(PlayerItems, OldFilesBringMoneyAndBoostTimeInOtherPlaces) {
  Build();
  profile.money = 300;
  profile.hardCurrency = 7;
  profile.researchStateCollection.Breakthroughs = 4;
  profile.resourceStates = {{2, "Resource.SkipAds", 2}, {3, "Currency.Hard", 9}};
  profile.idleStartTime.localTicks = 100 * second;
  profile.boostTimeInSeconds = 2.5 * 3600;
  Restore();
  EXPECT_EQ(Stock("Currency.Soft"), 300);
  EXPECT_EQ(Stock("Currency.Hard"), 9);
  EXPECT_EQ(Stock("Resource.SkipAds"), 2);
  EXPECT_EQ(Stock("Currency.Breakthroughs"), 4);
  EXPECT_EQ(items->GetItems(catalogue->GetDefinition("Booster.ProfitDoubler")).Size(), 3u);
  EXPECT_EQ(TimerOf("Booster.ProfitDoubler", 2).startedTime, (100 + 2 * 3600) * second);
  EXPECT_EQ(TimerOf("Booster.ProfitDoubler", 2).elapseTime, (100 + 9000) * second);
  Carried().AppendTo(profile);
  EXPECT_EQ(profile.boostTimeInSeconds, 0);  // otherwise the next start would grant the boost again
}

TEST_F(PlayerItems, EveryRecordBecomesItsItem) {
  Build();
  profile.resourceStates = {{7, "Currency.Soft", 1200}, {8, "Currency.TropicalIsland", 5}};
  profile.money = 50;
  profile.categoryStates = {{57, "Category.Booster.MegaDoublers"}, {58, "Category.Booster.SubscriptionDoublers"}};
  profile.boosterStates = {{{57}, 2, 14399.6f, 11, 12, {7}}, {{57}, 2, 14400, 13, 14, {8}}, {{58}, 2, 0, 15, 16, {7}}};
  profile.rainbowBoosterStates = {{RainbowBoosterType::HUD, 2, 17}};
  profile.subscriptionState = {2'592'000, {1000 * second}};
  profile.idleTimeExtendStates = {{"tollbrook.special.bundle06.IdleExtend"}};
  profile.chargeModificationStates = {{"DiscountForAds.ChargeModifier.Soft", 18, 19, 3}};
  profile.superBuildingBoosterStates = {{"Booster.SuperBuilding", 0, 0, 0, 20, 21}};
  profile.questStates = {{1, "ShortTermContracts.Quest01", 2, 22}, {2, "Tropical.Island.Event.Quest3", 1}};
  profile.taskStates = {{4, "Tropical.Island.Event.Quest3.Task1", 2}, {3, "ShortTermContracts.Quest01.Task01", 1, 23}};
  profile.taskUpgradeAnyComponentStates.push_back({{4, 6}});
  profile.taskShortTermContractComponentStates.push_back({{3, 8}, 20, CargoType::Pink, SegmentType::SeaPort});
  profile.specialEventStates = {{.Visited = true, .DefinitionName = "Special.Event.Tropical.Island", .EventDateId = 5}};
  profile.landmarkStates = {{9, "Category.Special.Event.Landmark.TropicalIsland1", false}};
  auto& challenge = profile.contractChallengeState.emplace();
  challenge.Score = 77;
  challenge.ContractChallengeBoosterStates = {{1, 2}};
  challenge.ContractChallengeBotStates = {{4, 30, 500}};
  Restore();

  EXPECT_EQ(Stock("Currency.Soft"), 1200);
  // These two boosters differ only in the currency that they boost.
  EXPECT_EQ(TimerOf("Booster.MegaDoubler").startedTime, 11);
  EXPECT_EQ(TimerOf("Booster.MegaDoubler.Currency.TropicalIsland").startedTime, 13);
  EXPECT_EQ(TimerOf("Booster.SubscriptionDoubler").startedTime, 1000 * second);
  EXPECT_EQ(TimerOf("Booster.SubscriptionDoubler").elapseTime, (1000 + 2'592'000) * second);
  EXPECT_EQ(items->GetItems<RainbowBoosterItem>().First()->endTime, 17);
  EXPECT_EQ(items->GetItems<IdleTimeExtendItem>().Size(), 1u);
  EXPECT_EQ(items->GetItems<ChargeModificationItem>().First()->Definition()->locationIndex, 3);
  EXPECT_EQ(TimerOf("Booster.SuperBuilding").elapseTime, 21);
  const auto tasks = items->GetItems<TaskItem>().Copy();
  ASSERT_EQ(tasks.size(), 2u);
  EXPECT_EQ(tasks[0]->ParentQuestItem()->state, QuestItem::QuestState::Running);
  const auto* contract = tasks[0]->GetEntityComponent<TaskShortTermContractComponentItem>();
  EXPECT_EQ(contract->currentAmount, 8);
  EXPECT_EQ(contract->cargoType, CargoType::Pink);
  EXPECT_EQ(tasks[1]->GetEntityComponent<TaskUpgradeAnyComponentItem>()->currentAmount, 6);
  EXPECT_EQ(items->GetItems<SpecialEventItem>().First()->eventDateId, 5);
  EXPECT_FALSE(items->GetItems<LandmarkWorldMapItem>().First()->firstTimeEncounted);
  EXPECT_EQ(items->GetItems<ContractChallengeDataItem>().First()->sessionStartScore, 77);
  EXPECT_EQ(Count<ContractChallengeBoosterItem>(), 1u);
  EXPECT_EQ(items->GetItems<ContractChallengeBotItem>().First()->nextScore, 500);

  PlayerProfile left;
  left.contractChallengeState.emplace();
  Carried().AppendTo(left);
  EXPECT_TRUE(left.resourceStates.empty() && left.categoryStates.empty() && left.boosterStates.empty() &&
              left.questStates.empty() && left.taskStates.empty() && left.landmarkStates.empty());
}

TEST_F(PlayerItems, WithoutASubscriptionItsDoublerIsGone) {
  Build();
  profile.categoryStates = {{58, "Category.Booster.SubscriptionDoublers"}};
  profile.boosterStates = {{{58}, 2, 0, 15, 16, {}}};
  Restore();
  EXPECT_EQ(Count<ItemBase>(), 4u);
}

// A faulty sheet must not cost progress. Records without a definition are saved again, and their links stay valid.
TEST_F(PlayerItems, WhatTheCatalogueLacksIsCarriedOn) {
  expectedErrors = {
      "Can't find TaskDefinition with name Lost.Task.", "Can't find QuestDefinition with name Lost.Quest.",
      "Can't find Special Event with name Lost.Event.", "Can't find Landmark Definition with name Lost.Landmark."};
  Build();
  profile.resourceStates = {{7, "Lost.Currency", 12}, {8, "Currency.Hard", 1}};
  profile.categoryStates = {{1, "Lost.Boosters"}, {2, "Category.Booster.ProfitDoublers"}};
  profile.boosterStates = {{{1, 2}, 9, 60, 11, 12, {7, 8}}};
  profile.questStates = {{1, "Tropical.Island.Event.Quest3", 2}, {2, "Lost.Quest", 2}};
  profile.taskStates = {{1, "Lost.Task", 1}, {2, "Lost.Quest.Task", 2}};
  profile.taskFinishCargoComponentStates.push_back({{1, 5}});
  profile.taskFinishCargoComponentStates.push_back({{2, 6}});
  profile.specialEventStates = {{.DefinitionName = "Lost.Event"}};
  profile.landmarkStates = {{9, "Lost.Landmark", true}};
  auto& challenge = profile.contractChallengeState.emplace();
  challenge.StartTicks = 40;
  challenge.ContractChallengeBotStates = {{99, 1, 2}, {1, 1, 2}};
  Restore();

  PlayerProfile saved;
  saved.categoryStates = {{57, "Category.Booster.ProfitDoublers"}};
  const int64_t quest = items->GetItems<QuestItem>().First()->id;
  saved.questStates = {{quest, "Tropical.Island.Event.Quest3"}};
  saved.contractChallengeState.emplace().StartTicks = 40;
  Carried().AppendTo(saved);

  ASSERT_EQ(saved.resourceStates.size(), 1u);
  EXPECT_EQ(saved.resourceStates[0].Amount, 12);
  ASSERT_EQ(saved.boosterStates.size(), 1u);
  ASSERT_EQ(saved.categoryStates.size(), 2u);
  EXPECT_EQ(saved.boosterStates[0].CategoryIds, (std::vector<int64_t>{57, saved.categoryStates[1].Id}));
  EXPECT_EQ(saved.boosterStates[0].BoostedResourceIDs,
            (std::vector<int64_t>{catalogue->GetDefinition("Currency.Hard")->id, saved.resourceStates[0].Id}));
  ASSERT_EQ(saved.questStates.size(), 2u);
  ASSERT_EQ(saved.taskStates.size(), 2u);
  EXPECT_EQ(saved.taskStates[0].ParentQuestId, quest);
  EXPECT_EQ(saved.taskStates[1].ParentQuestId, saved.questStates[1].Id);
  for (size_t i = 0; i < 2; ++i) {
    EXPECT_LT(saved.taskStates[i].Id, 0);
    EXPECT_EQ(saved.taskFinishCargoComponentStates[i].ParentTaskId, saved.taskStates[i].Id);
  }
  EXPECT_EQ(saved.specialEventStates->size(), 1u);
  EXPECT_EQ(saved.landmarkStates.size(), 1u);
  ASSERT_EQ(saved.contractChallengeState->ContractChallengeBotStates->size(), 1u);
  EXPECT_EQ(saved.contractChallengeState->ContractChallengeBotStates->front().BotID, 99);
}

// A sheet may give a task another goal by mistake. When the sheet is mended, the old progress must be back.
TEST_F(PlayerItems, ProgressOutlivesAGoalThatIsMissingForAWhile) {
  expectedErrors = {"Task has no TaskFinishCargosComponentItem component."};
  Build();
  profile.questStates = {{1, "Tropical.Island.Event.Quest3", 2}};
  profile.taskStates = {{2, "Tropical.Island.Event.Quest3.Task1", 1}};  // today this task asks for upgrades
  profile.taskFinishCargoComponentStates.push_back({{2, 5}});
  Restore();
  PlayerProfile saved;
  Carried().AppendTo(saved);
  EXPECT_TRUE(saved.taskFinishCargoComponentStates.empty()) << "progress is dropped with its task";
  const int64_t task = items->GetItems<TaskItem>().First()->id;
  saved.taskStates = {{task, "Tropical.Island.Event.Quest3.Task1"}};
  Carried().AppendTo(saved);
  ASSERT_EQ(saved.taskFinishCargoComponentStates.size(), 1u);
  EXPECT_EQ(saved.taskFinishCargoComponentStates[0].ParentTaskId, task);
  EXPECT_EQ(saved.taskFinishCargoComponentStates[0].CurrentAmount, 5);
}

TEST_F(PlayerItems, EachQuestHasItsOwnTask) {
  constexpr int64_t quests = 1000;
  Build();
  for (int64_t id = 1; id <= quests; ++id) {
    const int64_t parent = id > 2 ? id : 1;  // the first two quests have the same id, but don't share tasks
    profile.questStates.push_back({parent, "Tropical.Island.Event.Quest3", 2});
    profile.taskStates.push_back({id, "Tropical.Island.Event.Quest3.Task1", parent});
    profile.taskUpgradeAnyComponentStates.push_back({{id, int32_t(id)}});
  }
  Restore();
  EXPECT_EQ(Count<TaskItem>(), size_t(quests));
  EXPECT_EQ(items->GetItems<TaskUpgradeAnyComponentItem>().Copy().back()->currentAmount, quests);
}

}  // namespace
