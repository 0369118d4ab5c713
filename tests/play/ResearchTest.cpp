#include "Buildings.h"
#include "FullHub.h"
#include "Readable.h"
#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IEconomyController.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/research/IResearchController.h"
#include "economy/research/IResearchModel.h"
#include "engine/Controls.h"
#include "gui/hud/HudSignals.h"
#include "profile/IProfileModel.h"
#include "runtime/ScreenSignals.h"
#include "segments/buildings/ResearchLabSegment.h"

namespace {

// Saves a lab, and a yard that earns only while the player is away.
void SaveLab(const std::filesystem::path& data, BuildingState state, int level) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1'000'000}, Language::English, 1, CargoType::Green,
                                               "lab", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  profile.playfieldSegmentStates.clear();
  auto area = FullTruckArea(5);
  area->LocationIndex = 1;
  static_cast<TruckLoadingAreaPersistentState&>(*area).craneState.disabledByUser = true;
  profile.playfieldSegmentStates.push_back(std::move(area));
  SaveBuilding<ResearchLabPersistentState>(profile, 1, state, level);
  profile.researchStateCollection.ResearchPoints = 100;
  profile.researchStateCollection.UncollectedResearchPoints = 7;
  SaveProfile(data, profile);
}

class Scientist : public Player {
 public:
  explicit Scientist(BuildingState lab = BuildingState::Active, int level = 4)
      : Player("research", [=](const auto& data) { SaveLab(data, lab, level); }) {
    EXPECT_TRUE(Arrive());
  }

  void OpenLab() {
    ASSERT_TRUE(Tap("HudMV/Side/Research/Button"));
    Wait(0.5);
    ASSERT_TRUE(See(screen));
  }
  SceneObject* Find(const std::string& control) { return See(screen + "/Card/Window/Content/Columns/" + control); }
  // Returns the row of a skill on the current page, or nullptr.
  SceneObject* Row(std::string_view name) {
    for (const Text* text : See(screen)->FindAll<Text>(false))
      if (text->text == name) return text->Object().Parent()->Parent()->Parent();
    return nullptr;
  }
  void Learn(std::string_view name, int taps = 1) {
    SceneObject* row = Row(name);
    ASSERT_TRUE(row) << name;
    const SceneObject* button = See("Line/Learning/Learn", *row);
    ASSERT_TRUE(button) << name;
    const Vector2 place = PlaceOf(*button);
    for (int i = 0; i < taps; ++i) TapAt(place);
  }
  // Returns the income for an hour's absence.
  int64_t Return() {
    const int64_t before = Money();
    game->Frame(3600);
    EXPECT_TRUE(WaitUntil([this] { return See("PopupIdleCashMV") != nullptr; }, 3));
    Wait(2);
    Press(Key::Escape);
    Wait(0.5);
    return Money() - before;
  }
  ResearchStateCollection& Record() { return Get<IProfileModel>()->Profile()->researchStateCollection; }

  const std::string screen = "ResearchScreenMV";
};

TEST(Research, WhoLearnsTheNightShiftIsPaidTenPercentMore) {
  Scientist player;
  const int64_t before = player.Return();
  ASSERT_GT(before, 1000);
  player.OpenLab();
  player.Learn("Night shift", 2);  // two hurried taps
  EXPECT_EQ(player.Record().SkillsLearned, std::vector<int32_t>{31});
  EXPECT_EQ(player.Record().Breakthroughs, 4);
  player.Press(Key::Escape);
  player.Wait(0.5);
  EXPECT_FALSE(player.See(player.screen));
  EXPECT_NEAR(double(player.Return()), double(before) * 1.1, 2);

  player.Restart();
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  EXPECT_NEAR(double(player.Return()), double(before) * 1.1, 2);
}

TEST(Research, PointsBecomeBreakthroughs) {
  Scientist player;
  player.OpenLab();
  const auto balance = [&] { return player.Record().ResearchPoints; };
  const auto collect = [&](const char* answer) {
    ASSERT_TRUE(player.Tap("Found/Line/Collect"));
    player.Wait(0.5);
    ASSERT_TRUE(player.Tap(std::string("PopupCollectResearchPointsMV/Card/Window/Content/Answers/") + answer));
    player.Wait(0.5);
    EXPECT_FALSE(player.See("PopupCollectResearchPointsMV"));
  };
  collect("Collect");
  EXPECT_EQ(balance(), 107);
  player.Record().UncollectedResearchPoints = 10;
  player.Wait(0.2);
  collect("Double");
  EXPECT_TRUE(player.WaitUntil([&] { return balance() == 127; }, 60));
  EXPECT_EQ(player.Record().UncollectedResearchPoints, 0);

  // A ticket replaces the video.
  player.Get<BookItemSignal>()->Dispatch(player.Get<IDefinitionManager>()->GetDefinition("Resource.SkipAds"), 1, {});
  player.Record().UncollectedResearchPoints = 3;
  player.Wait(0.2);
  ASSERT_TRUE(player.Tap("Found/Line/Collect"));
  player.Wait(0.5);
  EXPECT_TRUE(player.See("Double/Line/Texts/Doubles")) << "no word of what the ticket brings";
  ExpectReadable(player, "PopupCollectResearchPointsMV", "PopupCollectResearchPointsTicket");
  ASSERT_TRUE(player.Tap("PopupCollectResearchPointsMV/Card/Window/Content/Answers/Double"));
  EXPECT_EQ(balance(), 133);

  // Five breakthroughs cost 10 + 15 + 20 + 25 + 30 points. A sixth would cost 35 more.
  for (int i = 0; i < 9; ++i) player.Tap("Pack/Count/More");
  ASSERT_TRUE(player.Tap("Pack/Buy"));
  EXPECT_EQ(balance(), 33);
  EXPECT_EQ(player.Record().Breakthroughs, 10);
}

