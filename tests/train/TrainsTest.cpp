/*
 * Tests the train station from the saved record to the payments: the cycle of a train, buying and
 * upgrading, touch, cranes, and the numbers that other parts ask for. A test saves a station,
 * opens it, lets game time pass and then compares models, lanes and signals with what it expects.
 * Prices, payments and delivery times are read from the sheets, so most expectations follow a
 * change of the balance. Capacities and the seconds for driving in and out are written out as
 * numbers.
 */
#include <cmath>

#include "TrainsFixture.h"

namespace {

using enum TrainSegmentConfigType;

class TrainsTest : public TrainsFixture {};

// ---- The cycle

TEST_F(TrainsTest, ATrainIsPaidForEachUnitLeavesWhenItIsFullAndComesBack) {
  SaveStation({SavedTrain()});
  OpenStation();
  const CargoType kind = Train().GetCargoType();
  // A train that has just returned still has to drive in, which takes about 4 seconds. Cargo is
  // loaded after that.
  EXPECT_NEAR(TimeUntil([&] { return Lane().IsParked(); }), 4, 0.2);
  Wait(20);
  EXPECT_TRUE(Lane().IsParked());  // the train waits until it is full

  const int64_t money = Money();
  // This lane refuses the cargo of another one. The counts and the money below also prove that a
  // refusal pays nothing.
  EXPECT_FALSE(Load(Lane(1).Slot().cargoType));
  ASSERT_TRUE(Load(kind));
  ASSERT_TRUE(Load(kind));
  // At cargo level 0 a train holds two units, so the third is refused.
  EXPECT_FALSE(Load(kind));
  ASSERT_EQ(loads.size(), 2u);
  // Cargo dropped by hand earns its value plus the drag value, and the unit that fills the train
  // also earns the bonus. With a value of 10, a drag value of 5 and a bonus of 20, the payments
  // would be 15 and 35, together 2 * 15 + 20 = 50.
  const int64_t unit = Pay(TrainCargoValue) + Pay(TrainCargoDragValue);
  EXPECT_EQ(std::tuple(loads[0].CargoValue, loads[0].IsFull, loads[0].IsManual), std::tuple(unit, false, true));
  EXPECT_EQ(std::tuple(loads[1].CargoValue, loads[1].IsFull), std::tuple(unit + Pay(TrainCargoFullBonus), true));
  EXPECT_EQ(std::tuple(loads[1].cargoType, loads[1].LocationIndex), std::tuple(kind, 1));
  EXPECT_EQ(Money(), money + 2 * unit + Pay(TrainCargoFullBonus));

  EXPECT_NEAR(TimeUntil([&] { return Train().IsAway(); }), 4, 0.2);
  EXPECT_FALSE(Load(kind));  // the lane is kept for the train, but there is no train to load
  EXPECT_NEAR(TimeUntil([&] { return Train().IsAtStation(); }), Column(TrainTimeDelivery, 0), 0.2);
  EXPECT_EQ(Train().CargoFill(), 0);
  // Back at the station isn't parked yet: the train must drive in again before it takes cargo.
  TimeUntil([&] { return Lane().IsParked(); });
  EXPECT_TRUE(Load(kind));
}

TEST_F(TrainsTest, EachPaymentRingsOnceWithTheNextCoin) {
  SaveStation({SavedTrain(0, 3)});
  OpenStation();
  TimeUntil([&] { return Lane().IsParked(); });
  // Drops the sounds from opening and arriving, so that the list holds just those of the payments.
  sounds.played.clear();
  for (int i = 0; i < 4; ++i) {
    ASSERT_TRUE(Load(Train().GetCargoType()));
    // A refused unit must neither ring nor move on to the next coin, or the sequence below would
    // shift.
    EXPECT_FALSE(Load(Lane(1).Slot().cargoType));
    Wait(0.2);
  }
  // Three clips take turns, so the fourth payment starts again with the first clip.
  EXPECT_EQ(sounds.played,
            (std::vector<std::string>{"Sound/CoinLow", "Sound/Coin", "Sound/CoinHigh", "Sound/CoinLow"}));
  for (const std::string& clip : sounds.played) EXPECT_TRUE(assets.Find(clip, ".wav")) << clip;
}

TEST_F(TrainsTest, BoostsBringTrainsBackSoonerAndLetThemTakeAllCargo) {
  struct Case {
    bool speed, rainbow;
    float speedFactor, rainbowFactor;
    double divisor;
  };
  // The factors of active boosts are added: 2 + 3 = 5. A factor that isn't positive counts as 1,
  // so 0 alone gives 1, and -1 with 0 gives 1 + 1 = 2. Without a boost the divisor is 1.
  const Case cases[] = {{false, false, 2, 3, 1}, {true, false, 2, 3, 2}, {false, true, 2, 3, 3},
                        {true, true, 2, 3, 5},   {true, false, 0, 3, 1}, {true, true, -1, 0, 2}};
  SaveStation({SavedTrain()});
  OpenStation();
  TimeUntil([&] { return Lane().IsParked(); });
  for (const Case& each : cases) {
    speedBoost.isOn = each.speed;
    rainbowBoost.isOn = each.rainbow;
    speedBoost.trainDeliveryFactor = each.speedFactor;
    rainbowBoost.trainDeliveryFactor = each.rainbowFactor;
    // The time holds at once: a window shows it in the same frame in which a train is bought.
    EXPECT_NEAR(Train().GetDeliveryDuration(0), Column(TrainTimeDelivery, 0) / each.divisor, 1e-3) << each.divisor;
  }
  // The last case left both boosts on. The kinds must differ, or the load would prove nothing, as
  // a train takes its own kind anyway.
  ASSERT_NE(Lane(1).Slot().cargoType, Train().GetCargoType());
  EXPECT_TRUE(Load(Lane(1).Slot().cargoType));
}

TEST_F(TrainsTest, ARestartKeepsTripsAndLevelsAndOnlyLosesTheCargo) {
  SaveStation({SavedTrain(2, 1, Driving::MovingTroughTrainStation, 3), SavedTrain(1, 0, Driving::DrivingCargo, 7)});
  OpenStation();
  EXPECT_EQ(std::tuple(Train(0).SpeedLevel(), Train(0).CargoLevel(), Train(0).CargoFill()), std::tuple(2, 1, 0));
  // The 3 saved seconds don't shorten the arrival: the train needs about 4 seconds, like one that
  // has just returned.
  EXPECT_NEAR(TimeUntil([&] { return Lane(0).IsParked(); }), 4, 0.2);
  EXPECT_TRUE(Train(1).IsAway());
  // The trip goes on from its 7 saved seconds. With the 4 that passed while the other train
  // parked, 11 are over.
  EXPECT_NEAR(Train(1).SecondsLeftUntilArrival(), Column(TrainTimeDelivery, 1) - 11, 1.1);

  const auto state = station->GetState();
  // Refers into the record, so the pointer above must stay alive while this is used.
  const auto& trains = *static_cast<const TrainSegmentPersistentState&>(*state).trainStates;
  EXPECT_EQ(trains[1].drivingState, Driving::DrivingCargo);
  EXPECT_NEAR(trains[1].drivingStateTime, 11, 0.3);
  EXPECT_EQ(trains[1].DriverSkinKey, Train(1).DriverSkinKey());
}

TEST_F(TrainsTest, DamagedRecordsAreMended) {
  // Each train has one level far above the maximum, one below 0 and a time that makes no sense.
  // Four cranes are more than a station has.
  SaveStation({SavedTrain(99, -1, Driving::DrivingCargo, -5), SavedTrain(-3, 99, Driving::DrivingCargo, std::nanf(""))})
      .craneStates = std::vector<CraneState>(4, {true});
  OpenStation();
  EXPECT_EQ(errors.size(), 2u);  // an error for each level that was too high
  errors.clear();
  // Levels are limited to their range: 99 becomes the highest one, and -1 becomes 0, which holds 2
  // units. Negative levels are mended without an error.
  EXPECT_TRUE(Train(0).ReachedMaxSpeedLevel());
  EXPECT_EQ(Train(0).CargoFillMax(), 2);
  EXPECT_EQ(Train(1).SpeedLevel(), 0);
  EXPECT_TRUE(Train(1).ReachedMaxCargoLevel());
  Step();
  // The times -5 and NaN were both reset to 0, so after one step exactly that step has passed.
  EXPECT_NEAR(Train(0).State().drivingStateTime, step, 1e-3);
  EXPECT_NEAR(Train(1).State().drivingStateTime, step, 1e-3);
  EXPECT_EQ(station->Cranes().All().size(), 2u);

  // The record of a truck area is refused with an error. The errors were cleared above, so the
  // comparison sees just this message.
  EXPECT_FALSE(context.Get<ISegment>(SegmentType::TrainStation)
                   ->SetState(TruckLoadingAreaPersistentState(), LocationType::Generic, 0));
  EXPECT_EQ(errors, std::vector<std::string>{"TrainStationSegment: Unable to cast state to concrete type."});
  errors.clear();
}

// ---- Buying

TEST_F(TrainsTest, TheFirstTrainUnlocksTheStationAndAllThreeGetALane) {
  SaveStation({});
  OpenStation();
  std::vector<std::tuple<int, int, int>> counts;
  int unlocked = 0;
  connections += context.Get<TrainCountChangedSignal>()->Add([&](int index, int count, int locationIndex) {
    counts.emplace_back(index, count, locationIndex);
    // When the signal arrives, the station must already be up to date: the conveyor runs from the
    // first train on, and the third completes the station.
    EXPECT_TRUE(station->Conveyor().Enabled());
    EXPECT_EQ(station->IsProgressionCompleted(), count == 3);
  });
  connections += context.Get<SegmentUnlockedSignal>()->Add([&](ISegment&) { ++unlocked; });
  EXPECT_TRUE(station->IsLocked());
  // A locked station reports no lane for sale, although its offers already hold the first train,
  // whose purchase unlocks it.
  EXPECT_FALSE(station->HasPurchasableLane());
  Wait(31);  // other trains pass through the locked station by now

  SetMoney(int64_t(1e12));
  for (int count = 1; count <= 3; ++count) {
    const int64_t money = Money();
    ASSERT_TRUE(BuyTrain());  // trains can be bought one right after the other
    // The price is taken at the number of trains owned before the purchase, so the first train
    // costs the value of level 0.
    EXPECT_EQ(money - Money(), Pay(TrainPurchaseCost, count - 1));
  }
  EXPECT_FALSE(BuyTrain());
  EXPECT_EQ(counts, (std::vector<std::tuple<int, int, int>>{{0, 1, 1}, {0, 2, 1}, {0, 3, 1}}));
  EXPECT_EQ(unlocked, 1);
  EXPECT_TRUE(station->IsProgressionCompleted());
  EXPECT_LT(TimeUntil([&] { return Lane(0).IsParked() && Lane(1).IsParked() && Lane(2).IsParked(); }), 10);
  for (int lane = 0; lane < 3; ++lane) EXPECT_EQ(Lane(lane).Slot().cargoType, Train(lane).GetCargoType());
}

TEST_F(TrainsTest, LevelsCostWhatTheSheetsSay) {
  SaveStation({SavedTrain()});
  OpenStation();
  SetMoney(0);
  // Without money, the upgrade is refused and the level stays at 0, where the loop below starts.
  EXPECT_FALSE(Train().TryUpgradeSpeed());
  SetMoney(int64_t(1e15));
  for (int level = 0; !Train().ReachedMaxSpeedLevel(); ++level) {
    const int64_t money = Money();
    // ASSERT also protects the loop: if an upgrade failed and the test went on, the highest level
    // would never be reached.
    ASSERT_TRUE(Train().TryUpgradeSpeed());
    EXPECT_EQ(money - Money(), Pay(TrainSpeedUpgradeCost, level));
  }
  EXPECT_FALSE(Train().TryUpgradeSpeed());
  const int64_t money = Money();
  ASSERT_TRUE(Train().TryUpgradeCargo());
  EXPECT_EQ(money - Money(), Pay(TrainCargoUpgradeCost, 0));
  EXPECT_EQ(Train().CargoFillMax(), 4);  // the new level counts at once
}

TEST_F(TrainsTest, ALevelThatIsBoughtWhileItLeavesIsForItsNextTrip) {
  SaveStation({SavedTrain()});
  OpenStation();
  TimeUntil([&] { return Lane().IsParked(); });
  const CargoType kind = Train().GetCargoType();
  for (int unit = 0; unit < 2; ++unit) ASSERT_TRUE(Load(kind));
  // Two units filled the train, and leaving takes about 4 seconds, so after 2 it is still on its
  // way out.
  Wait(2);
  const float height = Lane().Train().Height();
  SetMoney(int64_t(1e12));
  ASSERT_TRUE(Train().TryUpgradeCargo());
  Step();
  // The capacity grows from 2 to 4, but the train that is leaving must neither jump to make room
  // for it nor take more cargo.
  EXPECT_NEAR(Lane().Train().Height(), height, 0.3f);
  EXPECT_FALSE(Load(kind));
  TimeUntil([&] { return Lane().IsParked(); });
  for (int unit = 0; unit < 4; ++unit) EXPECT_TRUE(Load(kind));
  // Of the six payments, the second filled the old capacity and the sixth the new one.
  EXPECT_EQ(std::count_if(loads.begin(), loads.end(), [](const auto& load) { return load.IsFull; }), 2);
}

// ---- Touch

TEST_F(TrainsTest, TrainsAndLanesAreTouchedWhereTheyAreSeen) {
  SaveStation({SavedTrain(0, 1)});
  OpenStation();
  TimeUntil([&] { return Lane().IsParked(); });
  int opened = 0;
  TrainModel* shown = nullptr;
  connections += context.Get<OpenTrainManagementScreenSignal>()->Add([&](ITrainManager&, TrainModel* train, bool) {
    ++opened;
    shown = train;
  });
  const auto touch = [&](const TrainSlotView& lane, float height) {
    // Takes what a touch at this height really hits, and interacts with it only if it can receive
    // cargo, as a lane does. Anything else in front would leave the count of opened screens too
    // low.
    const SceneObject* touched = Touched(lane.Position() + Vector3{0, height});
    if (touched && touched->Get<IDropReceiver>()) touched->Get<IInteractable>()->Interact();
  };
  for (const float height : {0.3f, 1.5f, 3.f, 5.f}) {  // engine and both trolleys
    // Cleared each time, so that a hit at one height can't hide a miss at the next.
    shown = nullptr;
    touch(Lane(0), height);
    EXPECT_EQ(shown, &Train()) << height;
  }
  touch(Lane(1), 2);
  // The lane without a train opens the screen too, but passes null. The count shows that the
  // signal really came: four touches on the first lane and one here make 5.
  EXPECT_EQ(shown, nullptr);
  EXPECT_EQ(opened, 5);
}

// ---- Cranes

TEST_F(TrainsTest, CranesAreSoldOneAfterTheOtherAndLoadTheTrains) {
  SaveStation({SavedTrain()});
  OpenStation();
  // A reference to the station's own list, so the sizes below follow each purchase.
  const auto& cranes = station->Cranes().All();
  const auto price = [&](size_t index) {
    return cranes[index]->UnlockOffers().front()->ChargeDefinitions()[0]->feeAmount;
  };
  const auto buy = [&](size_t index) {
    cranes[index]->TryUnlockCrane(context.Get<IOfferController>()->CreateSingle(cranes[index]->UnlockOffers().front()),
                                  {});
  };
  SetMoney(int64_t(1e12));
  // The list holds the owned cranes and the next one for sale. It grows to 2 after the first
  // purchase and stays there after the second, because there is no third crane.
  ASSERT_EQ(cranes.size(), 1u);
  EXPECT_EQ(price(0), Pay(CranePurchaseCost, 0));
  buy(0);
  ASSERT_EQ(cranes.size(), 2u);
  EXPECT_EQ(screen.shownCranes, 0);
  EXPECT_EQ(price(1), Pay(CranePurchaseCost, 1));
  EXPECT_LT(TimeUntil([&] { return loads.size() == 2; }), 60);
  EXPECT_FALSE(loads[0].IsManual);
  // A crane earns the plain value, without the drag value for cargo that is moved by hand. The
  // first of two units doesn't fill the train, so there is no bonus either.
  EXPECT_EQ(loads[0].CargoValue, Pay(TrainCargoValue));

  buy(1);
  ASSERT_EQ(cranes.size(), 2u);
  EXPECT_TRUE(cranes[1]->FacingLeft());
  EXPECT_EQ(screen.shownCranes, 1);
  cranes[0]->SetDisabledByUser(true);
  EXPECT_LT(TimeUntil([&] { return loads.size() == 4; }), 60);  // the other crane goes on alone
  // One crane that is switched on is enough for the station to work unseen.
  EXPECT_TRUE(station->WorksUnseen());
  cranes[1]->SetDisabledByUser(true);
  EXPECT_FALSE(station->WorksUnseen());
}

TEST_F(TrainsTest, CranesLeaveNoTrainWaiting) {
  SaveStation({SavedTrain(10, 7), SavedTrain(10, 7), SavedTrain(10, 7)}).craneStates = {{{true}, {true}}};
  OpenStation();
  std::array<int, 3> trips{};
  // The index is copied, because the loop variable is gone when the signal arrives. The counters
  // are shared by reference.
  for (int i = 0; i < 3; ++i) connections += Train(i).TrainDeparted.Add([&, i](TrainModel&) { ++trips[size_t(i)]; });
  Wait(3600);
  const auto [fewest, most] = std::minmax_element(trips.begin(), trips.end());
  EXPECT_GT(*fewest, 3);
  // After an hour, the trains may differ by one trip at most: 5, 5 and 6 would pass, while 4, 6
  // and 6 would mean that the cranes neglect a train.
  EXPECT_LE(*most - *fewest, 1);
}

// ---- What others ask

TEST_F(TrainsTest, IdleIncomeAndWaitingCargoFollowTheSheets) {
  SaveStation({SavedTrain(1, 1), SavedTrain(0, 0, Driving::DrivingCargo)}).craneStates = {{{true, false, 2}}};
  OpenStation();
  // What one train adds: its idle value, raised by the bonus of its speed level. A value of 10
  // with a bonus of 0.5 gives 15.
  const auto gain = [&](int speed, int cargo) {
    return Column(TrainCargoIdle, cargo) * (1 + Column(TrainSpeedIdleBonus, speed));
  };
  const double crane = Column(CraneIdleBonus, 2);
  // The trains are added up first, then multiplied. With gains of 15 and 10 and a crane bonus of
  // 0.2, the result would be 25 * 2.2 = 55.
  EXPECT_NEAR(station->GainPerIdleMinute({}), (gain(1, 1) + gain(0, 0)) * (2 + crane), 1);
  // At cargo level 1 a train takes 4 units, which count with their plain value.
  EXPECT_EQ(station->WaitingCargoValue(), Pay(TrainCargoValue, 1) * 4);  // the other train is away
  // Two trains and one crane.
  EXPECT_EQ(station->UnlocksCount(), 3);
  // The levels are added up: 1 + 1 for the first train, 0 for the second and 2 for the crane.
  EXPECT_EQ(station->UpgradesCount(), 4);
}

}  // namespace
