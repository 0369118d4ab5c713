/*
 * Runs the tutorial overlay in a scene with a small yard and checks what the player sees at each
 * step: which of the hand, bubble, portrait and mask are visible, where the hand points and
 * whether the texts fit. The fixture binds the services first, then builds the yard and the
 * catalogue, and at last initializes the overlay and looks up its parts. A test sets the money, an
 * open control or the camera, calls Show to run some frames in a tutorial state, and reads the
 * result from the parts. The overlay lives through a whole test, so what earlier frames left
 * behind, such as the mask, can affect later checks.
 */
#include "TutorialFixture.h"
#include "architecture/CanvasLayerConfig.h"
#include "architecture/items/ItemsConfig.h"
#include "economy/MetricProxy.h"
#include "engine/CanvasFixture.h"
#include "engine/SoftwareRenderer.h"
#include "goals/tutorial/TutorialUIOverlayManager.h"
#include "segments/machines/ICraneView.h"
#include "standins/Catalogue.h"
#include "standins/Localization.h"
#include "standins/Videos.h"
#include "standins/Windows.h"

namespace {

using enum TutorialState;
using Rotation = TutorialPointerMV::RotationType;

// Sells a lane and a crane, each for 100.
struct Catalogue final : StandInCatalogue {
  OfferDefinition* lane = nullptr;
  OfferDefinition* crane = nullptr;
  // Definitions refer to each other by id, so the charge, the area and the category are made
  // before the offers that name them.
  void Initialize() override {
    auto& charge = Define<ChargeDefinition>();
    charge.feeAmount = 100;
    auto& area = Define<SegmentDefinition>();
    area.locationIndex = 1;
    auto& cranes = Define<CategoryDefinition>();
    cranes.name = "Category.Trucks.Cranes";
    auto& soldCrane = Define<EntityDefinition>();
    // This component belongs to the sold crane and names the area as its owner, which ties the
    // crane to the segment with location index 1.
    auto& owner = Define<OwnerComponentDefinition>();
    owner.entityDefinitionId = soldCrane.id;
    owner.ownerDefinitionIds = {area.id};
    // The loop goes over the addresses of the members, so that lane and crane themselves receive
    // the new offers.
    for (OfferDefinition** offer : {&lane, &crane}) {
      *offer = &Define<OfferDefinition>();
      (*offer)->chargeDefinitionIds = {charge.id};
    }
    crane->offeredDefinition = &soldCrane;
    crane->categoryDefinitionIds = {cranes.id};
  }
};

// Stays locked whatever happens, so the hint to buy it can come up again in later steps of the
// same test.
struct Crane final : ICraneView {
  Vector3 ViewPosition() const override { return {1, -2}; }
  bool IsUnlocked() const override { return false; }
  void SetBasePosition(Vector3) override {}
};

class Hints : public TutorialFixture {
 protected:
  // A power of two is exact in binary, so the sums of frame times have no rounding error: half a
  // second is exactly 32 frames.
  static constexpr float delta = 1.f / 64;

  Hints() {
    input.screen = {1920, 1080};
    texts.sheet = &sheet;
    texts.LoadLanguage(Language::English);
    context.AddConfig<CanvasLayerConfig>();
    context.AddConfig<ItemsConfig>();
    context.Bind<ILocalizationController, ITexts>().ToValue(texts);
    context.Bind<IGuiWindowQuery>().ToValue(windows);
    context.Bind<IClock>().ToValue(clock);
    context.Bind<IMetricProxy>().To<MetricProxy>().AsSingleton();
    context.Bind<IAdsController>().ToValue(videos);
    context.Bind<ISpeedBoostManager>().ToValue<ISpeedBoostManager>(speedBoost);
    OpenCamera();
    truckPlace = &location.root->CreateChild("Truck");
    // The drag test repeats this place as `bay`, and the rest position of the cargo as `crate`.
    // They must be changed together.
    truckPlace->SetPosition({0.75f, -2.4f});
    truck.SetView(*truckPlace);
    area.cargo = context.Get<ICargoManager>()->GetNewCargo(CargoType::Green, 1, LocationType::Generic, false);
    area.cargo->attachedToHandler = true;
    area.cargo->SetRestPosition({2.8f, -4});
    // The drag is hinted at while the truck is parked. Once it leaves, all hints of that step
    // disappear.
    truck.SetModelState(TruckModelState::LoadingZoneParked);
    catalogue.Initialize();
    context.Get<IDefinitionManager>()->Initialize(catalogue);
    // The catalogue's pointers are null until it has been initialized, so this can't move further
    // up.
    area.offers = {catalogue.lane};
    area.crane = &crane;
    hints = context.Get<ITutorialUIOverlay>();
    // The parts are looked up in the scene only after the overlay was given its root.
    hints->Initialize(scene.Root());
    pointer = scene.Root().Find<TutorialPointerMV>();
    messenger = scene.Root().Find<TutorialMessengerMV>();
    character = scene.Root().Find<TutorialCharacterMV>();
    circle = scene.Root().Find<TutorialCircleOverlayMV>();
  }

