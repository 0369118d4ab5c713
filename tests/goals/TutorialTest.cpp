/*
 * Checks the order of the tutorial's states, the events that complete them and the lookup of the
 * points that the tutorial shows to the player. The first test walks through the states in a
 * table; the next three cover states that are fulfilled already, states that don't apply, and the
 * time before the start and after the end. They compare the announced changes as a whole list, so
 * a surplus or missing signal fails them, too. The last test creates scene objects with points and
 * hides or destroys them.
 */
#include "TutorialFixture.h"

namespace {

using enum TutorialState;

class Tutorial : public TutorialFixture {};

TEST_F(Tutorial, LeadsFromTheFirstDragToTheTrainStation) {
  // Without this value the manager passes over DoubleBooster and SpeedBooster, as
  // EndsAtOnceWithoutBoostersAndWithTrains shows, and their rows in the table would fail.
  controls.values[ControlTypes::TutorialVideoAdsSequenceAvailable] = 1;
  area.lanes = 1;
  trucks.values[TruckSegmentConfigType::CraneUnlockCost] = {500};
  StartAt(CargoDrag);
  struct Step {
    TutorialState state;
    std::function<void()> inVain;  // an action that must not complete the step
    std::function<void()> event;
  };
  // Makes an action for the table. The amount is set before the signal is sent, because the signal
  // doesn't carry it. It is captured by value, since the action runs long after this call has
  // returned.
  const auto money = [this](int64_t amount) {
    return [this, amount] {
      economy.money = amount;
      GainMoney();
    };
  };
  const auto buyLane = [this](int count) {
    return [this, count] {
      area.lanes = count;
      BuyLane();
    };
  };
  // The rows follow the numeric order of the states and build on each other. LanePurchase leaves
  // two lanes, for instance, so buying with a count of 2 is in vain later on and only 3 completes
  // BuyLanesUntilCanBuyCrane. The pairs 99 and 100, and 499 and 500, test the exact limits.
  const Step steps[] = {
      {CargoDrag, [this] { BuyLane(); }, [this] { DropCargo(); }},
      {LanePurchase, [this] { DropCargo(); }, buyLane(2)},
      {CargoDragSecond, [this] { GainMoney(); }, [this] { DropCargo(); }},
      {GatherMoneyForTruckUpgrade, money(99), money(100)},
      {TruckUpgrade, [this] { GainMoney(); }, [this] { UpgradeTruck(); }},
      {BuyLanesUntilCanBuyCrane, buyLane(2), buyLane(3)},
      {GatherMoneyUntilCanBuyCrane, money(499), money(500)},
      {CranePurchase, [this] { UpgradeTruck(); }, [this] { context.Get<CranePurchasedSignal>()->Dispatch(); }},
      {WaitForForthLaneUnlock, [this] { CountLanes(3); }, [this] { CountLanes(4); }},
      {ConveyorUpgrade, [this] { CountLanes(5); }, [this] { context.Get<ConveyorUpgradedSignal>()->Dispatch(belt); }},
      {DoubleBooster, [this] { context.Get<StartSpeedBoosterSignal>()->Dispatch(); },
       [this] { context.Get<BoosterMultiplierStateChangedSignal>()->Dispatch(true); }},
      {SpeedBooster, [this] { context.Get<BoosterMultiplierStateChangedSignal>()->Dispatch(true); },
       [this] { context.Get<StartSpeedBoosterSignal>()->Dispatch(); }},
      {TrainStationVisible, [this] { DropCargo(); },
       [this] { context.Get<OpenTrainSegmentUnlockScreenSignal>()->Dispatch(area, {}); }},
  };
  for (const Step& step : steps) {
    // Stops the test at the first wrong state, since the later rows would fail only as a
    // consequence.
    ASSERT_EQ(manager->GetState(), step.state);
    EXPECT_EQ(manager->IsHudUnlocked(), step.state >= SpeedBooster);
    step.inVain();
    EXPECT_EQ(manager->GetState(), step.state);
    changes.clear();
    screensClosed = 0;
    step.event();
    // One event leads exactly one state further. After the last row, TrainStationVisible, that
    // state is Completed.
    EXPECT_EQ(changes, std::vector<TutorialState>{TutorialState(int(step.state) + 1)});
    // The bool is compared as a number: one closing of the screens after the two purchases, none
    // after other steps.
    EXPECT_EQ(screensClosed, step.state == TruckUpgrade || step.state == CranePurchase);
  }
  EXPECT_TRUE(manager->IsTutorialComplete());
  // Once the tutorial is complete, the same events must leave it so.
  for (const Step& step : steps) step.event();
  EXPECT_EQ(manager->GetState(), Completed);
}

TEST_F(Tutorial, PassesOverWhatIsFulfilledAlready) {
  area.lanes = 3;
  economy.money = 100;
  trucks.values[TruckSegmentConfigType::CraneUnlockCost] = {50};
  StartAt(GatherMoneyForTruckUpgrade);
  EXPECT_EQ(manager->GetState(), TruckUpgrade);
  EXPECT_EQ(changes, std::vector<TutorialState>{TruckUpgrade});
  changes.clear();
  UpgradeTruck();
  EXPECT_EQ(manager->GetState(), CranePurchase);
  // One upgrade leads through three states, as three lanes and 100 money against a crane cost of
  // 50 fulfil the first two. The list runs backwards because the manager moves on from a fulfilled
  // state before it announces that state.
  EXPECT_EQ(changes,
            (std::vector<TutorialState>{CranePurchase, GatherMoneyUntilCanBuyCrane, BuyLanesUntilCanBuyCrane}));
}

TEST_F(Tutorial, EndsAtOnceWithoutBoostersAndWithTrains) {
  StandInSegment station;
  // A train station that exists already fulfils the last step. As the booster value isn't set
  // either, a single conveyor upgrade leads to the end.
  station.type = SegmentType::TrainStation;
  query.segments.push_back(&station);
  StartAt(ConveyorUpgrade);
  context.Get<ConveyorUpgradedSignal>()->Dispatch(belt);
  EXPECT_EQ(changes, (std::vector<TutorialState>{Completed, TrainStationVisible, SpeedBooster, DoubleBooster}));
  EXPECT_EQ(profile.profile.tutorialState, Completed);
}

TEST_F(Tutorial, IsKnownBeforeItStartsAndCanBeSkipped) {
  profile.profile.tutorialState = TruckUpgrade;
  EXPECT_EQ(manager->GetState(), TruckUpgrade);
  UpgradeTruck();  // as when a saved segment is restored, before the tutorial starts
  EXPECT_EQ(manager->GetState(), TruckUpgrade);
  manager->Start();
  // Resuming in a state that isn't fulfilled yet announces nothing.
  EXPECT_EQ(changes, std::vector<TutorialState>());
  manager->ForceComplete();
  // The second call must not announce Completed again.
  manager->ForceComplete();
  UpgradeTruck();
  EXPECT_EQ(changes, std::vector<TutorialState>{Completed});
  // Skipping leaves the screens open, although completing TruckUpgrade by its event closes them.
  EXPECT_EQ(screensClosed, 0);
}

TEST_F(Tutorial, PointsAreThereWithTheirObjects) {
  using enum TutorialPointType;
  const auto points = context.Get<ITutorialPointProvider>();
  const auto add = [this](const char* name, TutorialPointType type) -> SceneObject& {
    SceneObject& object = scene.Root().CreateChild(name);
    object.Add<TutorialPoint>().tutorialPointType = type;
    return object;
  };
  SceneObject& button = add("Button", SettingsExitButton);
  SceneObject& first = add("First", LanePurchaseButton);
  SceneObject& second = add("Second", LanePurchaseButton);
  Frame();
  EXPECT_EQ(points->GetTransform(SettingsExitButton), &button);
  EXPECT_EQ(points->GetTransform(LanePurchaseButton), &first);
  EXPECT_FALSE(points->IsPointAvailable(TrainUnlockButton));

  second.SetActive(false);  // hides the point, although `first` is still active
  EXPECT_FALSE(points->IsPointAvailable(LanePurchaseButton));
  // A type has room for one object. The first to come keeps it, hiding either of the two empties
  // it, and the next one to be shown takes the empty place, here `second`.
  second.SetActive(true);
  EXPECT_EQ(points->GetTransform(LanePurchaseButton), &second);
  // The point must go at once, without a frame in between, so that nobody gets a destroyed object.
  button.Destroy();
  EXPECT_FALSE(points->IsPointAvailable(SettingsExitButton));
  EXPECT_EQ(points->GetTransform(SettingsExitButton), nullptr);
}

}  // namespace
