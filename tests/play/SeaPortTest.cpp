/*
 * Plays the sea port through taps and drags, as a player would, and compares what the screen shows
 * with the port's model. Each test hands one of the three save functions to HarbourMaster, and has
 * to Arrive before it touches anything in the hub. CountPay must run before the deliveries that a
 * test wants to count. The LocationIndex in a save has to agree with the hub number in the
 * queries: 2 for the port that Port() returns, 3 for the airport.
 */
#include "Boss.h"
#include "FullHub.h"
#include "Readable.h"
#include "base/Log.h"
#include "configuration/ISeaPortSegmentConfiguration.h"
#include "gui/boosts/RainbowBird.h"
#include "playfield/DeliverySignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/airport/AirportSegmentViewMediator.h"
#include "segments/airport/LiftersController.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/machines/PriceTagView.h"
#include "segments/seaport/SeaPortSegment.h"
#include "segments/seaport/SeaPortShipZoneView.h"

namespace {

// Saves the second hub with a yard that doesn't work, the hotel that unlocks the first port, and money.
void SaveYardBesideAPort(const std::filesystem::path& data) {
  // The first test buys the port, a forklift, a speed level and a ship from this money. The tests
  // of the other two saves buy nothing and get by with 1000.
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1'000'000'000'000}, Language::English, 1,
                                               CargoType::Green, "port", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  auto yard = std::make_unique<TruckLoadingAreaPersistentState>();
  yard->laneCount = 1;
  // The default profile brings its own segments. Without this line they would stand in the hub
  // beside the ones added below.
  profile.playfieldSegmentStates.clear();
  profile.playfieldSegmentStates.push_back(std::move(yard));
  profile.playfieldSegmentStates.push_back(FullBuilding<HotelSegmentPersistentState>(SegmentType::TrainStation));
  for (const auto& state : profile.playfieldSegmentStates) state->LocationIndex = 2;
  SaveProfile(data, profile);
}

// Saves the second hub with a full truck area and a full port, so that cargo can flow without any
// purchase.
void SaveFullPort(const std::filesystem::path& data) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green,
                                               "port", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  profile.playfieldSegmentStates.clear();
  profile.playfieldSegmentStates.push_back(FullTruckArea(1));
  profile.playfieldSegmentStates.push_back(FullPort());
  for (const auto& state : profile.playfieldSegmentStates) state->LocationIndex = 2;
  // Has to come after the last push_back, because it is given the whole list of segments to deal
  // the cargo out to.
  DealOutCargo(profile.playfieldSegmentStates);
  SaveProfile(data, profile);
}

// Saves the last hub with its last port, which unloads by itself, and the first airport.
void SavePortBesideAnAirport(const std::filesystem::path& data) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green,
                                               "port", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  profile.playfieldSegmentStates.clear();
  profile.playfieldSegmentStates.push_back(FullTruckArea(1));
  // The test picks the last of these four ports with back().
  for (int port = 0; port < 4; ++port) profile.playfieldSegmentStates.push_back(FullPort());
  auto airport = std::make_unique<AirportSegmentState>();
  airport->Airplanes.emplace(1);
  profile.playfieldSegmentStates.push_back(std::move(airport));
  for (const auto& state : profile.playfieldSegmentStates) state->LocationIndex = 3;
  SaveProfile(data, profile);
}

// A Boss that knows the way to the port and keeps the books on its deliveries.
class HarbourMaster : public Boss {
 public:
  using Boss::Boss;

  // Looks the port up on each call, so it can be used again after Restart. The cast to a reference
  // throws if the segment is of another type.
  SeaPortSegment& Port() { return dynamic_cast<SeaPortSegment&>(*Get<IPlayfieldQuery>()->SeaPortSegments(2).First()); }
  // Drags the line until the port stands in the middle.
  void GoThere() { GoTo(See("Segment: Sea Port")->Position() + Vector3(5.5f, 0)); }
  // Starts the count. Each delivery adds its cargo to units and compares the time since the
  // previous one with the longest pause: deliveries 2, 7 and 9 seconds after the start give a
  // longestPause of 5.
  void CountPay() {
    counting = Get<SeaPortFinishedCargoSignal>()->Add([this](const CargoDeliverySignalParameters& cargo) {
      units += cargo.CargoCount;
      longestPause = std::max(longestPause, game->time.realSeconds - lastPaid);
      lastPaid = game->time.realSeconds;
    });
    // Makes the first pause begin now. From 0 it would include all the time that the game ran
    // before the count.
    lastPaid = game->time.realSeconds;
  }

