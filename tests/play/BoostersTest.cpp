/*
 * Plays the game through its windows to check the whole life of boosters: bought, given, stored,
 * started, added up, and carried over a closed game. Most tests build an Investor, whose
 * constructor loads a full yard and waits for the HUD; its helpers then tap controls and wait for
 * the windows that answer. A test dispatches a signal or taps a button, waits for the popup,
 * answers it, and compares what the booster proxies report with the text on screen. Time comes
 * from the game's own clock, which tests move to imitate absences. Steps depend on the windows
 * left open by the step before, so the Escapes and waits between them are part of the sequence.
 */
#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "architecture/items/IItemManager.h"
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferHelper.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/IEconomyController.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "economy/research/IResearchController.h"
#include "engine/Controls.h"
#include "goals/GoalRewards.h"
#include "gui/hud/HudSignals.h"
#include "profile/IProfileModel.h"
#include "runtime/ITutorialManager.h"
#include "runtime/InAppSignals.h"
#include "services/IRewardedVideoNetwork.h"
#include "standins/PinnedColumns.h"

namespace {

constexpr double loading = 4;  // at most, from the start to the yard
const std::string menu = "BoosterMenuMV/Card/Window/Content/";
const std::string profit = "ProfitBoosterMenuMV/Card/Window/Content/";

// Stands in for a network whose videos end when the test says so.
struct SlowVideos final : IRewardedVideoNetwork {
  // Counts the requests only. A request stays unanswered until the test dispatches Rewarded or
  // ShowFailed itself.
  int asked = 0;
  void Initialize(const std::string&) override {}
  void TrackNetworkState(bool) override {}
  void SetConsent(bool) override {}
  void SetUserId(const std::string&) override {}
  void SetApplicationPaused(bool) override {}
  // A video is on offer at all times, so a request that isn't counted was held back by the game
  // and not by the network.
  bool IsVideoAvailable() const override { return true; }
  void ShowVideo(const std::string&) override { ++asked; }
};

// A player with one full yard and gems, but no boosters.
class Investor : public Player {
 public:
  explicit Investor(std::function<void(Context& shared)> services = {})
      : Player(
            "boosters", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1, 5, 1); }, services) {
    // EXPECT is used here because a fatal ASSERT returns from the function, which GoogleTest can't
    // do in a constructor.
    EXPECT_TRUE(Arrive());
    const auto resources = Get<IResourceProxy>();
    Get<IEconomyController>()->AddMoney(10'000, resources->HardCurrency());
    // The menu's button is what OpenMenu taps first, so the player counts as ready only when it
    // can be seen.
    EXPECT_TRUE(WaitUntil([this] { return See("HudMV/Side/BoostMenu/Button") != nullptr; }, 5));
    Wait(1);
  }
  // Opens nothing itself: it waits up to two seconds for a window that an earlier step asked for,
  // then half a second more before the test touches it. A failed ASSERT leaves only this method,
  // and the calling test goes on.
  void Open(const std::string& window) {
    ASSERT_TRUE(WaitUntil([&] { return See(window) != nullptr; }, 2)) << window;
    Wait(0.5);
  }
  void OpenMenu() {
    ASSERT_TRUE(Tap("HudMV/Side/BoostMenu/Button"));
    Open("BoosterMenuMV");
  }
  // Sends the offer straight to the purchase signal, without the shop screen, and accepts the
  // question that follows. The bought booster goes into stock and isn't started.
  void Buy(const char* name) {
    auto* offer = Get<IDefinitionManager>()->GetDefinition<OfferDefinition>(std::string_view(name));
    Get<EconomyExecuteOfferItemSignal>()->Dispatch(Get<IOfferController>()->CreateSingle(offer), this,
                                                   PurchaseType::InAppShopMain, {});
    Open("PopupShopPurchaseBoosterMV");
    ASSERT_TRUE(Tap("PopupShopPurchaseBoosterMV/SpendingQuestion/Card/Window/Content/Answers/Accept"));
    Wait(0.5);
  }
  void TapTwice(const std::string& control) {
    ASSERT_TRUE(See(control)) << control;
    // The place is read once, before the first tap, because that tap may close the window and take
    // the control with it. The second tap then lands on the same spot, as a hasty player's would;
    // callers check afterwards that the action happened just once.
    const Vector2 place = PlaceOf(*See(control));
    TapAt(place);
    TapAt(place);
    Wait(0.3);
  }
  // Reads 0, not 1, while no booster runs; the tests rely on that to tell "none" from a running
  // one.
  float Factor() { return Get<IBoosterProxy>()->GetTotalBoostFactor(Get<IResourceProxy>()->SoftCurrency()); }
  // Measured against the game's clock, so a test that sets the clock sees the change at once. With
  // several boosters running, this is the time of the one that ends first.
  double SecondsLeft() {
    return Get<IBoosterProxy>()->GetMinRemainingDuration(game->clock.Ticks(), Get<IResourceProxy>()->SoftCurrency());
  }
  std::string TextAt(const std::string& control) {
    const SceneObject* object = See(control);
    // A control out of sight gives an empty text, so a comparison fails with a message instead of
    // reading through a null pointer.
    return object ? object->Get<Text>()->text : "";
  }
};

