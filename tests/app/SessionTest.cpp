/*
 * Plays whole sessions to check how a game starts, runs, is interrupted, ends and begins anew.
 * Player drives the game: it starts or restarts it, plays frames of a chosen length and looks for
 * screens, while the tests provoke trouble through signals, listeners that throw or a game dropped
 * without quitting. What must survive is read from the money, the objects in the scene and the
 * log. A new start picks up what the earlier session of the same player saved.
 */
#include <thread>

#include "base/Log.h"
#include "economy/IEconomyController.h"
#include "engine/IAsyncOperationsResolver.h"
#include "engine/WorkQueue.h"
#include "play/FullHub.h"
#include "play/Player.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAppController.h"
#include "runtime/IUpdateController.h"
#include "runtime/SessionSignals.h"
#include "runtime/UpdateSignals.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/CraneViewBase.h"
#include "segments/trucks/TruckLoadingSlotView.h"
#include "segments/trucks/TruckSignals.h"

namespace {

TEST(Session, ReportsTheConsentPromptOnce) {
  std::string reported;
  // Keeps the part of a message from the event name on, so prefixes in the log don't matter.
  const LogHook before = SetLogHook([&reported](LogLevel, const std::string& text) {
    if (const size_t name = text.find("GDPR_"); name != std::string::npos) reported += text.substr(name) + " ";
  });
  {
    // The inner block destroys the player while the hook is still in place, so messages from the
    // end of the game are recorded too.
    Player player("consent");
    EXPECT_TRUE(player.Arrive());
    player.Restart();
    EXPECT_TRUE(player.Arrive());
  }
  // The hook refers to a local variable and must not outlive this test.
  SetLogHook(before);
  EXPECT_EQ(reported, "GDPR_ConsentWindow_Shown GDPR_ConsentWindow_Declined ");
}

TEST(Session, ReportsItsFirstExceptionOnly) {
  std::string reported;
  const LogHook before = SetLogHook([&reported](LogLevel level, const std::string& text) {
    if (level == LogLevel::Error) reported += text + " ";
  });
  {
    Player player("exceptions");
    EXPECT_TRUE(player.Arrive());
    // Both exceptions are logged the same way, with a frame after each. Only the first may appear
    // as an error.
    for (const char* text : {"one", "two"}) {
      LogException("Trouble", std::runtime_error(text));
      player.Frame();
    }
  }
  SetLogHook(before);
  EXPECT_NE(reported.find("Trouble: one"), reported.npos) << reported;
  EXPECT_EQ(reported.find("two"), reported.npos) << reported;
}

// The game plays through a short hitch. A long gap counts as an absence: it is paid, but hardly any of it is played.
TEST(Session, PlaysHitchesButNoAbsences) {
  Player player("gaps");
  ASSERT_TRUE(player.Arrive());
  std::string absences;
  const Connection heard = player.Get<ApplicationUnPausedSignal>()->Add(
      [&absences](int64_t seconds, IdleTimeSource) { absences += std::to_string(seconds) + " "; });
  // Gaps up to 3.75 seconds are played in full. From 4 seconds on, the gap is reported as an
  // absence in whole seconds and the game time moves by only 0.33.
  for (const auto& [gap, played] : {std::pair(0.05, 0.05), {3.75, 3.75}, {4.0, 0.33}, {3600.0, 0.33}}) {
    const double before = player.game->time.seconds;
    player.game->Frame(gap);
    EXPECT_NEAR(player.game->time.seconds - before, played, 1e-6) << gap;
  }
  EXPECT_EQ(absences, "4 3600 ");
}

TEST(Session, CallsBackWhoeverAskedForIt) {
  // With interval 0 the call comes in every frame once the delay is over, and with loops 0 it goes
  // on without end. In calls, each frame is an x if the callback ran and a dot if not.
  struct Case {
    float interval, delay;
    int loops;
    std::vector<double> frames;
    const char* calls;
  };
  // Due times count from the registration, not from the last call. In the second case the calls
  // are due at 0, 1 and 2 seconds. With frames of 0.25 seconds they come in frames 1, 4 and 8, so
  // the late first call doesn't push back the others.
  const Case cases[] = {
      {0, 0, 0, {0.25, 0.25, 0.25}, "xxx"},
      {1, 0, 0, {0.25, 0.25, 0.25, 0.25, 0.25, 0.25, 0.25, 0.25}, "x..x...x"},
      {1, 1, 0, {0.5, 0.5, 0.5, 0.5}, ".x.x"},
      {1, 1, 0, {3, 0.25, 0.25, 0.25}, "xxx."},  // at most one call a frame; missed calls follow in the next frames
      {0, 1, 1, {0.5, 0.5, 0.5}, ".x."},
      {0, 1, 0, {0.5, 0.5, 0.5}, ".xx"},
      {0.5, 0.5, 3, {0.5, 0.5, 0.5, 0.5, 0.5}, "xxx.."},
  };
  Player player("callbacks");
  ASSERT_TRUE(player.Arrive());
  for (const Case& asked : cases) {
    std::string calls;
    // The callback turns the dot of the current frame into an x. The dot has to be added before
    // the frame runs, or there would be no character to change.
    const Connection connection = player.Get<IUpdateController>()->Register([&calls](float) { calls.back() = 'x'; },
                                                                            asked.interval, asked.delay, asked.loops);
    for (double delta : asked.frames) {
      calls += '.';
      player.game->Frame(delta);
    }
    EXPECT_EQ(calls, asked.calls) << asked.interval << " " << asked.delay << " " << asked.loops;
    // A registration with a limited number of calls disconnects itself after the last one.
    EXPECT_EQ(bool(connection), asked.loops == 0);
  }
}

TEST(Session, AnyThreadMayAskForCalls) {
  Player player("threads");
  ASSERT_TRUE(player.Arrive());
  const auto updates = player.Get<IUpdateController>();
  int calls = 0;
  std::array<Connections, 4> asked;
  {
    std::vector<std::jthread> threads;
    // Each thread adds to its own Connections, so the test shares nothing but the update
    // controller. The jthreads join at the end of the block, and all registrations are complete
    // before the frame.
    for (Connections& own : asked)
      threads.emplace_back([&] {
        for (int i = 0; i < 2000; ++i) own += updates->Register([&calls](float) { ++calls; });
      });
  }
  player.Frame();
  // The counter is a plain int, which works because the callbacks run on the thread that plays the
  // frame and not on those that registered them.
  EXPECT_EQ(calls, 4 * 2000);
}

// The player may switch to another program, come back or quit at any moment of the start.
TEST(Session, NoMomentOfTheStartLosesProgress) {
  Player player("interrupted");
  ASSERT_TRUE(player.Arrive());
  const auto resources = player.Get<IResourceProxy>();
  player.Get<IEconomyController>()->AddMoney(98'765, resources->SoftCurrency());
  const int64_t money = player.Money();
  player.Quit();
  const int errors = LoggedErrorCount();
  // Tries 0 to 9 frames one by one, then 10, 13 and so on up to 58, which makes 27 starts.
  for (int frames = 0; frames < 60; frames += frames < 10 ? 1 : 3) {
    player.Start();
    for (int i = 0; i < frames; ++i) player.Frame();
    // First the focus is lost and the game paused, then both are undone.
    for (bool away : {true, false}) {
      player.game->OnFocusChanged(!away);
      player.game->OnPause(away);
    }
    player.Frame();
    player.Quit();
  }
  player.Start();
  ASSERT_TRUE(player.Arrive());
  // One check at the end is enough: each round starts from what the round before saved, so a loss
  // in any of them would still show. Earnings may have raised the amount.
  EXPECT_GE(player.Money(), money);
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST(Session, SavesWhateverElseFailsAtTheEnd) {
  Player player("failing");
  ASSERT_TRUE(player.Arrive());
  // The listener throws while the game is ending. Quit() has to get past it, write the profile and
  // let no exception out.
  const Connection failing =
      player.game->Shared().Get<IAppSignals>()->Settling.Add([] { throw std::runtime_error("thrown on purpose"); });
  player.game->Quit();
  EXPECT_TRUE(std::filesystem::exists(player.data / "Profile/PlayerProfile.zrs"));
}

// The yard is complete: it earns money, and the player has no need to buy anything.
TEST(Session, ACrashCostsAMinuteAtMost) {
  Player player("crashed", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 3, 5, 2); });
  ASSERT_TRUE(player.Arrive());
  player.Wait(100);
  const int64_t money = player.Money();
  // Without real earnings the comparison at the end would prove nothing.
  EXPECT_GT(money, 1000);
  // A little more than a minute, so at least one regular save falls between reading the money and
  // the crash. That save holds no less than this amount.
  player.Wait(62);
  player.game.reset();  // ends the game without a last save, like a crash
  player.Start();
  ASSERT_TRUE(player.Arrive());
  EXPECT_GE(player.Money(), money);
}

// Runs lastAct and then throws, both while its object is being destroyed.
struct FailsWhenItEnds final : Component {
  std::function<void()> lastAct;
  void Destroyed() override {
    lastAct();
    throw std::runtime_error("thrown on purpose");
  }
};
TEST(Session, TroubleAtTheEndIsNotCarriedIntoTheNextGame) {
  Player player("reloaded");
  ASSERT_TRUE(player.Arrive());
  bool heardLate = false;
  player.game->GetScene().Root().CreateChild("Trouble").Add<FailsWhenItEnds>().lastAct = [&] {
    // The job is queued while the old session is being taken down. The resolver is fetched right
    // here, not on the worker thread, so the job holds the one of the ending session. It answers
    // 50 ms later, and that answer must not reach the next game.
    player.Get<WorkQueue>()->Add([&heardLate, mainThread = player.Get<IAsyncOperationsResolver>()] {
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
      mainThread->Resolve([&heardLate] { heardLate = true; });
    });
  };
  player.game->Reload();
  EXPECT_TRUE(player.Arrive());
  EXPECT_FALSE(heardLate);
}

TEST(Session, BeginsAnewWhereItWas) {
  Player player("reload");
  ASSERT_TRUE(player.Arrive());
  player.Get<IEconomyController>()->AddMoney(7, player.Get<IResourceProxy>()->SoftCurrency());
  EXPECT_TRUE(player.game->Shared().Get<Audio>()->IsMusicPlaying());
  // The signal only requests the new beginning; the next frame carries it out.
  player.Get<ReloadGameSignal>()->Dispatch();
  player.Frame();
  EXPECT_TRUE(player.See("LoadingScreenMV"));
  EXPECT_FALSE(player.game->Shared().Get<Audio>()->IsMusicPlaying());
  ASSERT_TRUE(player.Arrive());
  // The 40 a new player starts with and the 7 added above.
  EXPECT_EQ(player.Money(), 47);
  player.game->Save();
  // Play time can't exceed the time that really passed. Counting the part before the new beginning
  // twice could push it above.
  EXPECT_LT(player.Get<IProfileModel>()->Profile()->totalPlayTimeMinutes, player.game->time.realSeconds / 60);
}

TEST(Session, AfterTheEndNothingBeginsAnew) {
  Player player("ended");
  ASSERT_TRUE(player.Arrive());
  player.Get<ReloadGameSignal>()->Dispatch();
  // Both requests are open when the frame begins, and quitting has to win.
  player.Get<IAppController>()->Quit();
  player.Frame();
  EXPECT_TRUE(player.game->HasEnded());
  EXPECT_FALSE(player.See("LoadingScreenMV"));
}

// The main loop saves after any exception, also after this one.
TEST(Session, CanEndAfterItFailedToBeginAnew) {
  bool fails = false;
  // This function is called again when the game begins anew. The flag makes it throw then, but not
  // at the first start.
  Player player("broken reload", {}, [&fails](Context&) {
    if (fails) throw std::runtime_error("!");
  });
  ASSERT_TRUE(player.Arrive());
  player.Get<ReloadGameSignal>()->Dispatch();
  fails = true;
  EXPECT_THROW(player.Frame(), std::runtime_error);
  player.game->Quit();
  EXPECT_TRUE(player.game->HasEnded());
}

// A session that fails to start saves nothing. The save stays on the disk, and the player can try again.
TEST(Session, ThatFailsToStartSavesNothingAndStartsAgain) {
  Player player("failed");
  ASSERT_TRUE(player.Arrive());
  ASSERT_EQ(player.All<TruckLoadingSlotView>().size(), 1u);
  player.Restart();
  const Connection fault = player.Get<GenericPlayfieldInitializedSignal>()->Add([] { throw std::runtime_error("!"); });
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("LoadingNoticePopup") != nullptr; }, 10));
  // The player leaves and returns while the notice is open and the session is only half set up.
  player.game->OnFocusChanged(false);
  player.game->OnPause(true);
  player.game->OnPause(false);
  player.Wait(1);
  // The listener that throws belongs to a signal of the failed session, so the next start succeeds
  // although fault is still in scope.
  ASSERT_TRUE(player.Tap("LoadingNoticePopup/Notice/Window/Content/Confirm"));
  ASSERT_TRUE(player.Arrive());
  // A second slot would be a remnant of the failed start.
  EXPECT_EQ(player.All<TruckLoadingSlotView>().size(), 1u);
  EXPECT_EQ(player.Money(), 40);
}

