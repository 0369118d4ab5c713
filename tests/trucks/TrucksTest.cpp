/*
 * Checks truck areas from the save to the payment: the delivery cycle, boosts, buying lanes,
 * restoring and mending saves, taps and event areas. Each test prepares a save with SaveArea,
 * opens it, and compares models, money and recorded signals after some steps or actions. A truck
 * goes from ReturnedFromDelivery through LoadingZoneMoveToParking to LoadingZoneParked, and once
 * full through LoadingZoneLeaving to DrivingCargo and back. A manual drop pays a bonus at once,
 * while the load itself is paid when the truck is back. Tests that replace the profile must fetch
 * the area again.
 */
#include <climits>

#include "TrucksFixture.h"
#include "economy/PurchaseResult.h"

namespace {

using enum CargoType;
using State = TruckModelState;

class TrucksTest : public TrucksFixture {};

// ---- The cycle. With the default sheets a new truck drives in for 2 s, out for 2 s, and stays away for 5 s.

TEST_F(TrucksTest, TruckIsLoadedDrivesOffComesBackAndIsPaid) {
  SaveArea(1).truckStates = {SavedTruck(Green)};
  Open();
  EXPECT_NEAR(TimeUntil([&] { return IsParked(); }), 2, 0.2);
  EXPECT_TRUE(deliveries.empty());
  // Read after the truck has parked, so the sums below contain only this one crate: 5 for the drop
  // and 10 for the delivery make 15.
  const int64_t money = Money();

  ASSERT_TRUE(Drop(Green));
  // A level 0 truck is full with one crate, so it leaves at once and refuses the second crate
  // below.
  EXPECT_EQ(Truck().ModelState(), State::LoadingZoneLeaving);
  ASSERT_EQ(drops.size(), 1u);
  EXPECT_EQ(drops[0].CargoValue, 5);
  EXPECT_EQ(Money(), money + 5);
  EXPECT_FALSE(Drop(Green));

  EXPECT_NEAR(TimeUntil([&] { return Truck().ModelState() == State::DrivingCargo; }), 2, 0.2);
  // The lane is free as soon as the truck has driven out, not only when the trip is over.
  EXPECT_TRUE(Slot().Slot().IsEmpty());
  EXPECT_NEAR(TimeUntil([&] { return Truck().ModelState() == State::LoadingZoneMoveToParking; }), 5, 0.2);
  EXPECT_NEAR(TimeUntil([&] { return IsParked(); }), 2, 0.2);
  ASSERT_EQ(deliveries.size(), 1u);
  const CargoDeliverySignalParameters& paid = deliveries[0];
  EXPECT_EQ(std::tuple(paid.cargoType, paid.CargoCount, paid.CargoValue), std::tuple(Green, 1, 10));
  EXPECT_EQ(std::tuple(paid.LocationIndex, paid.locationType), std::tuple(1, LocationType::Generic));
  EXPECT_EQ(paid.CargoResource, &context.Get<IResourceProxy>()->SoftCurrency());
  EXPECT_EQ(paid.DeliveryWorldPosition, Truck().ViewPosition().Flat());
  EXPECT_EQ(Money(), money + 15);
  EXPECT_EQ(Truck().CargoFill(), 0);
}

TEST_F(TrucksTest, SavedLoadIsPaidWhenTheTruckParksAndOnlyOnce) {
  // Level 3 holds four crates, so the first truck comes back half full and the second one full.
  SaveArea(2).truckStates = {SavedTruck(Green, 3, 2), SavedTruck(Violet, 3, 4)};
  Open();
  // Half of the 2 s drive, so neither truck has parked or been paid yet.
  Wait(1);
  Slot(1).Interact();  // a tap pays the truck that is still on its way
  ASSERT_EQ(deliveries.size(), 1u);
  EXPECT_EQ(std::tuple(deliveries[0].cargoType, deliveries[0].CargoCount, deliveries[0].CargoValue),
            std::tuple(Violet, 4, 27));
  EXPECT_FALSE(Drop(Violet, 1));  // a truck takes no cargo before it stands
  Wait(2);
  EXPECT_TRUE(IsParked(0) && IsParked(1));
  // Two payments in all: parking didn't pay the violet truck a second time after the tap.
  ASSERT_EQ(deliveries.size(), 2u);
  EXPECT_EQ(std::tuple(deliveries[1].cargoType, deliveries[1].CargoCount), std::tuple(Green, 2));

  const std::string& crate =
      context.Get<CargoAssetsConfigurationCollection>()->GetConfiguration(Violet, false)->bodyVertical;
  // Three crates leave the truck one short of full, so it stays parked and shows one more crate
  // after each drop. The fourth, after the loop, sends it off.
  for (int unit = 1; unit < 4; ++unit) {
    EXPECT_TRUE(Drop(Violet, 1));
    int seen = 0;  // crates that can be seen in the same frame
    for (const Sprite* sprite : Slot(1).Object().FindAll<Sprite>(false))
      seen += sprite->visible && sprite->Picture() == crate;
    EXPECT_EQ(seen, unit);
  }
  EXPECT_TRUE(IsParked(1));
  EXPECT_TRUE(Drop(Violet, 1));
  EXPECT_EQ(Truck(1).ModelState(), State::LoadingZoneLeaving);
}

TEST_F(TrucksTest, TruckAwayWhenSavedStaysAwayForAWholeTrip) {
  // The save holds no remaining time, so the trip starts over with its full 5 s. The saved crate
  // is paid 2 s later, when the truck has driven in.
  SaveArea(1).truckStates = {SavedTruck(Green, 0, 1, State::DrivingCargo)};
  Open();
  EXPECT_NEAR(TimeUntil([&] { return Truck().ModelState() != State::DrivingCargo; }), 5, 0.2);
  EXPECT_NEAR(TimeUntil([&] { return !deliveries.empty(); }), 2, 0.2);
}

TEST_F(TrucksTest, ReturningTrucksEnterOneInEachFrame) {
  SaveArea(2).truckStates = {SavedTruck(Green), SavedTruck(Violet)};
  Open();
  Step();
  // Only the first truck may start in this frame; the second waits for the next one.
  EXPECT_EQ(Truck(0).ModelState(), State::LoadingZoneMoveToParking);
  EXPECT_EQ(Truck(1).ModelState(), State::ReturnedFromDelivery);
  Step();
  EXPECT_EQ(Truck(1).ModelState(), State::LoadingZoneMoveToParking);
  // The slot belongs to the truck from the moment it starts to drive in, not from when it parks.
  EXPECT_EQ(Slot(1).Slot().Model(), &Truck(1));
}

TEST_F(TrucksTest, BoostsSpeedTheCycleUpAndOpenTrucksToAllCargo) {
  SaveArea(1).truckStates = {SavedTruck(Green)};
  speedBoost = {};
  speedBoost.isOn = true;
  // A factor of 2 halves the drive from 2 s to 1 s, and the trip takes 3 s instead of 5.
  speedBoost.truckBoost = 2;
  speedBoost.truckDeliveryTime = 3;
  rainbowBoost.truckBoost = 0;  // missing in the sheets
  rainbowBoost.truckDeliveryTime = 0;
  Open();
  EXPECT_NEAR(TimeUntil([&] { return IsParked(); }), 1, 0.2);
  EXPECT_FLOAT_EQ(Truck().CargoDeliveryDuration(), 3);
  rainbowBoost.isOn = true;
  Step();
  // With both boosts on, the rainbow values of 0 are ignored: the trip stays at 3 s and the speed
  // factor at 2, with no division by zero or standstill.
  EXPECT_FLOAT_EQ(Truck().CargoDeliveryDuration(), 3);
  EXPECT_FLOAT_EQ(Truck().DrivingSpeedFactor(), 2);
  rainbowBoost.truckDeliveryTime = 1.5f;
  // A real rainbow value does count, and without another step: 1.5 shortens the trip from 3 s to 2
  // s.
  EXPECT_FLOAT_EQ(Truck().CargoDeliveryDuration(), 2);

  EXPECT_TRUE(Drop(Violet));  // with the full bonus
  // The same 5 that a matching crate brings, although the truck is a green one.
  EXPECT_EQ(drops.at(0).CargoValue, 5);
  EXPECT_EQ(drops.at(0).cargoType, Violet);
}

TEST_F(TrucksTest, OtherCargoIsOnlyTakenWhereThatIsAllowed) {
  SaveArea(1).truckStates = {SavedTruck(Green)};
  Open();
  Wait(3);
  EXPECT_FALSE(Drop(Violet));
  EXPECT_TRUE(drops.empty());
}

TEST_F(TrucksTest, AllowedOtherCargoBringsTheReducedBonus) {
  SaveArea(1).truckStates = {SavedTruck(Green)};
  // This column lets trucks take other cargo without a boost, but the drop then brings 2 instead
  // of 5.
  Open({{"TruckNonMatchedTypesCargoAllowed", {1}}});
  Wait(3);
  EXPECT_TRUE(Drop(Violet));
  EXPECT_EQ(drops.at(0).CargoValue, 2);
}

TEST_F(TrucksTest, HitchMovesNoTruckFar) {
  SaveArea(1);
  Open();
  Wait(1);
  const float height = Truck().ViewPosition().y;
  // Only the scene takes this step, twenty times the usual length, while the truck is halfway in.
  // The view must not jump along the drive to catch up.
  scene.Step(1);
  EXPECT_NEAR(Truck().ViewPosition().y, height, 0.6f);
}

TEST_F(TrucksTest, LegsOfNoTimeEndAtOnce) {
  SaveArea(1).truckStates = {SavedTruck(Green)};
  // Zero durations must not stall the truck or divide by zero. The 0.3 s allowed are six steps,
  // for state changes that take a frame each.
  sheets.changed = {{TruckSegmentConfigType::TruckSpeedTimeArrival, 0},
                    {TruckSegmentConfigType::TruckSpeedTimeDepart, 0}};
  Open();
  EXPECT_LE(TimeUntil([&] { return IsParked(); }), 0.3);
  Drop(Green);
  EXPECT_LE(TimeUntil([&] { return Truck().ModelState() == State::DrivingCargo; }), 0.3);
}

// ---- Lanes

TEST_F(TrucksTest, FirstLaneUnlocksAnAreaAndEachLaneBringsATruck) {
  // All five lanes of the first area are owned, so the purchases below concern the second area.
  SaveArea(5);
  Open();
  Wait(1);
  TruckLoadingZoneSegment& second = Area(1);
  const float width = View(1).WidthX();
  ASSERT_TRUE(second.IsLocked());
  // A locked area reports no purchasable lane, yet its vehicle offers can be bought, and the first
  // of them unlocks it.
  EXPECT_FALSE(second.HasPurchasableLane());
  EXPECT_FALSE(second.Crane().Enabled());
  int unlocked = 0;
  // Counts signals for this area alone; the check for 1 below shows that later lanes don't unlock
  // it again.
  connections += context.Get<SegmentUnlockedSignal>()->Add([&](ISegment& segment) { unlocked += &segment == &second; });

  SetMoney(0);
  EXPECT_FALSE(BuyLane(second));
  SetMoney(1'000'000);
  for (int lanes = 1; lanes <= 5; ++lanes) {
    ASSERT_TRUE(BuyLane(second));
    EXPECT_EQ(second.VehiclesCount(), lanes);
    EXPECT_EQ(second.Trucks().size(), size_t(lanes));
    EXPECT_EQ(second.IsProgressionCompleted(), lanes == 5);
  }
  EXPECT_EQ(unlocked, 1);
  EXPECT_FALSE(BuyLane(second));
  // The prices in brackets add up to 3,290, so the five purchases cost 9,870 and leave 990,130.
  // The refused attempts before and after cost nothing.
  EXPECT_EQ(Money(), 1'000'000 - 3 * (1000 + 40 + 150 + 600 + 1500));
  // The area has its full width from the start, so buying lanes must not push its neighbours
  // aside.
  EXPECT_EQ(View(1).WidthX(), width);
  EXPECT_FALSE(View(1).NextPurchasableLanePosition());
  // Lane numbers run on from one area to the next: five lanes in the first area make this one the
  // sixth.
  EXPECT_EQ(second.LoadingArea().TruckLoadingSlots().front()->LaneIndex(), 6);
  // The area's two kinds of cargo are shared out evenly among its trucks.
  EXPECT_EQ(second.GetUnlockedCargoTypes().size(), 2u);
  Wait(3);
  for (const auto& truck : second.Trucks()) EXPECT_EQ(truck->ModelState(), State::LoadingZoneParked);
}

TEST_F(TrucksTest, WhatWasBoughtIsThereAfterARestart) {
  auto& state = SaveArea(3);
  state.droneState = DroneState{7, {0.25}};
  TruckState driven = SavedTruck(Green);
  driven.DriverSkinKey = "skin03";
  driven.DriverNameKey = "driver_f2";
  // One saved truck for three lanes: the missing two are added on opening, which is why Truck(1)
  // can be upgraded below.
  state.truckStates = {driven};
  Open();
  EXPECT_EQ(Truck().DriverSkinKey(), "skin03");
  EXPECT_EQ(Truck().DriverNameKey(), "driver_f2");
  SetMoney(1'000'000);
  Wait(3);
  ASSERT_TRUE(Truck(0).TryUpgradeTruck(TruckUpgradeType::Speed));
  ASSERT_TRUE(Truck(1).TryUpgradeTruck(TruckUpgradeType::Cargo));
  ASSERT_TRUE(area->Conveyor().TryPurchaseSpeedLevel());
  ASSERT_TRUE(BuyLane(*area));
  // Two truck upgrades, one belt upgrade and one lane: each of the four must have reached the
  // profile controller.
  EXPECT_GE(profileController.done.size(), 4u);
  const auto before = area->GetState();
  const auto& first = dynamic_cast<TruckLoadingAreaPersistentState&>(*before);
  EXPECT_EQ(first.droneState->SpeedLevel, 7);
  EXPECT_EQ(first.conveyorState.maxSpeed, 1);

  saved.playfieldSegmentStates.clear();
  // The save gets a copy of its own, so `before` stays untouched for the comparison after the
  // areas are rebuilt.
  saved.playfieldSegmentStates.push_back(before->Copy());
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  const auto after = Area(0).GetState();
  const auto& second = dynamic_cast<TruckLoadingAreaPersistentState&>(*after);
  EXPECT_EQ(second.laneCount, 4);
  ASSERT_EQ(second.truckStates->size(), 4u);
  for (size_t i = 0; i < 4; ++i) {
    const TruckState& a = (*first.truckStates)[i];
    // Trucks are compared by position, so their order has to survive as well as their levels and
    // lanes.
    const TruckState& b = (*second.truckStates)[i];
    EXPECT_EQ(std::tie(a.cargoType, a.cargoLevel, a.speedLevel, a.LaneIndexState->LaneIndex),
              std::tie(b.cargoType, b.cargoLevel, b.speedLevel, b.LaneIndexState->LaneIndex));
  }
  EXPECT_EQ(second.conveyorState.maxSpeed, 1);
  EXPECT_EQ(second.droneState->SpeedLevel, 7);
  Step();
}

// While a purchase waits for more money, another profile may replace all areas.
TEST_F(TrucksTest, NothingIsBoughtForAnAreaThatHasGone) {
  SaveArea(3);
  Open();
  SetMoney(0);
  std::vector<DeficiencyCallback> waiting;
  // Keeps the callbacks instead of answering them, which leaves both purchases open until the test
  // resolves them.
  connections += context.Get<ResolveOfferDeficiencySignal>()->Add(
      [&](const auto&, const void*, const DeficiencyCallback& resolve) { waiting.push_back(resolve); });
  std::string answers;
  const auto note = [&answers](bool isBought) { answers += isBought ? "yes " : "no "; };
  area->LoadingArea().TryPurchaseLaneExpansion(*area->NextVehicleOffers().front(), note);
  const auto crane = context.Get<IOfferController>()->CreateSingle(area->Crane().UnlockOffers().at(0));
  area->Crane().TryUnlockCrane(crane, note);
  ASSERT_EQ(waiting.size(), 2u);
  // The exchange also empties `answers`, so the last check sees only what is answered after the
  // areas were replaced.
  EXPECT_EQ(std::exchange(answers, {}), "no ");  // only gems are for sale

  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  Step();
  // Makes the offer look paid for, so that a refusal can only come from the area being gone.
  crane->state = OfferState::Booked;
  for (const auto& resolve : waiting) resolve(true, {crane});
  EXPECT_EQ(answers, "no no ");
}

// ---- Damaged saves

TEST_F(TrucksTest, AbsurdNumbersAreBroughtIntoRange) {
  // The first value opens the session; the other two arrive as new profiles in the running game.
  for (const int absurd : {-5, INT_MAX, INT_MIN}) {
    auto& state = SaveArea(absurd);
    state.conveyorState = {absurd, absurd, "", ""};
    state.craneState = {true, false, absurd, "", ""};
    TruckState truck = SavedTruck(None, absurd, absurd);
    truck.speedLevel = absurd;
    truck.LaneIndexState = TruckLaneIndexState{absurd};
    state.truckStates = std::vector<TruckState>(3, truck);
    if (absurd == -5)
      Open();
    else
      context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);

    TruckLoadingZoneSegment& mended = Area(0);
    // Only INT_MAX is cut to the upper limits. Both negative values end at 0, which leaves no
    // lanes, no trucks and all five lanes for sale.
    const bool isHuge = absurd > 0;
    EXPECT_EQ(mended.VehiclesCount(), isHuge ? 5 : 0);
    EXPECT_EQ(mended.Trucks().size(), isHuge ? 5u : 0u);  // trucks without a lane are removed
    EXPECT_EQ(mended.LoadingArea().LanesForSale().size(), isHuge ? 0u : 5u);
    EXPECT_EQ(mended.Crane().SpeedLevel(), isHuge ? 9 : 0);
    EXPECT_EQ(mended.Conveyor().MaxSpeed(), isHuge ? 9 : 0);
    if (isHuge) {
      const TruckModel& full = *mended.Trucks().front();
      // Type None becomes Green, and the fill is cut to what the truck can hold: 8 crates at level
      // 7, as level 0 holds 1 and level 3 holds 4.
      EXPECT_EQ(std::tuple(full.GetCargoType(), full.CargoLevel(), full.SpeedLevel(), full.CargoFill()),
                std::tuple(Green, 7, 10, 8));
    }
    // Long enough for the mended trucks to drive in and be paid, so bad values that only matter
    // later would show too.
    Wait(4);
    saved.playfieldSegmentStates.clear();
  }
}

