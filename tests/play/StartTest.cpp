/*
 * Starts the game on data folders in different states: fresh, shared with a second game, replaced
 * by a plain file, left behind by a killed process, or holding short or extreme configuration
 * sheets. Most tests give a Player a folder name and a function that prepares the folder, then tap
 * through the screens, restart and check what was kept. Bought and Possessions boil a whole
 * profile down to plain values, so that two hubs can be compared without walking through their
 * segments. Tests that watch the error log take LoggedErrorCount first and compare against it
 * later, so only what happens in between is judged.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

#include "FullHub.h"
#include "Player.h"
#include "base/Log.h"
#include "engine/Controls.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "gui/SmallPopups.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "segments/trucks/TruckLoadingSlotView.h"
#include "standins/PinnedColumns.h"

namespace {

TEST(Start, TheFirstStartAsksForConsentAndTheSecondDoesNot) {
  // The folder is created here because the settings must lie in it before the game first reads
  // them.
  Player player("start", [](const std::filesystem::path& data) {
    std::filesystem::create_directories(data);
    Files(data).Write("Settings.json", R"({"legalPage": "https://tollbrook.example/legal"})");
  });
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("GDPRPopup") != nullptr; }, 2));
  player.Wait(1);
  EXPECT_TRUE(player.See("LoadingScreenMV"));  // loading waits for the answer
  std::string opened;
  const Connection link =
      player.game->Shared().Get<LinkSelectedSignal>()->Add([&opened](const std::string& page) { opened = page; });
  // The tap lands 50 units left of the middle of Links, and the page it opens must be the one from
  // Settings.json.
  player.TapAt(Player::PlaceOf(*player.See("GDPRPopup/Notice/Window/Content/Links")) - Vector2{50, 0});
  EXPECT_EQ(opened, "https://tollbrook.example/legal");
  ASSERT_TRUE(player.Tap("GDPRPopup/Notice/Window/Content/Toggle"));
  EXPECT_EQ(player.See("Checkbox")->Get<Image>()->picture, "Buttons/CheckboxOn");
  ASSERT_TRUE(player.Tap("GDPRPopup/Notice/Window/Content/Confirm"));
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.game->Shared().Get<Preferences>()->GetInt("GDPRConsentAccepted"), 1);

  // After revoking, the preference reads 0, and still the next start must not ask again: a refusal
  // counts as an answer too.
  player.Get<OpenRevokeGDPRPopupSignal>()->Dispatch();
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("PopupRevokeGDPRMV/Question/Card/Window/Content/Answers/Revoke"));
  EXPECT_EQ(player.game->Shared().Get<Preferences>()->GetInt("GDPRConsentAccepted"), 0);

  // Taken only now, so that the restart alone is judged by the error count.
  const int errors = LoggedErrorCount();
  player.Restart();
  player.Wait(0.5);
  EXPECT_FALSE(player.See("GDPRPopup"));
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST(Start, ASecondGameOnTheSameFolderSaysSoAndEnds) {
  Player first("twice");
  ASSERT_TRUE(first.Arrive());
  // The first game is still running on this folder, so the second one meets a folder in use.
  Game second(GameOptions{"assets", first.data, true, 7});
  // Twenty frames of 0.05 s give the second game one second to put up its notice.
  for (int i = 0; i < 20; ++i) second.Frame(0.05);
  SceneObject* notice = second.GetScene().Root().At("InitializationContext/LoadingGUIView");
  ASSERT_TRUE(notice);
  ASSERT_TRUE(notice->Find<Canvas>());
  second.Quit();
  EXPECT_TRUE(second.HasEnded());
  // The second game must leave the folder as it was, or the first could not start from it again.
  first.Restart();
  EXPECT_TRUE(first.Arrive());
}

TEST(Start, AFolderThatTakesNoFilesKeepsNobodyFromPlaying) {
  // A regular file takes the path where the folder belongs, so nothing can be created beneath it.
  // The player is told once, confirms, and then plays without saves.
  Player player("nowhere", [](const std::filesystem::path& data) { std::ofstream(data) << "a file in its place"; });
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("LoadingNoticePopup") != nullptr; }, 2));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("LoadingNoticePopup/Notice/Window/Content/Confirm"));
  EXPECT_TRUE(player.Arrive());
}

TEST(Start, WithoutALoadingScreenTheGameDoesNotStart) {
  const std::filesystem::path data = TemporaryFolder("play-no-assets");
  // The empty temporary folder serves as assets and data at once. The constructor itself must
  // throw, so no frame is ever run.
  EXPECT_THROW(Game(GameOptions{data, data, true, 7}), std::exception);
  std::filesystem::remove_all(data);
}

// Wherever the game is killed while it loads, the next start finds a usable folder.
TEST(Start, SurvivesBeingKilledWhileLoading) {
  Player player("killed");
  ASSERT_TRUE(player.Arrive());
  // The parent's game ends before the first fork, so that the children are the only ones that use
  // the folder.
  player.Quit();
  // The folder isn't reset between the rounds: each child starts from whatever the one before it
  // left, so damage from several cut starts can add up.
  for (int frames : {1, 4, 6, 9, 25, 45, 70}) {
    const pid_t victim = fork();
    if (victim == 0) {
      player.Start();
      for (int i = 0; i < frames; ++i) player.Frame();
      // _exit skips destructors and exit handlers, so the child can't save or tidy up on its way
      // out, just as if it had been killed.
      _exit(0);
    }
    int status = 0;
    waitpid(victim, &status, 0);
    // WIFEXITED is false when a signal ended the child, so a crash while loading fails the test
    // here instead of passing for the intended end.
    ASSERT_TRUE(WIFEXITED(status));
  }
  player.Start();
  EXPECT_TRUE(player.Arrive());
}

// Returns for each kind of purchase how many there are, and the sum of their levels.
std::map<std::string, std::pair<int, int>> Bought(const SegmentStates& segments) {
  // Each kind maps to a pair of count and level sum. Looking up a new kind creates it as {0, 0},
  // so add needs no special case for the first purchase.
  std::map<std::string, std::pair<int, int>> bought;
  const auto add = [&bought](const std::string& kind, int levels) {
    ++bought[kind].first;
    bought[kind].second += levels;
  };
  for (const auto& segment : segments) {
    // The casts are tried in turn until one fits. A segment of another type adds nothing, so a new
    // segment type needs a branch here before its loss would be noticed.
    if (const auto* area = dynamic_cast<const TruckLoadingAreaPersistentState*>(segment.get())) {
      add("lanes", area->laneCount);
      add("truck cranes", area->craneState.speedLevel);
      add("truck belts", area->conveyorState.speed + area->conveyorState.maxSpeed);
      add("drones", area->droneState->SpeedLevel);
      // Two levels share one sum: speed 5 and cargo 4 add 4005. A lost cargo level can't be hidden
      // by gained speed levels as long as the speeds add up to less than 1000.
      for (const TruckState& truck : *area->truckStates) add("trucks", truck.speedLevel + 1000 * truck.cargoLevel);
    } else if (const auto* station = dynamic_cast<const TrainSegmentPersistentState*>(segment.get())) {
      add("train belts", station->conveyorState->speed + station->conveyorState->maxSpeed);
      for (const CraneState& crane : *station->craneStates) add("train cranes", crane.speedLevel);
      for (const TrainState& train : *station->trainStates) add("trains", train.speedLevel + 1000 * train.cargoLevel);
    } else if (const auto* port = dynamic_cast<const SeaPortSegmentPersistentState*>(segment.get())) {
      // Only the first conveyor is read, so the list must not be empty.
      add("port belts", port->Conveyors->front().MaxSpeed);
      for (const SeaPortShipState& ship : *port->Ships) add("ships", ship.speedLevel);
      for (const CraneState& crane : *port->Cranes) add("port cranes", crane.speedLevel);
      for (const SeaPortForkliftState& forklift : *port->Forklifts) add("forklifts", forklift.speedLevel);
    } else if (const auto* airport = dynamic_cast<const AirportSegmentState*>(segment.get())) {
      add("cars", airport->cargoDeliveryCarState->SpeedLevel + 1000 * airport->cargoDeliveryCarState->LengthLevel);
      for (const AirplaneState& airplane : *airport->Airplanes) add("airplanes", airplane.speedLevel);
      for (const LifterState& lifter : *airport->Lifters) add("lifters", lifter.SpeedLevel);
      for (const auto& transporter : *airport->Transporters) add("transporters", transporter.speedLevel);
    } else if (const auto* building = dynamic_cast<const BuildingPersistentState*>(segment.get())) {
      // A building at level 0 isn't counted as bought.
      if (building->level > 0) add(std::string(building->ClassName()), building->level);
    }
  }
  return bought;
}

// The maker's sheets may be broken for a day, or can't be reached.
TEST(Start, ShortSheetsTakeNothingAwayForGood) {
  const PlayerProfile hub = FullHub(SystemClock().Ticks());
  for (const size_t rows : {0, 1}) {
    SCOPED_TRACE(rows);
    Player player("short", [rows](const std::filesystem::path& data) {
      SaveFullHub(data, SystemClock().Ticks());
      Files(data).CreateFolder("RemoteConfiguration");
      const Assets assets("assets");
      for (const std::string& name : assets.List("Configuration/CSV", ".csv")) {
        // Only the sheets of the segments are cut short; no other sheet is put into the remote
        // folder.
        if (!name.starts_with("LocSegment_")) continue;
        const std::string sheet = *assets.Read("Configuration/CSV/" + name, ".csv");
        size_t end = 0;
        // Each pass moves end just behind the next line break. Zero rows thus keep the first four
        // lines of the sheet and one row keeps five. The sheet must have at least that many line
        // breaks.
        for (size_t row = 0; row < 4 + rows; ++row) end = sheet.find('\n', end) + 1;
        Files(data).Write("RemoteConfiguration/" + name, sheet.substr(0, end));
      }
    });
    ASSERT_TRUE(player.Arrive());
    EXPECT_EQ(player.All<TruckLoadingSlotView>().size(), 4u);  // one in each yard
    // The game plays on for a while with the short sheets and is then restarted, so a purchase
    // dropped in memory would also be missing from the save that is compared below.
    player.Wait(5);
    player.Restart();
    ASSERT_TRUE(player.Arrive());
    EXPECT_EQ(Bought(player.Get<IProfileModel>()->Profile()->playfieldSegmentStates),
              Bought(hub.playfieldSegmentStates));
  }
}

TEST(Start, AbsurdSheetsDoNotStopTheGame) {
  Player player("absurd", [](const std::filesystem::path& data) {
    SaveFullHub(data, SystemClock().Ticks());
    // Lengths and sizes of 10,000 would fill the scene if something were built for each unit of
    // them. The sprite limit below catches that, and the Draw call makes sure that such a scene
    // can also be painted.
    SaveColumns(data, {{"ControlsCameraSize", {1e4}},
                       {"AirplaneCargoSize", {1e4}, "LocSegment_Airport_Location3", "S1"},
                       {"CargoDeliveryCarLength", {1e4}, "LocSegment_Airport_Location3", "S1"}});
  });
  ASSERT_TRUE(player.Arrive());
  player.Wait(10);
  player.game->Draw();
  EXPECT_LT(player.All<Sprite>().size(), 10'000u);
}

// Returns the player's money after a second of play, and the names of all elements in the save.
std::pair<int64_t, std::multiset<std::string>> Possessions(Player& player) {
  EXPECT_TRUE(player.Arrive());
  player.Wait(1);
  const int64_t money = player.Money();
  player.Quit();
  // A save that is missing or can't be decoded becomes an empty text and yields no elements.
  std::istringstream text(FromBase64(Files(player.data).Read("Profile/PlayerProfile.zrs").value_or("")).value_or(""));
  std::multiset<std::string> elements;
  // Splitting at '<' makes each piece begin with a tag, and the text from '>' on is cut off.
  // "<A>5</A>" gives "A" and "/A", so the values play no part, only which elements exist and how
  // often.
  for (std::string element; std::getline(text, element, '<');) elements.insert(element.substr(0, element.find('>')));
  std::erase_if(elements, [](const std::string& element) { return element.ends_with("/"); });  // empty lists
  return {money, elements};
}

// Nothing of the old hub comes back, neither from the running game's memory nor with a later save.
TEST(Start, WhoResetsTheProgressIsANewPlayer) {
  std::pair<int64_t, std::multiset<std::string>> newcomers;
  {
    Player newcomer("newcomer");
    newcomers = Possessions(newcomer);
  }
  // Skills, a cargo level and an event playfield are added to the hub, so that the reset has to
  // clear these as well.
  Player veteran("veteran", [](const auto& data) {
    PlayerProfile hub = FullHub(SystemClock().Ticks());
    hub.researchStateCollection.SkillsLearned = {1, 2};
    hub.cargoStateCollection.Get(SegmentType::TruckLoadingArea, CargoType::Green).cargoLevel = 3;
    hub.eventPlayfieldSegmentStates.emplace().push_back(TruckLoadingAreaPersistentState::CreateFruitEventInitial());
    SaveProfile(data, hub);
  });
  ASSERT_TRUE(veteran.Arrive());
  veteran.LeaveGreetings();
  veteran.Wait(5);
  const int errors = LoggedErrorCount();
  veteran.Get<CreatePopupSignal>()->Dispatch(PopupParameters<PopupResetProgressMV>({}, 1));
  veteran.Wait(0.6);
  ASSERT_TRUE(veteran.Tap("PopupResetProgressMV/Question/Card/Window/Content/Answers/Accept"));
  // Accepting ends the game, so the new beginning is only seen after the restart.
  EXPECT_TRUE(veteran.game->HasEnded());

  veteran.Restart();
  const auto [money, elements] = Possessions(veteran);
  EXPECT_EQ(money, newcomers.first);
  std::vector<std::string> different;
  // The algorithm needs sorted ranges, which multisets are. It collects elements found on one side
  // only, or more often on one side. Comparing with an empty vector prints their names when the
  // test fails.
  std::ranges::set_symmetric_difference(elements, newcomers.second, std::back_inserter(different));
  EXPECT_EQ(different, std::vector<std::string>());
  EXPECT_EQ(LoggedErrorCount(), errors);
}

}  // namespace
