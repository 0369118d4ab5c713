/*
 * Checks the two boosts that speed up the trucks: the rainbow boost from the HUD's button and the
 * one offered by the bird that flies across the yard. Both follow the same path: a tap opens a
 * popup, its video is watched, and the boost's manager reports more seconds left. The later tests
 * are about the bird itself, which is often moved by hand to a chosen spot to see whether it or
 * the object below it gets the tap.
 */
#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "economy/IRainbowBoostManager.h"
#include "engine/Picking.h"
#include "gui/boosts/RainbowBird.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ISegmentsController.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/ScreenSignals.h"
#include "segments/machines/PriceTagView.h"
#include "segments/trucks/TruckLoadingSlotView.h"

namespace {

// A player at location 1, where cranes load all five trucks.
class Booster : public Player {
 public:
  Booster() : Player("boosts", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1, 5, 1); }) {
    EXPECT_TRUE(Arrive());
    EXPECT_TRUE(WaitUntil([this] { return See("HudMV/Offers/RainbowBoost/Button") != nullptr; }, 5));
  }
  // Counts the deliveries signalled while the game plays on for the given time. The connection is
  // declared after the counter it writes to, so it is destroyed first.
  int DeliveriesWithin(double seconds) {
    int count = 0;
    const Connection counting = Get<TruckDeliveryCompletedSignal>()->Add([&](auto&&...) { ++count; });
    Wait(seconds);
    return count;
  }
  // Watches the video that the popup offers.
  void Accept(const std::string& popup, const ISpeedBoost& boost) {
    ASSERT_TRUE(WaitUntil([&] { return See(popup) != nullptr; }, 1));
    Wait(0.5);
    // Success is measured as a gain over this value, so the method works for a first boost as well
    // as for one that extends a running boost. The video has up to 20 seconds to pay out.
    const float before = boost.SpeedBoostSecondsLeft();
    ASSERT_TRUE(Tap(popup + "/Offer/Card/Window/Content/Answers/Boost"));
    EXPECT_TRUE(WaitUntil([&] { return boost.SpeedBoostSecondsLeft() > before; }, 20));
    EXPECT_FALSE(See(popup));
  }
};

TEST(Boosts, AVideoSpeedsTheTrucksUpAndAnotherOneAddsItsTime) {
  Booster player;
  // The usual pace is measured before any boost starts. It must not be zero, or a single delivery
  // would pass the comparison below. With 10 as usual, more than 13 are needed.
  const int usual = player.DeliveriesWithin(60);
  EXPECT_GT(usual, 0);

  const auto rainbow = player.Get<IRainbowBoostManager>();
  EXPECT_FALSE(rainbow->IsSpeedBoosted());
  ASSERT_TRUE(player.Tap("HudMV/Offers/RainbowBoost/Button"));
  player.Accept("PopupRainbowBoostMV", *rainbow);
  EXPECT_NEAR(rainbow->SpeedBoostSecondsLeft(), 180, 1);
  EXPECT_GT(player.DeliveriesWithin(60), usual * 1.3);

  ASSERT_TRUE(player.Tap("HudMV/Offers/RainbowBoost/Button"));
  player.Accept("PopupRainbowBoostMV", *rainbow);
  const float left = rainbow->SpeedBoostSecondsLeft();
  // About 120 of the 180 seconds are left after the minute of counting, and the second video adds
  // 180 more, which gives 300. The tolerance covers the taps and the video.
  EXPECT_NEAR(left, 300, 25);
  // The two boosts are kept apart: the rainbow doesn't turn on the bird's.
  EXPECT_FALSE(player.Get<ISpeedBoostManager>()->IsSpeedBoosted());
  player.Wait(1);
  player.Photograph("BoostsHud");

  // The boost runs on while the game is closed.
  const int64_t closed = player.game->clock.Ticks();
  // Destroys the game, and its managers with it. That is why the manager is fetched again for the
  // last check.
  player.game.reset();
  player.Start();
  player.game->clock.SetTicks(closed + 100 * IClock::ticksPerSecond);
  ASSERT_TRUE(player.Arrive());
  // With about 300 seconds left before, some 200 remain after an absence of 100.
  EXPECT_NEAR(player.Get<IRainbowBoostManager>()->SpeedBoostSecondsLeft(), left - 100, 6);
}

