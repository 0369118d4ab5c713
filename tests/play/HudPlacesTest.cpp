#include <fmt/format.h>

#include "Contracts.h"
#include "FullHub.h"
#include "Player.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "engine/Clock.h"
#include "engine/Controls.h"
#include "engine/Sprite.h"
#include "gui/FloatingMessages.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/camera/ICameraController.h"
#include "profile/IProfileModel.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/CraneView.h"
#include "segments/train/TrainSlotView.h"
#include "segments/trucks/TruckLoadingSlotView.h"
#include "shop/videos/WatchAds.h"

namespace {

// Returns the areas that the player drags from, drops on and taps: belts with their cargo, the engines of trucks and
// trains, the feet of cranes.
std::vector<Rectangle> PlacesToTouch(Player& player) {
  std::vector<Rectangle> places;
  const auto add = [&](const Component& view, Vector2 least, Vector2 most) {
    const Vector2 one = player.At(view.Object().ToWorld(least)), other = player.At(view.Object().ToWorld(most));
    places.push_back({std::min(one.x, other.x), one.y, std::abs(other.x - one.x), other.y - one.y});
  };
  for (const auto* belt : player.All<ConveyorView>())
    if (belt->Object().Parent()->name.starts_with("Segment: ")) add(*belt, {-2.5f, -1.9f}, {2.5f, 0.5f});
  for (const auto* slot : player.All<TruckLoadingSlotView>()) add(*slot, {-0.4f, -0.7f}, {0.4f, 0.5f});
  for (const auto* lane : player.All<TrainSlotView>()) add(*lane, {-0.4f, 0.2f}, {0.4f, 1.8f});
  for (const auto* crane : player.All<::CraneView>())
    if (crane->Object().Parent()->name == "Cranes Root")
      add(*crane, {0.2f, -2.9f}, {0.8f, -2});
    else
      add(*crane, {0.75f, -0.4f}, {1.4f, 0.4f});
  return places;
}

// Returns the areas of prices and locks that float over the playfield or stand on it.
std::vector<Rectangle> PricesAndLocks(Player& player) {
  std::vector<Rectangle> places;
  for (const char* overlay : {"LanePurchaseButtonOverlayMV", "TrainLanePurchaseButtonOverlayMV",
                              "OverlayTruckSegmentLockMV", "OverlayTrainSegmentLockMV", "OverlaySeaportSegmentLockMV",
                              "OverlayAirportSegmentLockMV", "OverlayComingSoonSegmentMV", "BuildingOverlayManagerMV"})
    for (const auto& sign : player.See(overlay)->Children())
      if (const LayoutRect* rect = LayoutRect::Find(*sign); sign->IsActive() && rect->alpha > 0)
        places.push_back(rect->ScreenArea());
  for (const auto* sprite : player.All<Sprite>())
    for (const char* picture : {"LanePadlock", "LockedSign", "PriceTag"})
      if (sprite->visible && sprite->Picture().ends_with(picture)) {
        const Rectangle bounds = sprite->Bounds();
        const Vector2 least = player.At({bounds.x, bounds.y}), most = player.At({bounds.Right(), bounds.Top()});
        places.push_back({least.x, least.y, most.x - least.x, most.y - least.y});
      }
  return places;
}

std::vector<LayoutRect*> Buttons(Player& player) {
  std::vector<LayoutRect*> controls = player.See("HudMV")->FindAll<LayoutRect>(false);
  std::erase_if(controls, [](const LayoutRect* control) {
    return !control->Object().Get<Button>() && !control->Object().Get<HitArea>();
  });
  return controls;
}

void HaveEverythingOffered(Player& player) {
  std::erase_if(player.Get<IProfileModel>()->Profile()->metricStates,
                [](const MetricState& mark) { return mark.Name.starts_with("tollbrook.special.bundle"); });
  player.Get<StartSpeedBoosterSignal>()->Dispatch();
}

// Returns the areas of the floating sums that can be read.
std::vector<Rectangle> Sums(Player& player) {
  std::vector<Rectangle> sums;
  for (const auto* message : player.All<FloatingMessageInstance>()) {
    const LayoutRect& rect = *LayoutRect::Find(message->Object());
    const Rectangle area = rect.ScreenArea();
    if (rect.alpha < 0.5f || area.Center().x < 0 || area.Center().x > player.game->input.screen.x) continue;
    const Vector2 grown = Vector2{area.width, area.height} * ((rect.zoom - 1) / 2);
    sums.push_back({area.x - grown.x, area.y - grown.y, area.width + 2 * grown.x, area.height + 2 * grown.y});
  }
  return sums;
}

constexpr Vector2 screens[] = {{1280, 720}, {1024, 768}, {1600, 720}};

// Tries one segment, where a lane is for sale, and more.
TEST(HudPlaces, NoPriceOrLockLiesBelowAButtonWhereTheGameStarts) {
  constexpr int island = 4;
  for (int location = 0; location <= island; ++location)
    for (const int segments : {1, 2, 3}) {
      const int lanes = segments == 1 ? 2 : 5;
      Player player("signs", [&](const auto& data) {
        PlayerProfile profile = FullHub(SystemClock().Ticks(), location % island, lanes, size_t(segments));
        profile.specialEventStates->front().Visited = true;
        profile.eventPlayfieldSegmentStates.emplace();
        for (int i = 0; i < segments; ++i) profile.eventPlayfieldSegmentStates->push_back(IslandArea(i, lanes));
        SaveProfile(data, profile);
      });
      ASSERT_TRUE(player.Arrive());
      ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Offers") != nullptr; }, 5));
      if (location == island) player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Event, 0);
      HaveEverythingOffered(player);
      for (const Vector2 screen : screens) {
        player.game->input.screen = screen;
        player.Wait(1);
        player.Photograph(fmt::format("Signs{}_{}_{}", location, segments, screen.x));
        const std::vector<Rectangle> signs = PricesAndLocks(player);
        EXPECT_FALSE(signs.empty());
        for (const LayoutRect* button : Buttons(player))
          for (const Rectangle& sign : signs)
            EXPECT_FALSE(button->ScreenArea().Overlaps(sign)) << fmt::format(
                "{} at {}, location {}, {} segments", button->Object().name, screen.x, location, segments);
      }
    }
}

