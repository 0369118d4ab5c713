/*
 * Tests the way from the start of the game to play: the version check, signing in, loading the
 * progress and reading the configuration. The first test runs a single command in a bare context.
 * The others use a Player, which runs a game on its own data folder; they prepare or damage files
 * there, restart, and check with Arrive that play is reached. Where loading stops, they confirm
 * the notice to go on.
 */
#include <fstream>

#include "TemporaryFolder.h"
#include "analytics/AnalyticsComposite.h"
#include "app/loading/LoadingCommands.h"
#include "app/loading/LoadingViews.h"
#include "base/Log.h"
#include "play/Player.h"
#include "profile/IAuthenticationController.h"
#include "profile/IProfileModel.h"
#include "standins/Analytics.h"
#include "standins/Cloud.h"
#include "standins/Controls.h"
#include "standins/PinnedColumns.h"

namespace {

TEST(Loading, OnlyAVersionThatIsTooOldMustBeUpdated) {
  const std::filesystem::path folder = TemporaryFolder("versions");
  Files files(folder);
  Device device(files);
  StandInControls controls;
  Context context;
  context.Bind<Device>().ToValue(device);
  context.Bind<IControlConfiguration>().ToValue(controls);
  StandInConsent consent;
  context.Bind<IGdprService>().ToValue(consent);
  context.AddConfig<AnalyticsCompositeConfig>();
  int started = 0, refused = 0;
  Connections outcomes;
  outcomes += context.Get<LoadingSequenceCompletedSignal>()->Add([&] { ++started; });
  outcomes += context.Get<ShowForceUpdatePopupSignal>()->Add([&] { ++refused; });

  struct Case {
    const char* version;
    std::array<float, 3> minimum;
    bool starts;
  };
  // An empty minimum leaves the controls unset, and then 1.0.0 starts but 0.9.9 does not. Parts
  // are compared as numbers: 1.10.0 is newer than 1.9.9, although it sorts before it as text. A
  // version that isn't three plain numbers, such as 1.0 or 1.0.0-beta, starts even against 9.0.0.
  const Case cases[] = {
      {"1.0.0", {}, true},         {"0.9.9", {}, false},        {"1.9.9", {2, 0, 0}, false},
      {"2.0.0", {2, 0, 0}, true},  {"1.4.9", {1, 5, 0}, false}, {"1.5.0", {1, 5, 0}, true},
      {"1.10.0", {1, 9, 9}, true}, {"1.0", {9, 0, 0}, true},    {"1.0.0-beta", {9, 0, 0}, true},
  };
  for (const Case& tested : cases) {
    started = refused = 0;
    device.version = tested.version;
    controls.values.clear();
    // Relies on the major, minor and patch controls following one another in ControlTypes. A major
    // number of 0 sets none of them.
    for (size_t i = 0; tested.minimum[0] > 0 && i < 3; ++i)
      controls.values[ControlTypes(size_t(ControlTypes::MinimumVersionNumberMajor) + i)] = tested.minimum[i];
    context.Make<VerifyMinimumVersionCommand>()->Execute();
    EXPECT_EQ(started, tested.starts) << tested.version;
    EXPECT_EQ(refused, !tested.starts) << tested.version;
  }
  std::filesystem::remove_all(folder);
}

TEST(Loading, SignsInWhoKeepsTheProgressInTheCloud) {
  std::string reported;
  // Collects the sign-in steps from the log, in order. The prefix has 15 characters, so only the
  // rest of the text is kept.
  const LogHook before = SetLogHook([&reported](LogLevel, const std::string& text) {
    if (const size_t name = text.find("Authentication_"); name != std::string::npos)
      reported += text.substr(name + 15) + " ";
  });
  {
    Player player("sign-in");
    EXPECT_TRUE(player.Arrive());
    player.BeginAnew();
    SaveColumns(player.data, {{"AuthenticationGoogleEnabled", {1}}});
    for (int start = 0; start < 3; ++start) {
      EXPECT_TRUE(player.Arrive());
      // Only the second round leaves a profile that is connected, so the third start is the one
      // that tries to sign in. It accounts for the end of the expected text, from Start onwards.
      player.Get<IProfileModel>()->Profile()->googlePlayConnected = start == 1;
      player.Restart();
    }
  }
  // The player is gone by now, and the hook must not outlive `reported`, which it writes to.
  SetLogHook(before);
  EXPECT_EQ(reported,
            "Disabled Skipped_No_Progress Cancelled Start Google_Play_Start Google_Play_Cancelled Cancelled ");
}

TEST(Loading, GoesOnWhateverTheCloudAnswers) {
  StandInCloud cloud;
  Player player(
      "cloud",
      [](const auto& data) {
        SaveColumns(data, {{"AuthenticationGoogleEnabled", {1}}});
      },
      [&cloud](Context& shared) { shared.Bind<IGameServices>().ToValue(cloud); });
  ASSERT_TRUE(player.Arrive());
  // Marks the progress as kept in the cloud, so that the following starts sign in.
  player.Get<IProfileModel>()->Profile()->googlePlayConnected = true;
  cloud.fate = StandInCloud::Fate::Refused;
  player.Restart();
  EXPECT_TRUE(player.Arrive());
  cloud.fate = StandInCloud::Fate::Done;
  // Answers are now held back in `waiting` until AnswerAll. The game must not begin to play
  // meanwhile, and must go on once they come.
  cloud.isLate = true;
  player.Restart();
  ASSERT_TRUE(player.WaitUntil([&] { return !cloud.waiting.empty(); }, 5));
  player.Wait(10);
  EXPECT_FALSE(player.IsPlaying());
  cloud.AnswerAll();
  EXPECT_TRUE(player.Arrive());
  EXPECT_TRUE(player.Get<IAuthenticationController>()->IsAuthenticated());
}

TEST(Loading, WaitsForProgressThatIsOutOfReach) {
  Player player("out-of-reach");
  ASSERT_TRUE(player.Arrive());
  // The game is closed before its folder is moved, so it can't write to the profile in between.
  player.Quit();
  std::filesystem::rename(player.data / "Profile", player.data / "Away");
  std::filesystem::create_directory_symlink("Profile", player.data / "Profile");  // a link to itself can't be read
  player.Start();
  const auto fails = [&] { return player.See("LoadingNoticePopup") != nullptr; };
  ASSERT_TRUE(player.WaitUntil(fails, 5));
  std::filesystem::remove(player.data / "Profile");
  std::filesystem::rename(player.data / "Away", player.data / "Profile");
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("LoadingNoticePopup/Notice/Window/Content/Confirm"));
  ASSERT_TRUE(player.Arrive());
  // One session from before and one after the notice. The failed attempt doesn't count, and a
  // fresh profile in place of the old one would not have 2.
  EXPECT_EQ(player.Get<IProfileModel>()->Profile()->loginSessions, 2);
}

