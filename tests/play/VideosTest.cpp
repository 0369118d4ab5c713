#include <fmt/format.h>

#include "FullHub.h"
#include "Player.h"
#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IEconomyController.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ScreenSignals.h"

// What videos, and the tickets that replace them, are good for.

namespace {

class VideosPlayTest : public testing::Test {
 protected:
  VideosPlayTest() : player("videos", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1); }) {
    EXPECT_TRUE(player.Arrive());
    player.Wait(1);
  }
  void GiveTickets(int count) {
    player.Get<BookItemSignal>()->Dispatch(player.Get<IDefinitionManager>()->GetDefinition("Resource.SkipAds"), count,
                                           {});
  }
  int64_t Price() { return player.Get<IEconomyController>()->GetFinalPrice(1'000'000); }

  Player player;
};

TEST_F(VideosPlayTest, ATicketReplacesTheVideoForADiscount) {
  GiveTickets(2);
  const int64_t price = Price();
  ASSERT_TRUE(player.Tap("DiscountForAds/Button"));
  player.Wait(0.5);
  player.Photograph("PopupDiscountForAdMV");
  ASSERT_TRUE(player.Tap("PopupDiscountForAdMV/Card/Window/Content/Answers/Watch"));
  player.Wait(0.3);
  player.Photograph("PopupSkipAdSpentMV");
  EXPECT_TRUE(player.See("PopupSkipAdSpentMV"));
  EXPECT_EQ(player.Get<ISkipAdsProxy>()->GetSkipAdsStockAmount(), 1);
  EXPECT_LT(Price(), price);
  player.Press(Key::Escape);
  player.Wait(2.2);
  EXPECT_FALSE(player.See("PopupSkipAdSpentMV"));
  player.Photograph("HudWithDiscount");
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.Get<ISkipAdsProxy>()->GetSkipAdsStockAmount(), 1);
}

}  // namespace