TEST_F(TrucksTest, TrucksWithoutALaneNeverTakeASlot) {
  SaveArea(1).truckStates = {SavedTruck(Green), SavedTruck(Violet, 3, 3), SavedTruck(Violet, 3, 3)};
  Open();
  Wait(5);
  EXPECT_EQ(area->Trucks().size(), 1u);
  // The two surplus trucks go with their loads of three crates, which are not paid.
  EXPECT_TRUE(deliveries.empty());
  Drop(Green);
  // A full cycle takes 9 s, and the lane is empty for 5 s of it. A surplus truck would have had
  // time to take it.
  Wait(15);
  EXPECT_EQ(Slot().Slot().Model(), &Truck());
}

TEST_F(TrucksTest, TrucksWithLanesOfTheirOwnShareThemWhenTheSaveIsWrong) {
  auto& state = SaveArea(3);
  state.truckStates = std::vector<TruckState>(3, SavedTruck(Green));
  // Saved lane indexes count from 0 within the area, so all three trucks claim the middle lane.
  for (TruckState& truck : *state.truckStates) truck.LaneIndexState = TruckLaneIndexState{1};
  Open({{"TrucksLockTrucksToLanes", {1}}});
  Wait(4);
  // The first truck keeps the lane it claims. The others get the free lanes in order: lane 0, then
  // lane 2.
  EXPECT_EQ(Slot(1).Slot().Model(), &Truck(0));
  EXPECT_EQ(Slot(0).Slot().Model(), &Truck(1));
  EXPECT_EQ(Slot(2).Slot().Model(), &Truck(2));
}

