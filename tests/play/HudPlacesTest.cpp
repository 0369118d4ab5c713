#include "FullHub.h"
#include "Player.h"
#include "engine/Clock.h"
#include "engine/Controls.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/CraneView.h"
#include "segments/trucks/TruckLoadingSlotView.h"

namespace {

// What the player drags from, drops on and taps at truck areas: belts with their cargo, the trucks' engines, the
// cranes' feet.
std::vector<Rectangle> PlacesToTouch(Player& player) {
  std::vector<Rectangle> places;
  const auto add = [&](const Component& view, Vector2 least, Vector2 most) {
    if (view.Object().Parent()->name != "Segment: Truck Loading Zone") return;
    const Vector2 corner = player.At(view.Object().Position() + Vector3(least));
    const Vector2 size = player.At(view.Object().Position() + Vector3(most)) - corner;
    places.push_back({corner.x, corner.y, size.x, size.y});
  };
  for (const auto* belt : player.All<ConveyorView>()) add(*belt, {-2.5f, -1.9f}, {2.5f, 0.5f});
  for (const auto* slot : player.All<TruckLoadingSlotView>()) add(*slot, {-0.4f, -0.7f}, {0.4f, 0.5f});
  for (const auto* crane : player.All<CraneView>()) add(*crane, {0.75f, -0.4f}, {1.4f, 0.4f});
  return places;
}

TEST(HudPlaces, ControlsLeaveTheYardToTheHands) {
  for (const Vector2 screen : {Vector2{1280, 720}, Vector2{1024, 768}, Vector2{1600, 720}}) {
    Player player("places", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); });
    player.game->input.screen = screen;
    ASSERT_TRUE(player.Arrive());
    ASSERT_TRUE(player.WaitUntil([&] { return player.See("HudMV/Navigation") != nullptr; }, 5));
    for (const bool atTheEnd : {false, true}) {
      for (int i = 0; atTheEnd && i < 6; ++i) player.Drag(screen * 0.5f, {0, screen.y / 2});
      player.Wait(2);
      const std::vector<Rectangle> places = PlacesToTouch(player);
      ASSERT_EQ(places.size(), 4u + 20u + 4u);
      for (const Rectangle& place : places) EXPECT_TRUE(!atTheEnd || place.x < screen.x);
      for (auto* control : player.See("HudMV")->FindAll<LayoutRect>(false)) {
        const SceneObject& object = control->Object();
        if (!object.Get<Button>() && !object.Get<HitArea>()) continue;
        for (const Rectangle& place : places)
          EXPECT_FALSE(control->ScreenArea().Overlaps(place)) << object.name << " at " << screen.x << ", " << atTheEnd;
      }
    }
  }
}

}  // namespace
