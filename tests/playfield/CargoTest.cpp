/*
 * Plays the way of cargo from the hand or the crane to a truck, and checks the values and choices
 * of the cargo manager. The dragging tests share one crate and one truck: a press picks the crate
 * up, moves carry it, and the release offers it to the truck below or sends it back to its rest
 * position. Signals and sounds are recorded in order, so that a missing or doubled start or end
 * shows up. The tests of the kinds work without a camera and ask the manager directly, with
 * configured values small enough to recompute by hand.
 */
#include "PlayfieldFixture.h"
#include "playfield/DeliverySignals.h"
#include "playfield/UpgradeIndicator.h"

namespace {

// A truck that takes one kind of cargo.
struct Truck final : Component, IDropReceiver, IDropHoverable, IInteractable {
  CargoType wanted = CargoType::Red;
  int received = 0;
  int hovers = 0;
  int taps = 0;
  // Cargo of another kind and a drop that isn't manual are refused before anything changes, so a
  // refused crate is still whole and can return.
  bool TryReceive(IPickUpable& object, DropType dropType) override {
    auto* cargo = dynamic_cast<CargoMono*>(&object);
    if (!cargo || cargo->cargoType != wanted || dropType != DropType::Manual) return false;
    cargo->Consume();
    // A second call must add nothing: the test of a successful drop expects a single "ended" for
    // it.
    cargo->Consume();
    ++received;
    return true;
  }
  Vector3 Position() const override { return Object().Position(); }
  void OnHover(IPickUpable&) override { ++hovers; }
  void Interact() override { ++taps; }
};

class Dragging : public PlayfieldFixture {
 protected:
  Dragging() {
    OpenCamera();
    // Runs before the tests turn world positions into pixels, which depend on where the camera
    // stands.
    Frame();
    SceneObject& object = scene.Root().CreateChild("Truck");
    object.layer = Layer::Dropable;
    object.SetPosition({8, 1, 0});
    // The truck covers x from 7.5 to 8.5 and y from -0.5 to 2.5. Points such as {8, 1} and {8, 2}
    // are therefore on it and {7, -2} is not.
    object.Add<Box>().size = {1, 3, 0};
    truck = object.Add<Truck>();
    crate = MakeCrate();
    // Both signals write into one string, which keeps their order: a complete drag reads "Red
    // ended ".
    listeners += context.Get<CargoPickUpStartedSignal>()->Add(
        [this](CargoType kind, SegmentType, SegmentSubtype) { events += std::string(ToName(kind)) + " "; });
    listeners += context.Get<CargoPickUpEndedSignal>()->Add([this] { events += "ended "; });
  }
  CargoMono* MakeCrate() {
    CargoMono* made = context.Get<ICargoManager>()->GetNewCargo(CargoType::Red, 1, LocationType::Generic, false);
    made->segmentType = SegmentType::TruckLoadingArea;
    made->SetRestPosition(rest);
    // Without a holder the crate would be gone after the next frame, as
    // CargoThatNobodyHoldsDisappears shows.
    made->attachedToHandler = true;
    return made;
  }
  // The press alone must lift the crate, before the finger moves. A failed ASSERT leaves just this
  // helper, and the calling test goes on.
  void PickUp() {
    Press(OnScreen(rest.Flat()));
    ASSERT_TRUE(crate->IsPickedUp());
  }
  void ExpectAtRest() {
    // The way back takes several frames. Afterwards the crate stands exactly at its old place,
    // hence the comparisons without a tolerance.
    Frames(15);
    // Stops here if the crate was destroyed, since the lines below reach through the handle.
    ASSERT_TRUE(crate);
    EXPECT_FALSE(crate->IsPickedUp());
    EXPECT_EQ(crate->Object().Position(), rest);
    EXPECT_EQ(Part("Look")->Position(), rest);
    EXPECT_FALSE(Part("Ghost/BodyHorizontal")->Get<Sprite>()->visible);
    EXPECT_EQ(Part("Look/BodyHorizontal")->Get<Sprite>()->sortingLayer, SortingLayer::Default);
  }
  SceneObject* Part(const char* path) const { return crate->Object().At(path); }

