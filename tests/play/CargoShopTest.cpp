/*
 * Opens the cargo shop of a sales office and checks its rows before and after two purchases.
 * SaveOldHub writes the starting point, three yards and an office of level 1, all at location 0.
 * The single test first buys a level of cargo in the open row, then upgrades the office from the
 * next row and expects that row to open.
 */
#include "Buildings.h"
#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "playfield/cargo/ICargoManager.h"
#include "segments/buildings/BuildingSignals.h"
#include "segments/buildings/SalesOfficeSegment.h"
#include "segments/buildings/screens/CargoShopMV.h"

namespace {

// Saves a hub from before there was a world map: three yards, and a sales office of the first level.
void SaveOldHub(const std::filesystem::path& data) {
  // A fortune, so that no price in the shop can stop the test.
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1'000'000'000'000}, Language::English, 1,
                                               CargoType::Green, "office", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  // Removes the default segments, so that the shop has exactly one row for each yard added below.
  profile.playfieldSegmentStates.clear();
  for (int yard = 0; yard < 3; ++yard) {
    auto area = FullTruckArea(5);
    area->LocationIndex = 0;
    // Income would blur the comparison of the money before and after a purchase.
    static_cast<TruckLoadingAreaPersistentState&>(*area).craneState.disabledByUser = true;  // no income
    profile.playfieldSegmentStates.push_back(std::move(area));
  }
  SaveBuilding<SalesOfficeSegmentPersistentState>(profile, 0, BuildingState::Active, 1);
  SaveProfile(data, profile);
}

TEST(CargoShop, SellsBetterGoodsAndGrowsWithTheOffice) {
  Player player("office", SaveOldHub);
  ASSERT_TRUE(player.Arrive());
  player.Wait(2);
  auto& office = TheBuilding<SalesOfficeSegment>(player, 0);
  player.Get<OpenCargoShopSignal>()->Dispatch(office);
  player.Wait(1);
  ASSERT_TRUE(player.See("CargoShopMV"));
  // These pointers are used until the end of the test, so the rows must be updated in place and
  // not created anew.
  const auto rows = player.All<CargoShopElementMV>();
  ASSERT_EQ(rows.size(), 3u);
  const auto expectStates = [&](std::vector<bool> closed, std::vector<bool> upgrade) {
    for (size_t i = 0; i < rows.size(); ++i) {
      EXPECT_EQ(rows[i]->IsClosed, closed[i]) << i;
      EXPECT_EQ(rows[i]->IsUpgradeShown, upgrade[i]) << i;
    }
  };
  // Office level 1 opens row 0. Row 1 is closed but offers the upgrade that would open it, and row
  // 2 is closed without an offer, as it is two levels away.
  expectStates({false, true, true}, {false, true, false});
  ExpectReadable(player, "CargoShopMV");

  // A level of cargo costs the price on its button.
  CargoUpgradeMV& goods = *rows[0]->Object().FindAll<CargoUpgradeMV>().front();
  // Copied as plain strings, because the entry itself changes with the purchase.
  const std::string level = goods.level, bonus = goods.deliveryBonus;
  const int64_t before = player.Money();
  ASSERT_TRUE(
      player.Tap("CargoShopMV/Card/Window/Content/Areas/Rows/CargoShopSegmentMV/Goods/Entries/CargoUpgradeMV/"
                 "Lines/Buy"));
  player.Wait(0.2);
  EXPECT_LT(player.Money(), before);
  EXPECT_NE(goods.level.Get(), level);
  EXPECT_NE(goods.deliveryBonus.Get(), bonus);

  // The office's next level opens the next row.
  SceneObject* upgrade = player.See("Closed/Lines/Upgrade", rows[1]->Object());
  ASSERT_TRUE(upgrade);
  player.TapAt(Player::PlaceOf(*player.See("Buy", *upgrade)));
  ASSERT_EQ(office.GetBuildingState(), BuildingState::UpgradeInProgress);
  player.Wait(0.5);
  ExpectReadable(player, "CargoShopMV", "CargoShopUpgrade");
  // Long frames get through up to an hour of game time in at most about 7200 steps.
  player.step = 0.5;
  ASSERT_TRUE(player.WaitUntil([&] { return office.BuildingLevel() == 2; }, 3600));
  player.Wait(1);
  // With level 2 the second row is open, and the offer to upgrade has moved on to the third.
  expectStates({false, false, true}, {false, false, true});
}

}  // namespace
