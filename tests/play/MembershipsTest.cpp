/*
 * Buys subscriptions in a running game and checks what they are worth while the clock moves, the
 * game is closed and the store changes its answers. Tests on the fixture script the store through
 * `store.memberships` and then join, restart or let days pass, so an answer has to be in place
 * before the step that depends on it. The plain tests make a player of their own. What a member
 * has is read back as one text from `Benefits()`, where "guest x0 +0" means no membership.
 */
#include "Customer.h"
#include "Readable.h"
#include "base/Log.h"
#include "engine/Controls.h"
#include "runtime/ScreenSignals.h"
#include "standins/PinnedColumns.h"

// Memberships: what they give, and for how long.

namespace {

class MembershipTest : public PlatformStoreTest {};

TEST_F(MembershipTest, AMembershipThatRenewsItselfGoesOn) {
  EXPECT_EQ(player.Benefits(), "guest x0 +0");
  EXPECT_TRUE(player.See("Subscription/Button"));
  store.memberships[weekly] = Period(7, 0);
  Join(weekly);
  EXPECT_EQ(player.Benefits(), "member x2 +1");
  ASSERT_TRUE(player.SeeSoon("PopupSubscriptionPurchasedMV"));
  player.Press(Key::Escape);
  player.Wait(0.5);

  EXPECT_FALSE(player.See("Subscription/Button"));
  // The next period begins seven days after this moment, so day 8 falls between its days 7 and 14
  // and needs no new purchase.
  store.memberships[weekly] = Period(7, -7);
  Pass(8);
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "the membership was renewed during play";
  EXPECT_FALSE(player.See("PopupSubscriptionPurchasedMV"));

  player.Quit();
  player.Start();
  // `Start` puts the clock back to the time of the first start, so the 20 days have to be added
  // after it, and before `Open`.
  player.game->clock.SetTicks(player.game->clock.Ticks() + Days(20));
  store.memberships[weekly] = Period(7, 1);
  Open();
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "the membership was renewed while the game was closed";

  // The period was one day old, so 1 + 8 = 9 days exceed its 7, and this time no later period is
  // given.
  Pass(8);
  EXPECT_EQ(player.Benefits(), "guest x0 +0") << "the membership was not renewed";
  EXPECT_TRUE(player.See("Subscription/Button"));
}

TEST_F(MembershipTest, AnOldMembershipSaysNothingAboutARunningOne) {
  store.memberships[weekly] = Period(7, 1);
  store.memberships[monthly] = Period(31, 40, StoreAnswer::Yes);
  Restart();
  EXPECT_EQ(player.Benefits(), "member x2 +1");
  Join(monthly);  // a purchase that the store delivers after its period is over
  EXPECT_EQ(player.Benefits(), "member x2 +1");
  // By its dates this period has six days left, so the flag alone has to end it.
  store.memberships[weekly].isExpired = StoreAnswer::Yes;
  Restart();
  EXPECT_EQ(player.Benefits(), "guest x0 +0");
  Join(monthly);
  EXPECT_EQ(player.Benefits(), "guest x0 +0") << "a membership that was delivered too late came back";
}

TEST_F(MembershipTest, AreAdvertisedToMembersOnlyWhileNobodyKnowsThem) {
  store.memberships[weekly] = Period(7, 0);
  Join(weekly);
  Files(player.data).Write("Settings.json", R"({"reachabilityUrl": "http://localhost:1/"})");  // nobody answers there
  for (const bool isStoreOpen : {true, false}) {
    player.Restart();
    player.Enter();
    if (isStoreOpen) store.Open();
    // Without these marks no earlier advert can decide the result: the two passes differ in
    // whether the store was opened.
    std::erase_if(player.Get<IProfileModel>()->Profile()->metricStates,
                  [](const MetricState& mark) { return mark.Name.starts_with("Subscription."); });
    player.Get<AddSubscriptionToStartupPopupChainSignal>()->Dispatch();
    EXPECT_EQ(player.SeeSoon("SubscriptionMenuMV"), !isStoreOpen);
  }
}

TEST(Memberships, GiveTheirBenefitsOnceForAsLongAsTheyRun) {
  Customer player("members");
  player.Enter();
  const auto join = [&](const char* product) {
    player.Get<StartPurchaseSubscriptionSignal>()->Dispatch(*player.Get<IInAppListingProvider>()->Find(product));
    player.Answer("Buy");
    player.Wait(1);
    return player.Benefits();
  };
  // Counts from a fixed `now` instead of the present clock, so calls don't add up: 8 and then 9
  // mean day 9, not day 17. A restart resets the clock, so the day is set again before `Enter`.
  const auto setClock = [&](int64_t now, int days) {
    player.game->clock.SetTicks(now + int64_t(days) * 86400 * IClock::ticksPerSecond);
  };
  EXPECT_EQ(join(monthly), "member x2 +1");
  player.Press(Key::Escape);
  EXPECT_EQ(join(weekly), "member x2 +1") << "two memberships must not add up";
  const int64_t joined = player.game->clock.Ticks();
  setClock(joined, 8);
  player.Wait(1);
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "the weekly one is over, the monthly one runs";

  player.Restart();
  setClock(joined, 9);
  player.Enter();
  const IdleGainState& absence = player.Get<IProfileModel>()->Profile()->idleGainState;
  EXPECT_GT(absence.AccumulatedGains, 0);
  EXPECT_NEAR(double(absence.BoostedAccumulatedGains), double(absence.AccumulatedGains), 1)
      << "the membership doubled the income of an absence";

  player.Kill();
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "the membership was lost in a crash";
  player.Restart();
  setClock(joined, 40);
  player.Enter();
  EXPECT_EQ(player.Benefits(), "guest x0 +0") << "the membership ended while the game was closed";
}

TEST_F(MembershipTest, TheMembershipsCanBeReadInEveryState) {
  const auto read = [&](const char* state) {
    player.Get<OpenSubscriptionMenuSignal>()->Dispatch(SubscriptionMenuSender::HUD);
    player.Wait(0.6);
    ExpectReadable(player, "SubscriptionMenuMV", std::string("SubscriptionMenu") + state);
  };
  store.canRestore = true;
  read("ToRestore");
  store.memberships[monthly] = Period(31, 0);
  Join(monthly);
  ASSERT_TRUE(player.SeeSoon("PopupSubscriptionPurchasedMV"));
  player.Press(Key::Escape);
  read("OfMember");
  // The menu stays open and the same button is looked at before and after the membership ends, so
  // the menu has to update itself. The pointer must not be used after `BeginAnew`, which destroys
  // the game and its objects.
  const auto* subscribe = player.See("Content/Subscribe")->Get<Button>();
  EXPECT_FALSE(subscribe->enabled);
  player.Get<ISubscriptionsController>()->DeactivateSubscription(true);
  player.Frame();
  EXPECT_TRUE(subscribe->enabled) << "the membership ended, but its menu does not sell a new one";
  store.memberships.clear();
  player.BeginAnew();  // the store doesn't answer in a new game
  read("Unavailable");
}

TEST(Memberships, HaveThePictureThatTheSheetsChoose) {
  // Index 7 has no picture of its own: it falls back to the crown of index 0 and logs one error.
  for (const auto& [index, picture] : {std::pair{0, "Glyphs/Crown"}, {1, "Glyphs/Star"}, {7, "Glyphs/Crown"}}) {
    Player player("icon", [index = index](const auto& data) {
      SaveCustomer(data);
      SaveColumns(data, {{"SubscriptionButtonIcon", {double(index)}}});
    });
    const int errors = LoggedErrorCount();
    ASSERT_TRUE(player.Arrive());
    player.Wait(1);
    const SceneObject* glyph = player.See("Subscription/Button/Glyph");
    ASSERT_TRUE(glyph);
    EXPECT_EQ(glyph->Get<Image>()->picture, picture);
    EXPECT_EQ(LoggedErrorCount() - errors, index == 7 ? 1 : 0);
  }
}

// A gain for an absence is paid after a visit to the membership's menu, and doubled for a new member.
TEST_F(MembershipTest, TheIdleIncomeOfANewMemberIsDoubled) {
  // An ASSERT inside a lambda leaves just the lambda, so each call is wrapped in
  // ASSERT_NO_FATAL_FAILURE to stop the test as well.
  const auto choose = [&] {
    ASSERT_TRUE(player.SeeSoon("PopupIdleCashMV"));
    player.Wait(2);
    ASSERT_TRUE(player.Tap("PopupIdleCashMV/SpecialOffer"));
    player.Wait(0.5);
    ASSERT_TRUE(player.See("Content/Subscribe"));
  };
  // One frame of 7200 seconds instead of the usual 0.05 makes an absence of two hours without
  // closing the game.
  player.game->Frame(7200);
  ASSERT_NO_FATAL_FAILURE(choose());
  player.Get<CloseAllUiScreensSignal>()->Dispatch();  // the gain is offered again, whatever closes the menu
  ASSERT_NO_FATAL_FAILURE(choose());
  ASSERT_TRUE(player.Tap("Content/Subscribe"));
  store.Pay(monthly);  // the store can't tell the period, so there is no popup with thanks
  ASSERT_TRUE(player.SeeSoon("PopupIdleCashMV"));
  EXPECT_FALSE(player.See("SubscriptionMenuMV"));
  player.Get<ISubscriptionsController>()->DeactivateSubscription(false);
  ASSERT_NO_FATAL_FAILURE(choose());
  ASSERT_TRUE(player.Tap("Options/Weekly"));
  ASSERT_TRUE(player.Tap("Content/Subscribe"));
  EXPECT_EQ(store.asked, (std::vector<std::string>{monthly, weekly}));
  store.memberships[weekly] = Period(7, 0);
  // A copy, because the profile's own state may change when the gain is paid.
  const auto waiting = player.Get<IProfileModel>()->Profile()->idleGainState;
  store.Pay(weekly);
  ASSERT_TRUE(player.SeeSoon("PopupSubscriptionPurchasedMV"));
  EXPECT_FALSE(player.See("SubscriptionMenuMV"));
  player.Wait(0.5);
  const int64_t before = player.Money();
  player.Press(Key::Escape);
  // The gain is paid when the thanks are closed. For a waiting gain of 100 at least 200 must
  // arrive; other income in the same frame may add to it.
  EXPECT_GE(player.Money() - before, 2 * waiting.AccumulatedGains);
  player.Wait(0.5);
  EXPECT_FALSE(player.See("PopupIdleCashMV"));
}

}  // namespace