TEST(Loading, ThatFailsSaysSoAndCanBeTriedAgain) {
  // A folder named Lock is in the way when the game starts. Once it is removed, confirming the
  // notice is enough to load again.
  Player player("unusable", [](const std::filesystem::path& data) { Files(data).CreateFolder("Lock"); });
  const auto fails = [&] { return player.See("LoadingNoticePopup") != nullptr; };
  ASSERT_TRUE(player.WaitUntil(fails, 5));
  std::filesystem::remove(player.data / "Lock");
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("LoadingNoticePopup/Notice/Window/Content/Confirm"));
  EXPECT_TRUE(player.Arrive());
}

TEST(Loading, TellsWhatCouldNotBeReadAndGoesOn) {
  // The test works on a copy of the assets, since it overwrites a sheet that other tests read too.
  const std::filesystem::path assets = TemporaryFolder("broken-assets");
  const std::filesystem::path shipped = "assets";
  const auto sheet = "Configuration/CSV/Economy.csv";
  std::filesystem::copy(shipped, assets, std::filesystem::copy_options::recursive);
  // Replaces the sheet with a header of two columns and a row that has just one value.
  std::ofstream(assets / sheet) << "A,B\n1";
  Player player("broken", [](const std::filesystem::path& data) {
    Files(data).CreateFolder("Profile");
    Files(data).Write("Profile/PlayerProfile.zrs", "no profile");
  });
  player.Quit();
  // The player's first game is replaced by one that reads the damaged copy but keeps the same data
  // folder.
  player.game = std::make_unique<Game>(GameOptions{assets, player.data, true, 7});
  player.game->input.screen = player.screen;
  player.game->Shared().Get<Preferences>()->SetInt("GDPRConsentPrompted", 1);

  // Both notices have the same path, so the title has to be checked first to know which one is
  // being confirmed.
  const auto confirm = [&player](const std::string& title) {
    const auto isTold = [&] {
      const auto notices = player.All<LoadingNoticePopup>();
      return !notices.empty() && notices[0]->TitleKey.Get() == title;
    };
    if (!player.WaitUntil(isTold, 5)) return false;
    player.Wait(0.5);
    return player.Tap("LoadingNoticePopup/Notice/Window/Content/Confirm");
  };
  EXPECT_TRUE(confirm("LoadingFailed_Title"));
  // The sheet is back in time: the next attempt reads it in a later frame.
  std::filesystem::copy_file(shipped / sheet, assets / sheet, std::filesystem::copy_options::overwrite_existing);
  // The unreadable profile is reported in the attempt after the sheet's failure, and it doesn't
  // keep the game from starting.
  EXPECT_TRUE(confirm("SaveSetAside_Title"));
  EXPECT_TRUE(player.Arrive());
  std::filesystem::remove_all(assets);
}

}  // namespace