  // Runs the tutorial in this state for the given time, rounded to whole frames: 0.1 seconds are
  // 6.4 frames and become 6. Without a time it runs a single frame.
  void Show(TutorialState state, float seconds = delta) {
    profile.profile.tutorialState = state;
    for (int frames = int(std::lround(seconds / delta)); frames > 0; --frames) {
      Frame(delta);
      InputState nothing;
      nothing.deltaTime = delta;
      hints->UpdateInput(nothing);
      // The hints only watch the input. If they consumed it, the player couldn't do what they ask
      // for.
      EXPECT_FALSE(nothing.isConsumed);
    }
    // Brings the layout up to date, as the callers read positions and sizes on the screen next.
    Canvas::RefreshAll(scene);
  }
  // Returns a letter for each visible part: hand, bubble, portrait, mask.
  std::string Shown() const {
    std::string text;
    if (pointer->IsActive()) text += 'h';
    if (messenger->IsActive()) text += 'b';
    if (character->IsActive()) text += 'p';
    // A mask that was switched off fades out over several frames while its object may still be
    // active, so both conditions are needed.
    if (circle->IsActive() && circle->OverlayEnabled) text += 'm';
    return text;
  }
  // Returns the point of the world that the hand points to.
  Vector2 Target() const {
    // Takes the way back from the canvas to the yard: the screen position of the hand's tip
    // becomes a point of the world, without its depth.
    return camera->ScreenToWorld(LayoutRect::Find(*pointer->Object().At("Target"))->ScreenPosition()).Flat();
  }
  // The tolerance is in units of the world. It allows for the conversion to the screen and back.
  void ExpectTarget(Vector2 expected) const { EXPECT_LT((Target() - expected).Length(), 0.05f) << ToText(Target()); }
  // Puts a control with a tutorial point on the canvas, as an open screen would. It stays for the
  // rest of the test unless the caller destroys it, and the caller may move it before the next
  // frame.
  SceneObject& Open(TutorialPointType type) {
    SceneObject& control = scene.Root().CreateChild("Control");
    control.SetPosition({600, 300, 0});
    control.Add<TutorialPoint>().tutorialPointType = type;
    return control;
  }

