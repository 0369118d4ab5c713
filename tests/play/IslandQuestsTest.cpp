#include "Boss.h"
#include "FullHub.h"
#include "Island.h"
#include "Readable.h"
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "economy/IEconomyController.h"
#include "goals/quests/IQuestsController.h"
#include "gui/IGuiWindowQuery.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/IProfileController.h"
#include "runtime/ScreenSignals.h"

namespace {

const std::string menu = "SpecialEventQuestMenuMV";
const std::string announcement = "TropicalIslandEventTutorialMainScreenMenuMV";
const std::string collected = "PopupDailyRewardsCollectedMV";
const std::string truckMenu = "TruckUpgradeScreenMV";
const std::string tutorial = "TropicalIslandEventTutorialMenuMV";

using enum QuestItem::QuestState;
constexpr int64_t hour = 3600 * IClock::ticksPerSecond;

// Saves the island with its first quests in the given states, and none of their tasks begun. `hasYard` adds a yard with
// all levels.
void SaveIsland(const std::filesystem::path& data, const std::vector<QuestItem::QuestState>& quests = {},
                bool hasYard = false) {
  const int64_t now = SystemClock().Ticks();
  PlayerProfile profile =
      CreateDefaultProfile({1, "Currency.Soft", 1'000'000'000}, Language::English, 1, CargoType::Green, "island", now);
  profile.tutorialState = TutorialState::Completed;
  profile.resourceStates.push_back({2, "Currency.TropicalIsland", 100});
  profile.specialEventStates = {RunningEvent(now)};
  for (const QuestItem::QuestState state : quests) {
    const auto id = int64_t(profile.questStates.size()) + 1;
    const std::string name = "Tropical.Island.Event.Quest" + std::to_string(id);
    const int64_t started = state == Unaccepted ? 0 : now;
    profile.questStates.push_back({id, name, int32_t(state), started, 0, state == Completed ? now : 0});
    profile.taskStates.push_back({id, name + ".Task1", id, started, state == Running ? 0 : started});
  }
  if (hasYard) profile.eventPlayfieldSegmentStates.emplace().push_back(FullTruckArea(5));
  SaveProfile(data, profile);
  Files(data).Write("Settings.json", R"({"developmentBuild": true})");
}

class Islander : public Boss {
 public:
  explicit Islander(std::vector<QuestItem::QuestState> quests = {}, bool hasYard = false)
      : Islander([=](const auto& folder) { SaveIsland(folder, quests, hasYard); }) {}
  explicit Islander(std::function<void(const std::filesystem::path& data)> save) : Boss("island", std::move(save)) {
    EXPECT_TRUE(Arrive());
  }

  // Closes the popups that greet the player.
  void LeavePopups() {
    for (int i = 0; i < 5 && Get<IGuiWindowQuery>()->HasPopup(); ++i) {
      Press(Key::Escape);
      Wait(0.5);
    }
  }

  bool Travel() {
    if (!WaitUntil([this] { return See("HudMV/Side/WorldMap") != nullptr; }, 5)) return false;
    Wait(1);
    Tap("WorldMap/Button");
    Wait(0.5);
    return Tap("WorldMapMenuMV/World/Event/Travel") &&
           WaitUntil([this] { return !See("WorldMapMenuMV") && !See("AnimatedTransitionFadeInOutScreenMV"); }, 5);
  }
  bool BeginHoliday() {
    if (!WaitUntil([this] { return See(tutorial) != nullptr; }, 1)) return false;
    Wait(0.5);
    return Tap(tutorial + "/IslandIntroduction/Card/Window/Content/Confirm");
  }
  // Returns the number of the running quest, or 0.
  int Quest() {
    for (QuestItem* quest : Get<IItemManager>()->GetItems<QuestItem>())
      if (quest->state == QuestItem::QuestState::Running) return std::stoi(quest->definition->name.substr(27));
    return 0;
  }
  SpecialEventItem& Event() { return *Get<ISpecialEventProxy>()->RunningEvent(); }
  int64_t Stock(const char* currency) {
    const auto items = Get<IItemManager>();
    return items->GetDefinitionTotalStockAmount(items->Definitions().GetDefinition(currency));
  }
  bool TakeReward() {
    if (!WaitUntil([this] { return See(collected) != nullptr; }, 3)) return false;
    Wait(0.5);
    Photograph("Reward" + std::to_string(Quest() - 1));
    Tap(collected + "/Card/Window/Content/Ok");
    return WaitUntil([this] { return !See(collected); }, 2);
  }
  bool UpgradeTruck() {
    for (auto* slot : All<TruckLoadingSlotView>())
      if (slot->Slot().HasParkedTruck() && !See(truckMenu)) TapAt(At(slot->Object().Position() + Vector3(0, 0.3f, 0)));
    if (!See(truckMenu)) {
      CloseWindows();  // the bird may have caught the tap
      return false;
    }
    Wait(0.6);
    Tap(truckMenu + "/Card/Window/Content/Truck/Cargo/Lines/Head/Buy");
    Press(Key::Escape);
    Wait(0.3);
    return true;
  }
  void CompleteQuestAsDeveloper() {
    Tap("Settings/Button");
    Wait(0.5);
    Tap("Links/DevMenu");
    Wait(0.5);
    EXPECT_TRUE(Tap("Others/CompleteTropicalQuest"));
    Press(Key::Escape);
    Wait(0.2);
  }
};

// Saves a hub on its third day, when the island is announced for two hours later.
void SaveThirdDay(const std::filesystem::path& data) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green,
                                               "island", SystemClock().Ticks() - 50 * hour);
  profile.tutorialState = TutorialState::Completed;
  SaveProfile(data, profile);
  Files(data).Write("Settings.json", R"({"developmentBuild": true})");
}

TEST(IslandQuests, LeadToTheLandmark) {
  Islander player(SaveThirdDay);
  player.Wait(1);
  EXPECT_EQ(player.Quest(), 0);
  player.game->clock.SetTicks(player.game->clock.Ticks() + 2 * hour);
  player.Wait(2);
  player.LeavePopups();
  ASSERT_TRUE(player.Tap("TropicalIslandEventTutorialMainScreenMenuMV/IslandIntroduction/Card/Window/Content/Confirm"));
  player.Wait(0.5);
  ASSERT_TRUE(player.See("WorldMapMenuMV"));
  player.Press(Key::Escape);
  player.Wait(0.5);
  ASSERT_TRUE(player.Travel());
  ASSERT_TRUE(player.BeginHoliday());
  EXPECT_EQ(player.Quest(), 1);
  ASSERT_TRUE(player.WorkUntil([&] { return player.Quest() == 2; }, 600));
  EXPECT_EQ(player.Stock("Currency.Hard"), 15);
  EXPECT_TRUE(player.TakeReward());

  player.Get<IEconomyController>()->AddMoney(1'000'000, player.Get<IResourceProxy>()->TropicalIslandCurrency());
  ASSERT_TRUE(player.BuyLane());
  EXPECT_EQ(player.Quest(), 2);
  ASSERT_TRUE(player.BuyLane());
  EXPECT_EQ(player.Quest(), 3);
  EXPECT_TRUE(player.TakeReward());

  ASSERT_TRUE(player.WaitUntil([&] { return player.UpgradeTruck() && player.Quest() == 4; }, 300));
  EXPECT_TRUE(player.TakeReward());

  for (int quest = 5; quest <= 9; ++quest) {
    player.CompleteQuestAsDeveloper();
    EXPECT_EQ(player.Quest(), quest);
    EXPECT_TRUE(player.TakeReward());
  }
  EXPECT_EQ(player.Stock("Currency.Hard"), 60);
  EXPECT_EQ(player.Stock("Category.Special.Event.Landmark.TropicalIsland0"), 1);
  EXPECT_TRUE(player.Event().mainRewardAchieved);
  EXPECT_FALSE(player.Event().IsMainRewardReceived()) << "the event must go on after its main reward was achieved";

  player.Tap("HudMV/EventQuests");
  player.Wait(1);
  player.Photograph("Menu");
  player.Press(Key::Escape);
  player.Wait(0.5);
  player.Tap("WorldMap/Button");
  player.Wait(1);
  player.Photograph("Landmark");
  EXPECT_TRUE(player.See("WorldMapMenuMV/World/Landmark01"));
}

// A purchase is saved in the frame after it, together with all that it has brought about.
TEST(IslandQuests, ArePaidOnceWheneverTheMachineFails) {
  for (int frames = 0; frames < 4; ++frames) {
    Islander player;
    player.Get<IProfileController>()->Save(false);
    player.Get<IQuestsController>()->FinishTasks(*player.Get<IItemManager>()->GetItems<QuestItem>().First());
    EXPECT_EQ(player.Stock("Currency.Hard"), 15);
    for (int i = 0; i < frames; ++i) player.Frame();
    player.game.reset();
    for (int i = 0; i < 2; ++i) {
      player.Restart();
      ASSERT_TRUE(player.Arrive());
      player.Wait(1);
      EXPECT_EQ(player.Stock("Currency.Hard"), player.Quest() == 2 ? 15 : 0) << frames;
    }
    EXPECT_TRUE(player.Quest() == 2 || frames < 2);
  }
}

TEST(IslandQuests, GoOnWhateverWasSaved) {
  struct Case {
    std::vector<QuestItem::QuestState> quests;
    int next;
    int gems;
    bool hasYard = false;
  };
  for (const Case& saved : {Case{{Yield}, 2, 15}, Case{{Completed, Unaccepted}, 2, 0}, Case{{Running, Running}, 1, 0},
                            Case{std::vector(10, Completed), 0, 0},
                            Case{{Completed, Completed, Completed, Completed, Completed, Running}, 7, 25, true}}) {
    Islander player(saved.quests, saved.hasYard);
    EXPECT_EQ(player.Quest(), saved.next);
    EXPECT_EQ(player.Stock("Currency.Hard"), saved.gems);
    EXPECT_EQ(player.Event().IsMainRewardReceived(), saved.next == 0);
  }
}

// Screens are closed like this when the player returns after a while.
TEST(IslandQuests, ClosedFromOutsideTheirScreensLeaveNothingUndone) {
  Islander player;
  std::vector<std::string> closed;
  const Connection listening =
      player.Get<CloseUIScreenSignal>()->Add([&](std::string_view name) { closed.emplace_back(name); });
  player.Event().announced = false;
  player.Get<OpenSpecialEventMainScreenTutorialSignal>()->Dispatch();
  player.Get<CloseAllUiScreensSignal>()->Dispatch();
  EXPECT_EQ(closed, std::vector{announcement});
  EXPECT_FALSE(player.Event().announced);
  player.Get<OpenSpecialEventMainScreenTutorialSignal>()->Dispatch();
  player.Wait(0.5);
  player.Press(Key::Escape);
  EXPECT_TRUE(player.Event().announced);

  ASSERT_TRUE(player.Travel());
  ASSERT_TRUE(player.See(tutorial));
  player.Get<CloseAllUiScreensSignal>()->Dispatch();
  EXPECT_TRUE(player.WaitUntil([&] { return player.LoadByHand(); }, 20))
      << "no truck could be loaded: the yard stands still";
}

TEST(IslandQuests, CanBeReadEverywhere) {
  Islander player;
  player.Get<OpenSpecialEventMainScreenTutorialSignal>()->Dispatch();
  player.Wait(1);
  ExpectReadable(player, announcement);
  player.Press(Key::Escape);
  ASSERT_TRUE(player.Travel());
  player.Wait(1);
  ExpectReadable(player, tutorial);
  ASSERT_TRUE(player.BeginHoliday());
  player.Wait(1);
  ExpectReadable(player, "HudMV", "IslandHud");
  ASSERT_TRUE(player.Tap("HudMV/EventQuests"));
  player.Wait(1);
  ExpectReadable(player, menu);
}

}  // namespace