TEST(HudPlaces, ControlsLeaveTheYardToTheHands) {
  for (const Vector2 screen : screens) {
    Player player("places", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); });
    player.game->input.screen = screen;
    ASSERT_TRUE(player.Arrive());
    ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Navigation") != nullptr; }, 5));
    HaveContract(player, QuestItem::QuestState::Running);
    HaveChallenge(player);
    HaveEverythingOffered(player);
    player.Wait(1);
    EXPECT_TRUE(player.See("SpecialOffers/Bundle"));
    ASSERT_TRUE(player.See("Goals/ShortTermContract") && player.See("Goals/ContractChallenge"));
    for (const bool atTheEnd : {false, true}) {
      for (int i = 0; atTheEnd && i < 20; ++i) player.Drag(screen * 0.5f, {0, screen.y / 2});
      player.Wait(2);
      player.Photograph(fmt::format("Hud{}x{}{}", screen.x, screen.y, atTheEnd ? "End" : ""));
      const std::vector<Rectangle> places = PlacesToTouch(player);
      ASSERT_EQ(places.size(), 8u + 20u + 12u + 12u);
      for (const Rectangle& place : places) EXPECT_TRUE(!atTheEnd || place.x < screen.x);
      const std::vector<LayoutRect*> controls = Buttons(player);
      for (const LayoutRect* control : controls) {
        const std::string where = fmt::format("{} at {}, {}", control->Object().name, screen.x, atTheEnd);
        for (const Rectangle& place : places) EXPECT_FALSE(control->ScreenArea().Overlaps(place)) << where;
        for (const LayoutRect* other : controls)
          EXPECT_FALSE(control != other && control->ScreenArea().Overlaps(other->ScreenArea()))
              << where << " " << other->Object().name;
      }
    }
  }
}