TEST(Boosters, AreBoughtStoredAndUsed) {
  Investor player;
  player.OpenMenu();
  EXPECT_TRUE(player.See(menu + "Columns/Stock/Empty"));
  ExpectReadable(player, "BoosterMenuMV", "BoosterMenuEmpty");
  // With nothing in stock, tapping a kind of booster leads to a popup that points to the shop.
  ASSERT_TRUE(player.Tap(menu + "Columns/Kinds/List/Rows/BoosterRow"));
  player.Open("PopupGoToShopMV");
  player.Press(Key::Escape);
  player.Wait(0.3);
  // The first Escape closed the popup; this one closes the menu below it, so that the purchases
  // start from the plain HUD.
  player.Press(Key::Escape);

  for (int i = 0; i < 3; ++i) player.Buy("Offer.Shop.Booster.MegaDoubler02");
  // Three boosters are owned by now, but buying alone must not start one.
  EXPECT_EQ(player.Factor(), 0);
  player.OpenMenu();
  const std::string stored = menu + "Columns/Stock/List/Rows/BoosterRow";
  // Equal boosters share one row, which shows their number.
  EXPECT_EQ(player.TextAt(stored + "/Line/Amount"), "3");
  ASSERT_TRUE(player.Tap(stored));
  player.Open("PopupSelectedBoosterMV");
  const std::string popup = "PopupSelectedBoosterMV/Card/Window/Content/";
  ExpectReadable(player, "PopupSelectedBoosterMV", "PopupSelectedBoosterStock");
  // Five taps on a stock of three: the stepper has to stop at 3. One tap on Less then leaves 2 to
  // be activated.
  for (int i = 0; i < 5; ++i) player.Tap(popup + "Amount/Stepper/More");
  EXPECT_EQ(player.TextAt(popup + "Amount/Stepper/Value"), "3");
  player.Tap(popup + "Amount/Stepper/Less");
  player.TapTwice(popup + "Answers/Activate");
  player.Open("PopupBoosterActivatedMV");
  // Two boosters of the same kind add their time and not their factors: the factor stays 3, and
  // the time is 2 * 14400 = 28800 seconds. A second activation by the double tap would show up
  // here, or in the amount of 1 that is checked below.
  EXPECT_EQ(player.Factor(), 3);
  EXPECT_NEAR(player.SecondsLeft(), 2 * 14400, 3);
  ExpectReadable(player, "PopupBoosterActivatedMV", "PopupBoosterActivatedTwo");
  player.Press(Key::Escape);
  player.Wait(0.5);
  EXPECT_EQ(player.TextAt(stored + "/Line/Amount"), "1");

  // The last booster in stock
  ASSERT_TRUE(player.Tap(stored));
  player.Open("PopupSelectedBoosterMV");
  player.TapTwice(popup + "Answers/Activate");
  player.Press(Key::Escape);
  player.Wait(0.5);
  EXPECT_TRUE(player.See(menu + "Columns/Stock/Empty"));
  // The third booster extends the running one to 3 * 14400 = 43200 seconds. The tolerance is wider
  // because the first two have been running since the earlier check.
  EXPECT_NEAR(player.SecondsLeft(), 3 * 14400, 6);
  ExpectReadable(player, "BoosterMenuMV", "BoosterMenuRunning");
  player.Press(Key::Escape);
  player.Wait(0.5);
  EXPECT_TRUE(player.See("HudMV/Balances/Income/Boost"));
  player.Photograph("BoosterHud");

  // The booster runs on while the game is closed.
  const double left = player.SecondsLeft();
  // Taken before quitting. The new game's clock is set from this value, so the absence is 1000
  // seconds however long the restart really takes.
  const int64_t closed = player.game->clock.Ticks();
  player.Quit();
  player.Start();
  player.game->clock.SetTicks(closed + 1000 * IClock::ticksPerSecond);
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.Factor(), 3);
  // The tolerance is loading + 2 = 6 seconds, because the booster also runs on between the start
  // and the yard.
  EXPECT_NEAR(player.SecondsLeft(), left - 1000, loading + 2);
}

