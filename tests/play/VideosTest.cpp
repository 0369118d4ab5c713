/*
 * Tries out what the player gets for a video: a discount on prices and a gift on the HUD. Tickets
 * stand in for the video and are used up one at a time. The fixture arrives at a full hub, and its
 * helpers book tickets and measure the discount by its effect on a price. Many waits are chosen
 * around the lifetime of a popup, a gift or a discount, so changing one can change what a test
 * proves.
 */
#include <fmt/format.h>

#include "FullHub.h"
#include "Player.h"
#include "architecture/items/IDefinitionManager.h"
#include "base/Log.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IChargeModificationProxy.h"
#include "economy/IEconomyController.h"
#include "engine/Controls.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ScreenSignals.h"

// Videos, and the tickets that replace them.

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
  // Asks for the final price of a fixed amount, so two calls differ only by the modifications in
  // force. The amount is large enough for rounding not to hide a discount.
  int64_t Price() { return player.Get<IEconomyController>()->GetFinalPrice(1'000'000); }

  Player player;
};

TEST_F(VideosPlayTest, ATicketReplacesTheVideoForADiscount) {
  GiveTickets(3);
  const int64_t price = Price();
  ASSERT_TRUE(player.Tap("DiscountForAds/Button"));
  player.Wait(0.5);
  player.Photograph("PopupDiscountForAdMV");
  const SceneObject* watch = player.See("PopupDiscountForAdMV/Card/Window/Content/Answers/Watch");
  ASSERT_TRUE(watch);
  // The place is kept because it is tapped again later, when the button is covered and when it is
  // free once more.
  const Vector2 place = Player::PlaceOf(*watch);
  for (int tap = 0; tap < 2; ++tap) player.TapAt(place);  // the second tap must do nothing
  player.Wait(0.3);
  player.Photograph("PopupSkipAdSpentMV");
  EXPECT_TRUE(player.See("PopupSkipAdSpentMV"));
  // Of three tickets one is gone, so the second tap didn't spend another.
  EXPECT_EQ(player.Get<ISkipAdsProxy>()->GetSkipAdsStockAmount(), 2);
  EXPECT_LT(Price(), price);
  const auto discounts = player.Get<IChargeModificationProxy>();
  const auto left = [&] {
    // The result is in clock ticks, hence the factor ticksPerSecond in the tolerance below.
    return double(discounts->GetDurationLeft(*discounts->FindDiscountForAds(BoosterMenuPage::Global)));
  };
  const double once = left();
  player.Wait(2.2);
  EXPECT_FALSE(player.See("PopupSkipAdSpentMV"));
  ASSERT_TRUE(player.See("PopupDiscountForAdMV")) << "the player can't prolong the discount";
  player.TapAt(place);
  // The second ticket adds its time to what is left. If one lasts 60 s and about 2 s have passed,
  // some 118 s remain, which lies within 5 s of 120.
  EXPECT_NEAR(left(), 2 * once, 5. * IClock::ticksPerSecond);
  player.Wait(0.3);
  player.Photograph("PopupDiscountForAdTwice");
  // Escape comes shortly after the second ticket, and the discount window must not return once the
  // notice about the ticket has run out.
  player.Press(Key::Escape);
  player.Wait(2.2);
  EXPECT_FALSE(player.See("PopupDiscountForAdMV"));
  player.Photograph("HudWithDiscount");
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.Get<ISkipAdsProxy>()->GetSkipAdsStockAmount(), 1);
}

// Tickets cost real money: a failure of the machine must not waste one.
TEST_F(VideosPlayTest, ATicketIsNotSpentForNothingWhenTheMachineFails) {
  GiveTickets(1);
  const int64_t price = Price();
  // The proxy is fetched on each call, since the game it belongs to is replaced below.
  const auto tickets = [this] { return player.Get<ISkipAdsProxy>()->GetSkipAdsStockAmount(); };
  ASSERT_TRUE(player.Tap("DiscountForAds/Button"));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("PopupDiscountForAdMV/Card/Window/Content/Answers/Watch"));
  ASSERT_TRUE(player.WaitUntil([&] { return tickets() == 0; }, 1));
  // The game is destroyed right after the ticket left the stock, without Quit. The new game must
  // know both the spent ticket and its discount, so the two have to reach the save together.
  player.game.reset();
  player.Start();
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(tickets(), 0);
  EXPECT_LT(Price(), price);
}

TEST_F(VideosPlayTest, TheDiscountIsToldInRoundNumbers) {
  auto* discount = player.Get<IChargeModificationProxy>()->FindDiscountForAds(BoosterMenuPage::Global);
  // The value is the share that is still paid: 1 - 0.57 leaves 43% off. Neither number is exact in
  // binary, so an unrounded text would show it. The 90 s below are told as 1.5m.
  discount->modificationValue = 0.57;
  discount->GetEntityComponent<TimerComponentDefinition>()->duration = 90;
  ASSERT_TRUE(player.Tap("DiscountForAds/Button"));
  player.Wait(0.5);
  EXPECT_EQ(player.See("PopupDiscountForAdMV/Card/Window/Content/Message")->Find<Text>()->text,
            "Everything you buy with your earnings here is 43% cheaper for 1.5m.");
}

TEST_F(VideosPlayTest, AGiftComesGoesAndIsGivenForAVideo) {
  const std::string button = "HudMV/Offers/WatchAds/Button", menu = "WatchAdsMenuMV";
  const auto isThere = [&] { return player.See(button) != nullptr; };
  const int errors = LoggedErrorCount();
  // No gift may show during the first 290 s, and one must appear within the 15 s after that.
  player.Wait(290);
  EXPECT_FALSE(isThere());
  ASSERT_TRUE(player.WaitUntil(isThere, 15));
  player.Wait(10);
  player.Photograph("HudGift");
  ASSERT_TRUE(player.Tap("Settings/Button"));
  // With the 10 s before it, the gift has been there for more than 31 s. It must expire although a
  // window is open.
  player.Wait(21);
  player.Press(Key::Escape);
  player.Wait(0.5);
  EXPECT_FALSE(isThere()) << "the gift waited for the window";

  // The next gift may take a whole interval again, hence the long limit.
  ASSERT_TRUE(player.WaitUntil(isThere, 310));
  ASSERT_TRUE(player.Tap(button));
  player.Wait(0.6);
  const auto resources = player.Get<IResourceProxy>();
  // Noted after the menu is open and before the video, so the gain can only come from the gift.
  const int64_t gems = resources->GetStockAmount(resources->HardCurrency());
  ASSERT_TRUE(player.Tap(menu + "/Card/Window/Content/Watch"));
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("PopupDailyRewardsCollectedMV") != nullptr; }, 20));
  EXPECT_FALSE(player.See(menu));
  EXPECT_FALSE(isThere());
  EXPECT_GT(resources->GetStockAmount(resources->HardCurrency()), gems);
  EXPECT_EQ(LoggedErrorCount(), errors);
}

}  // namespace
