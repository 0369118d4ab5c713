/*
 * Plays the game through its building windows and checks what a player can see, tap and buy there.
 * Most tests start from the save that SaveTown writes before the game starts, with a restaurant, a
 * hotel and a bank in each of two locations, and they rely on the states and levels chosen there.
 * Windows are opened by dispatching the game's own signals, taps go through the screen, and
 * results are read from the building, the stock of resources or the visible objects. Some tests
 * change player.step, the length of a frame, to control how close together inputs fall.
 */
#include "Buildings.h"
#include "FullHub.h"
#include "Readable.h"
#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IEconomyController.h"
#include "gui/FloatingMessages.h"
#include "playfield/IHotelSegment.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/camera/ICameraController.h"
#include "profile/IProfileModel.h"
#include "profile/ProfileSignals.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ScreenSignals.h"
#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/ConstructionProcess.h"
#include "segments/buildings/RestaurantBuildingSegment.h"
#include "standins/PinnedColumns.h"

namespace {

using State = BuildingState;

// Saves a town with buildings in all states.
void SaveTown(const std::filesystem::path& data) {
  // The last argument is the time of saving. With the current time, no long absence finishes the
  // half-done work before a test begins.
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1'000'000}, Language::English, 1, CargoType::Green,
                                               "town", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  SaveBuilding<RestaurantBuildingSegmentPersistentState>(profile, 1, State::Unlocked);
  SaveBuilding<HotelSegmentPersistentState>(profile, 1, State::ConstructionInProgress, 0, SegmentType::TrainStation);
  SaveBuilding<BankSegmentPersistentState>(profile, 1, State::Active, 3);
  // The ticket test counts on this level: finishing the upgrade must lead from 4 to 5.
  SaveBuilding<RestaurantBuildingSegmentPersistentState>(profile, 2, State::UpgradeInProgress, 4);
  // Level 10 is the top for a hotel here, so its window is shown with nothing left to buy.
  SaveBuilding<HotelSegmentPersistentState>(profile, 2, State::Active, 10, SegmentType::TrainStation);
  SaveBuilding<BankSegmentPersistentState>(profile, 2, State::UpgradeInProgress, 4);
  SaveProfile(data, profile);
}

// Only the signal is named by the caller. The other types are deduced and forwarded, so a building
// passed as a reference reaches the signal as the same object. The wait gives the window half a
// second to appear before anything looks for it.
template <class S, class... Arguments>
void Open(Player& player, Arguments&&... arguments) {
  player.Get<S>()->Dispatch(std::forward<Arguments>(arguments)...);
  player.Wait(0.5);
}

TEST(BuildingScreens, CanBeReadInEveryState) {
  Player player("town", SaveTown);
  ASSERT_TRUE(player.Arrive());
  Open<OpenBuildingConstructionScreenSignal>(player, TheBuilding<IHotelSegment>(player, 1));
  ExpectReadable(player, "BuildingConstructionScreenMV", "ConstructionInProgress");
  Open<OpenRestaurantWindowSignal>(player, TheBuilding<RestaurantBuildingSegment>(player, 2));
  ExpectReadable(player, "RestaurantUpgradeScreenMV", "RestaurantInProgress");
  Open<OpenBankWindowSignal>(player, TheBuilding<BankBuildingSegment>(player, 2));
  ExpectReadable(player, "BankUpgradeScreenMV", "BankInProgress");
  Open<OpenHotelWindowSignal>(player, TheBuilding<IHotelSegment>(player, 2));
  ExpectReadable(player, "HotelUpgradeScreenMV", "HotelAtTheTop");
  // This window shows the banks of all locations, so its signal takes no building.
  Open<OpenWorldMapBankWindowSignal>(player);
  ExpectReadable(player, "WorldMapBankUpgradeScreenMV", "Banks");
}