  int units = 0;
  double lastPaid = 0;
  double longestPause = 0;
  // The callback captures this and uses the inherited game. As a member of the derived class, the
  // connection is destroyed before the game is.
  Connection counting;
};

TEST(SeaPort, TheFirstOneOpensByItsLockAndSellsItsShipsAndForklifts) {
  HarbourMaster master("port", SaveYardBesideAPort);
  // Errors are compared with this count, so those logged earlier in the same run don't fail the
  // test.
  const int errors = LoggedErrorCount();
  ASSERT_TRUE(master.Arrive());
  master.GoThere();
  master.Photograph("Port-Locked");
  ASSERT_TRUE(master.Tap("OverlaySeaportSegmentLockMV/Lock/Lines/Offers/Unlock"));
  master.Wait(0.6);
  master.Photograph("Port-Unlock");
  ExpectReadable(master, "SeaPortUnlockScreenMV", "PortUnlock");
  ASSERT_TRUE(master.Tap("SeaPortUnlockScreenMV/Card/Window/Content/Offers/OfferButton"));
  master.Wait(0.6);
  EXPECT_FALSE(master.See("SeaPortUnlockScreenMV"));
  ASSERT_EQ(master.Port().VehiclesCount(), 1);
  master.Wait(1.5);  // the view moves to the new port

  // Nothing moves until the player brings cargo to the quay, and from there to the belt.
  master.CountPay();
  // The walk has two legs. Cargo on the quay pays nothing yet, so units stays 0 until the second
  // leg ends at the belt.
  ASSERT_TRUE(master.FollowTheHand("Port-HandToTheQuay"));
  EXPECT_EQ(master.units, 0);
  ASSERT_TRUE(master.FollowTheHand("Port-HandToTheBelt"));
  EXPECT_EQ(master.units, 1);
  master.Wait(1);
  EXPECT_FALSE(master.See("TutorialPointerMV"));

  // The garage sells the first forklift. After that it shows the forklift.
  const std::string forklifts = "SeaPortForkliftManagementScreenMV/Card/Window/";
  master.TapAt(master.At(*master.See("ForkliftZone/Garage")));
  master.Wait(0.6);
  ExpectReadable(master, "SeaPortForkliftManagementScreenMV", "NextForklift");
  ASSERT_TRUE(master.Tap(forklifts + "Content/Purchase/Offers/OfferButton"));
  master.Wait(0.3);
  // Must stop the test on failure, because front() below needs at least one forklift.
  ASSERT_EQ(master.Port().Forklifts().Count(), 1);
  ASSERT_TRUE(master.Tap(forklifts + "Content/Upgrade/Speed/Lines/Head/Buy"));
  EXPECT_EQ(master.Port().Forklifts().Items().front()->SpeedLevel(), 1);
  ExpectReadable(master, "SeaPortForkliftManagementScreenMV", "Forklift");
  ASSERT_TRUE(master.Tap(forklifts + "Head/Close"));
  master.Wait(0.3);

  // The price tag leads to the crane's upgrade screen. It is closed without buying, so the port
  // still has no crane at the end of the test.
  master.TapAt(master.At(*master.See("Segment: Sea Port")->Find<PriceTagView>()->Object().At("Tag/Amount")));
  master.Wait(0.6);
  ASSERT_TRUE(master.Tap("CraneUpgradeScreenMV/Card/Window/Head/Close"));
  master.Wait(0.3);

  const std::string ships = "SeaPortShipManagementScreenMV/Card/Window/";
  master.Wait(8);
  master.WaitUntil([&] { return master.All<RainbowBoosterBirdMono>().empty(); }, 30);  // a tap would catch the bird
  const auto* sea = master.See("Segment: Sea Port")->Find<SeaPortShipZoneView>();
  master.TapAt(master.At(sea->Object().Position() + Vector3(2.6f, 1.6f)));  // the water beside the ship
  master.Wait(0.6);
  EXPECT_TRUE(master.See(ships + "Content/Upgrade"));
  // The ship in the picture must have the colour of the hull on the water, which shows that the
  // screen opened for that ship.
  EXPECT_EQ(master.See(ships + "Content/Picture/Line/Vehicle/Color")->Get<Image>()->tint,
            master.See("Bobbing/Hull")->Get<Sprite>()->typeColor);
  ExpectReadable(master, "SeaPortShipManagementScreenMV", "Ship");
  // Next turns the page to a ship that isn't owned yet. That page has a Purchase part where the
  // first one has Upgrade.
  ASSERT_TRUE(master.Tap(ships + "Content/Picture/Line/Next"));
  ExpectReadable(master, "SeaPortShipManagementScreenMV", "NextShip");
  ASSERT_TRUE(master.Tap(ships + "Content/Purchase/Offers/OfferButton"));
  master.Wait(0.3);
  EXPECT_EQ(master.Port().VehiclesCount(), 2);
  ASSERT_TRUE(master.Tap(ships + "Head/Close"));

  // Everything is still there after a restart.
  master.Restart();
  ASSERT_TRUE(master.Arrive());
  EXPECT_EQ(master.Port().VehiclesCount(), 2);
  ASSERT_EQ(master.Port().Forklifts().Count(), 1);
  EXPECT_EQ(master.Port().Forklifts().Items().front()->SpeedLevel(), 1);
  // There is still no crane, but the player knows how to unload a ship.
  master.GoThere();
  // This wait is meant to run out: the pointer must stay away for the full 20 seconds.
  EXPECT_FALSE(master.WaitUntil([&] { return master.See("TutorialPointerMV") != nullptr; }, 20));
  EXPECT_EQ(LoggedErrorCount(), errors);
}

