#include <fmt/format.h>

#include <atomic>
#include <cerrno>

#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "architecture/items/IItemManager.h"
#include "architecture/items/OfferHelper.h"
#include "base/Log.h"
#include "economy/IBoosterProxy.h"
#include "engine/Controls.h"
#include "engine/Json.h"
#include "engine/WorkQueue.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/InAppSignals.h"
#include "runtime/ScreenSignals.h"
#include "shop/subscriptions/SubscriptionSignals.h"
#include "standins/PlatformStore.h"

// Real money for gems, bundles and memberships: what is paid for arrives once, whatever happens in between.

namespace {

constexpr const char* gemPack = "tollbrook.currency.hc01";
constexpr const char* bundle = "tollbrook.special.bundle01";
constexpr const char* weekly = "subscription_investor_0.99";
constexpr const char* monthly = "tollbrook.subscription.investor02";

// The tutorial is over, and the player has all bundles but one. That one does not greet him today.
void SaveCustomer(const std::filesystem::path& data) {
  const int64_t now = SystemClock().Ticks();
  PlayerProfile profile = FullHub(now, 1, 1, 1);
  ForgoAdverts(profile);
  for (MetricState& mark : profile.metricStates)
    if (mark.Name == bundle) {
      mark.Name += ".repeat.last_displayed";
      mark.CreatedTicks = now;
    }
  SaveProfile(data, profile, false);
}

// What the local store has written down.
struct Ledger {
  struct Transaction {
    void Describe(Members&) {}
  };
  int64_t lastTransaction = 0;
  std::vector<Transaction> unconfirmed;
  void Describe(Members& m) {
    m("lastTransaction", lastTransaction);
    m("unconfirmed", unconfirmed);
  }
};

class Customer : public Player {
 public:
  explicit Customer(const std::string& name, std::function<void(Context& shared)> services = {})
      : Player(name, SaveCustomer, std::move(services)) {
    WatchDisk();
  }
  void Enter() {
    ASSERT_TRUE(Arrive());
    Wait(1);
  }
  void BeginAnew() {
    Player::BeginAnew();
    WatchDisk();
    Enter();
  }
  // As when the machine loses its power: nothing reaches the disk any more.
  void Kill() {
    refusal = EIO;
    game.reset();
    Start();
    WatchDisk();
    Enter();
  }
  // The rest fails, as it would without power.
  void LoseDiskAfter(int steps) { stepsLeft = steps; }
  bool HasLostDisk() const { return stepsLeft < 0; }
  // With an error number, for files whose path holds that text.
  void RefuseToWrite(int error, std::string what = "") {
    refusal = 0;  // nobody reads the text meanwhile
    refused = std::move(what);
    refusal = error;
  }

  void AskFor(const char* product) {
    Get<ShopExecutePaymentOfferSignal>()->Dispatch(*OfferHelper::FindPaymentOffer(*Get<IDefinitionManager>(), product));
  }
  void Answer(const char* button) {
    ASSERT_TRUE(WaitUntil([this] { return See("StoreDialogMV/Card") != nullptr; }, 2));
    Wait(0.5);
    ASSERT_TRUE(Tap("StoreDialogMV/Card/Window/Content/Answers/" + std::string(button)));
  }
  bool SeeSoon(const std::string& popup) {
    return WaitUntil([&] { return See(popup) != nullptr; }, 2);
  }

  int64_t Gems() {
    const auto resources = Get<IResourceProxy>();
    return resources->GetStockAmount(resources->HardCurrency());
  }
  // Membership, what it multiplies income by, and the extensions of the paid absence.
  std::string Benefits() {
    const auto items = Get<IItemManager>();
    return fmt::format("{} x{} +{}", Get<ISubscriptionsController>()->HasActiveSubscription() ? "member" : "guest",
                       Get<IBoosterProxy>()->GetTotalBoostFactor(Get<IResourceProxy>()->SoftCurrency()),
                       items->GetItems(items->Definitions().GetDefinition("Subscription.VIP.IdleExtend")).Size());
  }
  std::string Goods() {
    return fmt::format("{} gems, {} boosters, {}", Gems(),
                       Get<IBoosterProxy>()->GetNotRunningAndNotScheduledBoosters().size(), Benefits());
  }
  size_t Recorded() { return Get<IProfileModel>()->Profile()->consumedProductStates.size(); }
  Ledger ReadLedger() {
    Ledger ledger;
    if (const auto file = Get<Files>()->Read("Store.json")) FromJson(*file, ledger);
    return ledger;
  }