// The first tap starts the construction, after which the window offers a video to speed it up. The
// second tap comes before the player can have seen that offer, so it must not accept it.
TEST(BuildingScreens, SecondTapOfADoubleTapWatchesNoVideo) {
  Player player("town", SaveTown);
  ASSERT_TRUE(player.Arrive());
  const auto& restaurant = TheBuilding<RestaurantBuildingSegment>(player, 1);
  Open<OpenBuildingConstructionScreenSignal>(player, TheBuilding<RestaurantBuildingSegment>(player, 1));
  // The place is measured once, before the first tap, because the button may be gone when the
  // second one lands.
  const Vector2 start = Player::PlaceOf(*player.See("Construction/Start/Line/Buy"));
  // Short frames keep both taps within a fraction of a second, as in a real double tap.
  player.step = 0.02;
  player.TapAt(start);
  player.TapAt(start);
  player.Wait(0.5);
  EXPECT_EQ(restaurant.GetBuildingState(), State::ConstructionInProgress);
  EXPECT_FALSE(player.See("PopupAdPlaceholderMV"));

  // Construction takes two more minutes, and each video saves one. Then the building is done and its screen closes.
  for (int i = 0; i < 2; ++i) {
    ASSERT_TRUE(player.Tap("Construction/Progress/Lines/Video/SpeedUp"));
    ASSERT_TRUE(player.WaitUntil([&] { return player.See("PopupAdPlaceholderMV") != nullptr; }, 1));
    // The video must first appear and then end by itself. Without the check above, this wait would
    // succeed at once when no video had started.
    ASSERT_TRUE(player.WaitUntil([&] { return !player.See("PopupAdPlaceholderMV"); }, 60));
    player.Wait(2.5);
  }
  EXPECT_EQ(restaurant.GetBuildingState(), State::Active);
  EXPECT_FALSE(player.See("BuildingConstructionScreenMV"));
}

// The message comes when no window hides it, and on the screen, wherever the building is.
TEST(BuildingScreens, FinishedWorkIsAnnounced) {
  Player player("town", SaveTown);
  ASSERT_TRUE(player.Arrive());
  auto& restaurant = TheBuilding<RestaurantBuildingSegment>(player, 1);
  // Searches anew on each call, because messages come and go. Returns null while no message with
  // exactly this text exists.
  const auto message = [&]() -> const LayoutRect* {
    for (const FloatingMessageInstance* each : player.All<FloatingMessageInstance>())
      if (each->Object().Find<Text>()->text == "The builders are done!") return LayoutRect::Find(each->Object());
    return nullptr;
  };
  // The order matters, as both rounds use the same restaurant: the first builds it from Unlocked
  // to Active, and only then can the second upgrade it.
  for (const bool isInSight : {false, true}) {
    if (isInSight) player.Get<ICameraController>()->ShowSegment(SegmentType::RestaurantBuilding, 1);
    player.Wait(2);
    // The settings serve as the window that hides the message while the work ends.
    Open<OpenSettingsScreenSignal>(player);
    if (isInSight)
      restaurant.TryUpgrade([](bool) {});
    else
      restaurant.StartConstruction([](bool) {});
    // Only one of the two processes is running in each round, so both are hurried and the state
    // tells when to stop. The frame lets the game act on the shorter time.
    while (restaurant.GetBuildingState() != State::Active) {
      restaurant.SpeedUpConstruction();
      restaurant.SpeedUpUpgrade();
      player.Frame();
    }
    // Three seconds with the window open show that the message is held back and not just slow.
    player.Wait(3);
    EXPECT_FALSE(message());
    player.Press(Key::Escape);
    ASSERT_TRUE(player.WaitUntil([&] { return message() != nullptr; }, 1));
    player.Wait(0.5);
    player.Photograph(isInSight ? "BuildingUpgraded" : "BuildingBuilt");
    // Only the horizontal bounds are checked, since a building further along the line would put
    // its message past the left or right edge.
    const Rectangle area = message()->ScreenArea();
    EXPECT_GE(area.x, 0);
    EXPECT_LE(area.Right(), player.screen.x);
  }

  // Work that ended while the game was closed is announced when the loading screen and the greetings have gone. Long
  // frames at the start don't change that.
  restaurant.TryUpgrade([](bool) {});
  ASSERT_EQ(restaurant.GetBuildingState(), State::UpgradeInProgress);
  player.Quit();
  player.Start();
  // The new game gets a clock that is one day ahead, 86400 seconds, so the upgrade ends while
  // nobody plays.
  player.game->clock.SetTicks(player.game->clock.Ticks() + 86400 * IClock::ticksPerSecond);
  player.step = 0.6;
  // Stops at whichever comes first, a message or a greeting window in the running game. A message
  // that comes too early thus ends the wait and fails the check below.
  ASSERT_TRUE(player.WaitUntil([&] { return message() || (player.IsPlaying() && player.HasWindow()); }, 60));
  player.step = 0.05;
  EXPECT_FALSE(message());
  player.CloseWindows();
  ASSERT_TRUE(player.WaitUntil([&] { return message() != nullptr; }, 1));
  player.Wait(0.5);
  player.Photograph("BuiltMeanwhile");
}

