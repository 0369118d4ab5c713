/*
 * Leaves the game for a while, or lets its clock jump, and checks that the popup for idle income
 * pays for that absence once and no more. A Traveller starts from a save of SaveYards whose yard
 * at location 1 earns nothing during play, so a change in Money comes from the popup. Close ends
 * the game and starts it again at a later or earlier time, and ExpectPaid or ExpectNothing then
 * judges the result. A long single Frame stands for an absence with the game still open. Upper
 * bounds leave room for the seconds of loading and play.
 */
#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "configuration/ITruckSegmentConfiguration.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IIdleCashProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IdleCashSignals.h"
#include "engine/ContextHolder.h"
#include "engine/Controls.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "gui/idle/IdleCashMediator.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileModel.h"
#include "shop/videos/WatchAds.h"

namespace {

constexpr double hour = 3600;
constexpr double day = 24 * hour;
constexpr double longest = 4 * hour;  // the longest paid absence without banks
constexpr double loading = 4;         // at most, from the start to the yard
const std::string popup = "PopupIdleCashMV";
const std::string answers = popup + "/Card/Window/Content/Answers/";

// An area with five trucks. With its crane switched off it earns nothing while the player is there.
std::unique_ptr<SegmentPersistentState> Yard(int location, bool rests) {
  auto area = FullTruckArea(5);
  area->LocationIndex = location;
  // The cast is unchecked and relies on FullTruckArea making a state of this type.
  static_cast<TruckLoadingAreaPersistentState&>(*area).craneState.disabledByUser = rests;
  return area;
}

// The yard at location 1 rests: all income is for absences, or from location 2.
std::function<void(const std::filesystem::path& data)> SaveYards(TutorialState state, bool hasSecond) {
  // Captures by value, because the function is called after SaveYards has returned. The clock is
  // read at that call, when the save is written.
  return [=](const std::filesystem::path& data) {
    PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green,
                                                 "away", SystemClock().Ticks());
    profile.tutorialState = state;
    profile.playfieldSegmentStates.clear();
    profile.playfieldSegmentStates.push_back(Yard(1, true));
    // The second yard's crane works, so this location earns while the player is elsewhere.
    if (hasSecond) profile.playfieldSegmentStates.push_back(Yard(2, false));
    SaveProfile(data, profile);
  };
}

class Traveller : public Player {
 public:
  explicit Traveller(TutorialState state = TutorialState::Completed, bool hasSecond = false)
      : Player("away", SaveYards(state, hasSecond)) {
    // ASSERT_TRUE can't be used in a constructor, as it returns from the function, so failures are
    // only noted here.
    EXPECT_TRUE(Arrive());
    Wait(1);
    // A fresh save holds no absence, so the first start must not offer money.
    EXPECT_FALSE(See(popup));
  }
  // Converts the gain per minute as a double, which keeps the fraction: 90 a minute are 1.5 a
  // second.
  double PerSecond() {
    return double(Get<IIdleEconomyManager>()->GetResourceGainPerIdleMinute(Get<IResourceProxy>()->SoftCurrency())) / 60;
  }
  // Starts the game again as if `seconds` had passed since it was left; a negative number sets the
  // clock back. Without `properly` the game is destroyed with no Quit before it, as when it is
  // killed.
  void Close(double seconds, bool properly = true) {
    // Has to be read first, as the clock goes away with the game.
    const int64_t left = game->clock.Ticks();
    if (properly)
      Quit();
    else
      game.reset();
    Start();
    // The new game has its own clock, so it is set after Start, and before Arrive so that loading
    // already sees the absence.
    game->clock.SetTicks(left + Truncate(seconds * double(IClock::ticksPerSecond)));
    ASSERT_TRUE(Arrive());
  }
  // Expects the popup, and that it pays for at least `seconds` and at most `atMost`.
  void ExpectPaid(double seconds, double atMost, const std::string& button = "Collect") {
    ASSERT_TRUE(WaitUntil([this] { return See(popup) != nullptr; }, 2));
    Wait(2);
    // Taken with the popup open and unanswered, so the difference below is what the answer
    // brought.
    const int64_t before = Money();
    if (button == "Escape") {
      Press(Key::Escape);
    } else {
      ASSERT_TRUE(See(answers + button));
      // The place is kept because the popup may already be gone at the second tap.
      const Vector2 place = PlaceOf(*See(answers + button));
      TapAt(place);
      TapAt(place);  // a second, hurried tap
    }
    Wait(0.5);
    EXPECT_FALSE(See(popup));
    // Rounding may cost or add one unit. At 2.5 a second, 60 to 64 seconds allow 149 to 161.
    EXPECT_GE(double(Money() - before), std::floor(PerSecond() * seconds) - 1);
    EXPECT_LE(double(Money() - before), std::ceil(PerSecond() * atMost) + 1);
    const int64_t after = Money();
    // A second payment, from the hurried tap or a late one, would show up in these three seconds.
    Wait(3);
    EXPECT_EQ(Money(), after);
  }
  // Meant for players without the second yard, whose income during play would change the balance.
  void ExpectNothing() {
    const int64_t before = Money();
    Wait(2);
    EXPECT_FALSE(See(popup));
    EXPECT_EQ(Money(), before);
  }
};

