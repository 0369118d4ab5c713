/*
 * Plays the first hours of a new game and checks that the tutorial, the money and the camera lead
 * the player on. The `Opening` tests run once for each `Day`, with a `Founder` whose outside
 * services work as usual, answer late or stay silent, so the same steps have to succeed in each
 * case. The `Places` tests begin with a saved hub instead and compare camera positions before and
 * after drags and purchases. Steps build on each other: money is earned before a purchase, and a
 * tutorial state is awaited before the control it points to is tapped.
 */
#include "Boss.h"
#include "FullHub.h"
#include "Readable.h"
#include "base/Log.h"
#include "economy/IEconomyController.h"
#include "engine/Clock.h"
#include "engine/MeshView.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/camera/ICameraController.h"
#include "runtime/IUpdateController.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/CraneViewBase.h"
#include "standins/SleepingServices.h"

namespace {

enum class Day { Usual, ServicesAnswerLate, ServicesNeverAnswer };
// Kept in a base class rather than in members of `Founder`, because bases are built in the order
// they are listed: the services must exist before `Boss` starts the game that binds them.
struct World {
  Day day;
  SleepingServices services;
};

// A new player. Except on usual days, the clock is set back after the player has arrived.
class Founder : private World, public Boss {
 public:
  // The lambda runs while the base class is still being built, when `World` is complete but
  // `Founder` is not. `World::day` names the stored value, since a plain `day` would mean the
  // constructor's parameter, which isn't captured.
  Founder(Day day, const std::string& name, std::function<void(const std::filesystem::path& data)> prepare = {})
      : World{day, {}}, Boss(name, std::move(prepare), [this](Context& shared) {
          if (World::day != Day::Usual) services.BindTo(shared);
        }) {}
  // Has to be called after each start: a restarted game has a new clock and a new update
  // controller, so the clock is set back and the alarm registered again.
  bool Arrive() {
    if (!Boss::Arrive()) return false;
    if (day == Day::Usual) return true;
    game->clock.SetTicks(game->clock.Ticks() - 24 * 3600 * IClock::ticksPerSecond);
    if (day == Day::ServicesAnswerLate)
      alarm = Get<IUpdateController>()->Register([this](float) { services.WakeUp(); }, 0, 30, 1);
    return true;
  }
  // Checks that texts can be read. They are the same on all days, so once is enough.
  void Read(const std::string& canvas, const std::string& picture) {
    if (day == Day::Usual) ExpectReadable(*this, canvas, picture);
  }

