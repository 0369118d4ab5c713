#pragma once
#include <fmt/format.h>

#include <atomic>
#include <cerrno>

#include "FullHub.h"
#include "Player.h"
#include "architecture/items/IItemManager.h"
#include "architecture/items/OfferHelper.h"
#include "economy/IBoosterProxy.h"
#include "engine/Json.h"
#include "profile/IProfileModel.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/InAppSignals.h"
#include "shop/subscriptions/SubscriptionSignals.h"
#include "standins/PlatformStore.h"

// Players who pay with real money, in the game's own store and in a stand-in for a platform's store.

constexpr const char* gemPack = "tollbrook.currency.hc01";
constexpr const char* bundle = "tollbrook.special.bundle01";
constexpr const char* weekly = "subscription_investor_0.99";
constexpr const char* monthly = "tollbrook.subscription.investor02";

// Saves a player after the tutorial, who has all bundles but one. That bundle is not advertised today.
inline void SaveCustomer(const std::filesystem::path& data) {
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

// The parts of the local store's file that tests read.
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
  ~Customer() { game.reset(); }  // its last writes still call `intercept`, which uses the members below
  void Enter() {
    ASSERT_TRUE(Arrive());
    Wait(1);
  }
  void BeginAnew() {
    Player::BeginAnew();
    WatchDisk();
    Enter();
  }
  // Ends the game as a power failure does, without another write to the disk, and starts it again.
  void Kill() {
    refusal = EIO;
    game.reset();
    Start();
    WatchDisk();
    Enter();
  }
  // Lets all access to the disk fail after so many steps, as without power.
  void LoseDiskAfter(int steps) { stepsLeft = steps; }
  bool HasLostDisk() const { return stepsLeft < 0; }
  // Lets access to files fail with an error number, if `what` is a part of their path.
  void RefuseToWrite(int error, std::string what = "") {
    refusal = 0;  // no other thread reads `refused` while it changes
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

  // Returns the membership, its factor for income, and the number of extensions of the paid absence.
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

// A customer at a platform's store that answers when the test says so.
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
  // Returns a membership's period of `days` that began `daysAgo`.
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
