/*
 * Checks the belt and the crane of a truck area, from the first cargo on the belt to the lights
 * that show where cargo can be dropped. Each test saves an area, opens it and lets frames run,
 * then compares the scene with the models. The belt brings cargo to its end, the crane carries it
 * to trucks that wait for its kind, and the tests step in between by consuming cargo, taking it or
 * sending trucks away.
 */
#include "TrucksFixture.h"
#include "segments/machines/ConveyorView.h"

namespace {

using enum CargoType;
using State = TruckModelState;

class MachinesTest : public TrucksFixture {
 protected:
  // Opens an area with a crane and a truck for each kind of cargo. The trucks have room for many units.
  void OpenWithCrane(std::initializer_list<CargoType> kinds, const PinnedColumns& columns = {}) {
    // One lane for each kind, with the trucks saved in the same order, so Truck(i) has the kind at
    // place i of the list. All of the state has to be written before Open.
    auto& state = SaveArea(int(kinds.size()));
    state.truckStates.emplace();
    for (const CargoType kind : kinds) state.truckStates->push_back(SavedTruck(kind, 7));
    state.craneState.unlocked = true;
    Open(columns);
    crane = dynamic_cast<::CraneView*>(view->CraneView());
  }
  // Looks for Green and Violet only. A test whose crane carries another kind would get nullptr
  // here even while the claw is full.
  CargoMono* Held() {
    for (const CargoType kind : {Green, Violet})
      if (CargoMono* cargo = view->ConveyorView().GetCargo(kind, true)) return cargo;
    return nullptr;
  }
  int CountCargo() {
    int count = 0;
    // Consumed cargo can still be in the scene for a while, so cargo that is gone isn't counted.
    for (const auto* cargo : scene.Root().FindAll<CargoMono>()) count += !cargo->IsGone();
    return count;
  }
  ::CraneView* crane = nullptr;
};

// ---- The belt. With the default sheets it moves every 2.5 s.

TEST_F(MachinesTest, BeltFillsUpAndGoesOnWhenSomethingIsTaken) {
  // The places are 1 apart, from 0.8 to 4.8 right of the area's origin. After the cargo at 0.8 is
  // consumed, 5 s give the belt two moves, enough to close the gap and refill the last place.
  SaveArea(2);
  Open();
  EXPECT_NEAR(TimeUntil([&] { return CountCargo() == 1; }), 3.5, 0.2);
  Wait(20);
  EXPECT_EQ(CountCargo(), 5);
  const float end = view->Position().x + 0.8f;
  const auto isAt = [&](float x) {
    // Copies x, because the outer lambda's parameter no longer exists when the inner one runs.
    return [=](const CargoMono* cargo) { return std::abs(cargo->Position().x - x) < 0.01f; };
  };
  auto all = scene.Root().FindAll<CargoMono>();
  auto last = std::find_if(all.begin(), all.end(), isAt(end));
  ASSERT_NE(last, all.end());
  (*last)->Consume();
  Wait(5);
  // The search is repeated because the old list still names the consumed cargo and lacks the new
  // one.
  all = scene.Root().FindAll<CargoMono>();
  EXPECT_EQ(all.size(), 5u);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(std::count_if(all.begin(), all.end(), isAt(end + float(i))), 1) << i;
}

TEST_F(MachinesTest, BeltWithoutSpeedStandsStill) {
  SaveArea(1);
  sheets.changed = {{TruckSegmentConfigType::ConveyorSpeed, 0}};
  Open();
  Wait(30);
  EXPECT_EQ(CountCargo(), 0);
}

TEST_F(MachinesTest, OnlyLiveCargoReachesTheEndOfTheBelt) {
  SaveArea(1);
  Open();
  auto* belt = scene.Root().Find<::ConveyorView>();
  std::vector<CargoMono*> reached;
  connections += belt->CargoReachedConveyorEnd.Add([&](CargoMono& cargo) { reached.push_back(&cargo); });
  CargoMono* cargo = nullptr;
  TimeUntil([&] {
    belt->ForEachCargo([&](CargoMono& moving) {
      // The last move goes from 1.8 to 0.8, so a cargo left of 1.2 has more than half of it behind
      // it.
      if (moving.Position().x < view->Position().x + 1.2f) cargo = &moving;
    });
    return cargo != nullptr;
  });
  cargo->Consume();  // the cargo is consumed in the middle of its last move
  Wait(0.8);
  EXPECT_TRUE(reached.empty());
  TimeUntil([&] { return !reached.empty(); });
  ASSERT_EQ(reached.size(), 1u);
  EXPECT_FALSE(reached[0]->IsGone());
}

// A changed profile replaces the area. More than three units were there before, so a count of 0
// shows that the old belt took its cargo along.
TEST_F(MachinesTest, CargoGoesWithItsBelt) {
  SaveArea(2);
  Open();
  Wait(15);
  ASSERT_GT(CountCargo(), 3);
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  Step();
  EXPECT_EQ(CountCargo(), 0);
}

TEST_F(MachinesTest, DroppedCargoFindsTheNearestFreePlace) {
  SaveArea(1);
  Open();
  auto* belt = scene.Root().Find<::ConveyorView>();
  // Drops a cargo at x, 3 below the area's origin, and returns the number of the place it got, or
  // 0 if it got none. Place 1 lies at 0.8, so adding 0.2 and rounding gives the number: 2.8
  // becomes 3. No frame runs between drops, so the belt brings nothing meanwhile.
  const auto drop = [&](float x) {
    CargoMono* cargo = context.Get<ICargoManager>()->GetNewCargo(Red, 1, LocationType::Generic, false);
    cargo->SetRestPosition(view->Position() + Vector3(x, -3));
    return belt->AddCargoAtNearestFreeSlot(*cargo) ? std::lround(cargo->Position().x - view->Position().x + 0.2f) : 0;
  };
  // The belt has places 1 to 5. Place 1 is its end, and only takes cargo that the belt brings.
  EXPECT_EQ(drop(3), 3);
  // Place 3 is taken now. Place 2 at 1.8 is 0.8 away and place 4 at 3.8 is 1.2 away, so 2 wins.
  EXPECT_EQ(drop(2.6f), 2);
  // Place 1 would be the nearest but is refused, and 2 and 3 are taken, which leaves 4 and then 5.
  EXPECT_EQ(drop(0.5f), 4);
  EXPECT_EQ(drop(0.5f), 5);
  EXPECT_FALSE(belt->HasFreeCargoSlot());
  EXPECT_EQ(drop(0.5f), 0);
}

// ---- The crane

TEST_F(MachinesTest, CraneLoadsTheTruckThatWaitsAndNeverLetsGoAtOnce) {
  OpenWithCrane({Violet, Green});
  std::vector<CargoType> carried;
  CargoMono* held = nullptr;
  int steps = 0;
  for (int i = 0; i < 1200; ++i) {
    Step();
    CargoMono* now = Held();
    if (now && now != held) {
      carried.push_back(now->cargoType);
      EXPECT_EQ(now->GetPickUpType(), PickUpType::Crane);
    }
    // `steps` holds the number of frames the claw kept this cargo. More than five are needed, so
    // it can't let go right after it grips.
    if (held && !now) {
      EXPECT_GT(steps, 5);
      steps = 0;
    }
    held = now;
    steps += now != nullptr;
  }
  ASSERT_GT(carried.size(), 6u);
  EXPECT_TRUE(std::count(carried.begin(), carried.end(), Green) && std::count(carried.begin(), carried.end(), Violet));
  // Nothing may get lost: what is in the trucks, what left with them and what the claw still holds
  // add up to all that was picked up.
  int loaded = Truck(0).CargoFill() + Truck(1).CargoFill();
  for (const auto& delivery : deliveries) loaded += delivery.CargoCount;
  EXPECT_EQ(loaded + int(held != nullptr), int(carried.size()));
  EXPECT_TRUE(drops.empty());
}

TEST_F(MachinesTest, CraneLeavesCargoThatNobodyWaitsFor) {
  OpenWithCrane({Violet});
  Truck().SetModelState(State::LoadingZoneMoveToParking);
  Wait(10);
  const int fill = Truck().CargoFill();
  EXPECT_GT(fill, 0);
  // The truck is away: what the crane holds returns to the belt.
  TimeUntil([&] { return Held() != nullptr; });
  Truck().SetModelState(State::LoadingZoneLeaving);
  // Looks again after the truck was sent off. The claw still holds the cargo at that point and
  // only lets go in the next frame.
  CargoMono* held = Held();
  ASSERT_TRUE(held);
  Step();
  EXPECT_FALSE(held->IsPickedUp());
  EXPECT_FALSE(held->IsGone());
  Wait(3);
  EXPECT_FALSE(Held());
}

// Once the player has the cargo, the crane must not pull it back: it stays at x = 3 for half a
// second. The later rise of the fill shows that the crane goes on working.
TEST_F(MachinesTest, PlayerCanTakeTheCargoOutOfTheClaw) {
  OpenWithCrane({Green});
  TimeUntil([&] { return Held() != nullptr; });
  CargoMono* taken = Held();
  taken->PickUpStart(PickUpType::Player);
  taken->Drag({3, 3});
  Wait(0.5);
  EXPECT_TRUE(taken->IsPickedUp());
  EXPECT_NEAR(taken->Position().x, 3, 0.01f);
  taken->PickUpEnd();
  const int fill = Truck().CargoFill();
  Wait(10);
  EXPECT_GT(Truck().CargoFill(), fill);
}

// Switching it off stops new work only. The held unit arrives, the fill stays at 1, and then the
// claw doesn't move at all.
TEST_F(MachinesTest, SwitchedOffCraneStillDeliversWhatItHolds) {
  OpenWithCrane({Green});
  TimeUntil([&] { return Held() != nullptr; });
  area->Crane().SetDisabledByUser(true);
  Wait(6);
  EXPECT_EQ(Truck().CargoFill(), 1);
  EXPECT_FALSE(Held());
  const Vector3 rest = crane->ViewPosition();
  Wait(5);
  EXPECT_EQ(crane->ViewPosition(), rest);
}

TEST_F(MachinesTest, CraneReachesAllLanesAndBeltPlaces) {
  OpenWithCrane({Green, Green, Green, Green, Green});
  Wait(3);
  // Sends away the trucks of lanes 0 to 3, so that the crane has to serve lane 4, the furthest
  // one.
  for (int lane = 0; lane < 4; ++lane) Truck(lane).SetModelState(State::LoadingZoneLeaving);
  const SceneObject* tip = nullptr;
  for (const auto* player : scene.Root().FindAll<SkeletalPlayer>())
    if (!tip) tip = player->Object().At("Cab/BoomTip");
  ASSERT_TRUE(tip);
  float furthest = 0;
  for (int i = 0; i < 600; ++i) {
    Step();
    // The claw may never get ahead of the boom's tip, apart from a tolerance of 0.05.
    EXPECT_GE(tip->Position().x + 0.05f, crane->ViewPosition().x);
    furthest = std::max(furthest, crane->ViewPosition().x - view->Position().x);
  }
  EXPECT_NEAR(furthest, 4.87f, 0.3f);
}

TEST_F(MachinesTest, CraneIsTappedWhereItIsSeen) {
  OpenWithCrane({Green});
  SceneObject* cab = crane->Object().At("Unlocked/Cab/Body");
  float lowest = cab->Position().y;
  for (int i = 0; i < 200; ++i) {
    Step();
    lowest = std::min(lowest, cab->Position().y);
    ASSERT_EQ(Touched(cab->Position()), &crane->Object());
  }
  EXPECT_LT(lowest, crane->Object().Position().y + 0.5f);  // the crane has been down at the belt
}

TEST_F(MachinesTest, CranesLockNamesItsPriceAndTellsWhenItCanBePaid) {
  SaveArea(2);
  Open();
  SetMoney(499);
  const SceneObject* lock = scene.Root().Find<PriceTagView>()->Object().At("Tag");
  // Runs a frame first, because the tag takes up changes of money and lanes while frames run.
  const auto color = [&] { return Step(), lock->Find<Sprite>()->tint; };
  const Color waiting = color();
  EXPECT_TRUE(lock->IsActive());
  EXPECT_EQ(lock->Find<WorldText>()->text, "500");
  SetMoney(640);
  EXPECT_EQ(color(), waiting);  // two lanes are not enough for a crane
  // Now there are enough lanes, but the purchase has used up part of the 640. The colour changes
  // only once the money is back at 500.
  ASSERT_TRUE(BuyLane(*area));
  EXPECT_EQ(color(), waiting);
  SetMoney(500);
  EXPECT_NE(color(), waiting);

  int taps = 0;
  const Connection tapped = scene.Root().Find<CraneViewBase>()->Interacted.Add([&taps](ICraneView&) { ++taps; });
  // Two opposite corners must both react, so the touch area covers at least 0.7 by 0.5 around the
  // tag.
  for (const Vector3 corner : {Vector3(-0.35f, -0.25f), Vector3(0.35f, 0.25f)}) {
    const SceneObject* hit = Touched(lock->Position() + corner);
    ASSERT_TRUE(hit);
    hit->Get<IInteractable>()->Interact();
  }
  EXPECT_EQ(taps, 2);
}

TEST_F(MachinesTest, NewCraneWorksAtOnceBehindItsWindow) {
  SaveArea(3);
  Open();
  SetMoney(1'000);
  const auto* seen = scene.Root().Find<CraneViewBase>();
  windows.isOpen = true;
  area->Crane().TryUnlockCrane(context.Get<IOfferController>()->CreateSingle(area->Crane().UnlockOffers().at(0)), {});
  Step();
  EXPECT_TRUE(seen->IsUnlocked());
}

// A refused upgrade must cost nothing. Afterwards the crane takes 500 and its first speed level
// 150.
TEST_F(MachinesTest, LockedCraneSellsNoSpeed) {
  SaveArea(3);
  Open();
  SetMoney(1'000'000);
  EXPECT_TRUE(area->Crane().CanUnlockCrane());
  EXPECT_FALSE(area->Crane().TryUpgradeSpeed());
  EXPECT_EQ(Money(), 1'000'000);
  const auto offer = context.Get<IOfferController>()->CreateSingle(area->Crane().UnlockOffers().at(0));
  bool isUnlocked = false;
  area->Crane().TryUnlockCrane(offer, [&](bool unlocked) { isUnlocked = unlocked; });
  EXPECT_TRUE(isUnlocked && area->Crane().IsCraneUnlocked());
  EXPECT_TRUE(area->Crane().TryUpgradeSpeed());
  EXPECT_EQ(Money(), 1'000'000 - 500 - 150);
}

// The rainbow boost multiplies both speeds by 1.5. The speed boost on top of it has no common
// factor: 1.2 to 3.9 is 3.25 times, 2.7 to 6 about 2.2 times. Both speeds therefore need their own
// check.
TEST_F(MachinesTest, BoostsQuickenTheClaw) {
  OpenWithCrane({Green});
  const ICraneModel& model = area->Crane();
  EXPECT_FLOAT_EQ(model.LoadedSpeed(), 0.8f);
  EXPECT_FLOAT_EQ(model.UnloadedSpeed(), 1.8f);
  rainbowBoost.isOn = true;
  EXPECT_FLOAT_EQ(model.LoadedSpeed(), 1.2f);
  EXPECT_FLOAT_EQ(model.UnloadedSpeed(), 2.7f);
  speedBoost.isOn = true;
  EXPECT_FLOAT_EQ(model.LoadedSpeed(), 3.9f);
  EXPECT_FLOAT_EQ(model.UnloadedSpeed(), 6);
}

// ---- Where cargo can be dropped

TEST_F(MachinesTest, PlacesLightUpForCargoThatFits) {
  SaveArea(2).truckStates = {SavedTruck(Green), SavedTruck(Violet)};
  Open();
  // Writes one character for each lane, '*' if its place is lit, so "-*" means that only the
  // second one is.
  const auto lit = [&] {
    std::string shown;
    for (const TruckLoadingSlotView* slot : view->Lanes().SlotViews())
      shown += slot->Object().Find<DropZoneIndicatorView>()->IsActive() ? '*' : '-';
    return shown;
  };
  EXPECT_EQ(lit(), "--");
  auto& pickUp = *context.Get<CargoPickUpStartedSignal>();
  auto& end = *context.Get<CargoPickUpEndedSignal>();
  pickUp.Dispatch(Violet, SegmentType::TruckLoadingArea, SegmentSubtype::None);
  Wait(3);  // the trucks arrive when the cargo is already in the hand
  ASSERT_TRUE(IsParked(0) && IsParked(1));
  EXPECT_EQ(lit(), "-*");
  end.Dispatch();
  EXPECT_EQ(lit(), "--");
  pickUp.Dispatch(Violet, SegmentType::TruckLoadingArea, SegmentSubtype::None);
  Step();
  EXPECT_EQ(lit(), "-*");
  end.Dispatch();
  EXPECT_EQ(lit(), "--");
  // The cargo is let go before a frame has run. The next frame must not light the place after the
  // end was already reported.
  pickUp.Dispatch(Violet, SegmentType::TruckLoadingArea, SegmentSubtype::None);
  end.Dispatch();
  Step();
  EXPECT_EQ(lit(), "--");
  pickUp.Dispatch(Green, SegmentType::SeaPort, SegmentSubtype::None);
  Step();
  EXPECT_EQ(lit(), "--");
  end.Dispatch();
  // During the speed boost, Red lights both places, although one truck takes Green and the other
  // Violet.
  speedBoost.isOn = true;
  pickUp.Dispatch(Red, SegmentType::None, SegmentSubtype::None);
  Step();
  EXPECT_EQ(lit(), "**");
}

}  // namespace
