/*
 * Uses the shop as a player does: opens it at a section, scrolls, taps offers and confirms the
 * dialogs that follow, then checks both the screens and the profile. The ShopPlayTest fixture
 * starts from a full hub with a working research lab, while the newcomer and the late store need
 * saves of their own and build their own Player. Which bundles are for sale depends on the marks
 * in the profile's metricStates, so tests erase marks to put bundles back on sale. Screens take
 * time to open, which is why waits stand between a tap and the next look.
 */
#include <set>

#include "Buildings.h"
#include "Contracts.h"
#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyController.h"
#include "economy/IOneTimeOfferProxy.h"
#include "economy/research/IResearchModel.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "gui/hud/HudSignals.h"
#include "profile/IProfileModel.h"
#include "runtime/ScreenSignals.h"
#include "standins/SleepingServices.h"

// The shop, used by a player.

namespace {

// GoogleTest builds a new fixture for each test, so no purchase carries over from one test to the
// next.
class ShopPlayTest : public testing::Test {
 protected:
  ShopPlayTest()
      : player("shop", [](const auto& data) {
          PlayerProfile profile = FullHub(SystemClock().Ticks(), 1);
          SaveBuilding<ResearchLabPersistentState>(profile, 1, BuildingState::Active, 1);
          SaveProfile(data, profile);
        }) {
    // A constructor can't use ASSERT_TRUE, which returns from the function on failure. The test
    // body therefore runs even if the arrival fails.
    EXPECT_TRUE(player.Arrive());
    player.Wait(2);
  }
  void Open(ShopSection section) {
    player.Get<OpenShopSignal>()->Dispatch(section);
    player.Wait(0.6);
  }
  // Waits up to 2 seconds for the object, then 0.6 more before the tap. Returns false if the
  // object never shows up or the tap fails.
  bool TapWhenThere(const std::string& path) {
    if (!player.WaitUntil([&] { return player.See(path) != nullptr; }, 2)) return false;
    player.Wait(0.6);
    return player.Tap(path);
  }
  Player player;
};

TEST_F(ShopPlayTest, SellsAtEachOfItsParts) {
  player.Photograph("ShopHud");
  // Gives the upper edge of an object in the shop's content. The object must exist, as the result
  // of See is dereferenced.
  const auto top = [&](const std::string& path) {
    return LayoutRect::Find(*player.See("Card/Window/Content/" + path))->ScreenArea().Top();
  };
  const std::pair<ShopSection, const char*> parts[] = {{ShopSection::SuperCash, "Gems"},
                                                       {ShopSection::Booster, "Boosters"},
                                                       {ShopSection::Subscription, "Membership"},
                                                       {ShopSection::Research, "Research"},
                                                       {ShopSection::StarterPack, "Gems"}};  // all bundles are bought
  for (const auto& [section, part] : parts) {
    Open(section);
    // Opening at a section must scroll its part to the upper edge of the list, give or take 1. The
    // section's name is added to tell which round failed.
    EXPECT_NEAR(top("List/Parts/" + std::string(part)), top("List"), 1) << ToName(section);
    player.Photograph("Shop" + std::string(ToName(section)));
  }
  // Comes before the second loop, which opens the shop at the challenge's section as well.
  HaveChallenge(player);
  for (const auto section : {ShopSection::Research, ShopSection::ContractChallenge}) {
    Open(section);
    ExpectReadable(player, "ShopScreenMV", "Shop" + std::string(ToName(section)));
  }
  player.Get<OpenSubscriptionMenuSignal>()->Dispatch(SubscriptionMenuSender::HUD);
  player.Wait(0.6);
  player.Photograph("SubscriptionMenu");
}

TEST_F(ShopPlayTest, SellsABundleOnceAndThanksForIt) {
  const std::string product = "tollbrook.special.bundle01";
  // The full hub counts as having bought all bundles. Without its mark this one is for sale again.
  std::erase_if(player.Get<IProfileModel>()->Profile()->metricStates,
                [&](const MetricState& mark) { return mark.Name == product; });
  const int64_t gems = player.Gems();
  Open(ShopSection::StarterPack);
  const std::string tile = "ShopScreenMV/Card/Window/Content/List/Parts/SpecialOffers/First/Bundle01";
  // Each drag moves the list by up to 460, from 520 to 60, and it takes two to bring the bundles
  // into view.
  player.Drag({640, 520}, {640, 60});
  player.Drag({640, 520}, {640, 60});
  player.Wait(0.5);
  ExpectReadable(player, "ShopScreenMV", "ShopBundles");
  ASSERT_TRUE(player.Tap(tile + "/Price"));
  ASSERT_TRUE(TapWhenThere("PopupSpecialBundle01MV/Bundle/Card/Window/Content/Buy"));
  ASSERT_TRUE(TapWhenThere("StoreDialogMV/Card/Window/Content/Answers/Buy"));
  const std::string thanks = "PopupStarterPackPurchasedMV";
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(thanks) != nullptr; }, 2));
  EXPECT_FALSE(player.See("PopupSpecialBundle01MV"));
  player.Wait(0.6);
  ExpectReadable(player, thanks);
  ASSERT_TRUE(player.Tap(thanks + "/Card/Window/Content/Ok"));
  // The test doesn't fix how many gems the bundle holds. It keeps the difference and expects the
  // same balance after the restart.
  const int64_t bought = player.Gems() - gems;
  EXPECT_GT(bought, 0);

  // The old game must be gone before Start makes a new one. Pointers taken from it are invalid
  // from here on, so everything is fetched again.
  player.game.reset();
  player.Start();
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  EXPECT_EQ(player.Gems(), gems + bought);
  Open(ShopSection::StarterPack);
  // Tries both ways to the offer, the tile and the signal. The result of the tap is ignored,
  // because all that counts is that the popup stays closed.
  player.Tap(tile);
  player.Get<OpenOneTimeOfferSignal>()->Dispatch(product);
  player.Wait(1);
  EXPECT_FALSE(player.See("PopupSpecialBundle01MV"));
}