 private:
  Connection alarm;
};

// Three tests with three days make nine runs, each with the name of its day at the end of its own.
class Opening : public testing::TestWithParam<Day> {};
INSTANTIATE_TEST_SUITE_P(Days, Opening, testing::Values(Day::Usual, Day::ServicesAnswerLate, Day::ServicesNeverAnswer),
                         [](const auto& day) { return std::string(ToName(day.param)); });

TEST_P(Opening, AHandLoadedTruckComesBackAndPaysAndAllIsThereTomorrow) {
  Founder boss(GetParam(), "hub");
  ASSERT_TRUE(boss.Arrive());
  EXPECT_EQ(boss.Money(), 40);
  // Loading by hand can fail while no cargo or truck is ready, so it is tried again each frame
  // until it succeeds.
  ASSERT_TRUE(boss.WaitUntil([&] { return boss.LoadByHand(); }, 15));
  EXPECT_EQ(boss.Money(), 40 + 5);  // the bonus for loading by hand is paid at once
  ASSERT_TRUE(boss.WaitUntil([&] { return boss.Money() != 45; }, 20));
  EXPECT_EQ(boss.Money(), 45 + 10);  // the delivery is paid when the truck parks again
  ASSERT_TRUE(boss.BuyLane());
  // The whole account is 40 + 5 + 10 - 40 = 15, and the same 15 must be there after the restart,
  // along with the second lane.
  EXPECT_EQ(boss.Money(), 55 - 40);

  boss.Restart();
  ASSERT_TRUE(boss.Arrive());
  EXPECT_EQ(boss.Money(), 15);
  EXPECT_EQ(boss.All<TruckLoadingSlotView>().size(), 2u);
}

// Leads from an empty data folder to the complete HUD, by taps and drags alone.
TEST_P(Opening, LeadsANewPlayerToTheWholeHud) {
  Founder boss(GetParam(), "opening");
  ASSERT_TRUE(boss.Arrive());
  const int errors = LoggedErrorCount();
  boss.WaitUntil([&] { return !boss.All<CargoMono>().empty(); }, 10);
  boss.Wait(2);
  boss.Read("TutorialMessengerMV", "CargoDrag");

  ASSERT_TRUE(boss.WorkUntil([&] { return boss.State() == TutorialState::LanePurchase; }, 30));
  boss.Wait(1);
  boss.Read("TutorialMessengerMV", "LanePurchase");
  ASSERT_TRUE(boss.BuyLane());
  ASSERT_TRUE(boss.WorkUntil([&] { return boss.State() == TutorialState::TruckUpgrade; }, 90));

  // Serves as a condition for `WaitUntil`, so it is tried each frame until a truck has parked. It
  // looks for the screen before each tap, because a tap runs frames of its own and may have opened
  // it: a second parked truck must not be tapped then.
  const auto openTruck = [&] {
    for (auto* slot : boss.All<TruckLoadingSlotView>())
      if (TruckModel* truck = slot->Slot().Model();
          truck && truck->ModelState() == TruckModelState::LoadingZoneParked && !boss.See("TruckUpgradeScreenMV"))
        boss.TapAt(boss.At(slot->Object().Position() + Vector3(0, 0.3f, 0)));
    return boss.See("TruckUpgradeScreenMV") != nullptr;
  };
  ASSERT_TRUE(boss.WaitUntil(openTruck, 20));
  boss.Wait(0.6);
  boss.Read("TruckUpgradeScreenMV", "TruckUpgrade");
  EXPECT_TRUE(boss.See("Gain/Missing"))
      << "without a crane the truck earns nothing in an absence: the screen must say so";
  ASSERT_TRUE(boss.Tap("TruckUpgradeScreenMV/Card/Window/Content/Truck/Cargo/Lines/Head/Buy"));
  ASSERT_TRUE(boss.WaitUntil([&] { return boss.State() == TutorialState::BuyLanesUntilCanBuyCrane; }, 2));
  EXPECT_FALSE(boss.See("TruckUpgradeScreenMV"));

  // The lane can't be bought on credit, so the work goes on until at least 150 are there.
  ASSERT_TRUE(boss.WorkUntil([&] { return boss.Money() >= 150; }, 200));
  ASSERT_TRUE(boss.BuyLane());
  ASSERT_TRUE(boss.WorkUntil([&] { return boss.State() == TutorialState::CranePurchase; }, 400));
  boss.Wait(1);
  boss.Read("TutorialMessengerMV", "CranePurchase");
  for (auto* crane : boss.All<CraneViewBase>()) {
    // The box's center is given in the object's own space: `ToWorld` places it in the playfield,
    // and `At` turns that into pixels for the tap. One crane is enough, hence the break.
    const Box* box = crane->Object().Find<Box>();
    boss.TapAt(boss.At(box->Object().ToWorld(box->center)));
    break;
  }
  ASSERT_TRUE(boss.WaitUntil([&] { return boss.See("CraneUpgradeScreenMV") != nullptr; }, 2));
  boss.Wait(0.6);
  boss.Photograph("Crane");
  ASSERT_TRUE(boss.Tap("CraneUpgradeScreenMV/Card/Window/Content/Purchase/OfferRow/Line/Buy"));
  ASSERT_TRUE(boss.WaitUntil([&] { return boss.State() == TutorialState::WaitForForthLaneUnlock; }, 2));

  // The same screen is opened again to show that the crane has changed it: the note about the
  // missing gain must have gone.
  ASSERT_TRUE(boss.WaitUntil(openTruck, 20));
  boss.Wait(0.6);
  EXPECT_FALSE(boss.See("Gain/Missing"));
  boss.Press(Key::Escape);

  ASSERT_TRUE(boss.WorkUntil([&] { return boss.Money() >= 600; }, 600));
  ASSERT_TRUE(boss.BuyLane());
  // The lane has used up savings, so another 100 are earned before the tutorial is expected to ask
  // for the conveyor.
  ASSERT_TRUE(boss.WorkUntil([&] { return boss.Money() >= 100; }, 200));
  ASSERT_EQ(boss.State(), TutorialState::ConveyorUpgrade);
  boss.Wait(1);
  boss.Read("TutorialMessengerMV", "ConveyorUpgrade");
  for (auto* belt : boss.All<ConveyorView>()) {
    const Box* box = belt->Object().Find<Box>();
    boss.TapAt(boss.At(box->Object().ToWorld(box->center)));
    break;
  }
  ASSERT_TRUE(boss.WaitUntil([&] { return boss.See("ConveyorScreenMV") != nullptr; }, 2));
  boss.Wait(0.6);
  boss.Photograph("Conveyor");
  ASSERT_TRUE(boss.Tap("ConveyorScreenMV/Card/Window/Content/Speed/Lines/Head/Buy"));
  EXPECT_TRUE(boss.WaitUntil([&] { return boss.Get<ITutorialManager>()->IsHudUnlocked(); }, 2));
  boss.Wait(1);
  for (const char* control : {"Navigation", "Side/WorldMap", "Side/BoostMenu", "Offers/ProfitBoost"})
    EXPECT_TRUE(boss.See("HudMV/" + std::string(control))) << control;
  // Closes the conveyor's screen, which makes room for the offer that is checked next.
  boss.Press(Key::Escape);
  boss.Wait(0.6);
  // The offer depends on the services: it must show on usual days and when they answer late, and
  // must stay away when they don't answer.
  EXPECT_EQ(boss.See("PopupSpecialBundle01MV") != nullptr, GetParam() != Day::ServicesNeverAnswer);
  boss.CloseWindows();
  boss.Wait(1);
  boss.Read("HudMV", "Hud");
  // Counted since arrival, so even services that stay silent may not cause a logged error.
  EXPECT_EQ(LoggedErrorCount(), errors);
  RecordProperty("seconds", int(boss.game->time.seconds));
}

// The crane often takes the crate that the player is just reaching for.
TEST(Places, StayInViewWhenAHandFindsNoCargoOnABelt) {
  Player player("belts", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 2); });
  ASSERT_TRUE(player.Arrive());
  const auto camera = player.Get<ICameraController>();
  for (const SegmentType kind : {SegmentType::TruckLoadingArea, SegmentType::TrainStation, SegmentType::SeaPort}) {
    SCOPED_TRACE(ToName(kind));
    camera->ShowSegment(kind, 2);
    player.Wait(2);
    const float before = camera->CameraPosition().x;
    const ISegmentViewMediator& shown = *player.Get<IPlayfieldQuery>()->GetLastUnlocked(kind, 2);
    for (const auto* belt : player.All<ConveyorView>()) {
      const Vector3 place = belt->Object().Position();
      // A segment reaches from its position to the right by its width: at x = 10 with a width of 4
      // it takes belts from 10 to 14. Belts of other segments may be off the screen, where a drag
      // would prove nothing.
      if (place.x < shown.Position().x || place.x > shown.Position().x + shown.WidthX()) continue;
      // With the belt emptied, the drag can't pick up a crate, which would keep the view still for
      // another reason.
      belt->ForEachCargo([](CargoMono& cargo) { cargo.Consume(); });
      player.Drag(player.At(place), player.At(place) + Vector2{200, 60});
      EXPECT_EQ(camera->CameraPosition().x, before);
      // The counterpart to the drag above: at the same x but near the screen's edge, a pull of 200
      // pixels to the right must move the camera left by more than 1.
      player.Drag({player.At(place).x, 20}, {player.At(place).x + 200, 20});
      EXPECT_LT(camera->CameraPosition().x, before - 1) << "the ground below the belt still scrolls";
    }
  }
}

