/*
 * Plays the airport from locked ground to an hour of traffic, with taps, drags and waits, and
 * checks flights, payments and screens. Each test begins with a save that SaveAirport wrote, and a
 * TowerController then drives the game and reads the airport's models. Arrive has to succeed
 * before anything is looked up, and GoThere comes before a tap or drag on something at the
 * airport. CountPay starts the record of income, so it runs before the flights whose payments are
 * compared.
 */
#include <array>
#include <set>

#include "Boss.h"
#include "FullHub.h"
#include "Readable.h"
#include "base/Log.h"
#include "economy/EconomySignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/cargo/ICargoManager.h"
#include "segments/airport/AirplanesController.h"
#include "segments/airport/AirportSegmentViewMediator.h"
#include "segments/airport/LiftersController.h"

namespace {

// Saves the last hub with an airport, or with what has to be there before it, and a yard that doesn't work.
template <class... States>
void SaveAirport(const std::filesystem::path& data, int64_t money, std::unique_ptr<States>... others) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", money}, Language::English, 1, CargoType::Green,
                                               "airport", SystemClock().Ticks());
  // With the tutorial completed, the tests meet the airport without the steps that lead a new
  // player up to it.
  profile.tutorialState = TutorialState::Completed;
  auto yard = std::make_unique<TruckLoadingAreaPersistentState>();
  yard->laneCount = 1;
  // Whatever segments the default profile brings are dropped, so that the save holds just the yard
  // and what the caller passed.
  profile.playfieldSegmentStates.clear();
  // The yard goes first. The fold below then moves the caller's segments in behind it, in the
  // order of the arguments.
  profile.playfieldSegmentStates.push_back(std::move(yard));
  (profile.playfieldSegmentStates.push_back(std::move(others)), ...);
  // Runs after all segments are in, so callers needn't set a location. With two restaurants, three
  // states get location 3, the one where Airport() looks.
  for (const auto& state : profile.playfieldSegmentStates) state->LocationIndex = 3;
  SaveProfile(data, profile);
}

// One entry in Airplanes, and everything else as the state's constructor leaves it.
void SaveOneAirplane(const std::filesystem::path& data) {
  auto airport = std::make_unique<AirportSegmentState>();
  airport->Airplanes.emplace(1);
  SaveAirport(data, 1000, std::move(airport));
}

// Saves the two restaurants that unlock the first airport.
void SaveTwoRestaurants(const std::filesystem::path& data) {
  using enum SegmentType;
  // The first test buys the airport and then a transporter out of this balance. 1e17 converts to
  // int64_t exactly and stays below its limit of about 9.2e18.
  SaveAirport(data, int64_t(1e17), FullBuilding<RestaurantBuildingSegmentPersistentState>(TruckLoadingArea),
              FullBuilding<RestaurantBuildingSegmentPersistentState>(SeaPort));
}

// A player who works at the first airport.
class TowerController : public Boss {
 public:
  using Boss::Boss;

  // Needs an airport at location 3, as the result is dereferenced unchecked. It is looked up anew
  // on each call, so no reference is carried over a Restart.
  IAirportSegment& Airport() { return *Get<IPlayfieldQuery>()->AirportSegments(3).First(); }
  // The first airplane stands for all of them: with a full airport, the flight states and cargo
  // that tests read through this are those of one airplane.
  AirplaneModel& Airplane() { return *Airport().Airplanes().Airplanes().front(); }
  LifterModel& Lifter() { return *Airport().Lifters().Lifters().front(); }