TEST(Boosters, FromTheShopAreStartedAtOnceOrStoredByTheirFactor) {
  Investor player;
  // Bought with the higher factor first, x5 and then x3, so that the order expected below can't
  // come from the order of purchase.
  for (const char* other : {"Offer.Shop.Booster.MegaDoubler03", "Offer.Shop.Booster.MegaDoubler02"}) player.Buy(other);
  player.Get<OpenShopSignal>()->Dispatch(ShopSection::Booster);
  player.Open("ShopScreenMV");
  // Unlike Buy, this goes through the shop's own tile. The booster bought here has factor 2, and
  // "Use" on the receipt starts it without a detour through the stock.
  ASSERT_TRUE(player.Tap("Boosters/Tiles/ShopGemTile/Lines/Buy"));
  player.Open("PopupShopPurchaseBoosterMV");
  ASSERT_TRUE(player.Tap("Answers/Accept"));
  player.Open("PopupShopPurchasedMV");
  ASSERT_TRUE(player.Tap("PopupShopPurchasedMV/Card/Window/Content/Answers/Use"));
  player.Open("PopupBoosterActivatedMV");
  EXPECT_FALSE(player.See("PopupShopPurchasedMV"));
  EXPECT_EQ(player.Factor(), 2);
  player.CloseWindows();
  // Opens the menu and joins the factors of the stored rows in the order they are shown, each
  // followed by a space. It leaves the menu open, so callers close it before they go on.
  const auto stock = [&] {
    player.OpenMenu();
    std::string factors;
    for (const Text* text : player.See(menu + "Columns/Stock/List")->FindAll<Text>(false))
      if (text->Object().name == "Factor") factors += text->text + " ";
    return factors;
  };
  EXPECT_EQ(stock(), "x3 x5 ");
  player.CloseWindows();
  player.Buy("Offer.Shop.Booster.MegaDoubler01");
  // The new x2 is added at the end while the game runs, though its factor is the lowest. Only
  // after the restart are the rows sorted by factor, which gives x2 x3 x5.
  EXPECT_EQ(stock(), "x3 x5 x2 ") << "rows that were shown have moved";
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  EXPECT_EQ(stock(), "x2 x3 x5 ");
  player.Photograph("BoostersInStock");
}

