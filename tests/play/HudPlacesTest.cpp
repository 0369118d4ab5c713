#include <fmt/format.h>

#include "Contracts.h"
#include "FullHub.h"
#include "Player.h"
#include "engine/Clock.h"
#include "engine/Controls.h"
#include "profile/IProfileModel.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/CraneView.h"
#include "segments/train/TrainSlotView.h"
#include "segments/trucks/TruckLoadingSlotView.h"

namespace {

// What the player drags from, drops on and taps: belts with their cargo, the engines of trucks and trains, the cranes'
// feet.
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

TEST(HudPlaces, ControlsLeaveTheYardToTheHands) {
  for (const Vector2 screen : {Vector2{1280, 720}, Vector2{1024, 768}, Vector2{1600, 720}}) {
    Player player("places", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); });
    player.game->input.screen = screen;
    ASSERT_TRUE(player.Arrive());
    ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Navigation") != nullptr; }, 5));
    HaveContract(player, QuestItem::QuestState::Running);
    HaveChallenge(player);
    std::erase_if(player.Get<IProfileModel>()->Profile()->metricStates,
                  [](const MetricState& mark) { return mark.Name.starts_with("tollbrook.special.bundle"); });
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
      std::vector<LayoutRect*> controls = player.See("HudMV")->FindAll<LayoutRect>(false);
      std::erase_if(controls, [](const LayoutRect* control) {
        return !control->Object().Get<Button>() && !control->Object().Get<HitArea>();
      });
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

}  // namespace