  // Outside the truck's box, so that a crate let go here or on the way isn't offered to the truck.
  const Vector3 rest{6, -4, -1.25f};
  Handle<CargoMono> crate;
  Handle<Truck> truck;
  Connections listeners;
  std::string events;
};

TEST_F(Dragging, CargoRisesFollowsTheFingerAndLeavesAGhost) {
  PickUp();
  const float before = camera->Object().Position().x;
  Move(OnScreen({7, -2}));
  // A smaller z is nearer to the camera, which stands at -50. The crate goes from -1.25 over -2 to
  // -5 while it is carried.
  EXPECT_EQ(crate->Object().Position().z, -2);  // the crate is still rising
  Frames(15);
  const Vector3 place = crate->Object().Position();
  EXPECT_NEAR(place.x, 7, 1e-4f);
  // The crate is carried 0.15 above the finger.
  EXPECT_NEAR(place.y, -2 + 0.15f, 1e-4f);
  EXPECT_EQ(place.z, -5);
  EXPECT_NEAR(Part("Look")->Position().x, 7, 1e-4f);
  EXPECT_EQ(Part("Look/BodyHorizontal")->Get<Sprite>()->sortingLayer, SortingLayer::Dragging);
  EXPECT_EQ(Part("Look/Shadow")->Get<Sprite>()->tint.a, 0);
  EXPECT_TRUE(Part("Ghost/BodyHorizontal")->Get<Sprite>()->visible);
  EXPECT_EQ(Part("Ghost")->Position(), rest);
  // The map stays where it is, and nothing is tapped on the way.
  EXPECT_EQ(camera->Object().Position().x, before);
  Release();
  ExpectAtRest();
  EXPECT_EQ(events, "Red ended ");
  EXPECT_EQ(truck->taps, 0);
  // A drop over nothing is silent, unlike a refusal by a truck, which has its own sound.
  EXPECT_EQ(sounds.played, std::vector<std::string>{"Sound/PickUp"});
}

TEST_F(Dragging, TruckUnderTheFingerTakesItOrRefuses) {
  truck->wanted = CargoType::Blue;
  PickUp();
  Move(OnScreen({8, 1}));
  Move(OnScreen({8, 2}));
  // One hover for each of the two moves over the truck, even though it will refuse the crate.
  EXPECT_EQ(truck->hovers, 2);
  Release();
  ExpectAtRest();
  EXPECT_EQ(truck->received, 0);

  truck->wanted = CargoType::Red;
  PickUp();
  Move(OnScreen({8, 1}));
  Release();
  // The handle is empty right after the release, without waiting for another frame.
  EXPECT_FALSE(crate);
  Frame();
  EXPECT_EQ(truck->received, 1);
  EXPECT_EQ(truck->taps, 0);
  EXPECT_FALSE(context.Get<IDragManager>()->DragsObject());
  EXPECT_EQ(events, "Red ended Red ended ");
  EXPECT_EQ(sounds.played, (std::vector<std::string>{"Sound/PickUp", "Sound/Refused", "Sound/PickUp", "Sound/Drop"}));
}

TEST_F(Dragging, WhatDisappearsMeanwhileLeavesTheHandEmpty) {
  PickUp();
  Move(OnScreen({8, 1}));
  // The truck vanishes while the crate hovers over it. The release must find no receiver and send
  // the crate back.
  truck->Object().Destroy();
  Release();
  ExpectAtRest();

  // When the slot of held cargo is gone, the cargo is destroyed, too, but not before it is dropped.
  PickUp();
  crate->attachedToHandler = false;
  Frames(3);
  ASSERT_TRUE(crate);
  Release();
  EXPECT_FALSE(crate);

  events.clear();
  crate = MakeCrate();
  PickUp();
  // Hiding the location ends the drag at once: the event is there before the next frame runs. The
  // release further down then finds an empty hand.
  location.root->SetActive(false);  // another location is shown
  EXPECT_EQ(events, "Red ended ");
  Frame();
  location.root->SetActive(true);
  Release();
  ExpectAtRest();

  PickUp();
  // The destroyed crate still reports its end, and the finger, which is still down, must not reach
  // for it in the move and release that follow.
  crate->Object().Destroy();
  EXPECT_EQ(events, "Red ended Red ended ");
  Move(OnScreen({7, 0}));
  Release();
  // The message is evaluated just on failure, when the list has a first entry.
  EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(Dragging, AHandThatJustMissesTakesTheNearestCrateAndNeverTheView) {
  const float before = camera->Object().Position().x;
  // A point 1.3 units above the crate's position, which is near enough for the hand to take it.
  const Vector2 beside = rest.Flat() + Vector2{0, 1.3f};
  const auto drag = [&](Vector2 from) {
    Press(OnScreen(from));
    for (int i = 1; i <= 10; ++i) Move(OnScreen(from - Vector2{0.2f * float(i), 0}));
  };
  drag(beside);
  EXPECT_TRUE(crate->IsPickedUp());
  // The finger ends 2 units to the left of where it started, at x = 4, and the crate with it.
  EXPECT_NEAR(crate->Position().x, beside.x - 2, 0.01f);
  Release();
  ExpectAtRest();

  crate->PickUpStart(PickUpType::Crane);
  // One frame later the crate is still close to its old place. The drag beside it must neither
  // take it from the crane nor scroll the map.
  crate->Drag(truck->Object().Position());
  Frame();
  drag(beside);
  EXPECT_EQ(crate->GetPickUpType(), PickUpType::Crane) << "the crane already holds the crate";
  Release();
  EXPECT_EQ(camera->Object().Position().x, before);

  // Now the crane has had time to carry the crate off. Its ghost at the old place still blocks the
  // map, while a point beside the ghost has no crate in reach and scrolls it.
  Frames(60);
  drag(rest.Flat());
  Release();
  EXPECT_EQ(camera->Object().Position().x, before) << "the crate's ghost still takes touches at its old place";
  drag(beside);
  Release();
  EXPECT_GT(camera->Object().Position().x, before + 0.5f);
  EXPECT_EQ(truck->taps, 0);
}

TEST_F(Dragging, AnArrowOpensWhatItStandsOverAndLeavesTheCrateBehindItToTheHand) {
  RegisterComponents<UpgradeIndicator>();
  SceneObject& other = scene.Root().CreateChild("Other");
  const auto& otherTruck = other.Add<Truck>();
  const auto addArrow = [&](SceneObject& over, float beside) {
    SceneObject* arrow = scene.Instantiate("Playfield/Parts/UpgradeArrow", over);
    // The arrow is created under its truck but placed at the crate, so a tap on it and a tap on
    // the truck itself can't be confused.
    arrow->SetPosition(rest + Vector3(beside, 0));
    arrow->Get<UpgradeIndicator>()->SetUpgradeableLevelsCount(1);
    return arrow;
  };
  SceneObject* arrow = addArrow(truck->Object(), 0);
  addArrow(other, 0.5f);
  const Vector2 place = OnScreen(rest.Flat());
  const auto tap = [&](Vector2 pixels) {
    Press(pixels);
    EXPECT_FALSE(crate->IsPickedUp());
    Release();
  };
  tap(place);
  EXPECT_EQ(truck->taps, 1);
  // This point is 0.4 from the first arrow and 0.1 from the second, so the second one's truck gets
  // the tap.
  tap(OnScreen(rest.Flat() + Vector2{0.4f, 0}));
  EXPECT_EQ(otherTruck.taps, 1) << "the nearer truck gets the tap";

  Press(place);
  // The press has already chosen its target. Moving the arrow away before the release must not
  // lose the tap.
  arrow->SetPosition({20, 0});
  Release();
  EXPECT_EQ(truck->taps, 2) << "the truck drove on below the finger";
  arrow->SetPosition(rest);

  crate->PickUpStart(PickUpType::Crane);
  // In the first round the crate is in the crane's claw, in the second it rests at its place. A
  // moving finger takes it from behind the arrow in both, and the type of the pick-up changes to
  // that of the player.
  for (const bool isInClaw : {true, false}) {
    Press(place);
    Move(OnScreen({7, -2}));
    EXPECT_TRUE(crate->IsPickedUp()) << isInClaw;
    EXPECT_EQ(crate->GetPickUpType(), PickUpType::Player) << isInClaw;
    Release();
    ExpectAtRest();
  }

  arrow->Get<UpgradeIndicator>()->SetActive(false);
  // With the arrow switched off the press lifts the crate at once again, and the release no longer
  // taps the truck.
  PickUp();
  Release();
  EXPECT_EQ(truck->taps, 2);
}

TEST_F(Dragging, TouchThatIsCanceledDropsNothing) {
  PickUp();
  Move(OnScreen({8, 1}));
  IInputStateTrucks state;
  state.touch = {OnScreen({8, 1}), TouchPhase::Canceled};
  // The state goes straight to the camera's channel in place of a release. The truck would accept
  // red cargo at this point, so the crate's return shows that a canceled touch isn't a drop.
  context.Get<NewInputSignal>(ViewChannel::Camera)->Dispatch(state);
  EXPECT_EQ(truck->received, 0);
  ExpectAtRest();
}

TEST_F(Dragging, AFingerThatMovesTakesCargoOutOfTheClawAndATapGoesToWhatIsBelow) {
  crate->PickUpStart(PickUpType::Crane);
  int taken = 0;
  // Counts pick-ups by the player alone, since the crane takes the crate again further down.
  const Connection claw =
      crate->PickedUp.Add([&](CargoMono& cargo) { taken += cargo.GetPickUpType() == PickUpType::Player; });
  crate->Drag({8, 0, 0});
  Frames(15);
  // In the claw the crate stays at -2, behind the -5 of cargo in the hand.
  EXPECT_EQ(crate->Object().Position().z, -2);
  Press(OnScreen({8, 0}));
  Release();
  EXPECT_EQ(truck->taps, 1);
  EXPECT_EQ(taken, 0);
  // The crane's pick-up sends no signal. The first event comes when the player takes the crate
  // over.
  EXPECT_EQ(events, "");
  Press(OnScreen({8, 0}));
  Move(OnScreen({7, -2}));
  EXPECT_EQ(taken, 1);
  EXPECT_EQ(events, "Red ");
  Release();
  ExpectAtRest();

  crate->PickUpStart(PickUpType::Crane);
  Press(OnScreen(rest.Flat()));
  // The press has noted a crate in the claw. Once the crane lets go, that note must lapse, or the
  // next move would lift a crate that rests.
  crate->PickUpEnd();
  Move(OnScreen({7, -2}));
  EXPECT_EQ(taken, 1) << "the crate jumps into the hand after the crane has let go of it";
  Release();

  crate->PickUpStart(PickUpType::Crane);
  Press(OnScreen(rest.Flat()));
  // Sets the pointer directly instead of calling Move, so the new place is first seen together
  // with the release. That release has to take the crate from the claw and drop it on the truck in
  // one go.
  input.pointer = OnScreen({8, 2});
  Release();
  EXPECT_EQ(truck->received, 1) << "a fast finger is lifted before it is seen to move";
}

TEST_F(Dragging, CargoThatNobodyHoldsDisappears) {
  crate->attachedToHandler = false;
  Frame();
  EXPECT_FALSE(crate);
}

TEST_F(Dragging, DropShowersMoneyThatGoesByItself) {
  const size_t objects = scene.ObjectCount();
  for (LocationType type : {LocationType::Generic, LocationType::Event}) {
    location.type = type;
    context.Get<TruckCargoPlacedManualSignal>()->Dispatch({.DeliveryWorldPosition = {8, 1}});
    // Makes sure that exactly one object was added, so the last child examined below is the
    // shower.
    ASSERT_EQ(scene.ObjectCount(), objects + 1);
    EXPECT_EQ(scene.Root().Children().back()->Position(), Vector3(8, 1, -1));
    // The count must be back at its old value for both types of location, so no part of the effect
    // may stay in the scene.
    Frames(200);
    EXPECT_EQ(scene.ObjectCount(), objects);
  }
  EXPECT_TRUE(errors.empty()) << errors[0];
}

// ---- Kinds of cargo

class CargoKinds : public PlayfieldFixture {
 protected:
  CargoKinds() {
    // The position in a list is the level: at level 1 the delivery bonus is 202, the drag bonus 8
    // and the price 60.
    trucks.values = {{TruckSegmentConfigType::CargoTypeValueBonus, {101, 202}},
                     {TruckSegmentConfigType::CargoTypeDragBonus, {7.9, 8, 9}},
                     {TruckSegmentConfigType::CargoTypeUpgradeCost, {50, 60, 70}}};
    trains.values = {{TrainSegmentConfigType::CargoTypeValueBonus, {5}}};
    cargo = context.Get<ICargoManager>();
  }
  std::shared_ptr<ICargoManager> cargo;
};

TEST_F(CargoKinds, LevelsBelongToTheKindOfSegment) {
  constexpr auto area = SegmentType::TruckLoadingArea;
  constexpr auto station = SegmentType::TrainStation;
  constexpr auto generic = LocationType::Generic;
  struct Case {
    int level;
    float booster;
    int64_t delivery, drop, price;
  };
  // A booster of 0 means none, and fractions are cut off. At level 0 with 1.5 the delivery gives
  // 101 * 1.5 = 151.5, so 151. The drop bonus is cut before boosting, too: 7.9 becomes 7, and 7 *
  // 1.5 = 10.5 becomes 10, where 7.9 * 1.5 would have given 11. The price isn't boosted.
  const Case cases[] = {{0, 0, 101, 7, 50}, {1, 0, 202, 8, 60}, {1, 1.5f, 303, 12, 60}, {0, 1.5f, 151, 10, 50}};
  for (const Case& c : cases) {
    // Takes back the upgrades of the case before, so the loop below counts from level 0.
    profile.profile = {};
    booster.cash = c.booster;
    for (int i = 0; i < c.level; ++i) cargo->UpgradeCargo(area, CargoType::Green);
    EXPECT_EQ(cargo->GetCargoLevel(area, CargoType::Green), c.level);
    EXPECT_EQ(cargo->GetCargoLevel(station, CargoType::Green), 0);
    EXPECT_EQ(cargo->GetCargoDeliveryBonus(area, CargoType::Green, 1, generic), c.delivery);
    EXPECT_EQ(cargo->GetCargoDropBonus(area, CargoType::Green, 1, generic), c.drop);
    EXPECT_EQ(cargo->GetCargoUpgradePrice(area, CargoType::Green, 1, generic), c.price);
    EXPECT_EQ(cargo->GetCargoMaxLevel(area, CargoType::Green, 1, generic), 2);
    // The trucks' upgrades don't touch the station: it gives 5 at either level, or 5 * 1.5 = 7.5,
    // cut to 7, with the booster.
    EXPECT_EQ(cargo->GetCargoDeliveryBonus(station, CargoType::Green, 1, generic), c.booster > 0 ? 7 : 5);
  }
}

TEST_F(CargoKinds, KindWithoutATruckSegmentBringsNothing) {
  EXPECT_EQ(cargo->GetCargoDeliveryBonus(SegmentType::TruckLoadingArea, CargoType::Black, 2, LocationType::Generic), 0);
  EXPECT_EQ(cargo->GetCargoMaxLevel(SegmentType::TruckLoadingArea, CargoType::Black, 2, LocationType::Generic), 0);
  // The two questions above leave a single error between them, and both are answered with 0.
  EXPECT_EQ(errors,
            std::vector<std::string>{"Couldn't cargo segment association for cargoType Black and locationIndex 2"});
}

TEST_F(CargoKinds, AreUpgradeableWhenAnOpenAreaCarriesAnAffordableOne) {
  StandInSegment area;
  query.Show({&area});
  const auto upgradeable = [&] {
    return cargo->GetIsAnyCargoUpgradeable(SegmentType::TruckLoadingArea, 1, LocationType::Generic);
  };
  EXPECT_FALSE(upgradeable());
  // Exactly the price of the first upgrade, so having just enough counts as affordable.
  economy.money = 50;
  EXPECT_TRUE(upgradeable());
  area.isLocked = true;
  EXPECT_FALSE(upgradeable());
  area.isLocked = false;
  economy.money = 1000;
  // Two upgrades bring both kinds to the highest level, 2. Then even 1000 can't make the area
  // upgradeable.
  for (CargoType kind : {CargoType::Green, CargoType::Violet})
    for (int i = 0; i < 2; ++i) cargo->UpgradeCargo(SegmentType::TruckLoadingArea, kind);
  EXPECT_FALSE(upgradeable());

  // Oil comes with the third area of another location. The first location has only two areas.
  StandInSegment far;
  far.locationIndex = 3;
  far.index = 2;
  query.Show({&area, &far});
  EXPECT_FALSE(upgradeable());
}

TEST_F(CargoKinds, BeltGetsWhatIsRarest) {
  using enum CargoType;
  std::map<CargoType, int> drawn;
  for (int i = 0; i < 200; ++i) {
    // Built anew in each round because the call shortens the list: Red with 3 is dropped, and
    // three entries stay. Green and Blue share the lowest count, so the draw is between them.
    std::vector<std::pair<CargoType, int>> counts{{Red, 3}, {Green, 1}, {Blue, 1}, {Yellow, 2}};
    CargoMono* made = cargo->GetCargoBalanced(counts, SegmentType::TrainStation, 1, LocationType::Generic);
    ASSERT_TRUE(made);
    EXPECT_EQ(made->segmentType, SegmentType::TrainStation);
    ++drawn[made->cargoType];
    EXPECT_EQ(counts.size(), 3u);
  }
  EXPECT_EQ(drawn.size(), 2u);
  // Each should come up about 100 times in 200 draws, with a spread of about 7, so chance alone
  // hardly ever falls to 70.
  EXPECT_GT(drawn[Green], 70);
  EXPECT_GT(drawn[Blue], 70);
  const size_t objects = scene.ObjectCount();
  // Both kinds have reached 3, so the list is emptied, and the call returns null without leaving
  // an object in the scene.
  std::vector<std::pair<CargoType, int>> full{{Red, 3}, {Green, 4}};
  EXPECT_EQ(cargo->GetCargoBalanced(full, SegmentType::TrainStation, 1, LocationType::Generic), nullptr);
  EXPECT_TRUE(full.empty());
  EXPECT_EQ(scene.ObjectCount(), objects);
}

TEST_F(CargoKinds, AllHaveALookInBothVariants) {
  const auto looks = context.Get<CargoAssetsConfigurationCollection>();
  for (int kind = int(CargoType::Red); kind < int(CargoType::TypeCount); ++kind)
    for (bool container : {false, true}) {
      const CargoAssetConfiguration* look = looks->GetConfiguration(CargoType(kind), container);
      // Ends the test at a kind without a look, before its pictures are read through the pointer.
      ASSERT_TRUE(look) << kind;
      for (const std::string& picture : {look->logo, look->bodyHorizontal, look->bodyVertical})
        EXPECT_TRUE(assets.Find(picture, ".svg")) << picture;
      // The name of the picture must contain the word in the container variant and must lack it in
      // the other, so swapped variants fail, too.
      EXPECT_EQ(look->bodyVertical.find("Container") != std::string::npos, container);
    }
  EXPECT_FALSE(looks->RainbowGradient().Evaluate(0.5f) == Color());
  EXPECT_TRUE(errors.empty());
}

}  // namespace