TEST(Shop, TellsANewcomerWhatItsGreyOffersWaitFor) {
  Player player("newcomer", [](const auto& data) {
    PlayerProfile profile = FullHub(SystemClock().Ticks(), 1, 3, 1);
    ForgoAdverts(profile);
    // Forgets every bundle except the sixth, which is the one that shows as already owned in the
    // texts below.
    std::erase_if(profile.metricStates, [](const MetricState& mark) {
      return mark.Name.starts_with("tollbrook.special") && mark.Name != "tollbrook.special.bundle06";
    });
    SaveProfile(data, profile, false);
  });
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  player.LeaveGreetings();
  player.Get<OpenShopSignal>()->Dispatch(ShopSection::StarterPack);
  player.Wait(0.6);
  // Joins the texts of the objects with the given names, each followed by "; ". The expected
  // strings depend on the order in which FindAll returns them.
  const auto textsOf = [&](const char* part, std::set<std::string> names) {
    std::string texts;
    for (const Text* text : player.See(part)->FindAll<Text>(false))
      if (names.contains(text->Object().name)) texts += text->text + "; ";
    return texts;
  };
  EXPECT_EQ(textsOf("Parts/SpecialOffers", {"Lanes", "Obstacle"}),
            "From 10 truck lanes on; From 15 truck lanes on; Not for sale right now; From 20 truck lanes on; "
            "Already yours; ");
  EXPECT_EQ(textsOf("Gems/Tiles", {"Bonus"}), "+24%; +49%; +55%; +61%; +73%; ") << "larger packs must name their bonus";
  for (int i = 0; i < 2; ++i) player.Drag({640, 520}, {640, 60});
  player.Wait(0.5);
  ExpectReadable(player, "ShopScreenMV", "ShopOfNewcomer");
}

TEST_F(ShopPlayTest, AFlashDealEndsWhereverItIsShown) {
  const std::string product = "tollbrook.special.bundle04";
  std::erase_if(player.Get<IProfileModel>()->Profile()->metricStates,
                [&](const MetricState& mark) { return mark.Name == product; });
  // The definition is changed in place, so the deal lasts 8 seconds and needs no more than a
  // finished tutorial. This has to happen before the wait that starts its time.
  auto* deal = player.Get<IDefinitionManager>()->GetDefinition<SpecialOfferDefinition>(product);
  ASSERT_TRUE(deal);
  deal->requirementType = RequirementType::AfterTutorial;
  deal->availabilityDuration = 8 * IClock::ticksPerSecond;
  player.Wait(1);  // until the icon has appeared, and the time runs
  Open(ShopSection::StarterPack);
  for (int i = 0; i < 2; ++i) player.Drag({640, 520}, {640, 60});
  player.Wait(0.5);
  ExpectReadable(player, "ShopScreenMV", "ShopWithFlashDeal");
  player.Get<OpenOneTimeOfferSignal>()->Dispatch(product);
  player.Wait(1);
  player.Photograph("FlashDeal");
  // Both buttons are held across the wait below. The deal has to switch them off where they are,
  // with the shop and the popup still open.
  const auto* tile = player.See("SpecialOffers/Second/Bundle04")->Get<Button>();
  const auto* buy = player.See("PopupSpecialBundle04MV/Bundle/Card/Window/Content/Buy")->Get<Button>();
  const auto* boosters = player.See("PopupSpecialBundle04MV/Bundle/Card/Window/Content/Top/Rewards/Main/Line/Label");
  EXPECT_EQ(boosters->Get<Text>()->text, "3 × Super building booster");
  // The waits since the change add up to 3.1 seconds, plus the time of the drags, so the 8 seconds
  // aren't over yet. The 8 seconds that follow are enough to end the deal. Longer waits above
  // would eat into that margin.
  EXPECT_TRUE(tile->enabled && buy->enabled);
  player.Wait(8);
  player.Photograph("FlashDealOver");
  EXPECT_FALSE(tile->enabled || buy->enabled);
}