TEST(Boosts, TheBirdOffersOneToWhoCatchesIt) {
  Booster player;
  const auto boost = player.Get<ISpeedBoostManager>();
  EXPECT_FALSE(player.See("HudMV/Offers/SpeedBoostBird"));
  const auto isOverThePark = [&] {  // where a tap can't hit anything else
    const auto birds = player.All<RainbowBoosterBirdMono>();
    // Without a bird this is a default place, which has to count as outside the range.
    const Vector2 place = birds.empty() ? Vector2() : player.At(birds[0]->Object());
    return place.x > 480 && place.x < 680;
  };
  // The bird doesn't wait for windows, and a tap on a window doesn't catch the bird behind it.
  player.Get<OpenSettingsScreenSignal>()->Dispatch();
  ASSERT_TRUE(player.WaitUntil([&] { return !player.All<RainbowBoosterBirdMono>().empty(); }, 90));
  SceneObject& bird = player.All<RainbowBoosterBirdMono>()[0]->Object();
  const SceneObject* title = player.See("SettingsScreenMV/Card/Window/Head/Title");
  ASSERT_TRUE(title);
  const Vector2 place = Player::PlaceOf(*title);
  // Turns the title's place on screen into a place in the world and puts the bird right behind it.
  // The bird keeps its own depth.
  const Vector3 behind = player.See("Main Camera")->Get<Camera>()->ScreenToWorld({place.x, place.y, 0});
  bird.SetPosition({behind.x, behind.y, bird.Position().z});
  player.TapAt(place);
  player.Wait(0.3);
  EXPECT_FALSE(player.See("PopupSuperSpeedMV"));
  EXPECT_TRUE(player.See("SettingsScreenMV"));
  // The bird was put at exactly this x, so any other value a moment later shows that it flew on
  // behind the window.
  EXPECT_NE(bird.Position().x, behind.x) << "the bird waits";
  player.CloseWindows();
  ASSERT_TRUE(player.WaitUntil(isOverThePark, 90));
  player.Photograph("BoostsBird");
  // The bird is looked up again, since the one from before may have been replaced during the wait.
  player.TapAt(player.At(player.All<RainbowBoosterBirdMono>()[0]->Object()));
  player.Accept("PopupSuperSpeedMV", *boost);
  EXPECT_TRUE(player.All<RainbowBoosterBirdMono>().empty());
  player.Wait(1);
  EXPECT_TRUE(player.See("HudMV/Offers/SpeedBoostBird/Time"));
}