// The last plot's price must not be covered by the buttons at the side of the screen.
TEST(BuildingScreens, TheLastPlotOfTheLineCanBeBought) {
  const auto saveHub = [](const std::filesystem::path& data) {
    PlayerProfile profile = FullHub(SystemClock().Ticks(), 1);
    for (const auto& segment : profile.playfieldSegmentStates)
      if (auto* hotel = dynamic_cast<HotelSegmentPersistentState*>(segment.get())) {
        // Turns the hotels of the full hub back into plots for sale, so that a price sign stands
        // at the end of the line.
        hotel->buildingState = State::Unlocked;
        hotel->level = 0;
      }
    SaveProfile(data, profile);
  };
  // The shapes are 16:9, 4:3 and 20:9. The buttons at the side cover a different part of the line
  // on each.
  for (const Vector2 screen : {Vector2{1280, 720}, Vector2{1024, 768}, Vector2{1600, 720}}) {
    Player player("plot", saveHub);
    // The size is set before arriving, so that the screens are laid out for it from the start.
    player.game->input.screen = screen;
    ASSERT_TRUE(player.Arrive());
    ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Navigation") != nullptr; }, 5));
    // Forgets the marks about the bundle, so that its button is shown at the side. Without that
    // button the test would prove little, hence the check that it is there.
    std::erase_if(player.Get<IProfileModel>()->Profile()->metricStates,
                  [](const MetricState& mark) { return mark.Name.starts_with("tollbrook.special.bundle"); });
    player.Wait(1);
    EXPECT_TRUE(player.See("SpecialOffers/Bundle"));
    // Each drag covers 40% of the width, 512 of 1280, so thirty of them reach the end of the line
    // from anywhere.
    for (int i = 0; i < 30; ++i) player.Drag({screen.x * 0.7f, 20}, {screen.x * 0.3f, 20});
    player.Wait(1);
    player.Photograph("LastPlot" + std::to_string(int(screen.x)));
    const auto& signs = player.See("BuildingOverlayManagerMV")->Children();
    // Inactive signs stay among the children, so the name alone is not enough.
    const auto sign = std::find_if(signs.begin(), signs.end(),
                                   [](const auto& each) { return each->name == "Price" && each->IsActive(); });
    ASSERT_NE(sign, signs.end());
    player.TapAt(Player::PlaceOf(**sign));
    player.Wait(0.5);
    EXPECT_TRUE(player.See("BuildingConstructionScreenMV")) << screen.x;
  }
}

// The first tap spends one ticket. If that finishes the work, the price of the next level appears under the finger.
TEST(BuildingScreens, HurriedTapsOnATicketBuyNothingElse) {
  Player player("town", SaveTown);
  ASSERT_TRUE(player.Arrive());
  player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Generic, 2);
  // With plenty of money a stray tap could really buy the next level. A poor player would pass
  // this test for the wrong reason.
  player.Get<IEconomyController>()->AddMoney(1'000'000'000, player.Get<IResourceProxy>()->SoftCurrency());
  player.Get<BookItemSignal>()->Dispatch(player.Get<IDefinitionManager>()->GetDefinition("Resource.SkipAds"), 5, {});
  auto& restaurant = TheBuilding<RestaurantBuildingSegment>(player, 2);
  ConstructionProcess& work = restaurant.GetUpgradeProcess();
  Open<OpenRestaurantWindowSignal>(player, restaurant);
  // The area is kept, because the later taps must hit the same place after the button has been
  // replaced.
  const Rectangle button = LayoutRect::Find(*player.See("Upgrade/Panel/Progress/Lines/Video/SpeedUp"))->ScreenArea();
  player.step = 0.02;
  for (int tap = 0; tap < 3; ++tap) player.TapAt(button.Center());
  // Three quick taps spend one ticket of five, which leaves four.
  EXPECT_EQ(player.Get<ISkipAdsProxy>()->GetSkipAdsStockAmount(), 4);
  player.Wait(2.5);
  ASSERT_EQ(restaurant.GetBuildingState(), State::UpgradeInProgress);

  // Leaves 20 of the units that TimeLeft counts, little enough for the next ticket to finish the
  // work. With 120 left it would advance by 100.
  work.AdvanceTime(float(work.TimeLeft().count() - 20));
  player.Frame();
  for (int tap = 0; tap < 3; ++tap) player.TapAt({button.Center().x, button.Top() - 10});
  player.step = 0.05;
  player.Wait(0.5);
  EXPECT_EQ(restaurant.BuildingLevel(), 5);
  // Active, and not in progress again, shows that the remaining taps bought nothing.
  EXPECT_EQ(restaurant.GetBuildingState(), State::Active);
  // A deliberate tap after the pause still buys, so the protection doesn't last and the money was
  // sufficient all the time.
  ASSERT_TRUE(player.Tap("Upgrade/Panel/Start/Line/Buy"));
  EXPECT_EQ(restaurant.GetBuildingState(), State::UpgradeInProgress);
}