  // Drags the line until the first airport stands in the middle.
  void GoThere() { GoTo(See("Segment: Airport")->Position() + Vector3(8.88f, 0)); }
  // Drags cargo from the parked car to the lifter, as soon as both are ready.
  bool LoadByHand() {
    const auto isReady = [this] { return Airport().DeliveryCar().IsParked() && !Lifter().IsFull(); };
    if (!WaitUntil(isReady, 30)) return false;
    // Carts without cargo give null and are passed over. The first one with cargo decides the
    // result, so a call makes at most one drag.
    for (int cart = 0; cart < Airport().DeliveryCar().CarLength(); ++cart)
      if (CargoMono* cargo = Airport().DeliveryCar().CargoAt(size_t(cart))) {
        // The piece is let go 0.3 above the lifter's position, not on the position itself.
        Drag(At(cargo->Object()), At(All<LifterView>().front()->Position() + Vector3(0, 0.3f)));
        // Asked right after the drag: a piece that missed the lifter makes the call fail here
        // instead of at the end of the flight.
        return Lifter().IsFull();
      }
    // Reached when the parked car has no cargo on any of its carts.
    return false;
  }
  // Follows the first airplane only, and returns false if it doesn't reach the state within the
  // given seconds.
  bool WaitForState(FlightState state, double seconds = 60) {
    return WaitUntil([&] { return Airplane().GetFlightState() == state; }, seconds);
  }
  // The capacity, not the present load. A full flight is expected to bring this many payments.
  size_t UnitsAboard() { return size_t(Airplane().CargoMax()); }
  // Raises all cargo to the second level, so that each drop and each sale also brings a bonus.
  void UpgradeCargo() {
    for (const CargoType kind : Airport().GetUnlockedCargoTypes())
      Get<ICargoManager>()->UpgradeCargo(SegmentType::Airport, kind);
  }
  // What one piece placed by hand should pay at the present cargo level. The 3 is the location
  // that SaveAirport gave to the segments.
  int64_t DropPay() {
    return Get<ICargoManager>()->GetCargoDropBonus(SegmentType::Airport, AnyKind(), 3, LocationType::Generic);
  }
  // What one unit should bring when sold: its value plus the delivery bonus. Tests ask after the
  // flight, so the cargo level must not change between the sales and this call.
  int64_t SalePay() {
    return Airplane().CargoValue() +
           Get<ICargoManager>()->GetCargoDeliveryBonus(SegmentType::Airport, AnyKind(), 3, LocationType::Generic);
  }
  // One kind is compared with the payments for all cargo, so the tests rely on the unlocked kinds
  // paying alike.
  CargoType AnyKind() { return Airport().GetUnlockedCargoTypes().front(); }
  void CountPay() {
    sold.clear();
    placed.clear();
    // The handler writes to members through this, so it must not be called after the controller is
    // gone.
    counting = Get<IEconomySignals>()->MoneyGained.Add([this](const MoneyGainedSignalParameters& gain) {
      if (gain.GainType == MoneyGainType::AirportDelivery) sold.push_back(gain.BoostedGainAmount);
      if (gain.GainType == MoneyGainType::AirportManualPlacement) placed.push_back(gain.BoostedGainAmount);
      // Stands outside both conditions: a gain of another type enters neither list but still ends
      // a pause.
      longestPause = std::max(longestPause, game->time.realSeconds - lastPaid);
      lastPaid = game->time.realSeconds;
    });
    // The first pause is measured from this call. If counting starts at second 40 and the first
    // gain comes at 47, the pause is 7 and not 47.
    lastPaid = game->time.realSeconds;
  }

  // One amount for each payment, in order of arrival, so that comparing the list checks number and
  // size together.
  std::vector<int64_t> sold;
  std::vector<int64_t> placed;
  double lastPaid = 0;
  // In seconds of game time, and brought up to date when a gain arrives.
  double longestPause = 0;
  Connection counting;
};