// The bird is in front of everything, but a price below it can still be tapped, and a truck still gets its cargo.
TEST(Boosts, TheBirdIsInNobodysWay) {
  Player player("bird", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1, 5, 1); });
  ASSERT_TRUE(player.Arrive());
  ASSERT_TRUE(player.WaitUntil([&] { return !player.All<RainbowBoosterBirdMono>().empty(); }, 90));
  SceneObject& bird = player.All<RainbowBoosterBirdMono>()[0]->Object();
  const Camera& camera = *player.See("Main Camera")->Get<Camera>();
  // Puts the bird over an object and asks which target is hit first at that point. The last
  // argument tells a drop of cargo from a tap, as the two must give different answers.
  const auto isInTheWay = [&](const SceneObject& below, bool isDrop) {
    bird.SetPosition({below.Position().x, below.Position().y, bird.Position().z});
    return Picking::FirstHit(camera, player.At(below), MaskOf(Layer::Dropable), isDrop) == bird.At("TapArea");
  };
  const SceneObject& truck = player.All<TruckLoadingSlotView>()[2]->Object();
  EXPECT_TRUE(isInTheWay(truck, false)) << "the bird can't be caught";
  // On the same spot a tap catches the bird, while dropped cargo passes through to the truck.
  EXPECT_FALSE(isInTheWay(truck, true));
  SceneObject& price = *player.All<PriceTagView>()[0]->Object().At("Tag");
  // The tag has to be active to be hit at all.
  price.SetActive(true);
  EXPECT_FALSE(isInTheWay(price, false));

  const LayoutRect& sign = *LayoutRect::Find(*player.See("OverlayTruckSegmentLockMV/Lock"));
  // The corner is worked out anew on each call, because the sign moves on screen when the view is
  // dragged. A window that opens after the tap means that the bird was caught.
  const auto isCaughtBehindTheSign = [&] {
    const Vector2 corner = Vector2{sign.ScreenArea().Right(), sign.ScreenArea().Top()} - Vector2{10, 10};
    bird.SetPosition({camera.ScreenToWorld(corner).Flat(), bird.Position().z});
    player.TapAt(corner);
    player.Wait(0.3);
    return player.HasWindow();
  };
  EXPECT_FALSE(isCaughtBehindTheSign());
  // Each drag pulls the view 440 to the left, until the sign lies below the HUD's buttons and no
  // longer takes the tap.
  for (int i = 0; i < 2; ++i) player.Drag({1000, 700}, {560, 700});
  EXPECT_TRUE(isCaughtBehindTheSign()) << "the sign has faded out below the HUD's buttons";
}

// The island's bird looks different, and comes from the first lanes on.
TEST(Boosts, AnotherBirdLivesOnTheIsland) {
  Player player("island", [](const auto& data) {
    const int64_t now = SystemClock().Ticks();
    PlayerProfile profile =
        CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green, "island", now);
    profile.tutorialState = TutorialState::Completed;
    SpecialEventState& event = profile.specialEventStates.emplace().emplace_back();
    event.DefinitionName = "Special.Event.Tropical.Island";
    event.Visited = true;
    // The event began a second ago and ends in 24 hours, so it is running for the whole test.
    event.CountdownStartedTime = event.RunningStartedTime = now - IClock::ticksPerSecond;
    event.ExpireTime = now + 24 * 3600 * IClock::ticksPerSecond;
    SaveProfile(data, profile);
  });
  ASSERT_TRUE(player.Arrive());
  SegmentStates segments;
  segments.push_back(FullTruckArea(1));
  // The area is set up as the island's first and only one, which shows that the bird needs no more
  // than that to come.
  static_cast<TruckLoadingAreaPersistentState&>(*segments.front()).LocationIndex = 0;
  // The island's segments are handed to its controller before the island is opened, so the lanes
  // are there on arrival.
  player.Get<ISegmentsController>(LocationType::Event)
      ->Initialize(segments, BuildLayoutInstructions(LocationType::Event, true));
  player.Get<OpenWorldMapLocationIslandSignal>()->Dispatch();
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("RainbowBoosterBird/Bird/Tropical") != nullptr; }, 60));
  EXPECT_FALSE(player.See("RainbowBoosterBird/Bird/Usual"));
  const auto boost = player.Get<ISpeedBoostManager>();
  const auto inSight = [&] {
    const Vector2 place = player.At(player.All<RainbowBoosterBirdMono>()[0]->Object());
    return place.x > 480 && place.x < 690;
  };
  ASSERT_TRUE(player.WaitUntil(inSight, 30));
  player.Photograph("BoostsIslandBird");
  player.TapAt(player.At(player.All<RainbowBoosterBirdMono>()[0]->Object()));
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("PopupSuperSpeedMV") != nullptr; }, 1));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("PopupSuperSpeedMV/Offer/Card/Window/Content/Answers/Boost"));
  // The island's bird gives the same speed boost as the usual one, with the same countdown in the
  // HUD.
  EXPECT_TRUE(player.WaitUntil([&] { return boost->IsSpeedBoosted(); }, 20));
  player.Wait(1);
  EXPECT_TRUE(player.See("HudMV/Offers/SpeedBoostBird/Time"));
}

}  // namespace
