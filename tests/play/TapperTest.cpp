/*
 * Plays a full hub with random deeds and stops at the first logged error or negative balance. The
 * test parameter chooses the location and also seeds the random numbers, so a failing parameter
 * draws the same numbers again. DoAnything performs one deed and a short wait, and Note keeps the
 * latest deeds as the failure message.
 */
#include <fmt/format.h>

#include "FullHub.h"
#include "Player.h"
#include "base/Log.h"
#include "base/Random.h"
#include "economy/IEconomyController.h"
#include "engine/Controls.h"

// A player who taps anything without reading, falls asleep, and sometimes kills the game. All money may be wasted, but
// no error may be logged.

namespace {

class Tapper : public Player {
 public:
  explicit Tapper(int location)
      : Player("tapper",
               [location](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), location, 5, location * 4); }),
        random(uint64_t(location)) {
    EXPECT_TRUE(Arrive());
    const auto economy = Get<IEconomyController>();
    economy->AddMoney(1'000'000'000, Get<IResourceProxy>()->SoftCurrency());
    economy->AddMoney(2000, Get<IResourceProxy>()->HardCurrency());
  }

  void DoAnything() {
    // The upper limit is exclusive, as the index in TapSomething shows. Of 200 throws, 1 loses the
    // game, 3 sleep, 16 go back, 20 drag and 160 tap.
    const int64_t dice = random.Int(0, 200);
    if (dice == 0) {
      Note("loses the game");
      // The game is destroyed without Quit, and Start then works with what the folder holds.
      game.reset();
      Start();
      EXPECT_TRUE(Arrive());
    } else if (dice < 4) {
      const int64_t seconds = random.Int(5, 20'000);
      Note(fmt::format("sleeps for {} s", seconds));
      // The whole sleep passes in a single frame, so the game must cope with a step of hours.
      game->Frame(double(seconds));
    } else if (dice < 20) {
      Note("goes back");
      Press(Key::Escape);
    } else if (dice < 40) {
      Note("drags");
      Drag(Anywhere(), Anywhere(), 3);
    } else {
      TapSomething();
    }
    // Three times in four the next deed comes after 0.05 s, often before a window has finished
    // moving.
    Wait(random.Int(0, 3) == 0 ? 0.6 : 0.05);
  }
  bool IsInDebt() { return Money() < 0 || Gems() < 0; }
  std::string lastDeeds;

 private:
  void TapSomething() {
    std::vector<const SceneObject*> buttons;
    for (const Button* button : game->GetScene().Root().FindAll<Button>(false))
      if (button->enabled && LayoutRect::Find(button->Object()) && !Ends(button->Object()))
        buttons.push_back(&button->Object());
    if (buttons.empty()) return;
    const SceneObject& chosen = *buttons[size_t(random.Int(0, int64_t(buttons.size())))];
    Note("taps " + PathOf(chosen));
    const Vector2 place = PlaceOf(chosen);
    TapAt(place);
    // One tap in four is doubled at the same place, even if the first has already removed or
    // replaced the button.
    if (random.Int(0, 4) == 0) TapAt(place);
  }
  static bool Ends(const SceneObject& control) { return PathOf(control).find("PopupQuit") != std::string::npos; }
  static std::string PathOf(const SceneObject& control) {
    const SceneObject* parent = control.Parent();
    // The root adds no name of its own, so its child "HudMV" becomes "/HudMV".
    return parent ? PathOf(*parent) + "/" + control.name : "";
  }
  Vector2 Anywhere() { return {random.Float(0, screen.x), random.Float(0, screen.y)}; }
  void Note(const std::string& deed) {
    lastDeeds += deed + "\n";
    // The eleventh line pushes out the first, so ten deeds remain.
    if (std::count(lastDeeds.begin(), lastDeeds.end(), '\n') > 10) lastDeeds.erase(0, lastDeeds.find('\n') + 1);
  }

  Random random;
};

class AnyTaps : public testing::TestWithParam<int> {};

TEST_P(AnyTaps, LeadToNoError) {
  Tapper player(GetParam());
  const int errors = LoggedErrorCount();
  for (int i = 0; i < 600; ++i) {
    player.DoAnything();
    ASSERT_EQ(LoggedErrorCount(), errors) << player.lastDeeds;
    ASSERT_FALSE(player.IsInDebt()) << player.lastDeeds;
  }
}
INSTANTIATE_TEST_SUITE_P(At, AnyTaps, testing::Values(1, 2, 3));

}  // namespace