  SystemClock clock;
  Catalogue catalogue;
  Crane crane;
  SheetTexts sheet;
  StandInLocalization texts;
  StandInWindows windows;
  StandInVideos videos;
  SceneObject* truckPlace = nullptr;
  std::shared_ptr<ITutorialUIOverlay> hints;
  // These are found in the scene, which keeps the objects; the fixture doesn't delete them.
  TutorialPointerMV* pointer = nullptr;
  TutorialMessengerMV* messenger = nullptr;
  TutorialCharacterMV* character = nullptr;
  TutorialCircleOverlayMV* circle = nullptr;
};

TEST_F(Hints, ShowTheDragAgainAndAgain) {
  const Vector2 crate{2.8f, -4};
  const Vector2 bay{0.75f, -2.4f};
  // The times add up over the calls: at 0.5 seconds the hand is at the crate, at 1.5 halfway with
  // the cargo, at 2.5 at the truck, and at 3.25 halfway again, but empty.
  Show(CargoDrag, 0.5f);
  EXPECT_EQ(Shown(), "hbpm");
  ExpectTarget(crate);
  EXPECT_FALSE(pointer->cargoEnabled);
  Show(CargoDrag, 1);
  ExpectTarget(Lerp(crate, bay, 0.5f));
  EXPECT_TRUE(pointer->cargoEnabled);
  Show(CargoDrag, 1);
  ExpectTarget(bay);
  Show(CargoDrag, 0.75f);
  ExpectTarget(Lerp(crate, bay, 0.5f));
  EXPECT_FALSE(pointer->cargoEnabled);
  EXPECT_NEAR(circle->Alpha(), TutorialCircleOverlayMV::MaxAlpha, 0.01f);

  // While the player drags, the hand marks the truck.
  Press(OnScreen(crate));
  Show(CargoDrag);
  // The hand now stands 0.7 above the truck and is turned over, so that it points down at it.
  ExpectTarget(bay + Vector2{0, 0.7f});
  EXPECT_EQ(pointer->GetRotationType(), Rotation::UpsideDown);

  truck.SetModelState(TruckModelState::LoadingZoneLeaving);
  Show(CargoDrag);
  EXPECT_EQ(Shown(), "");
}

TEST_F(Hints, FollowTheStepAndTheOpenScreen) {
  using enum TutorialPointType;
  constexpr auto noScreen = TutorialPointType::None;
  constexpr auto shop = SubscriptionPurchaseButton;  // no step of the tutorial leads there
  // 100 covers the belt as well as the lane and the crane, which cost exactly that much. 0 covers
  // none of them.
  belt.cost = 50;
  struct Case {
    TutorialState state;
    int64_t money;
    TutorialPointType screen;
    std::string shown;
  };
  // The letters are those of Shown. All rows run on the same overlay, so their order matters: the
  // mask that stays in the third row was switched on by the second.
  const Case cases[] = {
      {TutorialState::None, 100, noScreen, ""},
      {LanePurchase, 100, noScreen, "hbpm"},
      {LanePurchase, 0, noScreen, "m"},  // the mask stays
      {LanePurchase, 100, LanePurchaseButton, "hbpm"},
      {LanePurchase, 100, TruckCargoUpgradeExitButton, ""},
      {LanePurchase, 100, shop, ""},
      {CargoDragSecond, 0, noScreen, "hbpm"},
      {CargoDragSecond, 0, SettingsExitButton, ""},
      {GatherMoneyForTruckUpgrade, 0, noScreen, "bp"},
      {TruckUpgrade, 0, noScreen, ""},
      {TruckUpgrade, 100, noScreen, "hbpm"},
      {TruckUpgrade, 100, TruckCargoUpgradeButton, "hm"},
      {TruckUpgrade, 100, LanePurchaseCloseButton, ""},
      {TruckUpgrade, 100, shop, ""},
      {BuyLanesUntilCanBuyCrane, 0, noScreen, "bp"},
      {BuyLanesUntilCanBuyCrane, 100, noScreen, "hbpm"},
      {BuyLanesUntilCanBuyCrane, 100, shop, ""},
      {GatherMoneyUntilCanBuyCrane, 0, noScreen, "bp"},
      {GatherMoneyUntilCanBuyCrane, 0, LanePurchaseCloseButton, ""},
      {CranePurchase, 0, noScreen, ""},
      {CranePurchase, 100, noScreen, "hbpm"},
      {CranePurchase, 100, CranePurchaseButton, "hm"},
      {CranePurchase, 100, TruckCargoUpgradeExitButton, "hm"},
      {CranePurchase, 100, shop, ""},
      {WaitForForthLaneUnlock, 100, noScreen, ""},
      {ConveyorUpgrade, 100, ConveyorMenuButton, "hbpm"},
      {ConveyorUpgrade, 100, ConveyorUpgradeButton, "hm"},
      {ConveyorUpgrade, 0, ConveyorMenuButton, ""},
      {ConveyorUpgrade, 100, shop, ""},
      {DoubleBooster, 0, DoubleBoosterPopButton, "hb"},
      {DoubleBooster, 0, DoubleBoosterActivateButton, "h"},
      {SpeedBooster, 0, SpeedBoosterPopButton, ""},  // this hint needs five trucks
      {TrainStationVisible, 100, noScreen, ""},
      {Completed, 100, noScreen, ""},
  };
  for (const Case& step : cases) {
    economy.money = step.money;
    SceneObject& control = Open(step.screen);
    if (step.screen == ConveyorMenuButton) control.SetPosition({3, -4});  // a thing of the yard
    // These three buttons stand outside of any window, so the window query must report none
    // although a control exists.
    windows.isOpen = step.screen != noScreen && step.screen != ConveyorMenuButton &&
                     step.screen != DoubleBoosterPopButton && step.screen != SpeedBoosterPopButton;
    Show(step.state, 0.1f);
    EXPECT_EQ(Shown(), step.shown) << ToName(step.state) << " " << ToName(step.screen);
    // Otherwise the next row would still find the tutorial point of this one.
    control.Destroy();
  }
}

// The location is wider than the screen, and the player may have scrolled away from the first yard.
TEST_F(Hints, LeadBackToTheFirstYard) {
  economy.money = 100;
  for (const TutorialState state : {CargoDrag, LanePurchase, CranePurchase}) {
    // From here the first yard is off the screen to the left, so the hand waits at the left edge
    // and there is nothing for the mask to light up. At 5 the yard is in view again.
    camera->Object().SetPosition({30, -0.4f, -50});
    Show(state, 0.1f);
    EXPECT_EQ(Shown(), "hbp") << ToName(state);
    EXPECT_EQ(pointer->GetRotationType(), Rotation::Left);
    ExpectTarget(camera->ViewportToWorld({0, 0.35f}).Flat());
    camera->Object().SetPosition({5, -0.4f, -50});
    Show(state, 0.1f);
    EXPECT_EQ(Shown(), "hbpm") << ToName(state);
  }
}

TEST_F(Hints, LeadToTheTrainStation) {
  StandInSegment station;
  station.type = SegmentType::TrainStation;
  // Money alone isn't enough: the station has a price that the player can pay, but the hint waits
  // until it can be unlocked.
  station.isLocked = true;
  station.offers = {catalogue.lane};
  query.views.push_back(&station);
  economy.money = 100;
  Show(TrainStationVisible);
  EXPECT_EQ(Shown(), "");
  station.isUnLockable = true;

  // When the station is off the screen, the hand points to the nearer edge.
  for (const auto& [x, rotation] : {std::pair(100.f, Rotation::Right), {-100.f, Rotation::Left}}) {
    station.position.x = x;
    Show(TrainStationVisible);
    EXPECT_EQ(Shown(), "h");
    EXPECT_EQ(pointer->GetRotationType(), rotation);
    ExpectTarget(camera->ViewportToWorld({x > 0 ? 1.f : 0.f, 0.1f}).Flat());
  }
  // With the station in the middle of the screen and its button open, the hand no longer needs to
  // point to an edge.
  station.position = camera->ViewportToWorld({0.5f, 0.5f});
  Open(TutorialPointType::TrainUnlockButton);
  Show(TrainStationVisible);
  Show(TrainStationVisible);
  EXPECT_EQ(pointer->GetRotationType(), Rotation::Normal);
  // One less than the price of the lane offer that the station sells.
  economy.money = 99;
  Show(TrainStationVisible);
  EXPECT_EQ(Shown(), "");
}

TEST_F(Hints, MaskFadesOutBeforeItJumps) {
  // No tutorial step runs in this test, so the mask is switched on and updated by hand.
  circle->Object().Parent()->SetActive(true);
  circle->OverlayEnabled = true;
  const auto aim = [this](Vector2 place) {
    circle->SetTargetPosition(place, TutorialCircleOverlayMV::TargetingMode::ScreenSpace, 3);
  };
  aim({500, 500});
  // 200 updates of 0.02 seconds are 4 seconds, enough for the mask to reach its full darkness of
  // 0.45.
  for (int i = 0; i < 200; ++i) circle->ModelUpdate(0.02f);
  EXPECT_NEAR(circle->Alpha(), 0.45f, 0.001f);
  aim({900, 500});
  circle->ModelUpdate(0.02f);
  // One update leaves 51 percent of the darkness, about 0.23. The mask must still be at the old
  // place, as a jump would be visible now.
  EXPECT_NEAR(circle->Alpha(), 0.45f * 0.51f, 0.001f);
  EXPECT_EQ(circle->ScreenPosition(), (Vector2{500, 500}));
  // After nine updates, 0.18 seconds in all, the mask has moved.
  for (int i = 0; i < 8; ++i) circle->ModelUpdate(0.02f);
  EXPECT_EQ(circle->ScreenPosition(), (Vector2{900, 500}));
  circle->OverlayEnabled = false;
  for (int i = 0; i < 20; ++i) circle->ModelUpdate(0.02f);
  EXPECT_LT(circle->Alpha(), 0.001f);
}

TEST_F(Hints, TheDragLiesInTheLightInEveryWindow) {
  for (const Vector2 screen : {Vector2{1280, 720}, Vector2{1600, 720}, Vector2{1024, 768}, Vector2{768, 1024}}) {
    input.screen = screen;
    // Three seconds let the mask fade in completely at its place for this window before it is
    // measured.
    Show(CargoDrag, 3);
    ASSERT_NEAR(circle->Alpha(), TutorialCircleOverlayMV::MaxAlpha, 0.01f);
    // The light reaches 50/128 of the target's width from its center: a width of 256 on the screen
    // gives a radius of 100. Both ends of the drag must lie within it.
    const float radius = LayoutRect::Find(*circle->Object().At("Target"))->ScreenArea().width * 50 / 128;
    for (const Vector2 place : {truckPlace->Position().Flat(), area.cargo->Position()})
      EXPECT_LT((OnScreen(place) - circle->ScreenPosition()).Length(), radius) << screen.x;
  }
}

TEST_F(Hints, BubblesStandOverTheirSpeakers) {
  belt.cost = 50;
  economy.money = 100;
  Open(TutorialPointType::ConveyorMenuButton).SetPosition({3, -4});
  // A hint has a left and a right variant. This measures the left one if it is active, and
  // otherwise the right one.
  const auto heightOf = [](const Component& hint) {
    const SceneObject& left = *hint.Object().At("Left");
    return LayoutRect::Find(left.IsActive() ? left : *hint.Object().At("Right"))->ScreenPosition().y;
  };
  for (const TutorialState state : {CargoDrag, LanePurchase, CargoDragSecond, CranePurchase, ConveyorUpgrade}) {
    Show(state, 0.1f);
    ASSERT_EQ(Shown(), "hbpm") << ToName(state);
    // The bubble must be between 160 and 220 above the portrait, whichever side they are on.
    EXPECT_NEAR(heightOf(*messenger) - heightOf(*character), 190, 30) << ToName(state);
  }
}

// Bubbles are readable in these languages and on screens of all shapes.
TEST_F(Hints, BubblesAreReadableAndLeaveRoomForTheDrag) {
  // Eight languages, three screens and four steps make 96 combinations, all shown by the same
  // overlay.
  for (const char* language : {"English", "German", "French", "Polish", "Russian", "Hindi", "Japanese", "Korean"})
    for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1440, 1080}, Vector2{1600, 720}}) {
      sheet.Speak(language);
      // Speaking another language changes the sheet; this signal announces the change to those who
      // show texts.
      texts.Changed.Dispatch();
      input.screen = screen;
      for (const TutorialState state : {CargoDrag, LanePurchase, GatherMoneyForTruckUpgrade, TruckUpgrade}) {
        economy.money = 100;
        Show(state, 0.06f);
        ASSERT_TRUE(messenger->IsActive());
        for (Text* text : messenger->Object().FindAll<Text>(false)) {
          EXPECT_TRUE(text->Fits()) << language << ": " << text->text;
          const Rectangle bubble = text->Rect().Parent()->ScreenArea();
          // On a screen 1080 high, the bubble must lie between 648 and about 993, which keeps the
          // lower part free for the drag.
          EXPECT_GT(bubble.y, screen.y * 0.6f) << language;
          EXPECT_LT(bubble.Top(), screen.y * 0.92f) << language << ": " << text->text;
          EXPECT_TRUE(bubble.x >= 0 && bubble.Right() <= screen.x) << language;
        }
      }
    }
}

}  // namespace
