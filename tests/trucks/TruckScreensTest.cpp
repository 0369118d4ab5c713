/*
 * Plays through the screens that sell lanes, trucks' levels, the belt, the crane and the drone,
 * and checks that each sale takes the right money once. The Open helpers send the signals that
 * open a screen, FindButton and FindSpeedButton look up what to tap, and the models then tell
 * whether the purchase went through. Many tests try one coin less than the price first and then
 * the exact price, which catches errors on both sides. Others change the profile, the discount or
 * the tutorial while a screen is open.
 */
#include "TruckScreensFixture.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "gui/overlays/LanePurchaseButtonOverlayMV.h"
#include "segments/machines/screens/ConveyorScreenMV.h"
#include "segments/machines/screens/CraneUpgradeScreenMV.h"
#include "segments/trucks/screens/DroneManagementScreenMV.h"
#include "segments/trucks/screens/LaneShopScreenMV.h"
#include "segments/trucks/screens/TruckUpgradeScreenMV.h"

namespace {

using Point = TutorialPointType;

class TruckScreensTest : public TruckScreensFixture {
 protected:
  // Starts with a crane and a drone. No upgrade is bought yet.
  void StartWithCrane() {
    StartTrucks(3);
    SetMoney(1'000'000);
    OpenCrane();
    Tap(FindButton(Point::CranePurchaseButton));
    ASSERT_TRUE(area->Crane().IsCraneUnlocked());
    ASSERT_TRUE(area->Drones().TryPurchaseDrone());
    Send<CloseAllUiScreensSignal>();
    sounds.played.clear();
  }
  void OpenTruck() {
    auto& slot = reinterpret_cast<TruckLoadingSlotView&>(*this);  // the screen never uses the slot
    Send<OpenTruckMenuSignal>(Truck(), slot);
  }
  void OpenCrane() { Send<OpenCraneUpgradeScreenSignal>(area->Crane()); }
  void OpenBelt() { Send<OpenConveyorUpgradeScreenSignal>(area->Conveyor()); }
  void OpenDrone() { Send<OpenDroneUpgradeScreenSignal>(area->Drones()); }
  void OpenLaneShop() {
    // The offers are made for the next lane at this moment. If a lane is bought by other means
    // while the shop is open, the shop holds an old offer.
    const auto offers = context.Get<IOfferController>()->Create(area->LoadingArea().NextLaneOffers());
    Send<OpenLanePurchaseScreenSignal>(area->LoadingArea().LaneCount() + 1, area->LoadingArea(), offers);
  }
  TruckModel& Truck() { return *area->Trucks().front(); }

  // Returns the button that is marked with `point`, or the first button of a marked panel.
  const SceneObject* FindButton(Point point) {
    Step();
    const SceneObject* marked = context.Get<ITutorialPointProvider>()->GetTransform(point);
    const Button* button = marked ? marked->Find<Button>(false) : nullptr;
    return button ? &button->Object() : nullptr;
  }
  // Takes the first button of the screen's first upgrade row. This relies on speed being the first
  // row of the truck's screen. The screen has to be open already, as nothing here is checked for
  // null.
  template <class MV>
  const SceneObject* FindSpeedButton() {
    Step();
    return &scene.Root()
                .Find<MV>()
                ->Object()
                .template Find<StatUpgradeMV>()
                ->Object()
                .template Find<Button>()
                ->Object();
  }
  // Builds the overlay by hand and announces it with the signal, since StartTrucks doesn't create
  // it.
  void CreateLaneButton() {
    const std::shared_ptr<CanvasFacadeBase> overlay =
        CanvasFactory::Build<CanvasMV>(scene.Root(), "LanePurchaseButtonOverlayMV", ScreenSpaceType::Camera);
    ASSERT_TRUE(overlay);
    Send<OverlayUICreatedSignal>(overlay);
  }
  template <class MV>
  StatUpgradeMV& Row() {
    return *scene.Root().Find<MV>()->Object().template Find<StatUpgradeMV>();
  }
  // Starts the discount that belongs to location 1, where the tests play. Definitions of the same
  // name for other locations are passed over.
  void StartDiscount() {
    for (ChargeModificationDefinition* each : catalogue->GetDefinitions<ChargeModificationDefinition>())
      if (each->locationIndex == 1 && each->name == "DiscountForAds.ChargeModifier.Soft")
        Send<StartChargeModificationSignal>(*each);
  }