// "Use" starts one booster, and opens the menu when that booster was used in the meantime.
TEST(Boosters, ThatWereGivenAreOneTapAway) {
  struct Case {
    const char* offer;
    std::string popup;
    std::string notice;  // tells that the booster runs; empty when there is none
  };
  const std::string goals = "PopupDailyRewardsCollectedMV", bundles = "PopupStarterPackPurchasedMV";
  const std::string income = "PopupBoosterActivatedMV", buildings = "PopupSuperBuildingBoosterActivatedMV";
  Investor player;
  // The gifts cover both ways of giving and both kinds of boosters, along with gifts that have
  // nothing to use. An empty notice means that the popup must not show a "Use" button.
  for (const Case& gift : {Case{"offer.daily.rewards2", goals, ""},
                           {"offer.daily.rewards6", goals, income},
                           {"offer.tropical.island.event.rewards2", goals, income},
                           {"tollbrook.special.bundle01", bundles, income},
                           {"tollbrook.special.bundle03", bundles, ""},
                           {"tollbrook.special.bundle04", bundles, buildings}}) {
    SCOPED_TRACE(gift.offer);
    auto* offer = player.Get<IDefinitionManager>()->GetDefinition<OfferDefinition>(std::string_view(gift.offer));
    // Rewards for goals are paid directly and then shown; bundles go through the payment signal
    // and need the store's dialog to be answered first.
    if (gift.popup == goals) {
      const auto rewards = player.Get<GoalRewards>();
      rewards->ShowCollected(rewards->Pay(*offer, PurchaseType::Quest));
    } else {
      player.Get<ShopExecutePaymentOfferSignal>()->Dispatch(*offer);
      player.Open("StoreDialogMV");
      ASSERT_TRUE(player.Tap("Answers/Buy"));
    }
    player.Open(gift.popup);
    ExpectReadable(player, gift.popup, "Given" + std::string(gift.offer));
    const std::string use = gift.popup + "/Card/Window/Content/Use";
    EXPECT_EQ(player.See(use) != nullptr, !gift.notice.empty());
    if (!gift.notice.empty()) {
      // Adds up both kinds of stock, so the same check serves income and building boosters. After
      // the double tap the sum has to be lower by exactly one.
      const auto stored = [&] {
        return player.Get<IBoosterProxy>()->GetNotRunningAndNotScheduledBoosters().size() +
               size_t(player.Get<ISuperBuildingBoosterProxy>()->GetStoredBoostersCount());
      };
      const size_t before = stored();
      player.TapTwice(use);
      player.Open(gift.notice);
      EXPECT_EQ(stored(), before - 1);
      EXPECT_FALSE(player.See("BoosterMenuMV"));
    }
    player.LeaveGreetings();
  }

  auto* offer = player.Get<IDefinitionManager>()->GetDefinition<OfferDefinition>("offer.daily.rewards6");
  const auto rewards = player.Get<GoalRewards>();
  rewards->ShowCollected(rewards->Pay(*offer, PurchaseType::Quest));
  player.Open(goals);
  // Starts the given booster while its popup is still open. "Use" then finds nothing left to start
  // and opens the menu instead.
  player.Get<ActivateBoostersSignal>()->Dispatch(
      dynamic_cast<EntityDefinition*>(offer->ExecutedRewards().front()->gainDefinition), 1);
  player.TapTwice(goals + "/Card/Window/Content/Use");
  EXPECT_TRUE(player.See("BoosterMenuMV"));
}

