/*
 * Runs airports through a game session and checks their models, views and prices. A test first
 * puts records into the saved profile with SaveAirport, then calls OpenAirport, which starts the
 * session or, later on, has the changed profile loaded again. After that it moves time on with
 * Step, Wait and TimeUntil and looks at the models. The helpers for airplanes, lifters and sheet
 * values all go through `airport`, so they work only once OpenAirport has run.
 */
#include "engine/Behaviours.h"
#include "segments/airport/AirportConfig.h"
#include "segments/airport/AirportSegment.h"
#include "segments/airport/AirportSegmentViewMediator.h"
#include "standins/Texts.h"
#include "trucks/TrucksFixture.h"

namespace {

using enum AirportConfigType;

// Tests the first airport of location 3 together with its views.
class AirportTest : public TrucksFixture {
 protected:
  AirportTest() {
    RegisterComponents<FlowBehaviour>();
    texts.Speak("English");
    context.Bind<ITexts>().ToValue(texts);
    context.AddConfig<AirportConfig>();
  }

  // The list holds pointers, so the returned reference stays valid when more airports are saved. A
  // test can change the record through it, also between two calls of OpenAirport.
  AirportSegmentState& SaveAirport(int airplanes) {
    auto state = std::make_unique<AirportSegmentState>();
    state->LocationIndex = 3;
    // With 0 the list exists but is empty, which is the airport before its first purchase.
    state->Airplanes.emplace(size_t(airplanes));
    saved.playfieldSegmentStates.push_back(std::move(state));
    return static_cast<AirportSegmentState&>(*saved.playfieldSegmentStates.back());
  }
  // Opens the airport. Later calls load the saved profile again.
  void OpenAirport() {
    if (!airport) {
      context.Get<StartSessionSignal>()->Dispatch();
      StartSession();
      Switch(LocationType::Generic, 3);
    } else {
      context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
    }
    // Looked up after each load, so that the pointer doesn't refer to a segment from before it.
    // With several saved airports this is the first.
    airport = dynamic_cast<AirportSegment*>(query->AirportSegments(3).First());
    ASSERT_TRUE(airport);
  }
  AirplaneModel& Airplane(size_t index) const { return *airport->Airplanes().Airplanes()[index]; }
  LifterModel& Lifter() const { return *airport->Lifters().Lifters().front(); }
  float Value(AirportConfigType column, int level = 0) const {
    return float(airport->Configuration().GetValue(level, column, -1));
  }
  int Highest(AirportConfigType column) const { return airport->Configuration().GetValueMax(column); }
  bool BuyAirplane() {
    const auto offers = airport->NextVehicleOffers();
    if (offers.empty()) return false;
    // Gives exactly the price of the first offer, so a purchase can't succeed or fail because of
    // money left from before.
    SetMoney(offers.front()->ChargeDefinitions().front()->feeAmount);
    bool isBought = false;
    // The callback writes to a local variable, so it has to run before TryPurchaseItem returns.
    airport->Airplanes().TryPurchaseItem(*offers.front(), [&](bool bought) { isBought = bought; });
    return isBought;
  }
  // Drops a crate at the airport as the player does.
  void LoadByHand() {
    // The crate is picked up in the player's name and then handed to the first lifter, without any
    // input events.
    CargoMono* cargo = context.Get<ICargoManager>()->GetNewCargo(CargoType::Red, 3, LocationType::Generic, false);
    cargo->PickUpStart(PickUpType::Player);
    Lifter().ReceivePickapable(*cargo);
  }

