/*
 * Buys things in the running game, breaks in at awkward moments, and compares the goods, the
 * ledger and the recorded purchases with what was paid. The Orders fixtures repeat one purchase
 * and interrupt it a little later in each round, until a round gets through undisturbed; the
 * checks come last in a round, because they end the game and read what a reopened one still has.
 * Further tests cancel payments, refuse writes to the disk, or take the platform's side and report
 * payments and refusals themselves.
 */
#include "Customer.h"
#include "configuration/ILocalizationController.h"
#include "economy/EconomySignals.h"
#include "economy/IOneTimeOfferProxy.h"
#include "engine/Controls.h"
#include "engine/WorkQueue.h"
#include "gui/hud/HudSignals.h"
#include "runtime/IAnalytics.h"
#include "runtime/ScreenSignals.h"
#include "standins/PinnedColumns.h"

// Everything that the player pays for arrives once, whatever happens in between.

namespace {

// ---- Prices

TEST(Prices, AreNotPaidInATestStoreAsEachWindowSays) {
  StandInPlatformStore platform;
  for (const bool isTest : {true, false}) {
    Customer player("prices", [&](Context& shared) {
      if (!isTest) shared.Bind<IStore>().ToValue(platform).CrossContext();
    });
    player.Enter();
    if (!isTest) platform.Open();
    const std::string note = player.Get<ILocalizationController>()->GetText("Store_TestPurchase");
    // A failed ASSERT_TRUE leaves just this lambda, so the windows after it are still tried. The
    // note has to be there exactly when isTest is true: a missing note in the first round fails
    // like a needless one in the second.
    const auto expectNote = [&](const char* window) {
      ASSERT_TRUE(player.SeeSoon(window)) << window;
      player.Wait(0.6);
      std::string all;
      for (const Text* text : player.See(window)->FindAll<Text>(false)) all += text->text + "\n";
      EXPECT_EQ(all.find(note) != all.npos, isTest) << window << ":\n" << all;
      player.Photograph((isTest ? "TestPrice" : "Price") + std::string(window));
    };
    player.Get<OpenOneTimeOfferSignal>()->Dispatch(bundle);
    expectNote("PopupSpecialBundle01MV");
    player.Press(Key::Escape);
    player.Get<ResolvePriceDeficiencySignal>()->Dispatch(50, player.Get<IResourceProxy>()->HardCurrency(), [](bool) {});
    expectNote("PopupDeficiencyOfferMV");
    player.Press(Key::Escape);
    player.Get<OpenSubscriptionMenuSignal>()->Dispatch(SubscriptionMenuSender::HUD);
    expectNote("SubscriptionMenuMV");
    player.Get<OpenShopSignal>()->Dispatch(ShopSection::SuperCash);
    expectNote("ShopScreenMV");
  }
}

// ---- Purchases by taps, when the game ends after each frame

struct Order {
  const char* name;
  std::vector<const char*> taps;
  const char* thanks;
};
void PrintTo(const Order& order, std::ostream* out) { *out << order.name; }

// Keeps one player for a whole test. The goods from ahead of the first purchase are in before, and
// those of the first paid round in bought, against which later rounds are measured.
class Orders : public testing::TestWithParam<Order> {
 protected:
  Orders() {
    player.Enter();
    before = player.Goods();
  }
  // Taps until the store asks for the payment.
  void Choose() {
    for (const char* control : GetParam().taps) {
      ASSERT_TRUE(player.Tap(control)) << control;
      player.Wait(0.6);
    }
    ASSERT_TRUE(player.SeeSoon("StoreDialogMV/Card"));
  }
  // Expects that either nothing was paid and nothing arrived, or everything was paid and arrived once, also after
  // another restart.
  void ExpectFairness() {
    player.Kill();
    const std::string arrived = player.Goods();
    // The number of the last transaction serves as the count of payments: 0 if the purchase broke
    // off before the ledger had it, 1 if it was paid once.
    const int64_t payments = player.ReadLedger().lastTransaction;
    EXPECT_LE(payments, 1);
    // Fails for goods without a payment and for a payment without goods: with payments at 1 and
    // unchanged goods the two sides are true and false.
    EXPECT_EQ(arrived == before, payments == 0) << arrived;
    // The first paid round sets the measure. Half or twice the goods would also differ from
    // before, so it takes this comparison between rounds to notice them.
    if (payments > 0 && bought.empty()) bought = arrived;
    EXPECT_TRUE(payments == 0 || arrived == bought) << arrived << " in place of " << bought;

    // The second restart must neither grant the goods again nor leave the payment waiting for
    // confirmation.
    player.Kill();
    EXPECT_EQ(player.Goods(), arrived);
    EXPECT_EQ(player.Recorded(), size_t(payments));
    EXPECT_TRUE(player.ReadLedger().unconfirmed.empty());
  }