// While the store doesn't answer, no button can be pressed that needs it.
TEST(LateStore, SellsAsSoonAsItAnswers) {
  // Declared before the player, and therefore destroyed after it, because the player's game is
  // bound to these services.
  SleepingServices services;
  Player player(
      "late-store",
      [](const auto& data) {
        PlayerProfile profile = FullHub(SystemClock().Ticks(), 1);
        SaveProfile(data, profile, false);
      },
      [&](Context& shared) { services.BindTo(shared); });
  ASSERT_TRUE(player.Arrive());
  player.Wait(1);
  player.LeaveGreetings();
  player.Get<OpenShopSignal>()->Dispatch(ShopSection::StarterPack);
  player.Wait(0.6);
  // Lists the names of the enabled buttons in the shop, each followed by a space. Equal names
  // repeat, so the string also tells how many there are.
  const auto pressable = [&] {
    std::string names;
    for (const Button* button : player.See("ShopScreenMV")->FindAll<Button>(false))
      if (button->enabled) names += button->Object().name + " ";
    return names;
  };
  player.Photograph("ShopWithoutStore");
  EXPECT_EQ(pressable(), "Buy Buy Buy Close ") << "only what costs gems can be bought without the store";
  // The shop stays open while the store wakes up, so its buttons must come alive without being
  // opened again. The list grows from 4 names to 14.
  services.WakeUp();
  player.Wait(0.5);
  player.Photograph("ShopWithStore");
  EXPECT_EQ(pressable(),
            "Bundle01 Bundle02 Open ShopTile ShopTile ShopTile ShopTile ShopTile ShopTile Buy Buy Buy Buy Close ");
}

TEST_F(ShopPlayTest, GemsPayForBreakthroughsAndForPointsInTheChallenge) {
  HaveChallenge(player);
  // The sum at the end, 1000 - 50 - 50 = 900, holds because the saved hub starts without gems.
  player.Get<IEconomyController>()->AddMoney(1000, player.Get<IResourceProxy>()->HardCurrency());
  const std::string parts = "ShopScreenMV/Card/Window/Content/List/Parts/";
  const auto research = player.Get<IResearchModel>();
  // Taken before the purchase, so that the check can ask for exactly 5 more, in the model and in
  // the balance that the shop displays.
  const int64_t known = research->AvailableBreakthrough();
  Open(ShopSection::Research);
  ASSERT_TRUE(player.Tap(parts + "Research/Tiles/ShopGemTile/Lines/Buy"));
  ASSERT_TRUE(TapWhenThere("Answers/Accept"));
  ASSERT_TRUE(TapWhenThere("PopupShopBreakthroughPurchasedMV/Card/Window/Content/Ok"));
  EXPECT_EQ(research->AvailableBreakthrough(), known + 5);
  EXPECT_EQ(player.See("ShopScreenMV/Card/Window/Content/Balances/Research")->Find<Text>()->text,
            std::to_string(known + 5));

  Open(ShopSection::ContractChallenge);
  ASSERT_TRUE(player.Tap(parts + "Challenge/Row/Line/Buy"));
  ASSERT_TRUE(TapWhenThere("Answers/Accept"));
  ASSERT_TRUE(TapWhenThere("PopupShopContractChallengeBoosterPurchasedMV/Card/Window/Content/Ok"));
  EXPECT_TRUE(player.Get<IContractChallengeProxy>()->IsBoosted());
  // Buying the booster closes the shop, so it has to be opened again to see that the offer is
  // gone.
  EXPECT_FALSE(player.See("ShopScreenMV"));
  Open(ShopSection::ContractChallenge);
  EXPECT_FALSE(player.See(parts + "Challenge")) << "the challenge's booster is still for sale after the purchase";
  EXPECT_EQ(player.Gems(), 1000 - 50 - 50);
}

}  // namespace