TEST(Away, TheCrewEarnsWhatTheSheetsSay) {
  Traveller player;
  const auto sheets = player.Get<ITruckSegmentConfigurationDictionary>();
  using enum TruckSegmentConfigType;
  // Finds the highest level for which `levels` has a value, and reads `column` at that level,
  // since the yard is expected to earn as a fully upgraded one.
  const auto top = [&](TruckSegmentConfigType levels, TruckSegmentConfigType column) {
    return sheets->GetValue(0, sheets->GetValueMax(0, levels, 1, LocationType::Generic), column, 0, 1,
                            LocationType::Generic);
  };
  // Speed and crane bonuses are added to 1 before they multiply. With a cargo bonus of 10, a speed
  // bonus of 0.5 and a crane bonus of 1, a truck brings 15, the crane doubles it, and five trucks
  // earn 150 a minute.
  const double truck =
      top(TruckCargoUpgradeCost, TruckCargoIdleBonus) * (top(TruckSpeedUpgradeCost, TruckSpeedIdleBonus) + 1);
  const double crane = top(CraneSpeedUpgradeCost, CraneIdleMultiplier) + 1;
  EXPECT_GT(truck, 0);
  EXPECT_GT(crane, 1);
  EXPECT_NEAR(player.PerSecond() * 60, 5 * truck * crane, 0.01);
}

TEST(Away, EachSecondIsPaidOnceUpToTheLongestAbsence) {
  Traveller player;
  player.Close(60);
  player.ExpectPaid(60, 60 + loading);
  player.Close(hour);
  player.ExpectPaid(hour, hour + loading, "Escape");
  player.Close(3 * day);
  // Three days are paid as four hours. Loading can't add to an absence that is already cut, so
  // both bounds are the same.
  player.ExpectPaid(longest, longest);
  // Five seconds, even with the loading, are too short for a popup.
  player.Close(5);
  player.ExpectNothing();

  // The machine sleeps while the game is open.
  player.game->Frame(hour);
  // Nothing was loaded this time, so no seconds are added to the upper bound.
  player.ExpectPaid(hour, hour);
  player.game->Frame(3 * day);
  player.ExpectPaid(longest, longest);
}

TEST(Away, AClockThatWasSetBackPaysNothing) {
  Traveller player;
  player.Close(-day);
  player.ExpectNothing();
  // Absences count from the clock's new time at once, without waiting until it has caught up the
  // lost day.
  player.Close(60);
  player.ExpectPaid(60, 60 + loading);

  // The day by which the clock is behind was paid before.
  player.Close(day + hour);
  // The clock now stands an hour, the 60 seconds and the play of three starts past the first exit.
  // With up to 9 seconds for each start, that is at most 3600 + 60 + 27 = 3687 seconds.
  player.ExpectPaid(hour, hour + 60 + 3 * (loading + 5));
}