TEST(Boosters, ForShellsAreSoldInBundles) {
  Investor player;
  for (SpecialEventItem* event : player.Get<IItemManager>()->GetItems<SpecialEventItem>()) event->visited = true;
  // Finds a row by the factor it shows and returns the text's object, or null when no row has it.
  // The row's other texts are reached through the parent.
  const auto find = [&](std::string_view shown) -> SceneObject* {
    for (const Text* text : player.See(menu + "Columns/Kinds/List")->FindAll<Text>(false))
      if (text->text == shown) return &text->Object();
    return nullptr;
  };
  // Opens the menu on the events page again on each call, because the bundle popup or the Escapes
  // before it may have changed what is on screen.
  const auto choose = [&](std::string_view factor) {
    player.Get<OpenBoosterMenuSignal>()->Dispatch(BoosterMenuPage::Events);
    player.Open("BoosterMenuMV");
    ASSERT_TRUE(find(factor)) << factor;
    player.TapAt(Player::PlaceOf(*find(factor)));
  };
  player.Get<OpenBoosterMenuSignal>()->Dispatch(BoosterMenuPage::Events);
  player.Open("BoosterMenuMV");
  // The menu offers x5 for one hour here, and x10 isn't on the list.
  EXPECT_FALSE(find("x10"));
  ASSERT_TRUE(find("x5"));
  EXPECT_EQ(find("x5")->Parent()->At("Texts/Duration")->Get<Text>()->text, "1h");
  ExpectReadable(player, "BoosterMenuMV", "BoosterMenuShells");
  choose("x5");
  player.Open("PopupSpecialBundle08MV");
  player.Press(Key::Escape);
  player.Wait(0.5);

  // While both boosters run, the menu's head counts down to the end of the first.
  for (const char* bundle : {"tollbrook.special.bundle07.tropical", "tollbrook.special.bundle08.tropical"}) {
    const RewardDefinition& reward =
        *OfferHelper::FindPaymentOffer(*player.Get<IDefinitionManager>(), bundle)->ExecutedRewards().front();
    // Books the bundle's first reward and activates it by signals, so both boosters run without a
    // trip through the store.
    player.Get<BookItemSignal>()->Dispatch(reward.gainDefinition, 1, nullptr);
    player.Get<ActivateBoostersSignal>()->Dispatch(dynamic_cast<EntityDefinition*>(reward.gainDefinition), 1);
    player.Open("PopupBoosterActivatedMV");
    player.Press(Key::Escape);
    player.Wait(0.5);
  }
  // A running booster doesn't block the sale: its row still leads to the bundle.
  choose("x2");
  player.Open("PopupSpecialBundle07MV");
}

TEST(Boosters, OfBuildingsAreUsedToTheLast) {
  Investor player;
  const auto buildings = player.Get<ISuperBuildingBoosterProxy>();
  const auto add = player.Get<AddSuperBuildingBoosterSignal>();
  for (int i = 0; i < 2; ++i) add->Dispatch();
  player.OpenMenu();
  const std::string use = menu + "Buildings/Line/Use";
  const std::string popup = "PopupSuperBuildingBoosterConfirmUsageMV/Card/Window/Content/";
  // The loop variable is both the round and the hours expected to run. Round 1 leaves 2 - 1 = 1 in
  // stock and 3600 seconds; round 2 leaves 0 and 7200 seconds. A double tap that used two boosters
  // would break round 1.
  for (int hours : {1, 2}) {
    ASSERT_TRUE(player.Tap(use));
    player.Open("PopupSuperBuildingBoosterConfirmUsageMV");
    player.TapTwice(popup + "Answers/Use");
    player.Open("PopupSuperBuildingBoosterActivatedMV");
    EXPECT_EQ(buildings->GetStoredBoostersCount(), 2 - hours);
    EXPECT_NEAR(double(buildings->GetTotalDurationLeft(player.game->clock.Ticks())) / IClock::ticksPerSecond,
                hours * 3600, 5);
    player.Press(Key::Escape);
    player.Wait(0.5);
    EXPECT_FALSE(player.See("PopupSuperBuildingBoosterActivatedMV"));
  }
  // The stock is empty now. Whether the tap finds a button doesn't matter, only that no question
  // appears, while the booster already started keeps running.
  player.Tap(use);
  player.Wait(0.5);
  EXPECT_FALSE(player.See("PopupSuperBuildingBoosterConfirmUsageMV"));
  EXPECT_TRUE(buildings->HasActiveSuperBuildingBooster());

  // A booster that was started while the clock was ahead keeps running when the clock is right again.
  player.game->clock.SetTicks(player.game->clock.Ticks() - 1000 * 3600 * IClock::ticksPerSecond);
  EXPECT_TRUE(buildings->HasActiveSuperBuildingBooster()) << "the booster ended when the clock was set back";
  player.Wait(1.5);
  EXPECT_TRUE(buildings->HasActiveSuperBuildingBooster());
  // The time left stays near 2 * 3600 = 7200 seconds and doesn't grow by the hours the clock went
  // back. The wait above lets the game run on with the new time before this is read.
  EXPECT_NEAR(double(buildings->GetTotalDurationLeft(player.game->clock.Ticks())) / IClock::ticksPerSecond, 2 * 3600,
              5);
}

