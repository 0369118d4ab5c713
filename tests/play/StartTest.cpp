#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "Player.h"
#include "base/Log.h"
#include "engine/Settings.h"
#include "runtime/ScreenSignals.h"

namespace {

TEST(Start, TheFirstStartAsksForConsentAndTheSecondDoesNot) {
  Player player("start");
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("GDPRPopup") != nullptr; }, 2));
  player.Wait(1);
  EXPECT_TRUE(player.See("LoadingScreenMV"));  // the sequence waits
  std::string opened;
  const Connection link =
      player.game->Shared().Get<LinkSelectedSignal>()->Add([&opened](const std::string& page) { opened = page; });
  player.TapAt(Player::PlaceOf(*player.See("GDPRPopup/Notice/Window/Content/Links")) - Vector2{50, 0});
  EXPECT_EQ(opened, player.game->Shared().Get<Settings>()->legalPage);
  ASSERT_TRUE(player.Tap("GDPRPopup/Notice/Window/Content/Toggle"));
  ASSERT_TRUE(player.Tap("GDPRPopup/Notice/Window/Content/Confirm"));
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.game->Shared().Get<Preferences>()->GetInt("GDPRConsentAccepted"), 1);

  player.Get<OpenRevokeGDPRPopupSignal>()->Dispatch();
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("PopupRevokeGDPRMV/Question/Card/Window/Content/Answers/Revoke"));
  EXPECT_EQ(player.game->Shared().Get<Preferences>()->GetInt("GDPRConsentAccepted"), 0);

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
  Game second(GameOptions{"assets", first.data, true, 7});
  for (int i = 0; i < 20; ++i) second.Frame(0.05);
  SceneObject* notice = second.GetScene().Root().At("InitializationContext/LoadingGUIView");
  ASSERT_TRUE(notice);
  ASSERT_TRUE(notice->Find<Canvas>());
  second.Quit();
  EXPECT_TRUE(second.HasEnded());
  first.Restart();
  EXPECT_TRUE(first.Arrive());
}

TEST(Start, AFolderThatTakesNoFilesKeepsNobodyFromPlaying) {
  Player player("nowhere", [](const std::filesystem::path& data) { std::ofstream(data) << "a file in its place"; });
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("LoadingNoticePopup") != nullptr; }, 2));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("LoadingNoticePopup/Notice/Window/Content/Confirm"));
  EXPECT_TRUE(player.Arrive());
}

TEST(Start, WithoutALoadingScreenTheGameDoesNotStart) {
  const std::filesystem::path data = TemporaryFolder("play-no-assets");
  EXPECT_THROW(Game(GameOptions{data, data, true, 7}), std::exception);
  std::filesystem::remove_all(data);
}

// Whenever the machine goes down while the game loads, the next start finds a usable folder.
TEST(Start, SurvivesBeingKilledWhileLoading) {
  Player player("killed");
  ASSERT_TRUE(player.Arrive());
  player.Quit();
  for (int frames : {1, 4, 6, 9, 25, 45, 70}) {
    const pid_t victim = fork();
    if (victim == 0) {
      player.Start();
      for (int i = 0; i < frames; ++i) player.Frame();
      _exit(0);
    }
    int status = 0;
    waitpid(victim, &status, 0);
    ASSERT_TRUE(WIFEXITED(status));
  }
  player.Start();
  EXPECT_TRUE(player.Arrive());
}

}  // namespace