// A date that the clock showed by mistake delays nothing, neither at the start nor on return.
TEST(Away, AClockThatWasAheadLocksNothing) {
  constexpr int64_t ticksPerHour = 3600 * IClock::ticksPerSecond;
  Player player("ahead", [](const auto& data) {
    const int64_t nextYear = SystemClock().Ticks() + 365 * 24 * ticksPerHour;
    PlayerProfile profile = FullHub(nextYear, 1, 5, 1);
    profile.nextDailyRewardsTimestamp = DateTimeOffset::FromUtcTicks(nextYear + 10 * ticksPerHour);
    SpecialEventState& event = profile.specialEventStates->front();
    // The countdown spans three hours, from one hour before the wrong date to two hours after it.
    // It has not yet run out, so the event itself has no start.
    event.CountdownStartedTime = nextYear - ticksPerHour;
    event.CountdownFinishTime = nextYear + 2 * ticksPerHour;
    event.RunningStartedTime = 0;
    // The challenge counts down for five hours from the wrong date.
    profile.contractChallengeState = {nextYear, nextYear + 5 * ticksPerHour, nextYear + 50 * ticksPerHour};
    SaveProfile(data, profile);
  });
  ASSERT_TRUE(player.Arrive());
  // The first round judges the start with a save from the future, the second the return to a game
  // whose clock is set back while it is open.
  for (const bool isReturn : {false, true}) {
    if (isReturn) {
      // 1000 hours back puts every date that the first round has set into the future again.
      player.game->clock.SetTicks(player.game->clock.Ticks() - 1000 * ticksPerHour);
      player.game->Frame(10);
    }
    player.Wait(1.5);
    const int64_t now = player.game->clock.Ticks();
    const PlayerProfile& profile = *player.Get<IProfileModel>()->Profile();
    EXPECT_LE(profile.creationTimestamp.UtcTicks(), now);
    EXPECT_LE(profile.nextDailyRewardsTimestamp.UtcTicks(), now + 24 * ticksPerHour);
    const auto events = player.Get<ISpecialEventProxy>();
    ASSERT_TRUE(events->ActiveEvent());
    // The whole countdown has to start anew: three hours, give or take six minutes. Measured
    // against the wrong date, about 8762 hours would be left in the first round.
    EXPECT_NEAR(double(events->GetRemainingTimeUntilCountdownFinished(events->ActiveEvent())), 3. * ticksPerHour,
                ticksPerHour / 10);
    const auto challenge = player.Get<IContractChallengeProxy>();
    EXPECT_TRUE(challenge->IsCountdownRunning());
    EXPECT_NEAR(double(challenge->GetTotalCountdownTimeLeft()), 5. * ticksPerHour, ticksPerHour / 10);
    EXPECT_LE(player.Get<WatchAdsController>()->GetCurrentStateTimeLeft(), ticksPerHour);
  }
}

// The last save is at most a minute old. The play since then is lost, and paid as an absence.
TEST(Away, AKilledGameLosesAndDoublesNothing) {
  Traveller player;
  player.Close(hour, false);
  // The play since the last save, up to 60 seconds, is paid as absence, hence the higher limit.
  player.ExpectPaid(hour, hour + 60 + loading);

  // The game is killed twice with the popup open: both absences are paid together.
  player.Close(hour);
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(popup) != nullptr; }, 2));
  player.Close(100, false);
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(popup) != nullptr; }, 2));
  player.Close(100, false);
  // Nothing was collected in between, so the three absences add up. Each of the three starts may
  // add 4 seconds of loading and 2 of waiting: at most 3600 + 200 + 18 seconds.
  player.ExpectPaid(hour + 200, hour + 200 + 3 * (loading + 2));
}

TEST(Away, AVideoDoublesThePay) {
  Traveller player;
  int opened = 0;
  const Connection opening = player.Get<OpenIdleCashSignal>()->Add([&opened] { ++opened; });
  player.game->Frame(hour);
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(answers + "Double") != nullptr; }, 3));
  player.game->Frame(hour);  // the popup that is still open adds the next income
  const int64_t before = player.Money();
  ASSERT_TRUE(player.Tap(answers + "Double"));
  EXPECT_TRUE(player.WaitUntil([&] { return player.Money() > before; }, 15));
  // Two absences of an hour, both doubled, make four hours of pay: 21600 at 1.5 a second.
  EXPECT_NEAR(double(player.Money() - before), 2 * 2 * hour * player.PerSecond(), 2);
  player.ExpectNothing();
  // The second absence was added to the open popup and must not have opened another one.
  EXPECT_EQ(opened, 1);
}

// The tutorial's hints don't keep the player from the money for an absence.
TEST(Away, IsPaidFromTheFirstCraneOn) {
  // Both states lie before the end of the tutorial, and in both the absence has to be paid in
  // full.
  for (const TutorialState state : {TutorialState::ConveyorUpgrade, TutorialState::TrainStationVisible}) {
    Traveller player(state);
    player.Close(hour);
    player.Wait(3);
    player.Photograph("PopupIdleCashIn" + std::string(ToName(state)));
    EXPECT_EQ(player.See(popup + "/Card/Window/Content/Time/Lines/Banks") != nullptr,
              state == TutorialState::TrainStationVisible);  // banks can't be reached before
    player.ExpectPaid(hour, hour + loading);
  }
}

TEST(Away, OtherLocationsEarnWhileThePlayerWatchesOne) {
  Traveller player(TutorialState::Completed, true);
  // Location 1 has the resting yard, so what comes in during the next minute is from location 2.
  player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Generic, 1);
  player.Wait(1);
  const auto rate = player.Get<IIdleEconomyManager>()->GetResourceGainPerIdleMinuteForLocation(
      player.Get<IResourceProxy>()->SoftCurrency(), 2);
  const int64_t before = player.Money();
  player.Wait(60);
  EXPECT_GT(rate, 0);
  // Income is expected in whole units each second. At 150 a minute that is 2 a second and 120 in
  // the minute, with 3.5 allowed either way.
  EXPECT_NEAR(double(player.Money() - before), 60 * std::floor(double(rate) / 60), double(rate) / 60 + 1);
}