  Customer player{"orders"};
  std::string before;
  std::string bought;
};

// Round 0 ends the game right after the answer, round 1 one frame later, and so on, up to the
// round that reaches the window of thanks. The limit of 20 rounds keeps the loop from going on for
// good if that window doesn't come.
TEST_P(Orders, ArriveOnceAndArePaidOnceInWhateverFrameTheGameEnds) {
  bool isThanked = false;
  for (int frames = 0; !isThanked; ++frames) {
    ASSERT_LT(frames, 20) << "no thanks for the purchase";
    SCOPED_TRACE(std::to_string(frames) + " frames after the answer");
    if (frames > 0) player.BeginAnew();
    ASSERT_NO_FATAL_FAILURE(Choose());
    player.Answer("Buy");
    for (int i = 0; i < frames; ++i) player.Frame();
    // Has to be read before ExpectFairness, which ends the game along with its windows.
    isThanked = player.See(GetParam().thanks);
    ExpectFairness();
  }
  EXPECT_FALSE(bought.empty());
}

// The disk may also fail in the middle of a frame's writes.
class OrdersOnALostDisk : public Orders {};

// The disk is lost after 0, 2, 4 and more steps, until a purchase is through before the limit and
// HasLostDisk says no. Rounds without a payment are fair too, so the check of bought at the end
// makes sure that at least one was paid.
TEST_P(OrdersOnALostDisk, ArriveOnceAndArePaidOnce) {
  bool isLost = true;
  for (int steps = 0; isLost; steps += 2) {  // a purchase takes about forty steps
    SCOPED_TRACE(std::to_string(steps) + " steps after the answer");
    if (steps > 0) player.BeginAnew();
    ASSERT_NO_FATAL_FAILURE(Choose());
    player.LoseDiskAfter(steps);
    player.Answer("Buy");
    player.Wait(1);
    // Work on the queue may still be writing, so it has to be through before the loss of the disk
    // is asked about.
    player.Get<WorkQueue>()->Wait();
    player.Wait(0.2);
    isLost = player.HasLostDisk();
    ExpectFairness();
  }
  EXPECT_FALSE(bought.empty());
}

const Order gems{"Gems", {"Hard/Buy", "Tiles/ShopTile"}, "PopupShopPurchasedCashMV"};
const Order starterPack{"Bundle", {"SpecialOffers/Bundle", "Content/Buy"}, "PopupStarterPackPurchasedMV"};
const Order membership{"Membership", {"Subscription/Button", "Content/Subscribe"}, "PopupSubscriptionPurchasedMV"};
const auto nameOfOrder = [](const auto& each) { return std::string(each.param.name); };
INSTANTIATE_TEST_SUITE_P(Shop, Orders, testing::Values(gems, starterPack, membership), nameOfOrder);
INSTANTIATE_TEST_SUITE_P(Shop, OrdersOnALostDisk, testing::Values(starterPack), nameOfOrder);

// ---- What can go wrong

TEST(Payments, ThatAreCancelledCostNothing) {
  Customer player("cancelled");
  player.Enter();
  const int64_t before = player.Gems();
  player.AskFor(gemPack);
  player.Answer("Cancel");
  player.Wait(1);
  player.AskFor(gemPack);
  ASSERT_TRUE(player.SeeSoon("StoreDialogMV/Card"));
  player.Press(Key::Escape);
  player.Wait(1);
  EXPECT_FALSE(player.See("StoreDialogMV/Card"));
  EXPECT_FALSE(player.See("PopupShopPurchaseFailedMV"));
  EXPECT_EQ(player.Gems(), before);
  EXPECT_EQ(player.Recorded(), 0u);

  player.AskFor(gemPack);
  player.Answer("Buy");
  ASSERT_TRUE(player.SeeSoon("PopupShopPurchasedCashMV"));
  EXPECT_GT(player.Gems(), before);
  ASSERT_EQ(player.Recorded(), 1u);
  EXPECT_EQ(player.Get<IProfileModel>()->Profile()->consumedProductStates.front().PriceInUsd,
            Decimal::FromDouble(0.99));
}

// A player who lacks gems in the shop can buy them at once, and needs one more tap for the offer.
TEST(Payments, ForMissingGemsLeadToWhatWasWanted) {
  Customer player("lacking");
  player.Enter();
  const std::string before = player.Goods();
  player.Get<OpenShopSignal>()->Dispatch(ShopSection::Booster);
  // The first round cancels the payment, and the check of the goods at the start of the second
  // round shows that this changed nothing. The second round pays and leads on to the booster.
  for (const char* answer : {"Cancel", "Buy"}) {
    player.Wait(1);
    EXPECT_EQ(player.Goods(), before);
    ASSERT_TRUE(player.Tap("Boosters/Tiles/ShopGemTile/Lines/Buy"));
    ASSERT_TRUE(player.SeeSoon("PopupDeficiencyOfferMV"));
    player.Wait(0.5);
    player.Photograph("LacksGems");
    ASSERT_TRUE(player.Tap("PopupDeficiencyOfferMV/Card/Window/Content/Answers/Buy"));
    player.Answer(answer);
  }
  ASSERT_TRUE(player.SeeSoon("PopupShopPurchaseBoosterMV"));
  player.Wait(0.5);
  const int64_t gems = player.Gems();
  ASSERT_TRUE(player.Tap("SpendingQuestion/Card/Window/Content/Answers/Accept"));
  player.Wait(0.2);
  EXPECT_LT(player.Gems(), gems);
  EXPECT_EQ(player.Get<IBoosterProxy>()->GetNotRunningAndNotScheduledBoosters().size(), 1u);
  const std::string after = player.Goods();
  player.Kill();
  EXPECT_EQ(player.Goods(), after);
}

TEST(Payments, FindNoRoomOnTheDisk) {
  Customer player("full");
  player.Enter();
  const int64_t before = player.Gems();
  player.RefuseToWrite(ENOSPC);  // the store can't write down the payment
  player.AskFor(gemPack);
  player.Answer("Buy");
  EXPECT_TRUE(player.SeeSoon("PopupShopPurchaseFailedMV"));
  EXPECT_EQ(player.Gems(), before);
  player.Press(Key::Escape);
  player.Wait(0.5);

  player.RefuseToWrite(ENOSPC, "Profile");  // the payment is written down, but the gems can't be saved
  player.AskFor(gemPack);
  player.Answer("Buy");
  player.Wait(1);
  const int64_t after = player.Gems();
  EXPECT_GT(after, before);
  EXPECT_EQ(player.ReadLedger().unconfirmed.size(), 1u);
  // The saved profile lacks the gems, so the first restart has to grant them from the payment that
  // is still unconfirmed. The second one shows that this happened once and that the payment is
  // settled.
  player.Kill();
  EXPECT_EQ(player.Gems(), after);
  player.Kill();
  EXPECT_EQ(player.Gems(), after);
  EXPECT_TRUE(player.ReadLedger().unconfirmed.empty());
}

// ---- A platform's store

TEST_F(PlatformStoreTest, ASlowPurchaseIsNotRepeated) {
  const int64_t before = player.Gems();
  player.AskFor(gemPack);
  // After this long wait the loading indicator is gone, though the payment is still open. Asking
  // again brings the indicator back, but must not send the store a second request.
  player.Wait(25);
  EXPECT_FALSE(player.See("LoadingIndicatorScreenMV"));
  player.AskFor(gemPack);
  player.Wait(0.5);
  EXPECT_TRUE(player.See("LoadingIndicatorScreenMV"));
  EXPECT_EQ(store.asked.size(), 1u);

  store.Pay(gemPack);
  const int64_t after = player.Gems();
  EXPECT_GT(after, before);
  ASSERT_TRUE(player.SeeSoon("PopupShopPurchasedCashMV"));
  EXPECT_FALSE(player.See("LoadingIndicatorScreenMV"));
  EXPECT_TRUE(player.WaitUntil([&] { return store.unconfirmed.empty(); }, 5));
  store.Paid.Dispatch(*store.Find(gemPack), "T1");  // the store reports the same payment again
  Restart();
  store.Paid.Dispatch(*store.Find(gemPack), "T1");
  EXPECT_EQ(player.Gems(), after);
}

TEST_F(PlatformStoreTest, ARefusedPurchaseCanBeTriedAgain) {
  const int64_t before = player.Gems();
  for (size_t times = 1; times <= 2; ++times) {
    player.AskFor(gemPack);
    EXPECT_EQ(store.asked.size(), times);
    store.Refuse(gemPack, PurchaseFailureReason::PaymentDeclined);
    ASSERT_TRUE(player.SeeSoon("PopupShopPurchaseFailedMV"));
    player.Press(Key::Escape);
    player.Wait(0.5);
  }
  EXPECT_EQ(player.Gems(), before);
  EXPECT_EQ(player.Recorded(), 0u);
}

TEST_F(PlatformStoreTest, WhatCannotBeGrantedComesLaterAndIsNotPaidAgain) {
  const int64_t before = player.Gems();
  player.AskFor(gemPack);
  // The offer was removed from the sheets before the payment.
  OfferDefinition& offer = *OfferHelper::FindPaymentOffer(*player.Get<IDefinitionManager>(), gemPack);
  offer.paymentIdentifier = "none";
  store.Pay(gemPack);
  // The first message of delay comes from the payment without an offer, the second from asking
  // again. Although the offer can be found by then, the game must neither ask the store anew nor
  // grant the gems before the restart.
  for (int times = 0; times < 2; ++times) {
    ASSERT_TRUE(player.SeeSoon("PopupShopPurchaseDelayedMV"));
    player.Press(Key::Escape);
    player.Wait(0.5);
    offer.paymentIdentifier = gemPack;
    player.AskFor(gemPack);
  }
  EXPECT_EQ(store.asked.size(), 1u);
  EXPECT_EQ(player.Gems(), before);
  Restart();
  EXPECT_GT(player.Gems(), before);
  EXPECT_TRUE(player.WaitUntil([&] { return store.unconfirmed.empty(); }, 5));
}

TEST_F(PlatformStoreTest, OnlyAStoreThatHasToBeAskedIsAskedOnceForEarlierPurchases) {
  std::string heard;
  const Connection begun = player.Get<InAppAppleRestoreInitiatedSignal>()->Add([&] { heard += "begun "; });
  const Connection ended = player.Get<InAppAppleRestoreResultSignal>()->Add(
      [&](bool succeeded) { heard += succeeded ? "done " : "failed "; });
  const auto open = [&] {
    player.Get<OpenSubscriptionMenuSignal>()->Dispatch(SubscriptionMenuSender::Settings);
    player.Wait(0.5);
  };
  open();
  EXPECT_FALSE(player.See("Content/Restore"));
  player.Get<InAppRestoreRequestSignal>()->Dispatch();
  EXPECT_EQ(store.restores, 0);

  store.canRestore = true;
  open();
  // The second tap comes while the first request is unanswered and adds nothing; after the failed
  // result the button works again. So heard has two beginnings for three taps.
  ASSERT_TRUE(player.Tap("Content/Restore"));
  ASSERT_TRUE(player.Tap("Content/Restore"));
  EXPECT_EQ(store.restores, 1);
  store.Restored.Dispatch(false);
  ASSERT_TRUE(player.Tap("Content/Restore"));
  store.Restored.Dispatch(true);
  EXPECT_EQ(heard, "begun failed begun done ");
}

// The HUD has room for three bundles. The next one follows when the player has looked at one.
TEST(Payments, AreOfferedForTheBestBundlesWhileTheStoreIsOpen) {
  StandInPlatformStore store;
  Player player(
      "icons",
      [](const auto& data) {
        SaveFullHub(data, SystemClock().Ticks(), 1);
        SaveColumns(data, {{"SpecialOfferRequirementType", std::vector<double>(9), "Offers"}});  // all are for everyone
      },
      [&](Context& shared) { shared.Bind<IStore>().ToValue(store).CrossContext(); });
  ASSERT_TRUE(player.Arrive());
  // Takes the last two characters of each bundle's picture, so a name that ends in Bundle01 gives
  // "01 ". Without the SpecialOffers control the result is empty.
  const auto offered = [&] {
    player.Wait(0.6);
    std::string names;
    if (SceneObject* offers = player.See("SpecialOffers"))
      for (const Image* icon : offers->FindAll<Image>(false))
        if (icon->picture.find("Bundle") != icon->picture.npos)
          names += icon->picture.substr(icon->picture.size() - 2) + " ";
    return names;
  };
  // Compares just the lengths, so the marks under every name as long as this bundle's are dropped,
  // whatever the name says.
  std::erase_if(player.Get<IProfileModel>()->Profile()->metricStates,
                [](const MetricState& mark) { return mark.Name.size() == std::string_view(bundle).size(); });
  EXPECT_EQ(offered(), "");
  store.Open();
  EXPECT_EQ(offered(), "01 02 03 ");
  ASSERT_TRUE(player.Tap("SpecialOffers/Bundle"));
  player.Wait(0.5);
  player.Press(Key::Escape);
  // Bundle 01 has been looked at and gives up its place, 02 and 03 move up, and 04 fills the
  // third.
  EXPECT_EQ(offered(), "02 03 04 ");
}

}  // namespace