 private:
  void WatchDisk() {
    refusal = 0;
    refused.clear();
    stepsLeft = std::numeric_limits<int>::max();
    game->Shared().Get<Files>()->intercept = [this](FileStep, const std::string& path) {
      if (--stepsLeft < 0) return EIO;
      return refusal != 0 && path.find(refused) != path.npos ? refusal.load() : 0;
    };
  }
  std::atomic<int> refusal = 0;
  std::atomic<int> stepsLeft;
  std::string refused;
};

// ---- By taps, with an end after each frame

struct Order {
  const char* name;
  std::vector<const char*> taps;
  const char* thanks;
};
void PrintTo(const Order& order, std::ostream* out) { *out << order.name; }

class Orders : public testing::TestWithParam<Order> {
 protected:
  Orders() {
    player.Enter();
    before = player.Goods();
  }
  // Up to the store's question.
  void Choose() {
    for (const char* control : GetParam().taps) {
      ASSERT_TRUE(player.Tap(control)) << control;
      player.Wait(0.6);
    }
    ASSERT_TRUE(player.SeeSoon("StoreDialogMV/Card"));
  }
  // Either nothing is paid, and nothing is there, or all of it, once; and it stays like that.
  void ExpectFairness() {
    player.Kill();
    const std::string arrived = player.Goods();
    const int64_t payments = player.ReadLedger().lastTransaction;
    EXPECT_LE(payments, 1);
    EXPECT_EQ(arrived == before, payments == 0) << arrived;
    if (payments > 0 && bought.empty()) bought = arrived;
    EXPECT_TRUE(payments == 0 || arrived == bought) << arrived << " in place of " << bought;

    player.Kill();
    EXPECT_EQ(player.Goods(), arrived);
    EXPECT_EQ(player.Recorded(), size_t(payments));
    EXPECT_TRUE(player.ReadLedger().unconfirmed.empty());
  }

  Customer player{"orders"};
  std::string before;
  std::string bought;
};

TEST_P(Orders, ArriveOnceAndArePaidOnceInWhateverFrameTheGameEnds) {
  bool isThanked = false;
  for (int frames = 0; !isThanked; ++frames) {
    ASSERT_LT(frames, 20) << "nobody thanks him";
    SCOPED_TRACE(std::to_string(frames) + " frames after the answer");
    if (frames > 0) player.BeginAnew();
    ASSERT_NO_FATAL_FAILURE(Choose());
    player.Answer("Buy");
    for (int i = 0; i < frames; ++i) player.Frame();
    isThanked = player.See(GetParam().thanks);
    ExpectFairness();
  }
  EXPECT_FALSE(bought.empty());
}

TEST_P(Orders, ArriveOnceAndArePaidOnceAtWhateverStepTheDiskIsLost) {
  bool isLost = true;
  for (int steps = 0; isLost; ++steps) {
    SCOPED_TRACE(std::to_string(steps) + " steps after the answer");
    if (steps > 0) player.BeginAnew();
    ASSERT_NO_FATAL_FAILURE(Choose());
    player.LoseDiskAfter(steps);
    player.Answer("Buy");
    player.Wait(1);
    player.Get<WorkQueue>()->Wait();
    player.Wait(0.2);
    isLost = player.HasLostDisk();
    ExpectFairness();
  }
  EXPECT_FALSE(bought.empty());
}

INSTANTIATE_TEST_SUITE_P(
    Shop, Orders,
    testing::Values(Order{"Gems", {"Hard/Buy", "Tiles/ShopTile"}, "PopupShopPurchasedCashMV"},
                    Order{"Bundle", {"SpecialOffers/Bundle", "Content/Buy"}, "PopupStarterPackPurchasedMV"},
                    Order{"Membership", {"Subscription/Button", "Content/Subscribe"}, "PopupSubscriptionPurchasedMV"}),
    [](const auto& each) { return std::string(each.param.name); });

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

TEST(Payments, FindNoRoomOnTheDisk) {
  Customer player("full");
  player.Enter();
  const int64_t before = player.Gems();
  player.RefuseToWrite(ENOSPC);  // the store can't even note the payment
  player.AskFor(gemPack);
  player.Answer("Buy");
  EXPECT_TRUE(player.SeeSoon("PopupShopPurchaseFailedMV"));
  EXPECT_EQ(player.Gems(), before);
  player.Press(Key::Escape);
  player.Wait(0.5);

  player.RefuseToWrite(ENOSPC, "Profile");  // paid, but the gems can't be saved
  player.AskFor(gemPack);
  player.Answer("Buy");
  player.Wait(1);
  const int64_t after = player.Gems();
  EXPECT_GT(after, before);
  EXPECT_EQ(player.ReadLedger().unconfirmed.size(), 1u);
  player.Kill();
  EXPECT_EQ(player.Gems(), after);
  player.Kill();
  EXPECT_EQ(player.Gems(), after);
  EXPECT_TRUE(player.ReadLedger().unconfirmed.empty());
}

// ---- Another store than ours

class PlatformStoreTest : public testing::Test {
 protected:
  PlatformStoreTest() { Open(); }
  void Open() {
    player.Enter();
    store.Open();
    player.Wait(0.5);
  }
  void Restart() {
    player.Restart();
    Open();
  }
  // A period of a membership that began so many days ago.
  SubscriptionInformation Period(int days, int daysAgo, StoreAnswer isExpired = StoreAnswer::No) {
    SubscriptionInformation period;
    period.isExpired = isExpired;
    period.isAutoRenewing = StoreAnswer::Yes;
    period.isCancelled = StoreAnswer::No;
    period.periodSeconds = days * 86400;
    period.purchaseDate = DateTimeOffset::FromUtcTicks(player.game->clock.Ticks() - Days(daysAgo));
    return period;
  }
  static int64_t Days(int days) { return int64_t(days) * 86400 * IClock::ticksPerSecond; }
  void Pass(int days) {
    player.game->clock.SetTicks(player.game->clock.Ticks() + Days(days));
    player.Wait(0.5);
  }
  void Join(const char* product) {
    player.Get<StartPurchaseSubscriptionSignal>()->Dispatch(*player.Get<IInAppListingProvider>()->Find(product));
    store.Pay(product);
  }