// A reset returns only breakthroughs that were traded for points.
TEST(Research, SkillsAreNotResetForNothing) {
  Scientist player;
  player.OpenLab();
  player.Learn("Night shift");
  player.Record().Breakthroughs = 10;  // bought with gems
  player.Record().TotalBreakthroughBought = 10;
  player.Wait(0.1);
  player.Tap("Skills/Reskill");
  player.Get<IResearchController>()->ReSkill();
  EXPECT_EQ(player.Record().SkillsLearned.size(), 1u);

  player.Record().TotalBreakthroughBought = 12;
  const std::string question = "PopupReskillMV";
  for (const char* answer : {"Decline", "Accept"}) {
    EXPECT_EQ(player.Record().SkillsLearned.size(), 1u);
    EXPECT_EQ(player.Record().Breakthroughs, 10);
    player.Wait(0.1);
    ASSERT_TRUE(player.Tap("Skills/Reskill"));
    player.Wait(0.5);
    ASSERT_TRUE(player.Tap(question + "/Question/Card/Window/Content/Answers/" + answer));
    player.Wait(0.5);
    EXPECT_FALSE(player.See(question));
  }
  EXPECT_EQ(player.Record().SkillsLearned.size(), 0u);
  EXPECT_EQ(player.Record().Breakthroughs, 12);
}

TEST(Research, TheLabFindsPointsWhileThePlayerIsAway) {
  Scientist player;
  const int perHour = player.Get<IResearchModel>()->GetResearchPointsIncome();
  ASSERT_EQ(perHour, 50);
  player.game->Frame(3600);
  player.Wait(0.1);
  EXPECT_EQ(player.Record().UncollectedResearchPoints, 7 + perHour);
  const int64_t left = player.game->clock.Ticks();
  player.Restart();
  player.game->clock.SetTicks(left + 3 * 3600 * IClock::ticksPerSecond);
  ASSERT_TRUE(player.Arrive());
  player.Wait(0.1);
  EXPECT_EQ(player.Record().UncollectedResearchPoints, 7 + 4 * perHour);
}

TEST(Research, VideosSpeedUpTheLabsConstructionToo) {
  Scientist player(BuildingState::ConstructionInProgress, 0);
  player.Get<OpenResearchScreenSignal>()->Dispatch(true);
  player.Wait(0.5);
  ExpectReadable(player, player.screen, "ResearchConstruction");
  ASSERT_TRUE(player.Tap("Upgrade/Panel/Progress/Lines/Video/SpeedUp"));
  const auto& lab = TheBuilding<ResearchLabSegment>(player, 1);
  EXPECT_TRUE(player.WaitUntil([&] { return lab.GetBuildingState() == BuildingState::Active; }, 60));
  player.Wait(0.5);
  EXPECT_TRUE(player.See("Upgrade/Panel/Start/Line/Buy"));  // the lab's next level is for sale
}

TEST(Research, BreakthroughsCanBeBought) {
  Scientist player;
  const auto resources = player.Get<IResourceProxy>();
  player.Get<IEconomyController>()->AddMoney(1000, resources->HardCurrency());
  const std::string mark = "HudMV/Side/Research/Button/New";
  EXPECT_TRUE(player.See(mark));  // the first breakthroughs can be spent
  player.Record().Breakthroughs = 0;
  player.Wait(1.5);
  EXPECT_FALSE(player.See(mark));
  player.OpenLab();
  ASSERT_TRUE(player.Tap("Breakthroughs/Lines/Head/Add"));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("Research/Tiles/ShopGemTile/Lines/Buy"));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("Answers/Accept"));
  player.Wait(0.5);
  EXPECT_GT(player.Record().Breakthroughs, 0);
  EXPECT_LT(resources->GetStockAmount(resources->HardCurrency()), 1000);
  EXPECT_TRUE(player.See("PopupShopBreakthroughPurchasedMV"));
  player.Press(Key::Escape);
  player.Press(Key::Escape);
  player.Wait(1);
  EXPECT_TRUE(player.See(mark));
}

TEST(Research, LeadsBackToTheMapFromWhichItWasOpened) {
  Scientist player;
  int maps = 0;
  const Connection counting = player.Get<OpenWorldMapMenuSignal>()->Add([&maps] { ++maps; });
  for (const bool fromMap : {true, false}) {
    player.Get<OpenResearchScreenSignal>()->Dispatch(fromMap);
    player.Wait(0.5);
    player.Press(Key::Escape);
    player.Wait(0.5);
    EXPECT_EQ(maps, 1);
    player.Get<CloseAllUiScreensSignal>()->Dispatch();
  }
}

TEST(Research, AllPagesCanBeRead) {
  Scientist player;
  const auto research = player.Get<IResearchController>();
  research->AddBreakthrough(1000);
  for (const SkillModel& skill : player.Get<ISkillProvider>()->Skills())
    if (skill.Id < 22 || skill.Id == 51) research->TryToLearnSkill(skill);
  TheBuilding<ResearchLabSegment>(player, 1).TryUpgrade([](bool) {});
  player.OpenLab();
  const char* pages[] = {"General", "Cargo", "Vehicles", "Boosts"};
  for (int page = 0; page < 4; ++page) {
    SceneObject* tabs = player.Find("Skills/Tabs");
    ASSERT_TRUE(tabs);
    player.TapAt(Player::PlaceOf(tabs->FindAll<Button>(false)[size_t(page)]->Object()));
    player.Wait(0.3);
    ExpectReadable(player, player.screen, std::string("Research") + pages[page]);
  }
}

}  // namespace
