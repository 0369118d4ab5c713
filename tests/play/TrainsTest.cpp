/*
 * Plays the first train station through from its lock to a second train, with restarts, a delivery
 * and a boost on the way. StationMaster looks up the station, its train and its lane anew on each
 * call, because a restart replaces the objects of the running game. The test is one long story in
 * which each part builds on the money, cargo and trains left by the part before, so its steps
 * can't be reordered freely. Expected prices and pays are read from the configuration through
 * Value, so they follow a change of the sheets.
 */
#include "Boss.h"
#include "FullHub.h"
#include "Readable.h"
#include "base/Log.h"
#include "configuration/ITrainSegmentConfiguration.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "gui/widgets/ParameterIndicatorMV.h"
#include "segments/train/TrainStationSegmentViewMediator.h"

namespace {

// Saves a yard that doesn't work, the restaurant that unlocks the first station, and the money for its first trains.
void SaveYardBesideAStation(const std::filesystem::path& data) {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 10'000'000}, Language::English, 1, CargoType::Green,
                                               "trains", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  auto yard = std::make_unique<TruckLoadingAreaPersistentState>();
  yard->LocationIndex = yard->laneCount = 1;
  auto restaurant = FullBuilding<RestaurantBuildingSegmentPersistentState>(SegmentType::TruckLoadingArea);
  restaurant->LocationIndex = 1;
  // The default segments are dropped, so that the yard and the restaurant are the only ones in the
  // profile.
  profile.playfieldSegmentStates.clear();
  profile.playfieldSegmentStates.push_back(std::move(yard));
  profile.playfieldSegmentStates.push_back(std::move(restaurant));
  SaveProfile(data, profile);
}

// A player at the first train station.
class StationMaster : public Boss {
 public:
  StationMaster() : Boss("trains", SaveYardBesideAStation) {}

  TrainStationSegmentViewMediator& View() {
    // Returns the first active station and throws if there is none. The reference must not be kept
    // across a restart.
    for (ISegmentViewMediator& view : Get<ILocationMediator>()->GetActiveSegments(SegmentType::TrainStation))
      return dynamic_cast<TrainStationSegmentViewMediator&>(view);
    throw std::logic_error("no station");
  }
  TrainStationSegment& Station() { return View().SegmentModel(); }
  // Only the first train and the first lane are used, so Train needs a station that has already
  // got its first train.
  TrainModel& Train() { return *Station().Trains().Trains().front(); }
  TrainSlotView& Lane() { return *View().TrainSlots().front(); }

  // Drags the line until the station stands in the middle.
  void GoThere() { GoTo(View().Position() + Vector3(View().WidthX() / 2, 0), 0.85f); }
  // The lock is tested first, so a locked station is never asked whether its lane is parked.
  bool IsStanding() { return !Station().IsLocked() && Lane().IsParked(); }
  // Drags cargo from the belt to the train. Returns whether it was loaded.
  bool LoadUnit() {
    // The fill is noted before the drag, so the result is true only if exactly one unit was added.
    // A belt that brings no fitting cargo within 20 s gives false.
    const int fill = Train().CargoFill();
    CargoMono* cargo = nullptr;
    // The condition also stores what it finds, so cargo is set as soon as the wait succeeds.
    WaitUntil([&] { return (cargo = View().ConveyorView().GetCargo(Train().GetCargoType(), false)) != nullptr; }, 20);
    if (!cargo) return false;
    Wait(1);  // until the cargo lies still
    Drag(At(cargo->Object()), At(Lane().Position() + Vector3(0, 2)));
    return Train().CargoFill() == fill + 1;
  }
  // Returns the value that the open screen shows for a parameter.
  std::string Told(std::string_view parameter) {
    // The first row with this name wins. If no open screen shows the parameter, the result is
    // empty.
    for (const auto* row : All<ParameterIndicatorMV>())
      if (row->parameterName.Get() == parameter) return row->valueString.Get();
    return {};
  }
  int64_t Value(TrainSegmentConfigType column, int level = 0) {
    // Truncate drops the fraction, so that the value can be compared with whole amounts of money.
    return Truncate(
        Get<ITrainSegmentConfigurationDictionary>()->GetValue(0, level, column, 0, 1, LocationType::Generic));
  }
  void ListenToPay() {
    pays.clear();
    // The signal belongs to the running game, so this must be called again after each restart.
    // Only pay for cargo placed by hand is noted; the unit that fills the train arrives as its own
    // gain type and makes one entry, not two.
    listening = Get<IEconomySignals>()->MoneyGained.Add([this](const MoneyGainedSignalParameters& gain) {
      if (gain.GainType == MoneyGainType::TrainManualPlaced || gain.GainType == MoneyGainType::TrainManualPlacedFull)
        pays.push_back(gain.BoostedGainAmount);
    });
  }
  // Expects the same money, trains and levels after a restart. The restaurant may have earned a little.
  void ExpectTheSameAfterARestart() {
    // The values are copied before the restart, since the train they come from doesn't outlive it.
    // If the ASSERT below fails, only this method is left and the test itself runs on.
    const int64_t money = Money();
    const int speed = Train().SpeedLevel(), cargo = Train().CargoLevel();
    Restart();
    ASSERT_TRUE(Arrive());
    EXPECT_NEAR(double(Money()), double(money), 50);
    EXPECT_EQ(std::tuple(Train().SpeedLevel(), Train().CargoLevel()), std::tuple(speed, cargo));
    // The new game needs the station brought into view and the listener connected again before the
    // test can go on.
    GoThere();
    ListenToPay();
  }