TEST(Away, APopupGoesWhenALateVideoHasBroughtItsMoney) {
  Traveller player;
  player.game->Frame(hour);
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(popup) != nullptr; }, 2));
  // Pays the gain without a tap on the popup, which then has nothing left to offer and must close
  // by itself.
  player.Get<ProcessIdleGainsSignal>()->Dispatch(player.Get<IResourceProxy>()->SoftCurrency(), true);
  player.Wait(1.1);
  EXPECT_FALSE(player.See(popup));
}

TEST(Away, ThePopupsCanBeRead) {
  Traveller player;
  player.game->Frame(3 * day);
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(popup) != nullptr; }, 2));
  player.Wait(0.4);
  // Taken early, while the numbers are still running; the check below waits until they stand
  // still.
  player.Photograph("PopupIdleCashCounting");
  player.Wait(3);
  ExpectReadable(player, popup);
  const auto marks = player.See(popup + "/Card/Window/Content/Time/Lines/Marks")->FindAll<Text>(false);
  const auto* worked = player.See(popup + "/Card/Window/Content/Time/Lines/Scale/Paid")->Get<Bar>();
  std::string scale;
  for (const Text* mark : marks) scale += mark->text + " ";
  // The marks are three hours apart, except that the last one shows the end of the scale, 19, in
  // place of 18.
  EXPECT_EQ(scale, "0h 3h 6h 9h 12h 15h 19h ");
  EXPECT_EQ(worked->most, 19 * hour) << "the bar can't be full";
  // Checked before the tickets are booked, so that the same text further down can only be there
  // because of them.
  EXPECT_FALSE(player.See(answers + "Double/Line/Texts/Doubles"));
  player.Get<BookItemSignal>()->Dispatch(player.Get<IDefinitionManager>()->GetDefinition("Resource.SkipAds"), 12, {});
  // Hands a further gain to the popup that is still open. Its last number is the absence in ticks,
  // here two hours.
  player.Get<IIdleCashProxy>()->SetIdleGain({1, 98'765'432, 2 * 3600 * IClock::ticksPerSecond},
                                            player.Get<IResourceProxy>()->SoftCurrency());
  player.Wait(1.5);
  EXPECT_EQ(player.See(popup + "/Card/Window/Content/Time/Lines/Worked/Duration")->Get<Text>()->text, "6h")
      << "absences of four and two hours were paid";
  EXPECT_TRUE(player.See(answers + "Double/Line/Texts/Doubles")) << "no word of what the ticket brings";
  ExpectReadable(player, popup, "PopupIdleCashBoosted");

  // The membership's menu offers to double the gain.
  const ContextPointer shown = ContextHolder::Of(*player.See(popup)).GetContext();
  // A cast to a reference throws if the popup has another kind of context, so the test can't go on
  // with the wrong one.
  dynamic_cast<IdleCashContext&>(*shown).SpecialOfferDefinition = std::make_shared<OfferDefinitionMenuContext>(
      *player.Get<IDefinitionManager>()->GetDefinition<OfferDefinition>("Offer.Booster.SubscriptionDoubler"));
  player.Wait(0.5);
  ExpectReadable(player, popup, "PopupIdleCashOffer");
  int menus = 0;
  const Connection menu = player.Get<OpenSubscriptionMenuSignal>()->Add([&menus](auto) { ++menus; });
  const int64_t before = player.Money();
  // The offer leads away from the popup without paying. The money stays owed until the player
  // comes back.
  ASSERT_TRUE(player.Tap(popup + "/SpecialOffer"));
  player.Wait(0.5);
  EXPECT_FALSE(player.See(popup));
  EXPECT_EQ(player.Money(), before);
  EXPECT_TRUE(player.See("SubscriptionMenuMV"));
  player.Press(Key::Escape);  // a player who doesn't become a member is paid as before
  player.Wait(0.5);
  // The popup returns with the unpaid gain once the menu is closed, and the next Escape collects
  // it.
  EXPECT_TRUE(player.See(popup));
  player.Press(Key::Escape);
  player.Wait(1);
  // Coming back to the popup must not have opened the menu again.
  EXPECT_EQ(menus, 1);
  // With the popup answered, a tap on the income display opens the overview, which has to be
  // readable and to close with Escape as well.
  ASSERT_TRUE(player.Tap("HudMV/Balances/Income/Idle"));
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("PopupIdleGainsOverviewMV") != nullptr; }, 1));
  player.Wait(1);
  ExpectReadable(player, "PopupIdleGainsOverviewMV");
  player.Press(Key::Escape);
  player.Wait(0.5);
  EXPECT_FALSE(player.See("PopupIdleGainsOverviewMV"));
}

}  // namespace
