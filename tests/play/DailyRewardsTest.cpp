#include <algorithm>

#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "economy/EconomySignals.h"
#include "economy/PurchaseResult.h"
#include "profile/IProfileModel.h"
#include "standins/TimeZone.h"

namespace {

constexpr int64_t hour = 3600 * IClock::ticksPerSecond;
constexpr int64_t day = 24 * hour;
const std::string calendar = "DailyRewardsMenuMV";
const std::string collect = calendar + "/Card/Window/Content/Next/Collect";
const std::string collected = "PopupDailyRewardsCollectedMV";

// A player who comes back each day at noon. Local time is two hours ahead.
class Regular : public Player {
 public:
  Regular()
      : Player(
            "daily", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1, 3, 1); },
            [this](Context& shared) { shared.Bind<ITimeZone>().ToValue(zone); }) {
    zone.offset = 2 * hour;
    Settle();
  }
  void ComeBack(int64_t ticks) {
    Restart();
    game->clock.SetTicks(ticks);
    Settle();
  }
  void Settle() {
    EXPECT_TRUE(Arrive());
    Wait(1);
    LeaveGreetings();
  }
  void OpenCalendar() {
    ASSERT_TRUE(WaitUntil([this] { return See("DailyReward/Button") != nullptr; }, 3));
    ASSERT_TRUE(Tap("DailyReward/Button"));
    ASSERT_TRUE(WaitUntil([this] { return See(calendar) != nullptr; }, 1));
    Wait(0.5);
  }
  size_t Markers() {
    const auto& marks = Get<IProfileModel>()->Profile()->metricStates;
    return size_t(std::count_if(marks.begin(), marks.end(),
                                [](const MetricState& mark) { return mark.Name.starts_with("offer.daily.rewards"); }));
  }

  StandInTimeZone zone;
};

TEST(DailyRewards, ComeForTwoWeeksAndBeginAnew) {
  Regular player;
  std::vector<std::string> paid;
  int64_t noon = player.game->clock.Ticks() / day * day + day + 10 * hour;
  for (int number = 1; number <= 15; ++number, noon += day) {
    SCOPED_TRACE(number);
    player.ComeBack(noon);
    player.OpenCalendar();
    if (number == 9) player.Photograph("DailyRewardsSecondWeek");
    ASSERT_TRUE(player.See(collect));
    const Vector2 button = Player::PlaceOf(*player.See(collect));
    int rewards = 0;
    const Connection counting =
        player.Get<IEconomySignals>()->OfferExecuted.Add([&](const EconomyOfferExecutedSignalParams& executed) {
          if (executed.purchaseType == PurchaseType::DailyRewards) {
            ++rewards;
            paid.push_back(executed.offerItem->Definition()->name);
          }
        });
    player.TapAt(button);
    player.TapAt(button);  // a second, hurried tap
    EXPECT_EQ(rewards, 1);
    ASSERT_TRUE(player.WaitUntil([&] { return player.See(collected) != nullptr; }, 1));
    player.Wait(0.5);
    EXPECT_TRUE(player.Tap(collected + "/Card/Window/Content/Ok"));
    player.Wait(0.5);
    EXPECT_FALSE(player.See(collect));
    EXPECT_EQ(player.Markers(), number == 15 ? 1u : size_t(number));
    // The game is killed and started again on the same day: there is no second reward.
    player.game.reset();
    player.Start();
    player.game->clock.SetTicks(noon + hour);
    player.Settle();
    player.OpenCalendar();
    EXPECT_FALSE(player.See(collect));
  }
  ASSERT_EQ(paid.size(), 15u);
  for (int number = 0; number < 15; ++number)
    EXPECT_EQ(paid[size_t(number)], "offer.daily.rewards" + std::to_string(number % 14 + 1));
}

// After some missed days the player gets the next reward. The open calendar changes at midnight.
TEST(DailyRewards, WaitForThePlayer) {
  Regular player;
  player.OpenCalendar();
  ASSERT_TRUE(player.Tap(collect));
  player.Wait(0.5);
  player.Press(Key::Escape);
  player.Wait(0.5);
  ExpectReadable(player, calendar, "DailyRewardsNext");
  const int64_t midnight = player.Get<IProfileModel>()->Profile()->nextDailyRewardsTimestamp.UtcTicks();
  EXPECT_EQ((midnight + 2 * hour) % day, 0);
  player.game->clock.SetTicks(midnight - 2 * IClock::ticksPerSecond);
  player.Wait(1);
  EXPECT_FALSE(player.See(collect));
  player.Wait(2);
  EXPECT_TRUE(player.See(collect));
  player.ComeBack(midnight + 5 * day);
  player.OpenCalendar();
  ASSERT_TRUE(player.Tap(collect));
  player.Wait(0.5);
  EXPECT_EQ(player.Markers(), 2u);
}

// Wherever the game is killed: a reward is marked as collected exactly when it was paid.
TEST(DailyRewards, ArePaidOnceWhateverHappens) {
  for (int frames = 0; frames < 5; ++frames) {
    SCOPED_TRACE(frames);
    Regular player;
    player.Get<IProfileModel>()->Profile()->metricStates.emplace_back().Name = "offer.daily.rewards1";
    const int64_t now = player.game->clock.Ticks();
    player.ComeBack(now);
    player.OpenCalendar();
    player.game->input.pointer = Player::PlaceOf(*player.See(collect));
    player.game->input.pressed = true;
    for (int frame = 0; frame < frames; ++frame, player.game->input.pressed = false) player.Frame();
    player.game.reset();
    player.Start();
    player.game->clock.SetTicks(now);
    player.Settle();
    const bool isCollected = player.Markers() == 2;
    EXPECT_EQ(isCollected, frames > 1);
    EXPECT_EQ(player.Gems(), isCollected ? 15 : 0);
    player.OpenCalendar();
    EXPECT_EQ(player.See(collect) == nullptr, isCollected);
  }
}

}  // namespace