  std::vector<int64_t> pays;
  Connection listening;
};

TEST(Trains, TheFirstStationOpensByItsLockAndItsTrainIsFilledByHand) {
  using enum TrainSegmentConfigType;
  StationMaster master;
  const int errors = LoggedErrorCount();
  ASSERT_TRUE(master.Arrive());
  master.GoThere();
  master.Photograph("Station-Locked");
  // Noted before the purchase; the tolerance of 50 below leaves room for what the restaurant earns
  // meanwhile.
  int64_t money = master.Money();
  ASSERT_TRUE(master.Tap("OverlayTrainSegmentLockMV/Lock/Lines/Offers/Unlock"));
  master.Wait(0.6);
  master.Photograph("Station-Unlock");
  ASSERT_TRUE(master.Tap("TrainStationUnlockScreenMV/Card/Window/Content/Offers/OfferButton"));
  master.Wait(0.6);
  EXPECT_NEAR(double(money - master.Money()), double(master.Value(TrainPurchaseCost)), 50);
  EXPECT_FALSE(master.See("TrainStationUnlockScreenMV"));

  // After a restart a half loaded train arrives again.
  master.ListenToPay();
  ASSERT_TRUE(master.WaitUntil([&] { return master.IsStanding(); }, 20));
  ASSERT_TRUE(master.LoadUnit());
  master.ExpectTheSameAfterARestart();
  // The train is back but the unit loaded before the restart is not, so both units must be loaded
  // again further down.
  EXPECT_EQ(master.Train().CargoFill(), 0);
  ASSERT_TRUE(master.WaitUntil([&] { return master.IsStanding(); }, 20));
  master.TapAt(master.At(master.Lane().Position() + Vector3(0, 1.3f)));
  master.Wait(0.6);
  ASSERT_TRUE(master.See("TrainManagementScreenMV/Card/Window/Content/Upgrade"));
  ExpectReadable(master, "TrainManagementScreenMV", "Train");
  EXPECT_EQ(master.Told("Cargo slots"), std::to_string(master.Train().CargoFillMax()));
  ASSERT_TRUE(master.Tap("TrainManagementScreenMV/Card/Window/Content/Upgrade/Speed/Lines/Head/Buy"));
  EXPECT_EQ(master.Train().SpeedLevel(), 1);
  ASSERT_TRUE(master.Tap("TrainManagementScreenMV/Card/Window/Content/Picture/Line/Next"));
  EXPECT_TRUE(master.See("TrainManagementScreenMV/Card/Window/Content/Purchase"));
  ExpectReadable(master, "TrainManagementScreenMV", "NextTrain");
  ASSERT_TRUE(master.Tap("TrainManagementScreenMV/Card/Window/Head/Close"));

  // With a single train, the board's second row has no time to show and the signal of the second
  // lane shows that no train is there.
  EXPECT_EQ(master.See("TrainInfoBoard/Second/Time")->Get<WorldText>()->text, "--:--");
  EXPECT_EQ(master.View().TrainSlots()[1]->Object().At("Signal/Time")->Get<WorldText>()->text, "NO:NE");

  // While the player can only afford a level, the board offers that. The next lane and its price still show the next
  // train.
  const auto economy = master.Get<IEconomyController>();
  money = master.Money();
  // Leaves half the price of the next train. With 900,000 in hand and a price of 200,000, it
  // spends 800,000 and keeps 100,000: too little for the train, but enough for a level.
  ASSERT_TRUE(economy->TryPurchase(money - master.Value(TrainPurchaseCost, 1) / 2, nullptr, PurchaseType::Debug, ""));
  // The order matters: the loop below expects the upgrade page for the first entry and the
  // purchase page for the others. The last one also leaves the purchase page open for the steps
  // after the loop.
  const std::function<void()> taps[] = {
      [&] { master.All<VehicleInfoBoard>().front()->Interact(); },
      [&] { master.TapAt(master.At(master.View().TrainSlots()[1]->Position() + Vector3(0, 1.3f))); },
      [&] { master.Tap("TrainLanePurchaseButtonOverlayMV/Lane/Buy"); }};
  for (const auto& tap : taps) {
    master.CloseWindows();
    tap();
    master.Wait(0.6);
    // Comparing addresses tells whether this is the first entry, which works only because the loop
    // takes the entries by reference. The difference of the addresses is the index in the message.
    const std::string page = &tap == taps ? "Upgrade" : "Purchase";
    EXPECT_TRUE(master.See("TrainManagementScreenMV/Card/Window/Content/" + page)) << &tap - taps;
  }
  // Gives back more than was spent, so that the train can now be bought.
  economy->AddMoney(money, master.Get<IResourceProxy>()->SoftCurrency());
  // Buying turns the purchase page into the upgrade page in the same window. The close button must
  // not move while that happens.
  const Vector2 close = Player::PlaceOf(*master.See("TrainManagementScreenMV/Card/Window/Head/Close"));
  ASSERT_TRUE(master.Tap("TrainManagementScreenMV/Card/Window/Content/Purchase/Offers/OfferButton"));
  master.Wait(0.3);
  EXPECT_EQ(master.Station().VehiclesCount(), 2);
  EXPECT_TRUE(master.See("TrainManagementScreenMV/Card/Window/Content/Upgrade"));
  EXPECT_EQ(Player::PlaceOf(*master.See("TrainManagementScreenMV/Card/Window/Head/Close")), close);
  ASSERT_TRUE(master.Tap("TrainManagementScreenMV/Card/Window/Head/Close"));

  ASSERT_TRUE(master.LoadUnit());
  ASSERT_TRUE(master.LoadUnit());
  master.Photograph("Station-Full");
  const int64_t unit = master.Value(TrainCargoValue) + master.Value(TrainCargoDragValue);
  // The second unit fills the train and earns the bonus on top. With a cargo value of 10, a drag
  // value of 5 and a bonus of 20, the pays would be 15 and 35.
  EXPECT_EQ(master.pays, (std::vector<int64_t>{unit, unit + master.Value(TrainCargoFullBonus)}));

  // A train that was just leaving at the restart arrives again.
  master.Wait(1);
  master.ExpectTheSameAfterARestart();
  ASSERT_TRUE(master.WaitUntil([&] { return master.IsStanding(); }, 20));
  ASSERT_TRUE(master.LoadUnit());
  ASSERT_TRUE(master.LoadUnit());
  ASSERT_TRUE(master.WaitUntil([&] { return master.Train().IsAway(); }, 5));

  // A train on its trip continues from the same point after a restart.
  master.Wait(5);
  // Time may pass during the restart, so the trip may have become shorter but never longer.
  const int left = master.Train().SecondsLeftUntilArrival();
  master.ExpectTheSameAfterARestart();
  EXPECT_TRUE(master.Train().IsAway());
  EXPECT_LE(master.Train().SecondsLeftUntilArrival(), left);
  // What is left of the trip is less than a whole one, so a full delivery time plus 5 s is a
  // sufficient limit.
  ASSERT_TRUE(master.WaitUntil([&] { return master.IsStanding(); }, double(master.Value(TrainTimeDelivery)) + 5));

  // The open window follows a boost that begins and ends.
  master.TapAt(master.At(master.Lane().Position() + Vector3(0, 1.3f)));
  master.Wait(0.6);
  // The window stays open from here on, so each change of this text must come from the screen
  // updating itself.
  const std::string usual = master.Told("Trip time");
  master.Get<StartRainbowBoosterSignal>()->Dispatch();
  master.Wait(0.1);
  EXPECT_NE(master.Told("Trip time"), usual);
  // The clock jumps 300 s ahead at once, which must be longer than the boost lasts. The short wait
  // after it lets the game notice.
  master.game->clock.SetTicks(master.game->clock.Ticks() + 300 * IClock::ticksPerSecond);
  master.Wait(0.1);
  EXPECT_EQ(master.Told("Trip time"), usual);
  EXPECT_EQ(LoggedErrorCount(), errors);
}

}  // namespace