// The way to the first train station leads to the edge of the screen, where boosts and offers stand in a column.
TEST(HudPlaces, TheHandToTheFirstStationCoversNoButtonAndLeadsThere) {
  for (const Vector2 screen : screens) {
    Player player("hand", [](const auto& data) {
      SaveFullHub(data, SystemClock().Ticks(), 1, 5, 3, TutorialState::TrainStationVisible);
    });
    player.game->input.screen = screen;
    ASSERT_TRUE(player.Arrive());
    player.Get<IEconomyController>()->AddMoney(1'000'000'000, player.Get<IResourceProxy>()->SoftCurrency());
    player.game->clock.SetTicks(player.game->clock.Ticks() +
                                player.Get<WatchAdsController>()->GetCurrentStateTimeLeft());
    HaveEverythingOffered(player);
    ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Offers/WatchAds") != nullptr; }, 5));
    player.Wait(1);
    player.Photograph(fmt::format("HandToTheStation{}", screen.x));
    SceneObject* picture = player.See("TutorialPointerMV/Target/Hand/Picture");
    ASSERT_TRUE(picture);
    const LayoutRect& rect = *LayoutRect::Find(*picture);
    const Vector2 middle = picture->ToWorld(rect.Size() * 0.5f).Flat();  // from its lower left corner
    const float size = rect.ScreenArea().width;                          // the picture is a square, turned on its side
    const Rectangle hand{middle.x - size / 2, middle.y - size / 2, size, size};
    for (const LayoutRect* button : Buttons(player))
      EXPECT_FALSE(button->ScreenArea().Overlaps(hand)) << button->Object().Parent()->name << " at " << screen.x;
    if (screen.x > 1024) {  // on the narrow screen, the finger picks up cargo there
      const auto camera = player.Get<ICameraController>();
      const float start = camera->CameraPosition().x;
      player.Drag(middle, middle - Vector2{60, 0});
      player.Wait(1);
      EXPECT_GT(camera->CameraPosition().x, start) << "the hand keeps the player from dragging the view";
      EXPECT_LT(camera->CameraPosition().x, start + 2) << "the drag leads to the station, as only a tap should";
    }
    player.TapAt(middle);
    player.Wait(2);
    const ISegmentViewMediator& station = *player.Get<IPlayfieldQuery>()->GetFirstLocked(SegmentType::TrainStation, 1);
    EXPECT_NEAR(player.At(station.Position() + Vector3(station.WidthX() / 2, 0)).x, screen.x / 2, 5);
  }
}

// The floating sums of a busy hub, wherever the player looks.
TEST(HudPlaces, SumsCoverNeitherEachOtherNorAButton) {
  for (const Vector2 screen : screens) {
    Player player("sums", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); });
    player.game->input.screen = screen;
    ASSERT_TRUE(player.Arrive());
    ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Navigation") != nullptr; }, 5));
    HaveEverythingOffered(player);
    int seen = 0;
    player.game->Frame(600);  // after such a break all trucks come back at once
    player.Wait(1);
    player.LeaveGreetings();
    for (const char* place : {"Start", "Trucks", "Trains", "Seaport", "Airport"}) {
      if (player.Tap("HudMV/Navigation/" + std::string(place))) player.Wait(3);  // the earlier sums have gone
      for (int i = 0; i < 300; ++i, player.Frame()) {
        std::vector<Rectangle> covered;
        for (const LayoutRect* button : Buttons(player)) covered.push_back(button->ScreenArea());
        for (const Rectangle& sum : Sums(player)) {
          for (const Rectangle& other : covered)
            ASSERT_FALSE(sum.Overlaps(other)) << fmt::format("{} at {}: {} {}", place, screen.x, sum.x, sum.y);
          covered.push_back(sum);
          ++seen;
        }
      }
    }
    EXPECT_GT(seen, 1000);
    player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Event, 0);
    EXPECT_TRUE(player.All<FloatingMessageInstance>().empty()) << "sums of the former location are still shown";
  }
}

// The next lane's price stands beside the last truck.
TEST(HudPlaces, SumsOfTheLastTruckNeitherCoverNorPassTheNextLanesPrice) {
  for (const auto& [lanes, amounts] : {std::pair(1, std::vector<int64_t>{5, 10, 40}), {4, {1234567, 40, 5}}}) {
    Player player("last", [count = lanes](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 0, count, 1); });
    ASSERT_TRUE(player.Arrive());
    player.Wait(1);
    const auto economy = player.Get<IEconomySignals>();
    ResourceDefinition& money = player.Get<IResourceProxy>()->SoftCurrency();
    const Vector2 truck = player.All<TruckLoadingSlotView>().back()->Object().Position().Flat();
    const Rectangle price = LayoutRect::Find(*player.See("LanePurchaseButtonOverlayMV/Lane"))->ScreenArea();
    for (const int64_t amount : amounts) {
      economy->MoneyGained.Dispatch({amount, &money, 0, truck, MoneyGainType::TruckDelivery});
      for (int i = 0; i < 8; ++i, player.Frame()) {
        const std::vector<Rectangle> sums = Sums(player);
        ASSERT_FALSE(sums.empty());
        for (const Rectangle& sum : sums) {
          EXPECT_FALSE(sum.Overlaps(price)) << lanes << " lanes, " << amount;
          EXPECT_LT(sum.x, price.Center().x) << lanes << " lanes, " << amount;
          EXPECT_GT(sum.y, player.At(truck).y) << lanes << " lanes, " << amount;
        }
      }
      player.Photograph(fmt::format("SumsBesideAPrice{}_{}", lanes, amount));
    }
    for (int i = 0; i < 400; ++i, player.Frame())  // the sums of the trucks and their drone
      for (const Rectangle& sum : Sums(player)) ASSERT_LT(sum.x, price.Center().x) << lanes << " lanes at work";
  }
}

}  // namespace
