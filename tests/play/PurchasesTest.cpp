#include "Player.h"
#include "architecture/items/IDefinitionManager.h"
#include "architecture/items/OfferHelper.h"
#include "profile/IProfileModel.h"
#include "runtime/InAppSignals.h"
#include "services/IStore.h"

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