// The world is built again while screens are open and actions are under way.
TEST(Session, NewProfilesAndOtherLocationsLeaveNothingBehind) {
  struct Case {
    const char* screen;
    std::function<void(Player&)> open;
  };
  const Case cases[] = {
      {"TruckUpgradeScreenMV",
       [](Player& player) {
         // A slot may have no truck, so the first one that has a model is used.
         for (auto* slot : player.All<TruckLoadingSlotView>())
           if (TruckModel* truck = slot->Slot().Model())
             return player.Get<OpenTruckMenuSignal>()->Dispatch(*truck, *slot);
       }},
      {"CraneUpgradeScreenMV", [](Player& player) { player.All<CraneViewBase>().front()->Interact(); }},
      {"ConveyorScreenMV", [](Player& player) { player.All<ConveyorView>().front()->Interact(); }},
      {"LaneShopScreenMV", [](Player& player) { player.Tap("LanePurchaseButtonOverlayMV/Lane/Buy"); }},
  };
  Player player("renewed", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 3, 3); });
  for (const Case& tested : cases) {
    SCOPED_TRACE(tested.screen);
    player.BeginAnew();
    ASSERT_TRUE(player.Arrive());
    player.Wait(8);
    // Counted after the start, so only errors from the switching and the reset matter.
    const int errors = LoggedErrorCount();
    // Each round ends at location 3, where the screen is opened again in the next one. The last
    // round switches to the location the player is already in.
    for (int location : {1, 2, 3}) {
      tested.open(player);
      player.Wait(0.5);
      EXPECT_TRUE(player.See(tested.screen));
      player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Generic, location);
      player.Wait(1);
      player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Generic, 3);
      player.Wait(1);
    }
    player.Get<IProfileController>()->Reset();
    player.Wait(10);
    player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Generic, 1);
    player.Wait(10);
    // A single slot is what a new profile has, so nothing of the full yard is left.
    EXPECT_EQ(player.All<TruckLoadingSlotView>().size(), 1u);
    EXPECT_EQ(LoggedErrorCount(), errors);
  }
}

}  // namespace