// The player may have scrolled anywhere, as long as the price is in sight.
TEST(Places, AreInTheMiddleOfTheViewWhenTheirFirstVehicleArrives) {
  // `location` and `segmentsBefore` shape the saved hub, and `lock` names the overlay that sells
  // the next segment of that kind.
  struct Case {
    SegmentType kind;
    int location;
    size_t segmentsBefore;
    std::string lock;
  };
  for (const Case& place : {Case{SegmentType::TruckLoadingArea, 1, 1, "OverlayTruckSegmentLockMV"},
                            Case{SegmentType::TrainStation, 1, 3, "OverlayTrainSegmentLockMV"},
                            Case{SegmentType::SeaPort, 2, 8, "OverlaySeaportSegmentLockMV"},
                            Case{SegmentType::Airport, 3, 15, "OverlayAirportSegmentLockMV"}}) {
    SCOPED_TRACE(place.lock);
    Player player("places", [&](const auto& data) {
      SaveFullHub(data, SystemClock().Ticks(), place.location, 5, place.segmentsBefore);
    });
    ASSERT_TRUE(player.Arrive());
    // Far more than a price here, so the purchase can't fail for lack of money.
    player.Get<IEconomyController>()->AddMoney(int64_t(1e15), player.Get<IResourceProxy>()->SoftCurrency());
    const auto camera = player.Get<ICameraController>();
    if (place.kind != SegmentType::TruckLoadingArea) camera->ShowSegment(place.kind, place.location);
    player.Wait(1.5);
    const Vector2 sign = Player::PlaceOf(*player.See(place.lock + "/Lock/Lines/Head"));
    // Pulls the sign 150 pixels off its place, so that the camera has a way to go after the
    // purchase.
    player.Drag(sign, sign + Vector2{150, 0});
    player.Wait(1);
    ASSERT_TRUE(player.Tap(place.lock + "/Lock/Lines/Offers/Unlock"));
    player.Wait(0.6);
    const float before = camera->CameraPosition().x;
    const Vector2 buy = Player::PlaceOf(*player.See("Card/Window/Content/Offers/OfferButton"));
    // The place was noted beforehand, since the button may be gone by the second tap. That tap
    // must not buy another vehicle: the count below stays 1.
    for (int i = 0; i < 2; ++i) player.TapAt(buy);  // a second, hurried tap
    player.Wait(2);
    const ISegmentViewMediator& opened = *player.Get<IPlayfieldQuery>()->GetLastUnlocked(place.kind, place.location);
    EXPECT_EQ(opened.Segment().VehiclesCount(), 1);
    // The middle is the left edge plus half the width: 20 + 6 / 2 = 23 for a segment at 20 that is
    // 6 wide. The comparison with `before` rules out a camera that was there already.
    EXPECT_NEAR(camera->CameraPosition().x, opened.Position().x + opened.WidthX() / 2, 0.1f);
    EXPECT_GT(camera->CameraPosition().x, before + 1);
  }
}