// A price in gems is never grey: a tap on it leads to the missing ones.
TEST(BuildingScreens, ABanksPriceLeadsToTheMissingGems) {
  Player player("town", SaveTown);
  ASSERT_TRUE(player.Arrive());
  Open<OpenBankWindowSignal>(player, TheBuilding<BankBuildingSegment>(player, 1));
  const std::string buy = "Upgrade/Panel/Start/Line/Buy";
  const Button& price = *player.See(buy)->Get<Button>();
  EXPECT_TRUE(price.enabled && price.picture == "Buttons/Green");
  player.Photograph("BankWithoutGems");
  ASSERT_TRUE(player.Tap(buy));
  EXPECT_TRUE(player.WaitUntil([&] { return player.See("PopupDeficiencyOfferMV") != nullptr; }, 1));
}

// Confirming an upgrade costs nothing when the vault is gone meanwhile.
TEST(BuildingScreens, NoGemsAreSpentForAVaultThatHasGone) {
  Player player("town", SaveTown);
  ASSERT_TRUE(player.Arrive());
  const auto resources = player.Get<IResourceProxy>();
  // Enough gems make the tap below lead to the question whether to spend them, and not to the
  // offer for missing ones.
  player.Get<IEconomyController>()->AddMoney(100'000, resources->HardCurrency());
  // Counted after the gift and before the purchase, so that any gem spent later shows.
  const int64_t gems = resources->GetStockAmount(resources->HardCurrency());
  Open<OpenBankWindowSignal>(player, TheBuilding<BankBuildingSegment>(player, 1));
  ASSERT_TRUE(player.Tap("Upgrade/Panel/Start/Line/Buy"));
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("PopupUseResourceNonOfferMV") != nullptr; }, 1));
  player.Wait(0.5);
  // Announces the profile as changed while the question is open. The vault that the question was
  // about is then no longer the current one.
  player.Get<IProfileSignals>()->ProfileChanged.Dispatch(*player.Get<IProfileModel>()->Profile());
  // The result is ignored: whether the question is still there or has closed, the gems must stay.
  player.Tap("Answers/Accept");
  player.Wait(0.5);
  EXPECT_EQ(resources->GetStockAmount(resources->HardCurrency()), gems);
}

TEST(BuildingScreens, BanksAreThoseOfTheProfileAndLeadBackToTheMap) {
  Player player("town", [](const std::filesystem::path& data) {
    SaveTown(data);
    // Pins the column behind the idle time, so that the text expected below doesn't depend on the
    // balancing.
    SaveColumns(data, {{"IdleGainsMaxIdleTimeHours", {3.1999}}});
  });
  ASSERT_TRUE(player.Arrive());
  Open<OpenWorldMapBankWindowSignal>(player);
  // Compares whole texts, so "3 lvl" is not found in "13 lvl".
  const auto shows = [&](const std::string& text) {
    for (const Text* each : player.See("WorldMapBankUpgradeScreenMV")->FindAll<Text>(false))
      if (each->text == text) return true;
    return false;
  };
  EXPECT_TRUE(shows("Bank 1") && shows("Bank 2") && shows("Bank 3"));
  // SaveTown has banks in locations 1 and 2 and none in 3, so the third place is locked.
  EXPECT_TRUE(player.See("First/Built") && player.See("Second/Built") && player.See("Third/Locked"));
  EXPECT_TRUE(shows("3 lvl"));
  EXPECT_TRUE(shows("Max. idle time: 6h"));  // 5:59:59, rounded
  bool isMapOpen = false;
  const Connection opened = player.Get<OpenWorldMapMenuSignal>()->Add([&] { isMapOpen = true; });
  player.Tap("Banks/Window/Head/Close");
  EXPECT_TRUE(isMapOpen);

  // Changes the live profile in place and then announces it. The window must follow the new list:
  // the bank of location 1 is gone and that of location 2 has level 1.
  PlayerProfile& other = *player.Get<IProfileModel>()->Profile();
  other.playfieldSegmentStates.clear();
  SaveBuilding<BankSegmentPersistentState>(other, 2, State::Active, 1);
  player.Get<IProfileSignals>()->ProfileChanged.Dispatch(other);
  player.Wait(0.5);
  Open<OpenWorldMapBankWindowSignal>(player);
  EXPECT_TRUE(player.See("First/Locked") && player.See("Second/Built") && shows("1 lvl"));
}

}  // namespace
