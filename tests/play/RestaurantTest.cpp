#include "Boss.h"
#include "Buildings.h"
#include "FullHub.h"
#include "base/Log.h"
#include "economy/EconomySignals.h"
#include "segments/buildings/BuildingOverlays.h"
#include "segments/buildings/RestaurantBuildingSegment.h"

namespace {

// Saves the first location with all trucks except for the last lane, and the money for the next purchases.
void SaveLineBeforeItsLastLane(const std::filesystem::path& data) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1'000'000}, Language::English, 1, CargoType::Green,
                                               "restaurant", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  profile.playfieldSegmentStates.clear();
  for (const int lanes : {5, 4}) {
    auto area = FullTruckArea(lanes);
    area->LocationIndex = 1;
    profile.playfieldSegmentStates.push_back(std::move(area));
  }
  SaveProfile(data, profile);
}

// A player at the restaurant of the first location.
class Host : public Boss {
 public:
  Host() : Boss("restaurant", SaveLineBeforeItsLastLane) {}

  RestaurantBuildingSegment& Restaurant() { return TheBuilding<RestaurantBuildingSegment>(*this, 1); }
  BuildingState State() { return Restaurant().GetBuildingState(); }
  double SecondsLeft() { return Restaurant().GetConstructionProcess().TimeLeft().count(); }

  // Drags the line to the left until the restaurant stands in the middle.
  void GoThere() {
    for (int drags = 0; drags < 10 && Place().x > screen.x * 0.6f; ++drags) {
      Drag({screen.x * 0.8f, screen.y * 0.9f}, {screen.x * 0.5f, screen.y * 0.9f}, 20);
      Wait(0.5);
    }
  }
  void TapIt() {
    TapAt(Place());
    Wait(0.6);
  }

 private:
  Vector2 Place() {
    for (ISegmentViewMediator& view : Get<ILocationMediator>()->GetActiveSegments(SegmentType::RestaurantBuilding))
      return At(view.Position() + Vector3(view.WidthX() / 2, 1));
    throw std::logic_error("no view of the restaurant");
  }
};

TEST(Restaurant, OpensWithTheCompleteLineAndIsBuiltWhileThePlayerIsAway) {
  Host host;
  const int errors = LoggedErrorCount();
  ASSERT_TRUE(host.Arrive());
  host.GoThere();
  host.TapIt();
  EXPECT_EQ(host.State(), BuildingState::Locked);
  EXPECT_TRUE(host.See("BuildingRequesitesScreenMV/Building"));
  host.Photograph("Restaurant-Locked");
  host.Press(Key::Escape);
  EXPECT_EQ(host.All<BuildingOverlayLockedMV>().size(), 2u);  // the restaurant and the hotel
  ASSERT_TRUE(host.BuyLane());
  host.Wait(1);
  EXPECT_EQ(host.All<BuildingOverlayLockedMV>().size(), 1u);
  EXPECT_EQ(host.All<BuildingOverlayUnlockedMV>().size(), 1u);
  EXPECT_EQ(host.State(), BuildingState::Unlocked);

  host.GoThere();
  host.TapIt();
  host.Photograph("Restaurant-Unlocked");
  const int64_t money = host.Money();
  ASSERT_TRUE(host.Tap("Construction/Start/Line/Buy"));
  EXPECT_EQ(host.State(), BuildingState::ConstructionInProgress);
  EXPECT_LT(host.Money(), money);

  double left = host.SecondsLeft();
  EXPECT_NEAR(left, 120, 0.5);
  host.game->Frame(30);  // the window is minimised
  EXPECT_NEAR(left - host.SecondsLeft(), 30, 0.5);
  left = host.SecondsLeft();
  const int64_t closed = host.game->clock.Ticks();
  host.Quit();
  host.Start();
  host.game->clock.SetTicks(closed + 25 * IClock::ticksPerSecond);  // loading takes a few more seconds
  ASSERT_TRUE(host.Arrive());
  const double away = double(host.game->clock.Ticks() - closed) / IClock::ticksPerSecond;
  EXPECT_NEAR(away, 30, 3);
  EXPECT_NEAR(left - host.SecondsLeft(), away, 1);

  int64_t earned = 0;
  const auto listen = [&] {
    return host.Get<IEconomySignals>()->MoneyGained.Add([&](const MoneyGainedSignalParameters& gain) {
      if (gain.GainType == MoneyGainType::Building) earned += gain.BoostedGainAmount;
    });
  };
  Connection income = listen();
  ASSERT_TRUE(host.WaitUntil([&] { return host.Tap("PopupIdleCashMV/Card/Window/Content/Answers/Collect"); }, 3));
  host.Wait(1);
  host.GoThere();
  host.TapIt();
  host.Photograph("Restaurant-ConstructionInProgress");
  ASSERT_TRUE(host.Tap("Construction/Progress/Lines/Video/SpeedUp"));
  left = host.SecondsLeft();
  ASSERT_TRUE(host.WaitUntil([&] { return host.State() == BuildingState::Active; }, left - 10));
  EXPECT_EQ(earned, 0);
  EXPECT_TRUE(host.WaitUntil([&] { return earned > 0; }, 30));
  EXPECT_FALSE(host.See("BuildingConstructionScreenMV/Building"));
  host.Photograph("Restaurant-Active");

  host.Restart();
  ASSERT_TRUE(host.Arrive());
  EXPECT_EQ(host.State(), BuildingState::Active);
  EXPECT_EQ(host.Restaurant().BuildingLevel(), 1);
  income = listen();
  earned = 0;
  EXPECT_TRUE(host.WaitUntil([&] { return earned > 0; }, 30));
  EXPECT_EQ(LoggedErrorCount(), errors);
}

}  // namespace
