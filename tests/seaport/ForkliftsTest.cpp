/*
 * Lets forklifts carry cargo from the quay to the conveyor belt in simulated time and checks their
 * paths, their places and what is paid. OpenYard saves a port with two ships, opens it and looks
 * up the yard and its belt. Cranes then unload the ships, and each unit that reaches the belt
 * arrives in `deliveries`, which most tests count or wait for.
 */
#include "seaport/PortFixture.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/seaport/SeaPortForkliftZoneView.h"

namespace {

struct ForkliftsTest : PortFixture {
  // Changed columns are set before this call, so that the port is built with them. The two cranes
  // keep the quay supplied without a player.
  void OpenYard(int forklifts, int cranes = 2) {
    SavePort(2, cranes).Forklifts.emplace(size_t(forklifts));
    OpenPort();
    yard = scene.Root().Find<SeaPortForkliftZoneView>();
    belt = yard->Object().Find<ConveyorView>();
  }
  std::vector<CargoTransporterView*> Forklifts() { return scene.Root().FindAll<CargoTransporterView>(false); }
  bool IsAnyLoaded() {
    for (const CargoTransporterView* forklift : Forklifts())
      if (forklift->CurrentPickable()) return true;
    return false;
  }
  SeaPortForkliftZoneView* yard = nullptr;
  ConveyorView* belt = nullptr;
};

TEST_F(ForkliftsTest, TheyFollowTheColumnsAndRowsOfTheYard) {
  struct Case {
    Vector2 to;
    std::vector<Vector2> corners;
  };
  // The sideways stretch lies at the upper end of the path. With little sideways distance it runs
  // 0.5 below that end: from y 0 to 3 at 2.5, from 0 to -3 at -0.5. Otherwise it runs level with
  // the upper end itself, at 1 and at 0.
  for (const Case& each : {Case{{1, 3}, {{0, 2.5f}, {1, 2.5f}}},
                           {{1, -3}, {{0, -0.5f}, {1, -0.5f}}},
                           {{4, 1}, {{0, 1}}},
                           {{4, -1}, {{4, 0}}},
                           {{0, 0}, {}}}) {
    const TransporterPath path({0, 0}, each.to);
    // The corners begin at index 1, after the first point of the path.
    for (size_t i = 0; i < each.corners.size(); ++i) EXPECT_EQ(path.Points()[i + 1], each.corners[i]);
    EXPECT_EQ(path.PointAt(1), each.to);
  }
}

TEST_F(ForkliftsTest, EveryUnitIsPaidOnceAndTheNextShipsCome) {
  OpenYard(3);
  const int64_t value =
      Truncate(ports.GetValue(0, 0, SeaPortSegmentConfigType::CargoValue, 0, 2, LocationType::Generic));
  // Each ship brings 8 units, so the sixth round waits for 48 deliveries. The limit of 240 holds
  // for each round, not for the sum.
  for (size_t ships = 1; ships <= 6; ++ships)
    EXPECT_LT(TimeUntil([&] { return deliveries.size() >= ships * 8; }), 240) << ships;
  // Cranes did the unloading, so the bonus for unloading by hand is never paid.
  EXPECT_TRUE(drops.empty());
  for (const auto& paid : deliveries) {
    EXPECT_EQ(std::tuple(paid.CargoCount, paid.CargoValue, paid.LocationIndex), std::tuple(1, value, 2));
    EXPECT_TRUE(paid.CargoResource);
  }
}

TEST_F(ForkliftsTest, TheySpreadOverTheColumns) {
  OpenYard(3);
  TimeUntil([&] { return IsAnyLoaded(); });
  Wait(2);
  std::set<int> columns;
  // Positions are compared in tenths: 1.23 and 1.24 both become 12 and count as one column.
  for (const CargoTransporterView* forklift : Forklifts())
    columns.insert(int(std::lround(forklift->Object().Position().x * 10)));
  EXPECT_EQ(columns.size(), 3u);
}

TEST_F(ForkliftsTest, EachWaitsAtAPlaceOfItsOwnForTheNextShip) {
  OpenYard(4);
  for (int ships = 0; ships < 4; ++ships) {
    TimeUntil([&] { return IsUnloading(); });
    // Two ships take turns, so the rounds look at ships 0, 1, 0, 1. With the quay empty and the
    // ship gone, the forklifts have nothing left to fetch.
    TimeUntil([&] { return OnQuay().empty() && StateOf(ships % 2) == Delivery::WaitForDriveToHarbour; });
    std::set<int> places;
    for (const CargoTransporterView* forklift : Forklifts())
      places.insert(int(std::lround(forklift->Object().Position().x * 10)));
    EXPECT_EQ(places.size(), 4u) << ships;
  }
}

TEST_F(ForkliftsTest, CargoGoesToTheFreePlaceOfTheBeltThatIsNearestToTheFork) {
  // A belt at rest keeps the delivered cargo where it was put down.
  ports.changed[SeaPortSegmentConfigType::ConveyorSpeed] = 0;
  OpenYard(1);
  Vector2 fork;
  TimeUntil([&] {
    // Updated at each check while cargo is carried, so it ends as the last position seen before
    // the delivery.
    if (const CargoMono* carried = Forklifts().front()->CurrentPickable()) fork = carried->Position();
    return !deliveries.empty();
  });
  EXPECT_LT(std::abs(deliveries.front().DeliveryWorldPosition.x - fork.x), 0.5f);
}

TEST_F(ForkliftsTest, AFullBeltStopsThemUntilItMoves) {
  ports.changed[SeaPortSegmentConfigType::ConveyorSpeed] = 0;
  OpenYard(4);
  Wait(300);
  const size_t paid = deliveries.size();
  EXPECT_FALSE(belt->HasFreeCargoSlot());
  EXPECT_GE(paid, 6u);  // all places of the belt before its end are filled
  // Cargo still waits on the quay after this minute, so the unchanged count comes from the full
  // belt and not from a lack of work.
  Wait(60);
  EXPECT_EQ(deliveries.size(), paid);
  EXPECT_FALSE(OnQuay().empty());
}

TEST_F(ForkliftsTest, ThePlayerTakesCargoFromForkAndQuayToTheBelt) {
  OpenYard(1);
  TimeUntil([&] { return IsAnyLoaded(); });
  // The reference is kept because the forklift lets go of this cargo once the player picks it up.
  CargoMono& cargo = *Forklifts().front()->CurrentPickable();
  cargo.PickUpStart(PickUpType::Player);
  Wait(1);
  EXPECT_NE(Forklifts().front()->CurrentPickable(), &cargo);
  auto* receiver = yard->Object().Find<CallbackDropReceiverView>();
  // The receiver accepts a drop by hand only. The refused attempt must leave the cargo sellable
  // for the next one.
  EXPECT_FALSE(receiver->TryReceive(cargo, DropType::Crane));
  const size_t before = deliveries.size();
  EXPECT_TRUE(receiver->TryReceive(cargo, DropType::Manual));
  cargo.PickUpEnd();
  ASSERT_EQ(deliveries.size(), before + 1);
  const auto value = [this](SeaPortSegmentConfigType type) {
    return Truncate(ports.GetValue(0, 0, type, 0, 2, LocationType::Generic));
  };
  // Each part goes through Truncate on its own, not the sum, so fractions of the two never add up
  // to a further coin.
  EXPECT_EQ(deliveries.back().CargoValue,
            value(SeaPortSegmentConfigType::CargoValue) + value(SeaPortSegmentConfigType::CargoManualBonus));
  EXPECT_FALSE(receiver->TryReceive(cargo, DropType::Manual));  // this cargo is already sold
}

// Any module may consume cargo at any time, also cargo that a forklift carries.
TEST_F(ForkliftsTest, LostCargoHoldsNobodyUp) {
  OpenYard(2);
  TimeUntil([&] { return IsAnyLoaded(); });
  for (CargoTransporterView* forklift : Forklifts())
    if (forklift->CurrentPickable()) forklift->CurrentPickable()->Consume();
  // Counted after the loss, so only cargo delivered by forklifts that carried on can raise it.
  const size_t before = deliveries.size();
  EXPECT_LT(TimeUntil([&] { return deliveries.size() > before + 3; }), 120);
}

}  // namespace