TEST_P(Opening, TheNextYardIsSoldAsOneAndLightRunsOverIt) {
  Founder boss(GetParam(), "yard", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1, 5, 1); });
  ASSERT_TRUE(boss.Arrive());
  boss.Get<IEconomyController>()->AddMoney(1'000'000'000, boss.Get<IResourceProxy>()->SoftCurrency());
  boss.Wait(1);
  ASSERT_TRUE(boss.Tap("OverlayTruckSegmentLockMV/Lock/Lines/Offers/Unlock"));
  boss.Wait(1);
  ASSERT_TRUE(boss.See("LaneShopScreenMV/Card/Window/Content/YardNumber"));
  EXPECT_FALSE(boss.See("LaneShopScreenMV/Card/Window/Content/Number"));
  boss.Read("LaneShopScreenMV", "YardShop");

  const MeshView* dark = nullptr;
  // Reads `dark` by reference, so it may be defined before the search but not called until a shade
  // is found. A hidden shade counts as 0 wide, which is how the end of the opening is recognised.
  const auto width = [&] { return dark->visible ? dark->Bounds().width : 0; };
  for (const MeshView* shade : boss.All<MeshView>())
    if (shade->Object().name == "Dark" && shade->visible && !dark) dark = shade;  // the station's shade is further away
  ASSERT_TRUE(dark);
  const float whole = width();
  ASSERT_TRUE(boss.Tap("LaneShopScreenMV/Card/Window/Content/Offers/OfferButton"));
  // The six slots exist at once, while the shade still has its full width and shrinks later: a
  // shade 12 wide is about 6 after 0.9 seconds and gone one second after that.
  EXPECT_EQ(boss.All<TruckLoadingSlotView>().size(), 6u);
  EXPECT_NEAR(width(), whole, 0.1f);
  boss.Wait(0.9);
  boss.Photograph("YardOpens");
  EXPECT_NEAR(width(), whole / 2, 0.5f);
  boss.Wait(1);
  EXPECT_EQ(width(), 0);
}

}  // namespace