  SheetTexts texts;
  AirportSegment* airport = nullptr;
};

// Three airplanes fill the three spaces in turn, and the fourth has to wait until one of them
// leaves.
TEST_F(AirportTest, AirplanesLandOneAfterTheOtherOnTheFirstFreeSpace) {
  SaveAirport(4);
  OpenAirport();
  const auto landed = [&](size_t index) { return Airplane(index).GetFlightState() == FlightState::CargoLoading; };
  for (size_t i = 0; i < 3; ++i) {
    Step();
    EXPECT_EQ(Airplane(i).GetFlightState(), FlightState::Landing);
    EXPECT_EQ(Airplane(i + 1).GetFlightState(), FlightState::Waiting);
    // Time advances in whole steps, so the measured landing may differ from the sheet by up to two
    // of them.
    EXPECT_NEAR(TimeUntil([&] { return landed(i); }), Value(AirplaneArriveTime), 2 * step);
    EXPECT_EQ(Airplane(i).AssignedParkingSpaceIndex(), int(i));
  }
  Wait(30);
  EXPECT_EQ(Airplane(3).GetFlightState(), FlightState::Waiting);
  while (!Airplane(1).IsFullyLoadedWithCargo()) Airplane(1).LoadCargo(CargoType::Red);
  // Filling airplane 1 makes it leave. Airplane 3 then takes the space that became free, index 1,
  // and not one that matches its own index.
  TimeUntil([&] { return Airplane(3).GetFlightState() == FlightState::Landing; });
  EXPECT_EQ(Airplane(1).GetFlightState(), FlightState::DeliveringCargo);
  EXPECT_EQ(Airplane(3).AssignedParkingSpaceIndex(), 1);
}

// The starts are compared in whole seconds: landings at 4.2 and 4.8 would both count as 4 and
// leave fewer than three entries in the set. The last one must still begin before second 10.
TEST_F(AirportTest, EqualAirportsBeginOneAfterTheOther) {
  for (int i = 0; i < 3; ++i) SaveAirport(1);
  OpenAirport();
  std::set<int> beginnings;
  for (const IAirportSegment& each : query->AirportSegments(3)) {
    // A locked airport may have no airplane, and front() needs one.
    if (each.IsLocked()) continue;
    const AirplaneModel& airplane = *each.Airplanes().Airplanes().front();
    TimeUntil([&] { return airplane.GetFlightState() == FlightState::Landing; });
    beginnings.insert(int(time.seconds));
  }
  EXPECT_EQ(beginnings.size(), 3u);
  EXPECT_LT(*beginnings.rbegin(), 10);
}

TEST_F(AirportTest, AirplanesGlideAlsoWhenTheirParkingSpaceIsOutOfSight) {
  SaveAirport(1);
  OpenAirport();
  Step();
  const auto* plane = scene.Root().Find<AirplaneView>();
  const Vector3 space = plane->Object().Position();
  // The sight begins 6.5 to the right of the parking space, so the space lies outside it while the
  // airplane still has to move.
  scene.SetSight({space.x + 6.5f, -6, 16, 12});
  // The first round ends by filling the airplane. Without that it would stay to load, and the
  // second round would wait in vain for the take-off.
  for (const FlightState way : {FlightState::Landing, FlightState::TakingOf}) {
    TimeUntil([&] { return Airplane(0).GetFlightState() == way; });
    Wait(way == FlightState::Landing ? 1 : 3.5);
    const Vector3 before = plane->Position();
    Wait(0.3);
    EXPECT_GT((plane->Position() - before).Flat().Length(), 0.5f) << ToName(way);
    while (!Airplane(0).IsFullyLoadedWithCargo()) Airplane(0).LoadCargo(CargoType::Red);
  }
}

// The first crate goes through the whole cycle, and the second arrives while the lifter is on its
// way down.
TEST_F(AirportTest, ALifterThatIsLoadedOnItsWayDownTurnsRoundWhereItIs) {
  using enum LifterState::LoadingState;
  SaveAirport(1);
  OpenAirport();
  LoadByHand();
  Wait(Value(AirplaneArriveTime));
  EXPECT_LT(TimeUntil([&] { return Lifter().GetLoadingState() == ResettingLift; }), 59);
  // The lifter goes down only after its crate has reached the airplane.
  EXPECT_EQ(Airplane(0).CargoFill(), std::vector{CargoType::Red});
  Wait(0.4);
  const float way = Lifter().StateTime();
  LoadByHand();
  Step();
  EXPECT_EQ(Lifter().GetLoadingState(), Loading);
  // The way already covered is subtracted from the duration, and one step has passed since. With a
  // duration of 1 and a way of 0.4, about 0.6 less one step is expected.
  EXPECT_NEAR(Lifter().StateTime(), Lifter().StateDuration() - way - step, 0.001f);
  EXPECT_FALSE(Lifter().CanReceiveCargoFromManualDrop());
}

// Buys four airplanes one by one, starting from a locked airport.
TEST_F(AirportTest, TheFirstAirplaneUnlocksItAndTheLastOneCompletesIt) {
  SaveAirport(0);
  OpenAirport();
  EXPECT_TRUE(airport->IsLocked());
  int unlocked = 0;
  connections += context.Get<SegmentUnlockedSignal>()->Add([&](ISegment&) { ++unlocked; });
  for (int count = 1; count <= 4; ++count) {
    ASSERT_TRUE(BuyAirplane());
    EXPECT_FALSE(airport->IsLocked());
    // Lifters come with the airplanes but stop at three, so four purchases give 1, 2, 3 and 3.
    EXPECT_EQ(airport->Lifters().Count(), std::min(count, 3));
    EXPECT_EQ(airport->IsProgressionCompleted(), count == airport->VehiclesToComplete());
  }
  // The signal comes with the first purchase and not again with the other three.
  EXPECT_EQ(unlocked, 1);
  EXPECT_FALSE(BuyAirplane());
}

// Levels above the range become the highest one, negative levels become 0, and seven lifters
// shrink to three. An airplane saved while selling its cargo starts over as waiting.
TEST_F(AirportTest, DamagedRecordsAreMended) {
  auto& state = SaveAirport(2);
  state.Airplanes->front() = {FlightState::SellingCargo, 99};
  state.Lifters.emplace(7, LifterState{.SpeedLevel = -5});
  state.Transporters.emplace(1, AirportTransporterState{{99}});
  state.cargoDeliveryCarState = CargoDeliveryCarState{99, 99};
  OpenAirport();
  EXPECT_EQ(Airplane(0).GetFlightState(), FlightState::Waiting);
  EXPECT_TRUE(Airplane(0).ReachedMaxSpeedLevel());
  EXPECT_EQ(std::tuple(airport->Lifters().Count(), Lifter().SpeedLevel()), std::tuple(3, 0));
  const CargoDeliveryCarModel& car = airport->DeliveryCar();
  EXPECT_TRUE(car.MaxSpeedLevelReached() && car.MaxLengthLevelReached());
  // The length is not the level itself: it is read from the sheet in the row of the highest level.
  EXPECT_EQ(car.CarLength(), int(Value(CargoDeliveryCarLength, Highest(CargoDeliveryCarLength))));
}

TEST_F(AirportTest, LevelsCostWhatTheSheetsSay) {
  SaveAirport(1);
  OpenAirport();
  CargoDeliveryCarModel& car = airport->DeliveryCar();
  struct Case {
    AirportConfigType prices;
    std::function<bool()> tryUpgrade;
    std::function<int()> level;
  };
  // Pairs a price column with the upgrade it pays for and the level that the upgrade raises, so
  // one loop can test all four.
  for (const auto& [prices, tryUpgrade, level] :
       {Case{AirplaneSpeedCost, [&] { return Airplane(0).TryUpgradeSpeed(); },
             [&] { return Airplane(0).SpeedLevel(); }},
        Case{LifterCargoLoadingCost, [&] { return Lifter().TryUpgradeSpeed(); }, [&] { return Lifter().SpeedLevel(); }},
        Case{CargoDeliveryCarSpeedUpgradeCost, [&] { return car.TryPurchaseSpeedLevel(); },
             [&] { return car.SpeedLevel(); }},
        Case{CargoDeliveryCarLengthUpgradeCost, [&] { return car.TryPurchaseCargoCart(); },
             [&] { return car.LengthLevel(); }}}) {
    const int highest = Highest(prices);
    for (int next = 0; next < highest; ++next) {
      const auto price = int64_t(airport->Configuration().GetValue(next, prices, -1));
      // The price of going from level n to n + 1 stands in row n. One coin less must be refused,
      // and the exact price must leave 0: the first upgrade uses row 0 and ends at level 1.
      SetMoney(price - 1);
      EXPECT_FALSE(tryUpgrade());
      SetMoney(price);
      EXPECT_TRUE(tryUpgrade());
      EXPECT_EQ(std::tuple(level(), Money()), std::tuple(next + 1, 0));
    }
    // At the highest level no amount of money buys another one.
    SetMoney(int64_t(1e18));
    EXPECT_FALSE(tryUpgrade());
    EXPECT_EQ(level(), highest);
  }
  EXPECT_EQ(car.AvailableUpgradesCount(), 0);
}

TEST_F(AirportTest, IdleIncomeNeedsATransporterAndRestaurantsServeWhoIsLoaded) {
  auto& state = SaveAirport(2);
  OpenAirport();
  EXPECT_EQ(airport->GainPerIdleMinute({}), 0);
  // `state` still refers to the saved record, so the second OpenAirport loads the same airport
  // with three transporters.
  state.Transporters.emplace(3);
  OpenAirport();
  // Two airplanes earn, and each transporter adds its share to the factor. With an idle value of
  // 10 and a multiplier of 0.5 that is 2 * 10 * (1 + 3 * 0.5) = 50.
  EXPECT_FLOAT_EQ(airport->GainPerIdleMinute({}), 2 * Value(AirplaneIdle) * (1 + 3 * Value(TransporterIdleMultiplier)));
  EXPECT_EQ(airport->UnlocksCount(), 5);
  EXPECT_EQ(airport->WaitingCargoValue(), 0);
  TimeUntil([&] { return Airplane(0).GetFlightState() == FlightState::CargoLoading; });
  // Only the airplane that has landed counts, with its full capacity. The second one is not
  // loading yet and adds nothing.
  EXPECT_EQ(airport->WaitingCargoValue(), Airplane(0).CargoMax() * Airplane(0).CargoValue());
}

}  // namespace