  StandInPlatformStore store;
  Customer player{"platform", [this](Context& shared) { shared.Bind<IStore>().ToValue(store).CrossContext(); }};
};

TEST_F(PlatformStoreTest, ASlowPurchaseIsNotRepeated) {
  const int64_t before = player.Gems();
  player.AskFor(gemPack);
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
  store.Paid.Dispatch(*store.Find(gemPack), "T1");  // it repeats itself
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
  // The sheets have dropped it meanwhile.
  OfferDefinition& offer = *OfferHelper::FindPaymentOffer(*player.Get<IDefinitionManager>(), gemPack);
  offer.paymentIdentifier = "none";
  store.Pay(gemPack);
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
  ASSERT_TRUE(player.Tap("Content/Restore"));
  ASSERT_TRUE(player.Tap("Content/Restore"));
  EXPECT_EQ(store.restores, 1);
  store.Restored.Dispatch(false);
  ASSERT_TRUE(player.Tap("Content/Restore"));
  store.Restored.Dispatch(true);
  EXPECT_EQ(heard, "begun failed begun done ");
}

// ---- Memberships

TEST_F(PlatformStoreTest, AMembershipThatRenewsItselfGoesOn) {
  EXPECT_EQ(player.Benefits(), "guest x0 +0");
  store.memberships[weekly] = Period(7, 0);
  Join(weekly);
  EXPECT_EQ(player.Benefits(), "member x2 +1");
  ASSERT_TRUE(player.SeeSoon("PopupSubscriptionPurchasedMV"));
  player.Press(Key::Escape);
  player.Wait(0.5);

  store.memberships[weekly] = Period(7, -7);
  Pass(8);
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "renewed while the player was there";
  EXPECT_FALSE(player.See("PopupSubscriptionPurchasedMV"));

  player.Quit();
  player.Start();
  player.game->clock.SetTicks(player.game->clock.Ticks() + Days(20));
  store.memberships[weekly] = Period(7, 1);
  Open();
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "renewed while the game was closed";

  Pass(8);
  EXPECT_EQ(player.Benefits(), "guest x0 +0") << "not renewed any more";
}

TEST_F(PlatformStoreTest, AnOldMembershipSaysNothingAboutARunningOne) {
  store.memberships[weekly] = Period(7, 1);
  store.memberships[monthly] = Period(31, 40, StoreAnswer::Yes);
  Restart();
  EXPECT_EQ(player.Benefits(), "member x2 +1");
  Join(monthly);  // delivered after it was over
  EXPECT_EQ(player.Benefits(), "member x2 +1");
  store.memberships[weekly].isExpired = StoreAnswer::Yes;
  Restart();
  EXPECT_EQ(player.Benefits(), "guest x0 +0");
  Join(monthly);
  EXPECT_EQ(player.Benefits(), "guest x0 +0") << "nothing is left of what came too late";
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
  const auto setClock = [&](int64_t now, int days) {
    player.game->clock.SetTicks(now + int64_t(days) * 86400 * IClock::ticksPerSecond);
  };
  EXPECT_EQ(join(monthly), "member x2 +1");
  player.Press(Key::Escape);
  EXPECT_EQ(join(weekly), "member x2 +1") << "two memberships";
  const int64_t joined = player.game->clock.Ticks();
  setClock(joined, 8);
  player.Wait(1);
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "the weekly one is over, the monthly one runs";

  player.Restart();
  setClock(joined, 9);
  player.Enter();
  const IdleGainState& absence = player.Get<IProfileModel>()->Profile()->idleGainState;
  EXPECT_GT(absence.AccumulatedGains, 0);
  EXPECT_NEAR(double(absence.BoostedAccumulatedGains), double(absence.AccumulatedGains), 1) << "an absence is doubled";

  player.Kill();
  EXPECT_EQ(player.Benefits(), "member x2 +1") << "after a crash";
  player.Restart();
  setClock(joined, 40);
  player.Enter();
  EXPECT_EQ(player.Benefits(), "guest x0 +0") << "it ended while the game was closed";
}

TEST_F(PlatformStoreTest, TheMembershipsCanBeReadInEveryState) {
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
  store.memberships.clear();
  player.BeginAnew();  // the store does not answer
  read("Unavailable");
}

TEST(Memberships, HaveThePictureThatTheSheetsChoose) {
  for (const auto& [index, picture] : {std::pair{0, "Glyphs/Crown"}, {1, "Glyphs/Star"}, {7, "Glyphs/Crown"}}) {
    Player player("icon", [index = index](const auto& data) {
      SaveCustomer(data);
      Files(data).CreateFolder("RemoteConfiguration");
      Files(data).Write("RemoteConfiguration/Controls", fmt::format("SubscriptionButtonIcon\n,\n,\n,\n{}", index));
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

// An idle gain that led to the membership's menu is paid, doubled for a new member.
TEST_F(PlatformStoreTest, TheIdleIncomeOfANewMemberIsDoubled) {
  const auto choose = [&] {
    ASSERT_TRUE(player.SeeSoon("PopupIdleCashMV"));
    player.Wait(2);
    ASSERT_TRUE(player.Tap("PopupIdleCashMV/SpecialOffer"));
    player.Wait(0.5);
    ASSERT_TRUE(player.See("Content/Subscribe"));
  };
  player.game->Frame(7200);
  ASSERT_NO_FATAL_FAILURE(choose());
  player.Get<CloseAllUiScreensSignal>()->Dispatch();  // offered again, whatever closes the menu
  ASSERT_NO_FATAL_FAILURE(choose());
  ASSERT_TRUE(player.Tap("Content/Subscribe"));
  store.Pay(monthly);  // the store can't tell its period: there are no thanks
  ASSERT_TRUE(player.SeeSoon("PopupIdleCashMV"));
  EXPECT_FALSE(player.See("SubscriptionMenuMV"));
  player.Get<ISubscriptionsController>()->DeactivateSubscription(false);
  ASSERT_NO_FATAL_FAILURE(choose());
  ASSERT_TRUE(player.Tap("Content/Subscribe"));
  store.memberships[monthly] = Period(31, 0);
  const auto waiting = player.Get<IProfileModel>()->Profile()->idleGainState;
  store.Pay(monthly);
  ASSERT_TRUE(player.SeeSoon("PopupSubscriptionPurchasedMV"));
  EXPECT_FALSE(player.See("SubscriptionMenuMV"));
  player.Wait(0.5);
  const int64_t before = player.Money();
  player.Press(Key::Escape);
  EXPECT_GE(player.Money() - before, 2 * waiting.AccumulatedGains);
  player.Wait(0.5);
  EXPECT_FALSE(player.See("PopupIdleCashMV"));
}

}  // namespace