// Cranes and forklifts alone empty one ship after the other.
TEST(SeaPort, WorksForAnHourWithoutThePlayer) {
  HarbourMaster master("port", SaveFullPort);
  const int errors = LoggedErrorCount();
  ASSERT_TRUE(master.Arrive());
  // Takes 30 pictures, one a second, when the variable is set. The numbers 10 to 39 all have two
  // digits, so the files sort by time. It happens before CountPay and doesn't affect the figures.
  if (std::getenv("TOLLBROOK_PICTURES")) {
    master.Wait(2);
    master.GoThere();
    for (int i = 10; i < 40; ++i) {
      master.Photograph("Port-At-Work" + std::to_string(i));
      master.Wait(1);
    }
  }
  master.CountPay();
  master.Wait(3600);
  // More than 1200 units in 3600 seconds is over one every three seconds on average. The pause
  // limit below catches a jam that a good average would hide.
  EXPECT_GT(master.units, 1200);
  EXPECT_LT(master.longestPause, 30);
  EXPECT_EQ(LoggedErrorCount(), errors);
}

// The ship also leaves when the player takes a crate from it to the airport.
TEST(SeaPort, AShipLeavesWithoutACrateThatThePlayerLoadedOntoALifter) {
  HarbourMaster master("port", SavePortBesideAnAirport);
  ASSERT_TRUE(master.Arrive());
  const auto* sea = master.All<SeaPortShipZoneView>().back();
  const Vector3 place = master.All<LifterView>().front()->Position();
  // Looks at the point halfway between ship and lifter, because the drag below needs both ends on
  // the screen.
  master.GoTo((sea->Object().Position() + place) * 0.5f);
  const auto& lifter = master.Get<IPlayfieldQuery>()->AirportSegments(3).First()->Lifters().Lifters().front();
  // Kept to tell ships apart by address. It is compared at the end and never dereferenced.
  const SeaPortShipModel* ship = sea->CurrentShip();
  // Finds the first crate on the ship that the player may pick up, or null if there is none. It is
  // asked anew each time, since the port unloads by itself and the answer changes.
  const auto onTop = [&]() -> CargoMono* {
    for (const auto& slot : sea->ShipView()->CargoSlots())
      if (slot.cargo && slot.cargo->IsPickableByPlayer()) return slot.cargo.Get();
    return nullptr;
  };
  // Both must hold at once: a crate to take and a lifter with room. The lifter has to be full
  // after the drag, so one that was full before would prove nothing.
  ASSERT_TRUE(master.WaitUntil([&] { return onTop() && !lifter->IsFull(); }, 60));
  master.Photograph("Port-And-Airport");
  master.Drag(master.At(onTop()->Object()), master.At(place + Vector3(0, 0.3f)));
  ASSERT_TRUE(lifter->IsFull());
  EXPECT_TRUE(master.WaitUntil([&] { return sea->CurrentShip() != ship; }, 60));
}

}  // namespace
