/*
 * Plays the port from its saved record: ships arrive, are unloaded and leave, cranes and ships are
 * bought, and the state is saved and loaded again. A test usually calls SavePort, edits the record
 * or the sheet columns, calls OpenPort and then lets time run with Step, Wait or TimeUntil. Tests
 * with several setups clear the saved states before each SavePort, because OpenPort takes the
 * first port of the location. A ship passes through driving in, docked, leaving and waiting, and
 * the checks follow its model as well as its view.
 */
#include <cmath>

#include "PortFixture.h"

namespace {

using enum SeaPortSegmentConfigType;

class PortTest : public PortFixture {};

// ---- Ships. With the default sheets one drives in and out for 4 s, and stays away for 20 s.

TEST_F(PortTest, ShipsAreUnloadedByHandAndComeInTurn) {
  SavePort(2);
  OpenPort();
  EXPECT_EQ(StateOf(), Delivery::DrivingToHarbour);
  EXPECT_EQ(StateOf(1), Delivery::WaitForDriveToHarbour);
  EXPECT_EQ(Ship().CargoFill().size(), 8u);
  EXPECT_FALSE(FirstCargo()->IsPickableByPlayer());
  EXPECT_NEAR(TimeUntil([&] { return IsUnloading(); }), 4, 0.2);
  Wait(30);
  EXPECT_EQ(StateOf(), Delivery::DockedAtHarbour);  // the ship waits until the player unloads it

  const int64_t money = Money();
  const auto bonus = Truncate(ports.GetValue(0, 0, CargoManualBonus, -1, 2, LocationType::Generic));
  // The body sees `left` already lowered, from 7 down to 0. After the first unit 7 are left on
  // board and 8 - 7 = 1 payment has been made.
  for (size_t left = 8; left-- > 0;) {
    CargoMono& cargo = *FirstCargo();
    const CargoType kind = cargo.cargoType;
    ASSERT_TRUE(Unload(cargo));
    EXPECT_FALSE(Unload(cargo));  // the cargo already lies on the quay
    EXPECT_EQ(Ship().CargoFill().size(), left);
    ASSERT_EQ(drops.size(), 8 - left);
    const auto& paid = drops.back();
    EXPECT_EQ(std::tuple(paid.cargoType, paid.CargoCount, paid.CargoValue, paid.LocationIndex),
              std::tuple(kind, 1, bonus, 2));
    EXPECT_EQ(paid.DeliveryWorldPosition, cargo.Position());
  }
  EXPECT_EQ(Money(), money + 8 * bonus);
  // The ship notices that it is empty in the next step, not during the drop.
  Step();
  EXPECT_EQ(StateOf(), Delivery::LeavingHarbour);
  EXPECT_NEAR(TimeUntil([&] { return StateOf(1) == Delivery::DrivingToHarbour; }), 4, 0.2);
  EXPECT_EQ(StateOf(), Delivery::WaitForDriveToHarbour);
  EXPECT_EQ(zone->CurrentShip(), &Ship(1));
}

TEST_F(PortTest, TheOnlyShipStaysAwayForItsTime) {
  SavePort(1);
  OpenPort();
  TimeUntil([&] { return IsUnloading(); });
  while (CargoMono* cargo = FirstCargo()) Unload(*cargo);
  TimeUntil([&] { return StateOf() == Delivery::WaitForDriveToHarbour; });
  EXPECT_FALSE(zone->ShipView()->Object().IsActive());
  Wait(0.5);
  // Of 20 seconds 19.5 are left, and the model reports whole seconds rounded down.
  EXPECT_EQ(Ship().SecondsLeftUntilArrival(), 19);
  EXPECT_NEAR(TimeUntil([&] { return StateOf() == Delivery::DrivingToHarbour; }), 19.5, 0.2);
}

TEST_F(PortTest, AShipThatIsEmptyBeforeItHasDockedLeavesAllTheSame) {
  SavePort(1);
  // With this factor the drive of 4 s takes 1 s, so the view docks early.
  speedBoost.shipDurationFactor = 0.25f;
  speedBoost.isOn = true;
  OpenPort();
  TimeUntil([&] { return IsUnloading(); });
  speedBoost.isOn = false;  // from now on the ship's model docks later than its view
  // Puts the model back on its way while the view lies at the quay. The player then empties a ship
  // whose model has not docked, and it must still leave once the 4 s are over.
  Ship().SetDeliveryState(Delivery::DrivingToHarbour);
  while (CargoMono* cargo = FirstCargo()) Unload(*cargo);
  EXPECT_EQ(StateOf(), Delivery::DrivingToHarbour);
  EXPECT_LT(TimeUntil([&] { return StateOf() == Delivery::LeavingHarbour; }), 4.2);
}

TEST_F(PortTest, BoostsShortenAllTimesAndMultiply) {
  struct Case {
    bool speed, rainbow;
    float speedFactor, rainbowFactor, expected;
  };
  // The factors multiply: 20 * 0.5 * 0.5 = 5. A factor of zero or less is ignored, so with -1 only
  // the rainbow boost counts: 20 * 0.5 = 10.
  const Case cases[] = {{false, false, 0.5f, 0.5f, 20},
                        {true, false, 0.5f, 0.5f, 10},
                        {true, true, 0.5f, 0.5f, 5},
                        {true, false, 0, 0.5f, 20},
                        {true, true, -1, 0.5f, 10}};
  SavePort(1);
  OpenPort();
  for (const Case& each : cases) {
    speedBoost.isOn = each.speed;
    rainbowBoost.isOn = each.rainbow;
    speedBoost.shipDurationFactor = each.speedFactor;
    rainbowBoost.shipDurationFactor = each.rainbowFactor;
    // The times hold at once: a window shows them in the same frame in which a ship is bought.
    EXPECT_FLOAT_EQ(Ship().ReadyForDriveToHarbourDuration(0), each.expected);
    // Driving in takes a fifth of the time away: 4 s for 20 s without a boost.
    EXPECT_FLOAT_EQ(Ship().ArriveAtHarbourDuration(0), each.expected / 5);
  }
}

TEST_F(PortTest, AShipThatABoostOvertakesStillSailsOutOfSight) {
  SavePort(2);
  OpenPort();
  TimeUntil([&] { return IsUnloading(); });
  while (CargoMono* cargo = FirstCargo()) Unload(*cargo);
  const auto height = [&] { return zone->ShipView()->Object().Position().y; };
  // Measured while the ship is docked, as the base for the distance it sails.
  const float quayside = height();
  TimeUntil([&] { return StateOf() == Delivery::LeavingHarbour; });
  Wait(2.5);
  speedBoost.shipDurationFactor = 0.5f;
  speedBoost.isOn = true;
  // After 2.5 of 4 s there are 1.5 s left, which the boost halves to 0.75.
  EXPECT_NEAR(TimeUntil([&] { return StateOf() != Delivery::LeavingHarbour; }), 0.75, 0.1);
  // The view must cover its whole way of 4.5 although the boost cut the time short while it was
  // moving.
  EXPECT_NEAR(height() - quayside, 4.5f, 0.1f);
}

TEST_F(PortTest, EveryTypeOfShipCarriesItsCargoAndAllOfItCanBeUnloaded) {
  // Each pair is a ship type and the number of units it carries.
  const std::pair<int, size_t> types[] = {{1, 4}, {2, 8}, {3, 12}, {4, 16}, {5, 24}};
  for (const auto& [type, capacity] : types) {
    saved.playfieldSegmentStates.clear();
    SavePort(1);
    // Replaces the whole set of changed columns, so the type of the round before is gone. It must
    // happen before OpenPort builds the ship.
    ports.changed = {{ShipType, type}};
    OpenPort();
    TimeUntil([&] { return IsUnloading(); });
    size_t count = 0;
    for (; CargoMono* cargo = FirstCargo(); ++count) {
      ASSERT_TRUE(Unload(*cargo));
      // The quay has 12 places, so the ships with 16 and 24 units can be emptied only if each unit
      // is cleared away at once.
      quay->RemoveCargoFromSlot(*cargo);
      cargo->Consume();
    }
    EXPECT_EQ(count, capacity) << type;
    EXPECT_TRUE(Ship().CargoFill().empty()) << type;
  }
}

TEST_F(PortTest, CargoRidesWithTheShipAndEndsWithThePort) {
  SavePort(1);
  OpenPort();
  Wait(1);
  CargoMono& cargo = *FirstCargo();
  // Position relative to the ship, which is still driving in. If the cargo did not move along, the
  // difference would grow between the two measurements.
  const Vector2 onBoard = cargo.Position() - zone->ShipView()->Object().Position().Flat();
  Wait(1.5);
  const Vector2 later = cargo.Position() - zone->ShipView()->Object().Position().Flat();
  EXPECT_LT((later - onBoard).Length(), 0.1f);  // the ship bobs a little
  saved.playfieldSegmentStates.clear();
  SavePort(0);
  // The reload removes the old cargo, so `cargo` must not be used from here on.
  OpenPort();
  EXPECT_TRUE(scene.Root().FindAll<CargoMono>().empty());
}

// ---- The quay and its cranes

TEST_F(PortTest, TheQuayTakesOnlyCargoOfItsShipAndOnlyWhileThereIsRoom) {
  ports.changed = {{ShipType, 4}};  // 16 units for 12 places
  SavePort(1);
  OpenPort();
  // Made by the manager and never loaded on the ship, so the quay must refuse it.
  CargoMono* foreign = context.Get<ICargoManager>()->GetNewCargo(CargoType::Green, 2, LocationType::Generic, true);
  EXPECT_FALSE(Unload(*foreign));
  EXPECT_FALSE(Unload(*FirstCargo()));  // the ship is still on its way
  TimeUntil([&] { return IsUnloading(); });
  // All units are dropped at the same point, yet each must get a place of its own. The thirteenth
  // is refused although the ship still has cargo.
  for (int i = 0; i < 12; ++i) ASSERT_TRUE(Unload(*FirstCargo(), quay->Position()));
  EXPECT_FALSE(Unload(*FirstCargo()));
  std::set<std::pair<int, int>> places;
  for (const CargoMono* cargo : OnQuay())
    places.insert({int(std::lround(cargo->Position().x * 10)), int(std::lround(cargo->Position().y * 10))});
  EXPECT_EQ(places.size(), 12u);
}

TEST_F(PortTest, CranesShareTheShipAndUnloadIt) {
  SavePort(1, 2);
  OpenPort();
  TimeUntil([&] { return IsUnloading(); });
  EXPECT_LT(TimeUntil([&] { return Ship().CargoFill().empty(); }), 60);
  int left = 0;
  // Adds 1 for each unit left of the middle of the quay. With 8 units an even share is 4.
  for (const CargoMono* cargo : OnQuay()) left += cargo->Position().x < quay->Position().x;
  EXPECT_EQ(left, 4);
  EXPECT_TRUE(drops.empty());  // only the player is paid for unloading, not the crane
}

TEST_F(PortTest, CranesKeepClearOfEachOther) {
  for (const int type : {2, 3, 4, 5}) {
    saved.playfieldSegmentStates.clear();
    auto& state = SavePort(2, 2);
    // Level 99 is beyond the sheets, which gives the fastest cranes. Equally fast forklifts and
    // belt clear the quay, so the cranes can keep moving.
    for (CraneState& crane : *state.Cranes) crane.speedLevel = 99;
    state.Forklifts.emplace(4, SeaPortForkliftState{{99}});
    state.Conveyors->front().MaxSpeed = 99;
    ports.changed = {{ShipType, type}};
    OpenPort();
    const auto cranes = quay->Object().FindAll<RailCraneView>();
    float nearest = 9;
    for (int i = 0; i < 6000; ++i) {
      Step();
      // The difference keeps its sign: cranes that passed each other would give a negative
      // distance and fail the check, not look far apart.
      nearest = std::min(nearest, cranes[1]->ViewPosition().x - cranes[0]->ViewPosition().x);
    }
    EXPECT_GT(nearest, 0.25f) << type;
  }
}

TEST_F(PortTest, ACraneThatTheOtherOneLeavesAloneUnloadsTheWholeShip) {
  for (const int switchedOff : {0, 1}) {
    saved.playfieldSegmentStates.clear();
    SavePort(1, 2);
    OpenPort();
    Wait(6);  // both cranes have begun
    // Each crane is switched off in turn, because they normally share the cargo and the other one
    // must take over either half.
    port->Cranes().Cranes()[size_t(switchedOff)]->SetDisabledByUser(true);
    // Waits up to three times, so the result does not hang on a single wait being long enough.
    for (int i = 0; i < 3 && !Ship().CargoFill().empty(); ++i) TimeUntil([&] { return Ship().CargoFill().empty(); });
    EXPECT_TRUE(Ship().CargoFill().empty()) << switchedOff;
  }
}

TEST_F(PortTest, CranesAreSoldOneAfterTheOther) {
  SavePort(1);
  OpenPort();
  // A reference to the live list, so its size changes with the purchases.
  const auto& cranes = port->Cranes().Cranes();
  for (size_t bought = 0; bought < 2; ++bought) {
    // One locked crane is on offer at a time: the list holds 1 before the first purchase and 2
    // before the second, and stays at 2 after it.
    ASSERT_EQ(cranes.size(), bought + 1);
    EXPECT_FALSE(cranes[bought]->IsCraneUnlocked());
    const OfferDefinition& offer = *cranes[bought]->UnlockOffers().front();
    const int64_t price = offer.ChargeDefinitions().front()->feeAmount;
    EXPECT_EQ(price, Truncate(ports.GetValue(0, int(bought), CraneCost, -1, 2, LocationType::Generic)));
    // The exact price makes the purchase possible and must leave nothing over.
    SetMoney(price);
    bool isBought = false;
    cranes[bought]->TryUnlockCrane(
        context.Get<IOfferController>()->CreateSingle(cranes[bought]->UnlockOffers().front()),
        [&](bool unlocked) { isBought = unlocked; });
    // The callback must have answered by now, as no step runs between the purchase and this check.
    EXPECT_TRUE(isBought);
    EXPECT_EQ(Money(), 0);
  }
  EXPECT_EQ(cranes.size(), 2u);
  EXPECT_EQ(quay->Object().FindAll<RailCraneView>().size(), 2u);
}

// ---- Levels, saving, and what it earns

TEST_F(PortTest, TheFirstShipUnlocksThePortAndTheLastOneCompletesIt) {
  SavePort(0);
  OpenPort();
  EXPECT_TRUE(port->IsLocked());
  EXPECT_FALSE(port->Cranes().Cranes().front()->Enabled());
  // Both counters run over all four purchases, so the 1 expected of each shows that only one
  // purchase unlocks the port.
  int unlocked = 0, announced = 0;
  connections += port->Unlocked.Add([&] { ++announced; });
  connections += context.Get<SegmentUnlockedSignal>()->Add([&](ISegment&) { ++unlocked; });
  for (int count = 1; count <= 4; ++count) {
    // Asked for anew in each round, since a purchase changes what is offered next.
    const auto offers = port->NextVehicleOffers();
    ASSERT_FALSE(offers.empty());
    SetMoney(offers.front()->ChargeDefinitions().front()->feeAmount);
    bool isBought = false;
    port->Ships().TryPurchaseItem(*offers.front(), [&](bool bought) { isBought = bought; });
    EXPECT_TRUE(isBought);
    EXPECT_EQ(port->VehiclesCount(), count);
    EXPECT_EQ(port->IsProgressionCompleted(), count == port->VehiclesToComplete());
  }
  EXPECT_EQ(std::pair(announced, unlocked), std::pair(1, 1));
  EXPECT_FALSE(port->IsLocked());
  EXPECT_EQ(StateOf(0), Delivery::DrivingToHarbour);
  EXPECT_TRUE(port->NextVehicleOffers().empty());
}

TEST_F(PortTest, DamagedRecordsAreMended) {
  auto& state = SavePort(3, 1);
  (*state.Ships)[0] = {Delivery::DrivingToHarbour, std::nanf(""), -3};
  (*state.Ships)[1] = {Delivery::LeavingHarbour, -7, 99};
  (*state.Ships)[2] = {Delivery::DockedAtHarbour, INFINITY, 2};
  state.Conveyors->front().MaxSpeed = 99;
  state.Conveyors->front().WorkerNameKey = "nobody";
  state.Forklifts.emplace(1, SeaPortForkliftState{{-4}});
  OpenPort();
  const auto& ships = port->Ships().Ships();
  EXPECT_EQ(std::tuple(ships[0]->SpeedLevel(), ships[1]->SpeedLevel(), ships[2]->SpeedLevel()), std::tuple(0, 11, 2));
  EXPECT_LT(TimeUntil([&] { return StateOf() == Delivery::LeavingHarbour; }), 59);  // the crane has unloaded it
  const auto mended = port->GetState();
  // This name hides the fixture's `saved` for the rest of the test. The reference stays valid only
  // as long as `mended` owns the state.
  const auto& saved = static_cast<const SeaPortSegmentPersistentState&>(*mended);
  for (const SeaPortShipState& ship : *saved.Ships) EXPECT_TRUE(std::isfinite(ship.drivingStateTime));
  EXPECT_EQ(saved.Conveyors->front().MaxSpeed, 99);  // kept, because other sheets may have this level
  EXPECT_TRUE(
      context.Get<ICharacterNameController>()->CheckIsNameValid(saved.Conveyors->front().WorkerNameKey, Gender::Man));
  EXPECT_EQ(saved.Forklifts->front().speedLevel, 0);
}

TEST_F(PortTest, ARestartInAnyPhaseOnlyDrawsTheCargoAnew) {
  auto& first = SavePort(2, 2);
  first.Ships->front().speedLevel = 3;
  first.Cranes->front().speedLevel = 9;
  first.Forklifts.emplace(2, SeaPortForkliftState{{4}});
  first.Conveyors->front().MaxSpeed = 5;
  OpenPort();
  for (const Delivery phase : {Delivery::DrivingToHarbour, Delivery::DockedAtHarbour, Delivery::LeavingHarbour,
                               Delivery::WaitForDriveToHarbour}) {
    for (int minutes = 0; minutes < 3 && StateOf() != phase; ++minutes) TimeUntil([&] { return StateOf() == phase; });
    ASSERT_EQ(StateOf(), phase);
    const int64_t money = Money();
    saved.playfieldSegmentStates.clear();
    // The state is taken from the running port before OpenPort, which loads it and sets `port`
    // anew.
    saved.playfieldSegmentStates.push_back(port->GetState());
    OpenPort();
    EXPECT_EQ(Money(), money);
    EXPECT_EQ(std::tuple(port->Ships().Count(), Ship().SpeedLevel(), Ship(1).SpeedLevel()), std::tuple(2, 3, 0));
    EXPECT_EQ(port->Cranes().Cranes().front()->SpeedLevel(), 9);
    EXPECT_EQ(std::tuple(port->Forklifts().Count(), port->Forklifts().Items().back()->SpeedLevel()), std::tuple(2, 4));
    EXPECT_EQ(port->Conveyor().MaxSpeed, 5);
    // Whatever the phase was, the first ship drives in again with a full load of 8. Cargo on the
    // quay is not saved, and the money stays as it was, so a restart pays nothing.
    EXPECT_EQ(std::tuple(StateOf(), Ship().CargoFill().size()), std::tuple(Delivery::DrivingToHarbour, 8u));
    EXPECT_TRUE(OnQuay().empty());
  }
}

TEST_F(PortTest, LevelsCostWhatTheSheetsSay) {
  SavePort(1);
  OpenPort();
  const SegmentItem* upgraded = nullptr;
  connections += context.Get<TrafficKind>(SegmentType::SeaPort)->vehicleUpgraded([&](const SegmentItem& segment) {
    upgraded = &segment;
  });
  const int64_t price = Ship().GetSpeedUpgradePrice(0);
  // One coin below the price must be refused. With the exact price the upgrade succeeds and leaves
  // 0.
  SetMoney(price - 1);
  EXPECT_FALSE(Ship().TryUpgradeSpeed());
  SetMoney(price);
  EXPECT_EQ(Ship().GetAvaliableUpgradesCount(), 1);
  EXPECT_TRUE(Ship().TryUpgradeSpeed());
  EXPECT_EQ(std::tuple(Ship().SpeedLevel(), Money()), std::tuple(1, 0));
  EXPECT_EQ(upgraded, &Ship().ParentSegment());
}

TEST_F(PortTest, IdleIncomeNeedsACraneAndAForklift) {
  const auto value = [this](SeaPortSegmentConfigType type) {
    return float(ports.GetValue(0, 0, type, -1, 2, LocationType::Generic));
  };
  struct Case {
    int ships, cranes, forklifts;
    float crews;  // factor on the income of vehicles
  };
  SavePort(1);
  OpenPort();
  const float multiplier = 1 + value(CraneIdleMultiplier);
  // Without a crane or without forklifts the factor is 0. Otherwise it is 1 plus `multiplier` for
  // each crane, applied to the gains of ships and forklifts together: for {2, 1, 3} it is (1 +
  // multiplier) * (2 ship gains + 3 forklift gains).
  for (const Case& each : {Case{2, 0, 3, 0}, {2, 1, 0, 0}, {2, 1, 3, 1 + multiplier}, {2, 2, 3, 1 + 2 * multiplier}}) {
    saved.playfieldSegmentStates.clear();
    SavePort(each.ships, each.cranes).Forklifts.emplace(size_t(each.forklifts));
    OpenPort();
    const float vehicles =
        float(each.ships) * value(ShipSpeedIdleGain) + float(each.forklifts) * value(ForkliftSpeedIdleGain);
    EXPECT_FLOAT_EQ(port->GainPerIdleMinute({}), each.crews * vehicles);
    // Depends on the cranes alone: the row {2, 1, 0} earns nothing but still counts as working.
    EXPECT_EQ(port->WorksUnseen(), each.cranes > 0);
    EXPECT_EQ(port->UnlocksCount(), each.ships + each.cranes + each.forklifts);
  }
  // The ship is still driving in, so its cargo has no value yet. Once it docks, each of its 8
  // units counts with the bonus for unloading by hand.
  EXPECT_EQ(port->WaitingCargoValue(), 0);
  TimeUntil([&] { return StateOf() == Delivery::DockedAtHarbour; });
  EXPECT_EQ(port->WaitingCargoValue(), 8 * int64_t(value(CargoManualBonus)));
}

}  // namespace
