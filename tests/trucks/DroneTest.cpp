/*
 * Checks what a truck area's drone earns, how its boost runs out and what it keeps in its saved
 * state. OpenWithDrone opens the area, starts recording rewards and puts two units into the first
 * truck; the tests then let time pass and compare what TakeRewards returns.
 */
#include "TrucksFixture.h"

namespace {

using enum CargoType;

class DroneTest : public TrucksFixture {
 protected:
  // Opens an area with a drone and four trucks. Each truck has room for four units, and the first one carries two.
  void OpenWithDrone(const DroneState& drone = {}) {
    auto& state = SaveArea(4);
    state.droneState = drone;
    state.truckStates.emplace();
    for (int i = 0; i < 4; ++i) state.truckStates->push_back(SavedTruck(Green, 3));
    Open({{"DroneEnabled", {1}}});
    // Recording starts before the wait for the truck, so no reward is missed. Gains of other types
    // would be mistaken for the drone's.
    scans = context.Get<IEconomySignals>()->MoneyGained.Add([this](const auto& gained) {
      if (gained.GainType == MoneyGainType::Building) rewards.push_back(gained.BoostedGainAmount);
    });
    TimeUntil([this] { return IsParked(); });
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(Drop(Truck().GetCargoType()));
  }
  DroneModel& Drone() { return *area->Drones().Drone(); }
  // Empties the list as it returns it, so a call yields only what was paid since the last one.
  std::vector<int64_t> TakeRewards() { return std::exchange(rewards, {}); }

  std::vector<int64_t> rewards;
  Connection scans;
};

// While boosted, one unit gives two rewards, apart in time: one has come, it is still one 0.3 s
// later, and after 0.6 s there are two. The upgrade falls between them, yet both must equal the
// amount read at the start.
TEST_F(DroneTest, IsPaidOnceForEachUnitAndTwiceWhileItIsBoosted) {
  OpenWithDrone();
  const auto reward = int64_t(Drone().GetMarkingReward(0));
  Wait(15);
  EXPECT_EQ(TakeRewards(), std::vector<int64_t>(2, reward));
  Drone().SetDroneBoosted();
  ASSERT_TRUE(Drop(Truck().GetCargoType()));
  TimeUntil([this] { return !rewards.empty(); });
  SetMoney(1'000'000);
  ASSERT_TRUE(Drone().TryUpgrade());  // rewards that are still to come keep their old amount
  Wait(0.3);
  EXPECT_EQ(rewards.size(), 1u);
  Wait(0.3);
  EXPECT_EQ(TakeRewards(), std::vector<int64_t>(2, reward));
}

// Two units are in the truck when the drone sets out. Two more fill it, 2 + 2 = 4, and it leaves.
// One reward comes, and none in the next 15 s.
TEST_F(DroneTest, IsPaidForAUnitThatLeavesBeforeItIsThere) {
  OpenWithDrone();
  Step();  // the drone sets out
  for (int i = 0; i < 2; ++i) ASSERT_TRUE(Drop(Truck().GetCargoType()));
  Wait(0.5);
  EXPECT_FALSE(IsParked());
  EXPECT_EQ(TakeRewards().size(), 1u);
  Wait(15);
  EXPECT_EQ(TakeRewards().size(), 0u);
}

// When the player visits another location and comes back, the drone's crates are as before.
TEST_F(DroneTest, KnowsItsCratesAfterAJourney) {
  OpenWithDrone();
  const auto travel = [this] {
    SceneObject& hub = *Slot().Object().Parent()->Parent();
    hub.SetActive(false);
    scene.Step(step);
    hub.SetActive(true);
  };
  Step();  // the drone sets out
  travel();
  EXPECT_EQ(TakeRewards().size(), 0u);
  Wait(15);
  EXPECT_EQ(TakeRewards().size(), 2u);
  travel();
  Wait(15);
  EXPECT_EQ(TakeRewards().size(), 0u);
}

TEST_F(DroneTest, SetsOutFromThePadOfItsOwnArea) {
  for (int i = 0; i < 2; ++i) SaveArea(1).droneState = DroneState();
  Open({{"DroneEnabled", {1}}});
  Step();
  const auto pads = scene.Root().FindAll<DronesLandingPadView>();
  const auto drones = scene.Root().FindAll<DroneView>();
  ASSERT_EQ(std::tuple(pads.size(), drones.size()), std::tuple(2u, 2u));
  for (size_t i = 0; i < 2; ++i)
    EXPECT_LT((drones[i]->MapPosition() - pads[i]->Object().Position().Flat()).Length(), 0.5f) << i;
}

// Passing all but one second keeps the boost on. The 2 s wait then runs past its end, and the
// event must still come just once.
TEST_F(DroneTest, ItsBoostEndsOnce) {
  OpenWithDrone({0, {1}});
  int ends = 0;
  connections += Drone().BoostCompleted.Add([&] { ++ends; });
  const double left = Drone().BoostTimeLeftInSeconds();
  Drone().PassBoostTime(-1000);  // the clock was set back
  EXPECT_EQ(Drone().BoostTimeLeftInSeconds(), left);
  Drone().PassBoostTime(left - 1);
  EXPECT_EQ(ends, 0);
  Wait(2);
  EXPECT_FALSE(Drone().IsDroneBoosted());
  EXPECT_EQ(ends, 1);
}

// Level 99 becomes the top level and -3 becomes 0. A boost time of NaN means no boost, and 7 is
// cut to 1.
TEST_F(DroneTest, MendsWhatADamagedFileHolds) {
  OpenWithDrone({99, {std::nan("")}});
  EXPECT_TRUE(Drone().ReachedMaxLevel());
  EXPECT_FALSE(Drone().IsDroneBoosted());
  const int top = Drone().Level();
  const DroneServices services{*context.Get<IEconomyController>(), *context.Get<ISkillProvider>(), speedBoost,
                               rainbowBoost, *context.Get<DroneUpgradedSignal>()};
  const DroneState mended = DroneModel({-3, {7}}, area->Drones().ParentSegment(),
                                       dynamic_cast<const IDroneConfiguration&>(Truck().Configuration()), services)
                                .GetState();
  EXPECT_EQ(mended.SpeedLevel, 0);
  EXPECT_EQ(mended.BoostProcess.NormalizedTime, 1);
  EXPECT_GT(top, 0);
}

// No drone and no pad are made, but the saved values must come out of GetState unchanged, or the
// next save would lose them.
TEST_F(DroneTest, WaitsInItsFileWhileTheGameHasNoDrones) {
  SaveArea(3).droneState = DroneState{7, {0.25}};
  Open({{"DroneEnabled", {0}}});
  EXPECT_FALSE(area->Drones().Drone());
  EXPECT_TRUE(scene.Root().FindAll<DronesLandingPadView>().empty());
  const auto state = area->GetState();
  const auto& kept = *dynamic_cast<TruckLoadingAreaPersistentState&>(*state).droneState;
  EXPECT_EQ(kept.SpeedLevel, 7);
  EXPECT_EQ(kept.BoostProcess.NormalizedTime, 0.25);
}

}  // namespace
