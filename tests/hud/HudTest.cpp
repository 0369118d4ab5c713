#include "HudFixture.h"

namespace {

using HudTest = HudFixture;

// A HUD element as another module would add it. Its removal fails.
struct ContractPanel final : BindingContext {};
struct ContractHandler final : IHudHandler {
  void Register(HudContext& hud) override { hud.ShortTermContract = std::make_shared<ContractPanel>(); }
  // Throws on purpose: the test below expects that the other elements are removed all the same and
  // that one error is recorded.
  void Unregister() override { throw std::runtime_error("broken"); }
};

TEST_F(HudTest, ModulesAddElementsOfTheirOwn) {
  AddHudElement<ContractHandler>(context, {.onEvent = false});
  // onGeneric = false keeps this button out of the first HUD, while onEvent = false keeps the
  // contract out of the event's HUD, so each location shows one of the two.
  AddHudButton<ContractPanel>(context, &HudContext::Subscription, [](Context&, ContractPanel&) {},
                              {.onGeneric = false, .fromStart = true});
  tutorial.state = TutorialState::ConveyorUpgrade;
  StartHud();
  // Both are missing, for different reasons: the contract isn't marked fromStart and waits for the
  // tutorial, the button doesn't belong to this location.
  EXPECT_FALSE(hud->ShortTermContract.Get() || hud->Subscription.Get());
  tutorial.state = TutorialState::SpeedBooster;
  Send<TutorialStateChangedSignal>(tutorial.state);
  EXPECT_TRUE(hud->ShortTermContract.Get());
  EXPECT_FALSE(hud->Subscription.Get());

  // If the removal of an element fails, the others are still removed, and the next HUD is built.
  const auto generic = hud;
  Switch(LocationType::Event, 0);
  EXPECT_FALSE(generic->Navigation.Get() || generic->WorldMap.Get());
  EXPECT_FALSE(hud->ShortTermContract.Get());
  EXPECT_TRUE(hud->Subscription.Get());
  EXPECT_EQ(errors.size(), 1u);
  errors.clear();
}

TEST_F(HudTest, BalancesFollowTheStock) {
  StartHud();
  const auto balances = hud->CurrencyIndicators.Get();
  const int64_t before = balances->MainCurrency->StockAmount;
  Send<BookItemSignal>(&currencies.SoftCurrency(), 1234, nullptr);
  frames.frame.Dispatch(0.1f);
  EXPECT_EQ(balances->MainCurrency->StockAmount, before + 1234);
  Send<BookItemSignal>(&currencies.HardCurrency(), 5, nullptr);
  frames.frame.Dispatch(0.1f);
  EXPECT_EQ(balances->HardCurrency->StockAmount, items->GetDefinitionTotalStockAmount(&currencies.HardCurrency()));

  income = {};
  income.perMinute = 10.9f;
  frames.frame.Dispatch(0.5f);
  // The fraction is cut, not rounded: 10.9 becomes 10.
  EXPECT_EQ(balances->IdleCashAmount, 10);
  income.factor = 2;
  income.remaining = 90;
  frames.frame.Dispatch(0.5f);
  // The cut comes before the factor: 10 * 2 = 20, whereas 2 * 10.9 = 21.8 would give 21.
  EXPECT_EQ(balances->IdleCashAmount, 20);
  EXPECT_EQ(balances->BoostDuration, 90);
  EXPECT_FALSE(balances->IsBoostDurationInfinite);
  // The largest int32_t stands for a boost without end.
  income.remaining = 2147483647;
  frames.frame.Dispatch(0.5f);
  EXPECT_TRUE(balances->IsBoostDurationInfinite);

  // Each currency's payout is shown by its own animation.
  int soft = 0;
  int ofEvent = 0;
  Connection softShown = balances->IdleCashCollectedTrigger.Changed.Add([&] { soft += 1; });
  Connection eventShown = balances->IdleEventCashCollectedTrigger.Changed.Add([&] { ofEvent += 1; });
  Send<ProcessIdleGainsSignal>(currencies.SoftCurrency(), false);
  EXPECT_GT(soft, 0);
  EXPECT_EQ(ofEvent, 0);
  Send<ProcessIdleGainsSignal>(currencies.TropicalIslandCurrency(), false);
  EXPECT_GT(ofEvent, 0);
}

TEST_F(HudTest, ThePurseShowsWhatThePlayerOwnsAndOnlyAnIdlePayoutRunsUp) {
  StartHud();
  const auto balances = hud->CurrencyIndicators.Get();
  const int64_t before = balances->ShownStock;
  const auto receive = [&](int64_t amount) { Send<BookItemSignal>(&currencies.SoftCurrency(), amount, nullptr); };
  windows.isPopupOpen = true;
  receive(100);
  EXPECT_EQ(balances->ShownStock, before + 100);

  // The booking comes first, and the signal then marks the 5000 as an idle payout. The shown stock
  // is therefore back at before + 100 and catches up over the next frames instead of jumping.
  receive(5000);
  Send<IdleGainsProcessedSignal>(currencies.SoftCurrency(), 5000);
  EXPECT_EQ(balances->ShownStock, before + 100);
  frames.frame.Dispatch(1);
  EXPECT_GT(balances->ShownStock, before + 100);
  EXPECT_LT(balances->ShownStock, before + 5100);
  const int64_t half = balances->ShownStock;
  // An ordinary booking in the middle of the run is added at once and doesn't end the run.
  receive(10);
  EXPECT_EQ(balances->ShownStock, half + 10);
  frames.frame.Dispatch(0.5f);
  // After 1 + 0.5 of frame time the run is over: 100 + 5000 + 10 = 5110, with nothing left in
  // IdlePayout.
  EXPECT_EQ(balances->ShownStock, before + 5110);
  EXPECT_EQ(balances->IdlePayout, 0);

  Send<IdleGainsProcessedSignal>(currencies.TropicalIslandCurrency(), 5000);
  EXPECT_EQ(balances->ShownStock, before + 5110) << "a payout of the island's currency";
}

TEST_F(HudTest, TheTutorialHoldsMostOfItBack) {
  tutorial.state = TutorialState::ConveyorUpgrade;
  StartHud();
  const auto locked = hud;
  EXPECT_TRUE(hud->Shop.Get() && hud->Settings.Get() && hud->CurrencyIndicators.Get());
  EXPECT_FALSE(hud->Navigation.Get() || hud->WorldMap.Get() || hud->DailyReward.Get() || hud->BoostMenu.Get());

  Send<TutorialStateChangedSignal>(TutorialState::DoubleBooster);
  EXPECT_FALSE(hud->Navigation.Get());
  tutorial.state = TutorialState::SpeedBooster;
  Send<TutorialStateChangedSignal>(tutorial.state);
  EXPECT_TRUE(hud->Navigation.Get() && hud->WorldMap.Get() && hud->DailyReward.Get() && hud->BoostMenu.Get());
  const auto navigation = hud->Navigation.Get();
  Send<TutorialStateChangedSignal>(TutorialState::TrainStationVisible);
  // Elements that are already there must not be made again by later steps of the tutorial. builds
  // stays 1 because the tutorial adds elements to the HUD that is open.
  EXPECT_EQ(hud->Navigation.Get(), navigation);
  EXPECT_EQ(builds, 1);

  // Another location gets a new HUD, and the old one is emptied.
  Switch(LocationType::Generic, 2);
  EXPECT_EQ(builds, 2);
  EXPECT_NE(hud, locked);
  EXPECT_FALSE(locked->Shop.Get() || locked->Navigation.Get() || locked->CurrencyIndicators.Get());
  EXPECT_TRUE(hud->Navigation.Get());

  saved.somethingNewOnWorldMap = true;
  Send<SignificantChangesOnWorldMapSignal>();
  // The news about the world map reaches the player through a third HUD, not through a change in
  // the present one.
  EXPECT_EQ(builds, 3);
  EXPECT_TRUE(hud->WorldMap->IsWorldMapEventActive);

  Switch(LocationType::Event, 0);
  EXPECT_TRUE(hud->IsEventLocation);
  EXPECT_FALSE(hud->Shop.Get() || hud->DailyReward.Get() || hud->Research.Get());
  EXPECT_TRUE(hud->Navigation->IsEventLocation);
}

TEST_F(HudTest, TheCalendarHasAMarkWhileARewardWaits) {
  saved.nextDailyRewardsTimestamp = DateTimeOffset::FromUtcTicks(clock.Ticks() + IClock::ticksPerSecond);
  StartHud();
  EXPECT_FALSE(hud->DailyReward->CanCollect);
  // The clock now stands exactly at the timestamp, which already counts as due. The frame after it
  // makes the HUD look again.
  clock.SetTicks(clock.Ticks() + IClock::ticksPerSecond);
  frames.frame.Dispatch(1);
  EXPECT_TRUE(hud->DailyReward->CanCollect);
}

TEST_F(HudTest, ASpecialEventShowsItsCurrencyAndWhenItEndsSoon) {
  StartHud();
  // Reads hud at each call, so it follows the rebuilds below.
  const auto mainCurrency = [this] { return hud->CurrencyIndicators->MainCurrency->resourceDefinition; };
  auto& event = items->Create<SpecialEventItem>(catalogue->GetDefinition("Special.Event.Tropical.Island"));
  event.countdownStartedTime = clock.Ticks();
  Send<SpecialEventCountdownStarted>(event);
  EXPECT_EQ(builds, 2);
  EXPECT_EQ(mainCurrency(), &currencies.SoftCurrency());
  Switch(LocationType::Event, 0);
  EXPECT_EQ(mainCurrency(), &currencies.TropicalIslandCurrency());

  const SpecialEventDateDefinition& date = *catalogue->GetDefinitions<SpecialEventDateDefinition>().First();
  ASSERT_GT(date.eventEndsSoonDuration, 0);
  event.eventDateId = date.specialEventDateId;
  event.runningStartedTime = clock.Ticks();
  // The event has the warning period plus one second left, so it is too early by one second.
  // Taking off two seconds below leaves the period minus one second, and the next frame sets the
  // flag.
  event.expireTime = clock.Ticks() + date.eventEndsSoonDuration + IClock::ticksPerSecond;
  Send<SpecialEventRunningStartedSignal>(event);
  // Four builds so far: the start, the countdown, the switch to the event and the start of its
  // run.
  EXPECT_EQ(builds, 4);
  EXPECT_FALSE(hud->IsEventEndsSoon);
  event.expireTime -= 2 * IClock::ticksPerSecond;
  frames.frame.Dispatch(1);
  EXPECT_TRUE(hud->IsEventEndsSoon);
  event.expiredTime = clock.Ticks();
  Switch(LocationType::Event, 0);
  EXPECT_EQ(mainCurrency(), &currencies.SoftCurrency());
}

TEST_F(HudTest, ButtonsLeadToTheirSegmentsAndScreens) {
  StartHud();
  frames.frame.Dispatch(1);
  const auto navigation = hud->Navigation.Get();
  EXPECT_TRUE(navigation->IsTrucksSegmentAvailable);
  EXPECT_FALSE(navigation->IsAirportSegmentAvailable);
  std::vector<std::string> said;
  const Connection saying =
      context.Get<SpawnFloatingMessageSignal>()->Add([&](std::string_view key, Vector2) { said.emplace_back(key); });
  for (int tap = 0; tap < 2; ++tap) navigation->SelectTrucks();
  navigation->SelectTrains();
  navigation->SelectSeaport();
  navigation->SelectAirport();
  // A second tap shows the same area again. The seaport and the airport move no camera and get a
  // message instead.
  EXPECT_EQ(camera.shown, (std::vector<std::pair<SegmentType, int>>{{SegmentType::TruckLoadingArea, 1},
                                                                    {SegmentType::TruckLoadingArea, 1},
                                                                    {SegmentType::TrainStation, 1}}));
  EXPECT_EQ(said, (std::vector<std::string>{"Lock_SeaPortElsewhere", "Lock_AirportElsewhere"}));

  std::vector<ShopSection> sections;
  Connection shop = context.Get<OpenShopSignal>()->Add([&](ShopSection section) { sections.push_back(section); });
  hud->Shop->SelectShop();
  hud->CurrencyIndicators->SelectHardCurrency();
  EXPECT_EQ(sections, (std::vector{ShopSection::Subscription, ShopSection::SuperCash}));

  std::string popup;
  int32_t order = 0;
  Connection popups = context.Get<CreatePopupSignal>()->Add([&](const IPopupParameters& request) {
    popup = request.PrefabName;
    order = request.SortingOrder;
  });
  hud->SelectEscape();
  EXPECT_EQ(popup, "PopupQuitApplicationMV");
  EXPECT_EQ(order, 110);
}

}  // namespace