// Goes from the two restaurants to the first flight: buys the airport, makes the first load as the
// pointer shows, buys a transporter and leaves the rest of the cargo to it.
TEST(Airport, ThePlayerOpensItAndItsFirstTransporterFillsTheAirplane) {
  TowerController tower("airport", SaveTwoRestaurants);
  // Only the difference counts, as errors may have been logged before. Taken ahead of Arrive, so
  // errors while loading count too.
  const int errors = LoggedErrorCount();
  ASSERT_TRUE(tower.Arrive());
  tower.GoThere();
  tower.Photograph("Airport-Locked");
  ASSERT_TRUE(tower.Tap("OverlayAirportSegmentLockMV/Lock/Lines/Offers/Unlock"));
  tower.Wait(0.6);
  ASSERT_TRUE(tower.Tap("AirportUnlockScreenMV/Card/Window/Content/Offers/OfferButton"));
  tower.Wait(0.6);
  EXPECT_FALSE(tower.See("AirportUnlockScreenMV"));
  ASSERT_EQ(tower.Airport().VehiclesCount(), 1);

  tower.Wait(5);  // until the rainbow bird has passed the garage
  // Doing what the pointer shows must be enough to fill the lifter, and the pointer has to be gone
  // soon after.
  ASSERT_TRUE(tower.FollowTheHand("Airport-Hand"));
  EXPECT_TRUE(tower.Lifter().IsFull());
  tower.Photograph("Airport-First");
  tower.Wait(1);
  EXPECT_FALSE(tower.See("TutorialPointerMV"));
  tower.TapAt(tower.At(*tower.See("TransporterZone/Garage")));
  tower.Wait(0.6);
  const std::string screen = "AirportTransporterManagementScreenMV/Card/Window/";
  ASSERT_TRUE(tower.Tap(screen + "Content/Purchase/Offers/OfferButton"));
  tower.Wait(0.3);
  ASSERT_TRUE(tower.Tap(screen + "Head/Close"));

  // Counting begins after the load made by hand, so `placed` has to stay empty from here on.
  tower.CountPay();
  // The transporter must first bring the remaining cargo, which is why the limit is 200 seconds
  // and not the usual 60.
  ASSERT_TRUE(tower.WaitForState(FlightState::DeliveringCargo, 200));
  tower.Photograph("Airport-Open");
  EXPECT_TRUE(tower.placed.empty());
  // Checks number and amounts at once: with room for 4 units at 50 each, the list must be 50, 50,
  // 50, 50. All sales have to be made by the time the airplane is delivering.
  EXPECT_EQ(tower.sold, std::vector<int64_t>(tower.UnitsAboard(), tower.SalePay()));
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST(Airport, AnAirplaneIsFilledByHand) {
  TowerController tower("airport", SaveOneAirplane);
  const int errors = LoggedErrorCount();
  ASSERT_TRUE(tower.Arrive());
  tower.GoThere();
  // Asked before the upgrade: a drop by hand pays at the first level too.
  EXPECT_GT(tower.DropPay(), 0);
  // Comes before the first drop, since the amounts expected below are worked out at the upgraded
  // level.
  tower.UpgradeCargo();
  tower.CountPay();
  // Each round has to fill the lifter with one piece. The first failure ends the test and names
  // the unit.
  for (size_t unit = 0; unit < tower.UnitsAboard(); ++unit) ASSERT_TRUE(tower.LoadByHand()) << unit;
  ASSERT_TRUE(tower.WaitForState(FlightState::DeliveringCargo));
  EXPECT_EQ(tower.placed, std::vector<int64_t>(tower.UnitsAboard(), tower.DropPay()));
  EXPECT_EQ(tower.sold, std::vector<int64_t>(tower.UnitsAboard(), tower.SalePay()));
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST(Airport, WorksForAnHourWithoutThePlayer) {
  TowerController tower("airport", [](const auto& data) { SaveAirport(data, 1000, FullAirport()); });
  const int errors = LoggedErrorCount();
  ASSERT_TRUE(tower.Arrive());
  tower.CountPay();
  tower.Wait(3600);
  EXPECT_TRUE(tower.placed.empty());
  // More than 1000 sales in 3600 seconds means one every 3.6 seconds or faster, on average.
  EXPECT_GT(tower.sold.size(), 1000u);
  // The number of sales isn't fixed, so instead of comparing lists this asks that every single
  // sale had the expected amount.
  EXPECT_EQ(std::count(tower.sold.begin(), tower.sold.end(), tower.SalePay()), std::ssize(tower.sold));
  EXPECT_LT(tower.longestPause, 30);
  EXPECT_EQ(LoggedErrorCount(), errors);
}

// Returns the part of an airplane that must not touch another one: left, bottom, right and top. The tail is left out:
// it may cover the airplane behind.
std::array<float, 4> HullOf(const AirplaneView& view) {
  // The remainder lies between -90 and 90, so 0 and 180 degrees both give 0, and 270 gives -90.
  // Beyond 45 either way, the airplane counts as seen from the side.
  const bool isSeenFromTheSide = std::abs(std::remainder(view.Object().At("Plane")->WorldRotation(), 180.f)) > 45;
  const float halfWidth = isSeenFromTheSide ? 1.25f : 0.45f;
  const Vector2 wheels = view.Position().Flat();
  // The box starts slightly above the wheels. Seen from the side with the wheels at (2, 1), it
  // reaches from 0.75 to 3.25 across and from 1.1 to 2 in height.
  return {wheels.x - halfWidth, wheels.y + 0.1f, wheels.x + halfWidth, wheels.y + 1};
}

// Airplanes fly from the sky to each parking space and back, without a jump in sight, and without touching each other.
TEST(Airport, AirplanesGlide) {
  // From this height up, an airplane is out of sight: it may jump there, and it can't touch
  // another.
  constexpr float endOfTheSky = 5.1f;
  constexpr float furthest = 0.5f;  // the furthest move in one frame
  TowerController tower("airport", [](const auto& data) { SaveAirport(data, 1000, FullAirport()); });
  ASSERT_TRUE(tower.Arrive());
  tower.GoThere();
  const auto views = tower.All<AirplaneView>();
  const auto placeOf = [](const AirplaneView* view) { return view->Position().Flat(); };
  std::vector<Vector2> places;
  std::transform(views.begin(), views.end(), std::back_inserter(places), placeOf);
  std::set<int> spaces;
  for (const double end = tower.game->time.realSeconds + 600; tower.game->time.realSeconds < end;) {
    tower.Frame();
    for (size_t i = 0; i < views.size(); ++i) {
      const AirplaneModel& airplane = views[i]->Model();
      // Stores the new place and hands back that of the previous frame.
      const Vector2 before = std::exchange(places[i], placeOf(views[i]));
      // The lower end of the move decides. A move from 6 to 4.9 is seen and must be short, while
      // one from 7 to 6 is not.
      const bool isSeen = std::min(before.y, places[i].y) < endOfTheSky;
      ASSERT_TRUE(!isSeen || (places[i] - before).Length() < furthest) << ToName(airplane.GetFlightState());
      if (airplane.GetFlightState() == FlightState::CargoLoading) spaces.insert(airplane.AssignedParkingSpaceIndex());
      // Cargo is delivered out of sight, so an airplane in this state must not be visible.
      ASSERT_TRUE(airplane.GetFlightState() != FlightState::DeliveringCargo || !isSeen);
      const auto [left, bottom, right, top] = HullOf(*views[i]);
      // Looking only at lower indices takes each pair once, and those places were already updated
      // in this frame.
      for (size_t other = 0; isSeen && other < i; ++other) {
        const auto [otherLeft, otherBottom, otherRight, otherTop] = HullOf(*views[other]);
        if (places[other].y >= endOfTheSky) continue;
        // Two boxes are apart if there is a gap along at least one axis. Edges that just meet
        // count as touching.
        const bool isApart = left > otherRight || otherLeft > right || bottom > otherTop || otherBottom > top;
        ASSERT_TRUE(isApart) << ToName(airplane.GetFlightState()) << " and "
                             << ToName(views[other]->Model().GetFlightState());
      }
    }
  }
  // Each of the three spaces must have been used for loading, and no other index may turn up.
  EXPECT_EQ(spaces, (std::set{0, 1, 2}));
}

TEST(Airport, ATapOpensTheScreenOfWhatIsThere) {
  TowerController tower("airport", [](const auto& data) {
    SaveOneAirplane(data);
    SaveColumns(data, {{"APTransporterCost", {}, "LocSegment_Airport_Location3", "S1"}});  // no transporters for sale
  });
  ASSERT_TRUE(tower.Arrive());
  tower.GoThere();
  ASSERT_TRUE(tower.WaitUntil([&] { return tower.Airport().DeliveryCar().IsParked(); }, 30));
  ASSERT_TRUE(tower.WaitForState(FlightState::CargoLoading));
  // The screen is proved by its close button, which also clears the way for the next tap. A
  // failure is noted, and the remaining places are still tried.
  const auto opens = [&](Vector3 place, const std::string& screen) {
    tower.TapAt(tower.At(place));
    tower.Wait(0.6);
    EXPECT_TRUE(tower.Tap(screen + "/Card/Window/Head/Close")) << screen;
    tower.Wait(0.3);
  };
  // 0.7 above the wheels is within the height that HullOf gives an airplane, 0.1 to 1.
  opens(tower.All<AirplaneView>().front()->Position() + Vector3(0, 0.7f), "AirplanesManagementScreenMV");
  opens(tower.See("FlightTable")->Position(), "AirplanesManagementScreenMV");
  opens(tower.All<LifterView>().front()->Position(), "AirportLiftersManagementScreenMV");
  opens(tower.See("DeliveryCar/Truck")->Position() + Vector3(0, 0.4f), "CargoDeliveryCarScreenMV");
  opens(tower.See("TransporterZone/Garage")->Position(), "AirportTransporterManagementScreenMV");
}

// After a restart only unsold cargo is gone.
TEST(Airport, StartsAnewWhateverItsAirplaneDid) {
  TowerController tower("airport", [](const auto& data) { SaveAirport(data, 1000, FullAirport()); });
  ASSERT_TRUE(tower.Arrive());
  // Asks for the airport on each call, so the same function serves before and after a restart.
  const auto levels = [&] {
    const IAirportSegment& airport = tower.Airport();
    return std::tuple(airport.VehiclesCount(), airport.UnlocksCount(), airport.UpgradesCount());
  };
  const auto before = levels();
  using enum FlightState;
  // One restart in each state. The wait for the next state goes on with the game that was just
  // loaded.
  for (const FlightState state : {Landing, CargoLoading, SellingCargo, TakingOf, DeliveringCargo}) {
    ASSERT_TRUE(tower.WaitForState(state, 200)) << ToName(state);
    // Read directly before the restart: income up to this moment must be kept, and nothing may be
    // paid a second time.
    const int64_t money = tower.Money();
    tower.Restart();
    ASSERT_TRUE(tower.Arrive());
    EXPECT_EQ(levels(), before) << ToName(state);
    EXPECT_EQ(tower.Money(), money) << ToName(state);
    EXPECT_TRUE(tower.Airplane().CargoFill().empty()) << ToName(state);
  }
}

}  // namespace