TEST(Boosters, AVideoDoublesTheProfitWhenItAnswersAtLast) {
  // Declared before the player, so it is destroyed after the game that it is bound into.
  SlowVideos videos;
  Investor player([&](Context& shared) { shared.Bind<IRewardedVideoNetwork>().ToValue(videos).CrossContext(); });
  // The tap on Add isn't asserted, because the last call expects it to have no effect.
  const auto add = [&] {
    ASSERT_TRUE(player.Tap("HudMV/Offers/ProfitBoost/Button"));
    player.Open("ProfitBoosterMenuMV");
    player.Tap(profit + "Answers/Add");
    player.Wait(1);
  };
  add();
  EXPECT_EQ(videos.asked, 1);
  player.Press(Key::Escape);
  // The video is still unanswered with the menu closed. In these 100 seconds the menu must not
  // come back, and no profit may be granted.
  player.Wait(100);
  EXPECT_FALSE(player.See("ProfitBoosterMenuMV"));
  EXPECT_EQ(player.Factor(), 0);
  videos.Rewarded.Dispatch("");
  EXPECT_EQ(player.Factor(), 2);
  player.Open("PopupBoosterActivatedMV");
  player.Press(Key::Escape);
  player.Wait(0.5);

  add();
  // A failed video adds nothing: the hour from the first one is all that is left.
  videos.ShowFailed.Dispatch("");
  EXPECT_NEAR(player.SecondsLeft(), 3600, 5);
  player.Press(Key::Escape);
  player.Wait(0.5);
  player.Get<IProfileModel>()->Profile()->researchStateCollection.Breakthroughs = 1;
  // Learns the skills for watching videos that cost one point, after the profile was given one
  // breakthrough. From here on the texts show x2.2 in place of x2.
  for (const SkillModel& skill : player.Get<ISkillProvider>()->Skills())
    if (skill.Effect == SkillEffect::AdsWatchAmount && skill.CostRP == 1) {
      ASSERT_TRUE(player.Get<IResearchController>()->TryToLearnSkill(skill));
    }
  // The count is the number of hours after each video. One hour is already running, so three more
  // videos lead to four, the most the menu accepts.
  for (int count = 2; count <= 4; ++count) {
    add();
    videos.Rewarded.Dispatch("");
    player.Open("PopupBoosterActivatedMV");
    EXPECT_EQ(player.TextAt("PopupBoosterActivatedMV/Card/Window/Content/Name"), "Video profit boost x2.2");
    EXPECT_EQ(player.TextAt("ProfitBoosterMenuMV/Card/Window/Head/Title"), "Profit x2.2");
    player.Press(Key::Escape);
    player.Wait(0.5);
    if (count == 4) ExpectReadable(player, "ProfitBoosterMenuMV", "ProfitBoosterMenuMaxed");
    player.Press(Key::Escape);
    player.Wait(0.5);
  }
  const int asked = videos.asked;
  add();  // a fifth hour can't be added
  EXPECT_EQ(videos.asked, asked);
  // Four hours are 14400 seconds; the tolerance covers the time played during the last rounds.
  EXPECT_NEAR(player.SecondsLeft(), 4 * 3600, 30);
}