  // A screen that sells levels.
  struct Sold {
    const char* name;
    std::function<void()> open;
    std::function<const SceneObject*()> button;
    std::function<int()> level;
    std::function<int64_t()> price;
  };
  // The functions for opening, buttons and levels go through `area` at each call, so they also
  // work on an area that has replaced the first one.
  std::vector<Sold> AllLevels() {
    const auto& columns = Truck().Configuration();
    // Returns the price of the step up from `level`. The sheet holds fractions but money is whole,
    // so the fraction is dropped.
    const auto priceOf = [&columns](TruckSegmentConfigType type, int level) {
      return Truncate(columns.GetValue(level, type, 0));
    };
    return {{"truck speed", [this] { OpenTruck(); }, [this] { return FindSpeedButton<TruckUpgradeScreenMV>(); },
             [this] { return Truck().SpeedLevel(); },
             [=, this] { return priceOf(TruckSegmentConfigType::TruckSpeedUpgradeCost, Truck().SpeedLevel()); }},
            {"truck cargo", [this] { OpenTruck(); }, [this] { return FindButton(Point::TruckCargoUpgradeButton); },
             [this] { return Truck().CargoLevel(); },
             [=, this] { return priceOf(TruckSegmentConfigType::TruckCargoUpgradeCost, Truck().CargoLevel()); }},
            {"belt", [this] { OpenBelt(); }, [this] { return FindButton(Point::ConveyorUpgradeButton); },
             [this] { return area->Conveyor().MaxSpeed(); }, [this] { return area->Conveyor().UpgradeCost(); }},
            {"crane", [this] { OpenCrane(); }, [this] { return FindButton(Point::CraneUpgradeButton); },
             [this] { return area->Crane().SpeedLevel(); },
             [=, this] { return priceOf(TruckSegmentConfigType::CraneSpeedUpgradeCost, area->Crane().SpeedLevel()); }},
            {"drone", [this] { OpenDrone(); }, [this] { return FindSpeedButton<DroneManagementScreenMV>(); },
             [this] { return area->Drones().Drone()->Level(); },
             [this] { return area->Drones().Drone()->GetUpgradePrice(); }}};
  }
};

// For each kind of level, one coin too few changes nothing and makes no sound but that of opening.
// The exact price raises the level by one and leaves 0, so a third tap finds no money and must not
// raise it again.
TEST_F(TruckScreensTest, ALevelIsPaidOnceAndRaised) {
  StartWithCrane();
  for (const Sold& sold : AllLevels()) {
    SCOPED_TRACE(sold.name);
    const int level = sold.level();
    SetMoney(sold.price() - 1);
    sold.open();
    Tap(sold.button());
    EXPECT_EQ(sold.level(), level) << "without the money";
    EXPECT_EQ(sounds.played, std::vector<std::string>{"open"});

    SetMoney(sold.price());
    Tap(sold.button());
    EXPECT_EQ(sold.level(), level + 1);
    EXPECT_EQ(Money(), 0);
    EXPECT_EQ(sounds.played.back(), "purchase");
    Tap(sold.button());
    EXPECT_EQ(sold.level(), level + 1);
    Step({}, {Key::Escape});
    EXPECT_EQ(sounds.played.back(), "close");
    sounds.played.clear();
  }
}

// The levels are raised through the models, and only then are the screens opened. Their rows are
// clicked directly, so the refusal doesn't depend on whether a button can be tapped.
TEST_F(TruckScreensTest, NothingIsSoldAboveTheTop) {
  StartWithCrane();
  SetMoney(int64_t(1e15));
  while (Truck().SpeedLevel() < Truck().MaxSpeedLevel()) ASSERT_TRUE(Truck().TryUpgradeTruck(TruckUpgradeType::Speed));
  while (Truck().CargoLevel() < Truck().MaxCargoLevel()) ASSERT_TRUE(Truck().TryUpgradeTruck(TruckUpgradeType::Cargo));
  while (area->Conveyor().CanBeUpgraded()) ASSERT_TRUE(area->Conveyor().TryPurchaseSpeedLevel());
  while (!area->Crane().ReachedMaxSpeed()) ASSERT_TRUE(area->Crane().TryUpgradeSpeed());
  // Read after all the upgrades, so any difference at the end comes from the clicks on full rows.
  const int64_t money = Money();
  OpenTruck();
  Step();
  for (StatUpgradeMV* row : Shown<TruckUpgradeScreenMV>()->Object().FindAll<StatUpgradeMV>()) {
    EXPECT_TRUE(row->isMaxed);
    row->Click();
  }
  OpenBelt();
  Row<ConveyorScreenMV>().Click();
  OpenCrane();
  Row<CraneUpgradeScreenMV>().Click();
  EXPECT_EQ(Money(), money);
  EXPECT_EQ(std::count(sounds.played.begin(), sounds.played.end(), "purchase"), 0);
}

TEST_F(TruckScreensTest, OpenScreensFollowADiscount) {
  StartWithCrane();
  OpenBelt();
  Step();
  const int64_t full = area->Conveyor().UpgradeCost();
  EXPECT_EQ(Row<ConveyorScreenMV>().priceString.Get(), std::to_string(full));
  // The belt's screen is already open and isn't opened again, so its price has to follow by
  // itself. A price of 150, for example, would become 150 * 8 / 10 = 120.
  StartDiscount();  // 20 percent
  Step();
  EXPECT_EQ(Row<ConveyorScreenMV>().priceString.Get(), std::to_string(full * 8 / 10));

  OpenLaneShop();
  // The offer's definition keeps the full fee, so the reduced price is worked out here. One coin
  // less must fail, and exactly this amount must be enough.
  const int64_t reduced = area->LoadingArea().NextLaneOffers()[0]->ChargeDefinitions()[0]->feeAmount * 8 / 10;
  SetMoney(reduced - 1);
  Tap(FindButton(Point::LanePurchaseButton));
  EXPECT_EQ(area->LoadingArea().LaneCount(), 3);
  SetMoney(reduced);
  Tap(FindButton(Point::LanePurchaseButton));
  EXPECT_EQ(area->LoadingArea().LaneCount(), 4);
  EXPECT_EQ(Money(), 0);
}

TEST_F(TruckScreensTest, TheLaneShopSellsOneLaneAndCloses) {
  StartTrucks(1);
  SetMoney(1'000'000);
  OpenLaneShop();
  std::string told;
  // Notes the lane's number and whether the shop is still open when the signal arrives. "2 closed"
  // means that the shop closes before others hear of the purchase, and that they hear of it once.
  connections += context.Get<LanePurchasedSignal>()->Add([&](int number, const OfferItem&) {
    told += std::to_string(number) + (Shown<LaneShopScreenMV>() ? " open" : " closed");
  });
  const SceneObject* buy = FindButton(Point::LanePurchaseButton);
  // Taken before the tap, because afterwards the button may be gone. The second touch at the same
  // place must not buy another lane.
  const Vector2 place = LayoutRect::Find(*buy)->ScreenArea().Center();
  Tap(buy);
  EXPECT_EQ(told, "2 closed");
  Step({place, TouchPhase::Began});
  Step({place, TouchPhase::Ended});
  EXPECT_EQ(area->LoadingArea().LaneCount(), 2);

  // The screen still shows an offer that is no longer the next one.
  OpenLaneShop();
  // Buys the lane behind the shop's back, from 2 to 3. The tap on the old offer then must neither
  // buy a lane nor close the shop.
  area->LoadingArea().TryPurchaseLaneExpansion(*area->LoadingArea().NextLaneOffers()[0], [](bool) {});
  Tap(FindButton(Point::LanePurchaseButton));
  EXPECT_EQ(area->LoadingArea().LaneCount(), 3);
  EXPECT_TRUE(Shown<LaneShopScreenMV>());
  Tap(Point::LanePurchaseCloseButton);
  EXPECT_FALSE(Shown<LaneShopScreenMV>());
}

// The tutorial closes a screen as soon as the player has bought something there.
TEST_F(TruckScreensTest, ScreensMayBeClosedByWhatTheySell) {
  StartTrucks(3);
  SetMoney(1'000'000);
  // Takes any arguments, so the same function fits both signals.
  const auto close = [this](auto&&...) { Send<CloseAllUiScreensSignal>(); };
  connections += context.Get<TruckUpgradedSignal>()->Add(close);
  connections += context.Get<CranePurchasedSignal>()->Add(close);
  OpenTruck();
  Tap(FindButton(Point::TruckCargoUpgradeButton));
  EXPECT_EQ(Truck().CargoLevel(), 1);
  EXPECT_FALSE(Shown<TruckUpgradeScreenMV>());
  OpenCrane();
  Tap(FindButton(Point::CranePurchaseButton));
  EXPECT_TRUE(area->Crane().IsCraneUnlocked());
  EXPECT_FALSE(Shown<CraneUpgradeScreenMV>());
  // The sound has to play once even though the screen was closed in the middle of its own sale.
  EXPECT_EQ(std::count(sounds.played.begin(), sounds.played.end(), "crane"), 1);
}

TEST_F(TruckScreensTest, TheCraneIsMissedThenSoldThenUpgraded) {
  StartTrucks(2);
  SetMoney(1'000'000);
  OpenCrane();
  Step();
  // Reads the panel through the open screen, so it may be called only while that screen is shown.
  const auto isShown = [this](const char* panel) {
    return Shown<CraneUpgradeScreenMV>()->Object().At("Card/Window/Content")->At(panel)->IsActive();
  };
  EXPECT_TRUE(isShown("Prerequisites"));
  EXPECT_FALSE(isShown("Purchase"));
  // The third lane meets the crane's condition. The screen stays open and has to change its panel
  // by itself.
  area->LoadingArea().TryPurchaseLaneExpansion(*area->LoadingArea().NextLaneOffers()[0], [](bool) {});
  Step();
  EXPECT_FALSE(isShown("Prerequisites"));
  EXPECT_TRUE(isShown("Purchase"));
  const int64_t price = area->Crane().UnlockOffers()[0]->ChargeDefinitions()[0]->feeAmount;
  SetMoney(price - 1);
  Tap(FindButton(Point::CranePurchaseButton));
  EXPECT_FALSE(area->Crane().IsCraneUnlocked());
  SetMoney(price);
  Tap(FindButton(Point::CranePurchaseButton));
  EXPECT_EQ(Money(), 0);
  Step();
  EXPECT_FALSE(isShown("Purchase"));
  EXPECT_TRUE(isShown("Upgrade"));

  // The toggle shows whether the crane works, while the model stores the opposite: `on` is false
  // when DisabledByUser is true.
  const Toggle* onOff = Shown<CraneUpgradeScreenMV>()->Object().Find<Toggle>();
  Tap(&onOff->Object());
  EXPECT_TRUE(area->Crane().DisabledByUser());
  EXPECT_FALSE(onOff->on);
  Tap(&onOff->Object());
  EXPECT_FALSE(area->Crane().DisabledByUser());
}

TEST_F(TruckScreensTest, TheDroneIsMissedThenSoldThenBoostedByAVideo) {
  StartTrucks(4);
  OpenDrone();
  // Joins the names of the active panels. Comparing with a single name therefore also proves that
  // no second panel is shown.
  const auto panel = [this] {
    Step();
    std::string shown;
    for (const char* name : {"Requirements", "Purchase", "Upgrade"})
      if (Shown<DroneManagementScreenMV>()->Object().At("Card/Window/Content")->At(name)->IsActive()) shown += name;
    return shown;
  };
  const auto buy = [this] {
    Tap(Shown<DroneManagementScreenMV>()->Object().At("Card/Window/Content/Purchase/Line/Buy"));
  };
  EXPECT_EQ(panel(), "Requirements");
  SetMoney(1'000'000);
  // The four lanes from the start aren't enough for a drone. A fifth lane and cargo level 3 for
  // each truck, the new one included, open the sale.
  area->LoadingArea().TryPurchaseLaneExpansion(*area->LoadingArea().NextLaneOffers()[0], [](bool) {});
  for (const auto& truck : area->Trucks())
    while (truck->CargoLevel() < 3) ASSERT_TRUE(truck->TryUpgradeTruck(TruckUpgradeType::Cargo));
  OpenDrone();
  EXPECT_EQ(panel(), "Purchase");
  const int64_t price = area->Drones().DronePrice();
  SetMoney(price - 1);
  buy();
  EXPECT_FALSE(area->Drones().Drone());
  SetMoney(price);
  buy();
  ASSERT_TRUE(area->Drones().Drone());
  EXPECT_EQ(Money(), 0);
  EXPECT_EQ(panel(), "Upgrade");

  const auto watch = [this] { Shown<DroneManagementScreenMV>()->OnDroneBoostRVClicked(); };
  watch();
  videos.answer(RVResult::Canceled);
  EXPECT_FALSE(area->Drones().Drone()->IsDroneBoosted());
  watch();
  videos.answer(RVResult::Success);
  EXPECT_TRUE(area->Drones().Drone()->IsDroneBoosted());
  EXPECT_FALSE(Shown<DroneManagementScreenMV>());

  // The drone is gone when the video ends.
  OpenDrone();
  watch();
  // The changed profile takes away the drone while the video still plays. The late answer only has
  // to pass without harm, so nothing is compared after it.
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  videos.answer(RVResult::Success);
  Step();
}

TEST_F(TruckScreensTest, EachOpensFromItsStepOfTheTutorial) {
  StartTrucks(3);
  // Tries the step just before `first` and `first` itself. All screens are closed before each try,
  // or one left open would count as opened.
  const auto expectFrom = [this](TutorialState first, auto open, auto isShown) {
    for (const int step : {int(first) - 1, int(first)}) {
      Send<CloseAllUiScreensSignal>();
      saved.tutorialState = TutorialState(step);
      open();
      Step();
      EXPECT_EQ(isShown() != nullptr, step == int(first)) << ToName(first);
    }
  };
  expectFrom(
      TutorialState::LanePurchase, [this] { OpenLaneShop(); }, [this] { return Shown<LaneShopScreenMV>(); });
  expectFrom(
      TutorialState::TruckUpgrade, [this] { OpenTruck(); }, [this] { return Shown<TruckUpgradeScreenMV>(); });
  expectFrom(
      TutorialState::CranePurchase, [this] { OpenCrane(); }, [this] { return Shown<CraneUpgradeScreenMV>(); });
  expectFrom(
      TutorialState::CranePurchase, [this] { OpenBelt(); }, [this] { return Shown<ConveyorScreenMV>(); });

  // Each point may be marked only once, or a lookup by point could find the wrong control. A point
  // without a mark counts as 0 and fails as well.
  std::map<Point, int> points;
  for (const TutorialPoint* point : scene.Root().FindAll<TutorialPoint>()) ++points[point->tutorialPointType];
  for (const Point point : {Point::LanePurchaseButton, Point::LanePurchaseCloseButton, Point::TruckCargoUpgradeButton,
                            Point::TruckCargoUpgradeExitButton, Point::CranePurchaseButton, Point::CraneUpgradeButton,
                            Point::ConveyorUpgradeButton})
    EXPECT_EQ(points[point], 1) << ToName(point);
}

// For each screen, the area behind it is replaced while the screen is open. Clicks on its rows
// must then cost nothing, and a change of language makes the texts renew themselves without the
// old trucks.
TEST_F(TruckScreensTest, ScreensOutliveTheirTrucks) {
  StartWithCrane();
  SetMoney(1'000'000);
  for (const Sold& sold : AllLevels()) {
    sold.open();
    Step();
    // Drops the old saved segments and saves a new area of three lanes, so the dispatch below
    // brings other trucks than those the screen was opened for.
    saved.playfieldSegmentStates.clear();
    SaveTrucks(1, 3);
    context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
    Step();
    for (StatUpgradeMV* row : scene.Root().FindAll<StatUpgradeMV>(false)) row->Click();
    localization.LoadLanguage(Language::German);
    Step();
    // The old area is gone, and the functions from AllLevels use this pointer in the next round.
    area = dynamic_cast<TruckLoadingZoneSegment*>(query->TruckSegments(1).First());
  }
  EXPECT_EQ(Money(), 1'000'000);
}

TEST_F(TruckScreensTest, AButtonFloatsOverTheNextLane) {
  StartTrucks(3);
  CreateLaneButton();
  SetMoney(0);
  Step();
  Step();
  const auto& button = *scene.Root().Find<LanePurchaseButtonOverlayMV>()->Object().Find<Button>(false);
  // The button belongs 1.1 above the position of the next lane. Both sides are compared in pixels,
  // with a tolerance of 1.
  const Vector2 lane = camera.WorldToScreenSpace(query->GetNextPurchasableLanePosition() + Vector3{0, 1.1f});
  EXPECT_NEAR(button.Rect().ScreenArea().Center().x, lane.x, 1);
  EXPECT_NEAR(button.Rect().ScreenArea().Center().y, lane.y, 1);

  // The shop opens without money, and shows the lane that was tapped.
  Tap(&button.Object());
  ASSERT_TRUE(Shown<LaneShopScreenMV>());
  EXPECT_EQ(Shown<LaneShopScreenMV>()->laneNumberString.Get(), "4");
  SetMoney(int64_t(1e12));
  // Buys lanes until there are no more. When the shop has closed after a sale, the floating button
  // opens it again, so the button must keep working for every lane but the last.
  while (!area->LoadingArea().HasMaximumLanes()) {
    if (!Shown<LaneShopScreenMV>())
      Tap(&scene.Root().Find<LanePurchaseButtonOverlayMV>()->Object().Find<Button>(false)->Object());
    const int count = area->LoadingArea().LaneCount();
    Tap(FindButton(Point::LanePurchaseButton));
    // Has to stop the test, because a purchase that fails would keep this loop running for ever.
    ASSERT_EQ(area->LoadingArea().LaneCount(), count + 1);
    Step();
  }
  EXPECT_FALSE(scene.Root().Find<LanePurchaseButtonOverlayMV>()->Object().Find<Button>(false));
}

// The order leads from one state to the next: two lanes are too few for the crane, the lane bought
// from the shop opens its sale, and the crane bought there shows its upgrades. The taps in between
// use the screen that the last pass has left open.
TEST_F(TruckScreensTest, AllAreReadable) {
  StartTrucks(2);
  CreateLaneButton();
  SetMoney(0);
  ExpectReadable("LanePoor", [] {});
  SetMoney(100'000);
  ExpectReadable("Lane", [] {});
  ExpectReadable("CraneMissing", [this] { OpenCrane(); });
  ExpectReadable("LaneShop", [this] { OpenLaneShop(); });
  Tap(FindButton(Point::LanePurchaseButton));
  ExpectReadable("CranePurchase", [this] { OpenCrane(); });
  Tap(FindButton(Point::CranePurchaseButton));
  ExpectReadable("Crane", [this] { OpenCrane(); });
  ExpectReadable("Truck", [this] { OpenTruck(); });
  SetMoney(0);
  ExpectReadable("Belt", [this] { OpenBelt(); });
  // Cargo goes to its top and speed stops one level below, so one screen shows a full row next to
  // the price of the last speed level.
  SetMoney(int64_t(1e15));
  while (Truck().CargoLevel() < Truck().MaxCargoLevel()) Truck().TryUpgradeTruck(TruckUpgradeType::Cargo);
  while (Truck().SpeedLevel() < Truck().MaxSpeedLevel() - 1) Truck().TryUpgradeTruck(TruckUpgradeType::Speed);
  ExpectReadable("TruckTop", [this] { OpenTruck(); });
}

}  // namespace
