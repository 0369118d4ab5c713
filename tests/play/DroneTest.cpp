#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "economy/EconomySignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/trucks/drones/DroneViewManager.h"
#include "standins/PinnedColumns.h"

namespace {

// Saves one yard at location 1, whose crane loads five big trucks, and the money for a drone.
void SaveYardWithoutDrone(const std::filesystem::path& data) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 100'000}, Language::English, 1, CargoType::Green,
                                               "drone", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  profile.playfieldSegmentStates.clear();
  auto area = FullTruckArea(5);
  area->LocationIndex = 1;
  profile.playfieldSegmentStates.push_back(std::move(area));
  SaveProfile(data, profile);
  SaveColumns(data, firstYards);
}

class Pilot : public Player {
 public:
  Pilot() : Player("drone", SaveYardWithoutDrone) { Enter(); }
  void Enter() {
    ASSERT_TRUE(Arrive());
    Wait(1);
  }
  DroneModel* Drone() { return dynamic_cast<DroneModel*>(Get<IPlayfieldQuery>()->GetDrones(1).First()); }
  void TapPad() {
    const auto pads = All<DronesLandingPadView>();
    ASSERT_EQ(pads.size(), 1u);
    TapAt(At(pads[0]->Object().Position() + Vector3(0, 0.2f)));
    Wait(0.6);
    ASSERT_TRUE(See("DroneManagementScreenMV"));
  }
};

TEST(Drone, IsBoughtScansCratesAndIsBoostedByAVideo) {
  Pilot player;
  player.Photograph("DronePad");
  SceneObject* price = player.All<DronesLandingPadView>().at(0)->Object().At("Ghost/Price/Tag");
  EXPECT_EQ(price->Find<WorldText>()->text, "6,000");
  player.TapAt(player.At(*price));
  player.Wait(0.6);
  ExpectReadable(player, "DroneManagementScreenMV", "DronePurchase");
  const int64_t money = player.Money();
  ASSERT_TRUE(player.Tap("Purchase/Line/Buy"));
  ASSERT_TRUE(player.Drone());
  EXPECT_FALSE(price->IsActive());
  EXPECT_NEAR(double(money - player.Money()), 6000, 100);
  player.Wait(0.5);
  ExpectReadable(player, "DroneManagementScreenMV", "DroneUpgrade");
  ASSERT_TRUE(player.Tap("Upgrade/Speed/Lines/Head/Buy"));
  EXPECT_EQ(player.Drone()->Level(), 1);
  player.Press(Key::Escape);

  // Each scan's income appears where the drone is.
  std::vector<MoneyGainedSignalParameters> pay;
  const Connection scans = player.Get<IEconomySignals>()->MoneyGained.Add([&](const auto& gained) {
    if (gained.GainType == MoneyGainType::Building) pay.push_back(gained);
  });
  for (int i = 0; i < 12; ++i) {
    player.Photograph("DroneWork" + std::to_string(i));
    player.Wait(1);
  }
  player.Wait(60);
  EXPECT_GT(pay.size(), 8u);

  player.TapPad();
  ASSERT_TRUE(player.Tap("Upgrade/Boost/Lines/Video/Start"));
  ASSERT_TRUE(player.WaitUntil([&] { return player.Drone()->IsDroneBoosted(); }, 20));
  EXPECT_FALSE(player.See("DroneManagementScreenMV"));
  const size_t usual = pay.size();
  player.Wait(60);
  EXPECT_GT(pay.size() - usual, usual);
  player.TapPad();
  ExpectReadable(player, "DroneManagementScreenMV", "DroneBoosted");

  // The boost runs on while the phone sleeps, and while the game is closed.
  const double awake = player.Drone()->BoostTimeLeftInSeconds();
  player.step = 60;
  player.Frame();
  player.step = 0.05;
  const double left = player.Drone()->BoostTimeLeftInSeconds();
  EXPECT_NEAR(left, awake - 60, 1);
  const int64_t closed = player.game->clock.Ticks();
  player.Quit();
  player.Start();
  player.game->clock.SetTicks(closed + 100 * IClock::ticksPerSecond);
  player.Enter();
  ASSERT_TRUE(player.Drone());
  EXPECT_EQ(player.Drone()->Level(), 1);
  EXPECT_NEAR(player.Drone()->BoostTimeLeftInSeconds(), left - 100, 6);
}

}  // namespace
