#include <fmt/format.h>

#include "Player.h"
#include "architecture/items/IItemManager.h"
#include "architecture/items/OfferHelper.h"
#include "economy/IBoosterProxy.h"
#include "profile/IProfileModel.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/InAppSignals.h"
#include "shop/subscriptions/SubscriptionSignals.h"

// Real money for gems: they arrive once, whatever happens in between.

namespace {

constexpr const char* gemPack = "tollbrook.currency.hc01";

class PurchasesPlayTest : public testing::Test {
 protected:
  int64_t Gems() {
    const auto resources = player.Get<IResourceProxy>();
    return resources->GetStockAmount(resources->HardCurrency());
  }
  void AskFor(const char* product) {
    OfferDefinition* pack = OfferHelper::FindPaymentOffer(*player.Get<IDefinitionManager>(), product);
    player.Get<ShopExecutePaymentOfferSignal>()->Dispatch(*pack);
  }
  bool SeeDialog() {
    return player.WaitUntil([this] { return player.See("StoreDialogMV/Card") != nullptr; }, 2);
  }
  // As when the machine loses its power.
  void Kill() {
    player.game.reset();
    player.Start();
    ASSERT_TRUE(player.Arrive());
    player.Wait(1);
  }
  size_t Recorded() { return player.Get<IProfileModel>()->Profile()->consumedProductStates.size(); }

  Player player{"purchases"};
};

}  // namespace

TEST_F(PurchasesPlayTest, GemsArriveOnceInWhateverFrameTheGameEnds) {
  ASSERT_TRUE(player.Arrive());
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  const int64_t before = Gems();
  int64_t pack = 0;
  for (int frames = 0; frames < 12; ++frames) {
    const int64_t owned = Gems();
    AskFor(gemPack);
    ASSERT_TRUE(SeeDialog());
    player.Wait(0.5);
    ASSERT_TRUE(player.Tap("Answers/Buy"));
    for (int i = 0; i < frames; ++i) player.Frame();
    Kill();
    const int64_t arrived = Gems() - owned;
    EXPECT_TRUE(pack == 0 || arrived == pack) << arrived << " gems after " << frames << " frames";
    pack = std::max(pack, arrived);
    Kill();
    EXPECT_EQ(Gems(), owned + arrived) << "again, after " << frames << " frames";
  }
  EXPECT_GT(pack, 0);
  EXPECT_EQ((Gems() - before) % pack, 0);
}

TEST_F(PurchasesPlayTest, ACancelledPurchaseCostsNothingAndAnUnansweredOneIsNotRepeated) {
  ASSERT_TRUE(player.Arrive());
  const int64_t before = Gems();
  AskFor(gemPack);
  AskFor(gemPack);
  ASSERT_TRUE(SeeDialog());
  player.Wait(0.5);
  player.Photograph("StoreDialog");
  ASSERT_TRUE(player.Tap("Answers/Cancel"));
  player.Wait(1);
  EXPECT_FALSE(player.See("StoreDialogMV/Card"));
  EXPECT_EQ(Gems(), before);
  EXPECT_EQ(Recorded(), 0u);

  AskFor(gemPack);
  ASSERT_TRUE(SeeDialog());
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("Answers/Buy"));
  player.Wait(1);
  EXPECT_GT(Gems(), before);
  EXPECT_EQ(Recorded(), 1u);
  EXPECT_EQ(player.Get<IProfileModel>()->Profile()->consumedProductStates.front().PriceInUsd,
            Decimal::FromDouble(0.99));
}

// ---- Memberships

class MembershipPlayTest : public PurchasesPlayTest {
 protected:
  void Join(SubscriptionOption option) {
    player.Get<StartPurchaseSubscriptionSignal>()->Dispatch(
        player.Get<IInAppListingProvider>()->GetSubscription(option));
    ASSERT_TRUE(SeeDialog());
    player.Wait(0.5);
    ASSERT_TRUE(player.Tap("Answers/Buy"));
    player.Wait(1);
  }
  // Membership, what it multiplies income by, and the extensions of the paid absence.
  std::string Benefits() {
    const auto subscriptions = player.Get<ISubscriptionsController>();
    const auto& soft = player.Get<IResourceProxy>()->SoftCurrency();
    const auto items = player.Get<IItemManager>();
    return fmt::format("{} x{} +{}", subscriptions->HasActiveSubscription() ? "member" : "guest",
                       player.Get<IBoosterProxy>()->GetTotalBoostFactor(soft),
                       items->GetItems(items->Definitions().GetDefinition("Subscription.VIP.IdleExtend")).Size());
  }
  void SetClock(int64_t now, int days) { player.game->clock.SetTicks(now + days * 86400 * IClock::ticksPerSecond); }
};

TEST_F(MembershipPlayTest, GivesItsBenefitsOnceForAsLongAsItRuns) {
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  EXPECT_EQ(Benefits(), "guest x0 +0");
  Join(SubscriptionOption::Weekly);
  EXPECT_EQ(Benefits(), "member x2 +1");
  Join(SubscriptionOption::Monthly);
  EXPECT_EQ(Benefits(), "member x2 +1") << "two memberships";
  Kill();
  EXPECT_EQ(Benefits(), "member x2 +1") << "after a crash";
  const int64_t joined = player.game->clock.Ticks();
  SetClock(joined, 8);
  player.Wait(1);
  EXPECT_EQ(Benefits(), "member x2 +1") << "the weekly one is over, the monthly one runs";

  player.Restart();
  SetClock(joined, 40);
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  EXPECT_EQ(Benefits(), "guest x0 +0") << "it ended while the game was closed";
}
