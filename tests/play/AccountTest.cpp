#include "Contracts.h"
#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "profile/IProfileController.h"

namespace {

class Owner : public Player {
 public:
  explicit Owner(const std::string& name)
      : Player(name, [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); }) {
    EXPECT_TRUE(Arrive());
    LeaveGreetings();
  }
  void OpenFromSettings(const std::string& link) {
    ASSERT_TRUE(Tap("Settings/Button"));
    Wait(0.5);
    ASSERT_TRUE(Tap("SettingsScreenMV/Card/Window/Content/Columns/Links/" + link));
    Wait(0.5);
    EXPECT_FALSE(See("SettingsScreenMV"));
  }
};

TEST(Name, IsChangedInTheSettingsAndInTheTableOfRanks) {
  Owner player("name");
  const std::string popup = "PopupChangeNameMV/Card/Window/Content/";
  player.OpenFromSettings("ChangeName");
  ASSERT_TRUE(player.Tap(popup + "Name"));
  player.Type("Anna");  // in place of the name that was suggested
  ASSERT_TRUE(player.Tap(popup + "Save"));
  player.Wait(0.5);
  EXPECT_FALSE(player.See("PopupChangeNameMV"));
  EXPECT_EQ(player.Get<IProfileController>()->PlayerName(), "Anna");

  HaveChallenge(player);
  player.Get<OpenContractChallengeMenuSignal>()->Dispatch(ContractChallengeMenuType::LeaderBoard);
  player.Wait(0.6);
  ExpectReadable(player, "ContractChallengeMenuMV", "ChallengeWithName");
  ASSERT_TRUE(player.Tap("Line/ChangeName"));
  player.Wait(0.5);
  EXPECT_FALSE(player.See("Entry/Rewards/RewardLine")) << "the button lies on another one";
  ASSERT_TRUE(player.Tap(popup + "Name"));
  player.Type(" the Great");
  player.Press(Key::Enter);
  player.Wait(0.5);
  const SceneObject* shown = player.See("Line/Player");
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->Get<Text>()->text, "Anna the Great");

  ASSERT_TRUE(player.Tap("Line/ChangeName"));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap(popup + "Name"));
  player.Type("Nobody");
  ASSERT_TRUE(player.Tap("PopupChangeNameMV/Card/Window/Head/Close"));
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.Get<IProfileController>()->PlayerName(), "Anna the Great");
}

}  // namespace