// If the sheets say so, the tutorial waits for both kinds of boosts. The player must be able to start them.
TEST(Boosters, AreWithinReachInTheTutorial) {
  // The save is written first and the column is pinned after it, both before the game starts, so
  // the tutorial begins at the profit boost with videos switched on.
  Player player("lesson", [](const auto& data) {
    SaveFullHub(data, SystemClock().Ticks(), 1, 5, 1, TutorialState::DoubleBooster);
    SaveColumns(data, {{"TutorialVideoTutorialAvailable", {1}}});
  });
  ASSERT_TRUE(player.Arrive());
  const auto tutorial = player.Get<ITutorialManager>();
  EXPECT_EQ(tutorial->GetState(), TutorialState::DoubleBooster);
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Offers/ProfitBoost/Button") != nullptr; }, 2));
  player.Wait(1);
  player.Photograph("TutorialProfitBoost");
  ASSERT_TRUE(player.Tap("HudMV/Offers/ProfitBoost/Button"));
  player.Wait(1);
  player.Photograph("TutorialProfitBoostMenu");
  ASSERT_TRUE(player.Tap(profit + "Answers/Add"));
  // The tutorial must move on by itself once the video has paid out, which may take a while.
  ASSERT_TRUE(player.WaitUntil([&] { return tutorial->GetState() == TutorialState::SpeedBooster; }, 20));
  player.Press(Key::Escape);
  player.Wait(0.5);
  player.Press(Key::Escape);
  // The bird crosses the screen, so the test waits until it is in the middle part, where it can be
  // tapped.
  const auto bird = [&] {
    const SceneObject* flying = player.See("RainbowBoosterBird");
    return flying && player.At(*flying).x > 480 && player.At(*flying).x < 690;
  };
  ASSERT_TRUE(player.WaitUntil(bird, 90));
  player.TapAt(player.At(*player.See("RainbowBoosterBird")));
  player.Wait(0.6);
  ASSERT_TRUE(player.Tap("PopupSuperSpeedMV/Offer/Card/Window/Content/Answers/Boost"));
  EXPECT_TRUE(player.WaitUntil([&] { return tutorial->GetState() > TutorialState::SpeedBooster; }, 20));
}

// The absence is paid for four hours at most, and the booster doubles one of them.
TEST(Boosters, PayForTheirShareOfAnAbsence) {
  Investor player;
  ASSERT_TRUE(player.Tap("HudMV/Offers/ProfitBoost/Button"));
  player.Open("ProfitBoosterMenuMV");
  player.Tap(profit + "Answers/Add");
  ASSERT_TRUE(player.WaitUntil([&] { return player.Factor() == 2; }, 20));
  player.Press(Key::Escape);
  player.Wait(0.5);
  const double left = player.SecondsLeft();
  // Income per second without the booster. The sum at the end counts the booster's share
  // separately, as extra seconds.
  const double rate = double(player.Get<IIdleEconomyManager>()->GetResourceGainPerIdleMinute(
                          player.Get<IResourceProxy>()->SoftCurrency())) /
                      60;
  const int64_t closed = player.game->clock.Ticks();
  player.Quit();
  player.Start();
  // Five hours away is longer than the four that are paid, and longer than the booster runs.
  player.game->clock.SetTicks(closed + 5 * 3600 * IClock::ticksPerSecond);
  ASSERT_TRUE(player.Arrive());
  player.Open("PopupIdleCashMV");
  player.Wait(2);
  player.Photograph("PopupIdleCashWithBooster");
  const int64_t before = player.Money();
  ASSERT_TRUE(player.Tap("PopupIdleCashMV/Card/Window/Content/Answers/Collect"));
  // With about 3600 seconds of booster left, the pay is the rate times 14400 + 3600 = 18000
  // seconds, give or take five seconds of income.
  EXPECT_NEAR(double(player.Money() - before), rate * (4 * 3600 + left), rate * 5);
  EXPECT_EQ(player.Factor(), 0);
}

}  // namespace