// ---- Taps

TEST_F(TrucksTest, OnlyAParkedTruckOpensItsMenuWhenLanesAreShared) {
  SaveArea(1);
  Open({{"TrucksLockTrucksToLanes", {0}}});
  std::vector<TruckModel*> opened;
  connections += context.Get<OpenTruckMenuSignal>()->Add(
      [&](TruckModel& truck, TruckLoadingSlotView&) { opened.push_back(&truck); });
  // The truck is halfway in, so this tap must open nothing; two seconds later it has parked.
  Wait(1);
  Slot().Interact();
  EXPECT_TRUE(opened.empty());
  Wait(2);
  Slot().Interact();
  EXPECT_EQ(opened, std::vector<TruckModel*>{&Truck()});
}

TEST_F(TrucksTest, ATapOnALaneOpensTheMenuOfItsTruckWhereverTheTruckIs) {
  SaveArea(3);
  Open();
  std::vector<TruckModel*> opened;
  connections += context.Get<OpenTruckMenuSignal>()->Add(
      [&](TruckModel& truck, TruckLoadingSlotView&) { opened.push_back(&truck); });
  // Goes through picking like a real finger, so it also checks that the lane can be hit. The first
  // tap comes before any step, when no truck has started to drive in.
  const auto tap = [this] { Touched(Slot(1).Position() + Vector3(0.2f, 0.8f))->Get<IInteractable>()->Interact(); };
  tap();
  Wait(3);
  tap();
  EXPECT_EQ(opened, (std::vector<TruckModel*>{&Truck(1), &Truck(1)}));
}

