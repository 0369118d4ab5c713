#include "FullHub.h"
#include "Player.h"
#include "gui/hud/HudSignals.h"
#include "runtime/ScreenSignals.h"

// The shop, as a player walks through it.

namespace {

class ShopPlayTest : public testing::Test {
 protected:
  ShopPlayTest() : player("shop", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1); }) {
    EXPECT_TRUE(player.Arrive());
    player.Wait(2);
  }
  Player player;
};

TEST_F(ShopPlayTest, SellsAtEachOfItsParts) {
  player.Photograph("ShopHud");
  for (const auto section : {ShopSection::SuperCash, ShopSection::Booster, ShopSection::Subscription,
                             ShopSection::StarterPack, ShopSection::Research}) {
    player.Get<OpenShopSignal>()->Dispatch(section);
    player.Wait(0.6);
    EXPECT_TRUE(player.See("ShopScreenMV/Card"));
    player.Photograph("Shop" + std::string(ToName(section)));
  }
  player.Get<OpenSubscriptionMenuSignal>()->Dispatch(SubscriptionMenuSender::HUD);
  player.Wait(0.6);
  player.Photograph("SubscriptionMenu");
}

}  // namespace