TEST_F(TrucksTest, PlayerCanTouchTheWholeTruck) {
  SaveArea(1).truckStates = {SavedTruck(Green, 4)};
  Open();
  Wait(3);
  const auto hit = [&](float height) { return Touched(Slot().Position() + Vector3(0.2f, height)); };
  // Tries 27 heights from -0.95 to 4.25. Each object hit must take both drops and taps, as the
  // player may do either at any spot.
  for (float height = -0.95f; height < 4.4f; height += 0.2f) {  // from the lane's number on
    const SceneObject* touched = hit(height);
    ASSERT_TRUE(touched) << height;
    EXPECT_TRUE(touched->Get<IDropReceiver>() && touched->Get<IInteractable>()) << height;
  }
  EXPECT_FALSE(hit(5));
}

// ---- Special events

TEST_F(TrucksTest, EventAreaRestsWhileNoEventRuns) {
  SaveArea(1);
  Open();
  const auto island = context.Get<ISegment>(SegmentType::TruckLoadingArea);
  const auto state = TruckLoadingAreaPersistentState::CreateFruitEventInitial();
  // This area isn't part of the open location, so Step doesn't reach it and the test calls its
  // Update directly.
  ASSERT_TRUE(island->SetState(*state, LocationType::Event, 0));
  // Switched on to show that the boost doesn't reach the truck of an event area.
  speedBoost.isOn = true;
  for (int i = 0; i < 10; ++i) island->Update(step);
  const TruckModel& truck = *dynamic_cast<ITruckLoadingZoneSegment&>(*island).Trucks().front();
  EXPECT_EQ(truck.GetCargoType(), Strawberry);
  // An ordinary truck would have started to drive in on the first update; this one still waits
  // after ten.
  EXPECT_EQ(truck.ModelState(), State::ReturnedFromDelivery);
  EXPECT_FALSE(truck.IsBoosted());
  EXPECT_FLOAT_EQ(dynamic_cast<ITruckLoadingZoneSegment&>(*island).Crane().UnloadedSpeed(), 1.8f);
  IConveyorManager& belt = dynamic_cast<ITruckLoadingZoneSegment&>(*island).Conveyor();
  EXPECT_FALSE(belt.Enabled());
  // Closing this screen starts the event for the area: a single update then sends the truck in and
  // enables the belt.
  context.Get<SpecialEventQuestTutorialScreenClosedSignal>()->Dispatch();
  island->Update(step);
  EXPECT_EQ(truck.ModelState(), State::LoadingZoneMoveToParking);
  EXPECT_TRUE(belt.Enabled());
  EXPECT_FALSE(Area(1).Conveyor().Enabled());  // the belt of a locked area still can't be upgraded
}

}  // namespace
