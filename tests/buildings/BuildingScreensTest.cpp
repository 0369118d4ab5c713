#include "BuildingsFixture.h"
#include "engine/Formats.h"
#include "gui/GuiFixture.h"
#include "segments/buildings/screens/BuildingConstructionScreenMV.h"
#include "segments/buildings/screens/BuildingRequesitesScreenMV.h"
#include "segments/buildings/screens/BuildingUpgradeMV.h"

namespace {

using enum SegmentType;

// Tests the view models of the building screens with real buildings. Values are read by their names in the templates.
class BuildingScreensTest : public BuildingsFixture {
 protected:
  struct Videos final : IAdsController, ISkipAdsController, ISkipAdsProxy {
    int64_t tokens = 0;
    std::vector<std::function<void(RVResult)>> shown;
    bool IdleGainsBlockActive() const override { return false; }
    void Initialize() override {}
    void ForceFetch() override {}
    // Only videos for a short construction are on offer, so a screen that asks for another context
    // is told that there are none.
    bool GetRVAvailable(RVContext context) override { return context == RVContext::ShortConstruction; }
    // Keeps the callback, so the test decides when a video ends and how, even after the screen has
    // moved to another building. Entries are not removed: index 0 stays the first video shown and
    // index 1 the second.
    void ShowRV(RVContext, std::function<void(RVResult)> callback) override { shown.push_back(std::move(callback)); }
    void Update(float) override {}
    int64_t GetSkipAdsStockAmount() const override { return tokens; }
  };
  struct Prices final : IPriceFormatter {
    std::string Format(int64_t price) const override { return std::to_string(price); }
  };

  BuildingScreensTest() {
    localization.sheet = &texts;
    localization.LoadLanguage(Language::English);
    context.Bind<ITexts>().ToValue(texts);
    context.Bind<ILocalizationController>().ToValue(localization);
    context.Bind<IPriceFormatter>().ToValue(prices);
    context.Bind<IAdsController, ISkipAdsController, ISkipAdsProxy>().ToValue(videos);
    context.Bind<IUISoundPlayer>().ToValue(sounds);
    context.Bind<IProfileController>().ToValue(profile);
    // Location 1 gets two yards with five vehicles each, which makes them complete, and location 2
    // one yard with a single vehicle. This unlocks the restaurant at location 1 and yields the
    // counts of 2 and 0 in the requirements test.
    SaveTrucks(1, 5);
    SaveTrucks(1, 5);
    SaveTrucks(2, 1);
  }
  // Levels that buildings should start with have to be saved before this call, since the session
  // creates them from the saved states.
  void Begin() {
    StartSession();
    Switch(LocationType::Generic, 1);
    BuildingsFixture::Frame();
  }
  template <class MV>
  std::shared_ptr<MV> Open() {
    auto screen = context.Make<MV>();
    screen->StartNow();
    return screen;
  }
  // An unknown name gives "no " and the name, so that a renamed member shows up in the message of
  // the failed comparison.
  static std::string Read(const BindingContext& screen, std::string_view name) {
    const Bindable* member = screen.Find(name);
    return member ? TextOf(member->Read()) : "no " + std::string(name);
  }
  // The name must exist, because the result of the search is used unchecked.
  static void Press(const BindingContext& screen, std::string_view name) { screen.Find(name)->Invoke(); }

  Videos videos;
  Prices prices;
  SheetTexts texts;
  StandInLocalization localization;
  StandInSounds sounds;
  StandInProfileController profile;
};

TEST_F(BuildingScreensTest, ConstructionIsSoldShownAndSpedUp) {
  Begin();
  auto& restaurant = The<RestaurantBuildingSegment>(1);
  const auto screen = Open<BuildingConstructionScreenMV>();
  int closed = 0;
  const Connection closing = screen->WindowClosed.Add([&] { ++closed; });
  // The building advances first, so the screen reads its new time. With 0 seconds Wait does
  // nothing and only the screen is updated.
  const auto update = [&](float seconds) {
    BuildingsFixture::Wait(double(seconds));
    screen->ModelUpdate(seconds);
  };

  // One short of the price: the price is drawn at half opacity, and pressing the button leaves the
  // start group on screen. The exact price is enough and leaves 0.
  economy.money = restaurant.ConstructionPrice() - 1;
  screen->AttachTo(restaurant);
  EXPECT_EQ(Read(*screen, "constructionStartPriceString"), std::to_string(restaurant.ConstructionPrice()));
  EXPECT_EQ(std::get<Color>(screen->Find("constructionStartPriceColor")->Read()).a, 0.5f);
  Press(*screen, "OnStartConstructionClicked");
  EXPECT_TRUE(IsTrue(screen->Find("constructionStartGroupEnabled")->Read()));
  ++economy.money;
  Press(*screen, "OnStartConstructionClicked");
  EXPECT_TRUE(IsTrue(screen->Find("constructionProgressGroupEnabled")->Read()));
  EXPECT_EQ(economy.money, 0);

  update(10);
  // No time passes here. Of the 120 seconds 110 remain, which reads as 1m 50s, and a video that
  // saves 60 can't finish the work yet.
  update(0);
  EXPECT_EQ(Read(*screen, "timeLeftString"), "1m 50s");
  EXPECT_EQ(Read(*screen, "SpeedUpComment"), "Watch a video and save 1m 0s.");
  EXPECT_EQ(Read(*screen, "SpeedUpButtonString"), "Speed up");

  // The bar moves to its new value for two seconds. No other video can be watched meanwhile.
  const auto share = [&] { return ToNumber(screen->Find("constructionTimeNormalized")->Read()); };
  Press(*screen, "OnSpeedUpConstructionRVClicked");
  // A canceled video saves nothing, so 110 seconds remain, and another one can be requested.
  videos.shown.at(0)(RVResult::Canceled);
  EXPECT_NEAR(restaurant.GetConstructionProcess().TimeLeft().count(), 110, 0.1);
  Press(*screen, "OnSpeedUpConstructionRVClicked");
  videos.shown.at(1)(RVResult::Success);
  EXPECT_EQ(profile.done, std::vector<std::string>{"saved"});
  // The reward raises the finished work from 10 to 70 of 120 seconds. Halfway through its movement
  // the bar stands at 40 / 120. With 50 seconds left, the next video would finish the work, so the
  // button changes its text.
  screen->ModelUpdate(1);
  EXPECT_NEAR(share(), (10 + 70) / 2 / 120., 0.01);
  EXPECT_FALSE(IsTrue(screen->Find("constructionSpeedUpAvailable")->Read()));
  EXPECT_EQ(Read(*screen, "SpeedUpButtonString"), "Finish now");
  // Together with the second before, this passes the two seconds of the movement. Only the screen
  // advances, so the building still has its 50 seconds left.
  screen->ModelUpdate(1.1f);
  screen->ModelUpdate(0);
  EXPECT_NEAR(share(), 70 / 120., 0.01);

  localization.LoadLanguage(Language::German);
  // With tokens in stock the button offers skipping instead of finishing.
  videos.tokens = 3;
  update(0);
  EXPECT_EQ(Read(*screen, "SpeedUpButtonString"), "Überspringen");
  EXPECT_EQ(Read(*screen, "SpeedUpComment"), "Schau dir ein Video an und es ist sofort fertig.");
  EXPECT_EQ(closed, 0);
  // More than the remaining 50 seconds. The screen closes itself once the building is active, and
  // only once.
  update(51);
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(restaurant.GetBuildingState(), BuildingState::Active);
}

TEST_F(BuildingScreensTest, RewardGoesToTheBuildingItWasAskedFor) {
  Save<HotelSegmentPersistentState>(1, TrainStation).level = 1;
  Save<HotelSegmentPersistentState>(2, TrainStation).level = 1;
  Begin();
  auto& first = The<HotelBuildingSegment>(1, TrainStation);
  auto& second = The<HotelBuildingSegment>(2, TrainStation);
  economy.money = std::numeric_limits<int64_t>::max();
  first.TryUpgrade(Note());
  second.TryUpgrade(Note());
  const auto widget = Open<BuildingUpgradeMV>();
  widget->AttachTo(first);
  // Both videos are requested while the widget shows the first hotel. The first one ends after the
  // widget has moved on, the second after the profile has been replaced.
  for (int i = 0; i < 2; ++i) Press(*widget, "OnSpeedUpConstructionRVClicked");
  widget->AttachTo(second);
  videos.shown.at(0)(RVResult::Success);
  // NormalizedTime is the share of work that remains: below 1 means that time was saved, and
  // exactly 1 that nothing has happened yet.
  EXPECT_LT(first.GetUpgradeProcess().NormalizedTime(), 1);
  EXPECT_EQ(second.GetUpgradeProcess().NormalizedTime(), 1);
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  videos.shown.at(1)(RVResult::Success);  // the new profile has replaced both buildings
  // No check follows. The late reward, this update and the press only have to get through although
  // the buildings they refer to have been replaced.
  widget->ModelUpdate(0.1f);
  Press(*widget, "OnStartConstructionClicked");
}

TEST_F(BuildingScreensTest, WidgetSellsLevelsUpToTheTop) {
  Save<HotelSegmentPersistentState>(1, TrainStation).level = 8;
  Save<HotelSegmentPersistentState>(2, TrainStation).level = 10;
  Begin();
  economy.money = std::numeric_limits<int64_t>::max();
  auto& hotel = The<HotelBuildingSegment>(1, TrainStation);
  const auto widget = Open<BuildingUpgradeMV>();
  std::string told;
  const Connection started = widget->OnProcessStarted.Add([&] { told += "started "; });
  const Connection completed = widget->OnProcessCompleted.Add([&] { told += "completed "; });
  widget->AttachTo(hotel);
  // The first round goes from level 8 to 9 and leads back to the start group. The second reaches
  // level 10, the top, and shows the other group.
  for (const char* group : {"constructionStartGroupEnabled", "MaxLevelGroupEnabled"}) {
    Press(*widget, "OnStartConstructionClicked");
    EXPECT_TRUE(IsTrue(widget->Find("constructionProgressGroupEnabled")->Read()));
    // 100 minutes are longer than either upgrade takes.
    BuildingsFixture::Wait(100 * 60);
    for (int i = 0; i < 2; ++i) widget->ModelUpdate(0.5f);
    EXPECT_TRUE(IsTrue(widget->Find(group)->Read()));
    // The exchange empties the text, so each round has to report exactly one start and one
    // completion.
    EXPECT_EQ(std::exchange(told, {}), "started completed ");
  }

  // Showing another building reports no completion. A building that isn't built yet shows no upgrades.
  Save<HotelSegmentPersistentState>(1, TrainStation).level = 8;
  auto& other = The<HotelBuildingSegment>(2, TrainStation);
  widget->AttachTo(other);
  EXPECT_TRUE(IsTrue(widget->Find("MaxLevelGroupEnabled")->Read()));
  widget->AttachTo(The<RestaurantBuildingSegment>(1));
  for (const char* group :
       {"constructionStartGroupEnabled", "constructionProgressGroupEnabled", "MaxLevelGroupEnabled"})
    EXPECT_FALSE(IsTrue(widget->Find(group)->Read()));
  EXPECT_EQ(told, "");
}

TEST_F(BuildingScreensTest, TimeLeftAndBoostsAreShown) {
  Save<HotelSegmentPersistentState>(1, TrainStation).level = 1;
  Begin();
  auto& hotel = The<HotelBuildingSegment>(1, TrainStation);
  hotel.TryUpgrade(Note());
  const auto widget = Open<BuildingUpgradeMV>();
  widget->AttachTo(hotel);
  // Leading units that are zero are left out, later ones are kept: 3600 gives "1h 0m 0s". 90061 is
  // 86400 + 3600 + 60 + 1, one of each unit.
  for (const auto& [seconds, text] : std::initializer_list<std::pair<int64_t, const char*>>{
           {0, "0s"}, {59, "59s"}, {3600, "1h 0m 0s"}, {90061, "1d 1h 1m 1s"}}) {
    // Replaces the duration of the running upgrade. None of its work is done yet, so the time left
    // equals the new duration. The number is copied because the process keeps the function beyond
    // this round.
    hotel.GetUpgradeProcess().Initialize([left = seconds] { return left; }, [] { return int64_t(60); });
    widget->ModelUpdate(0);
    EXPECT_EQ(Read(*widget, "timeLeftString"), text);
  }

  const auto color = [&] {
    widget->ModelUpdate(0);
    const Color shown = std::get<Color>(widget->Find("progressBarColor")->Read());
    return FormatHexadecimal(shown) + (IsTrue(widget->Find("subscriptionBoostActive")->Read()) ? " boosted" : "");
  };
  surroundings.speed = 1;
  EXPECT_EQ(color(), "FFFF24");
  surroundings.speed = 2;
  EXPECT_EQ(color(), "879BFF boosted");
  // The membership still doubles the speed, so the flag stays, but the booster's colour takes
  // precedence.
  booster.cash = booster.construction = 1.5f;
  EXPECT_EQ(color(), "EEA3F3 boosted");
}

TEST_F(BuildingScreensTest, RequirementsAreCountedAtTheLocationOnScreen) {
  Begin();
  const auto screen = Open<BuildingRequesitesScreenMV>();
  // An empty prefix reads the first requirement and "Second" the other. The names of the two flags
  // don't follow that pattern and are chosen separately.
  const auto row = [&](const char* prefix) {
    const std::string start = prefix;
    const std::string condition = start.empty() ? "IsConditionFulfilled" : "IsSecondConditionFulfilled";
    return Read(*screen, start + "RequirementsDescription") + " " + Read(*screen, start + "RequiredValueString") +
           (IsTrue(screen->Find(condition)->Read()) ? " ok" : "");
  };
  // Location 1 has two complete yards, which is too few for the first requirement of three and
  // enough for the second of two.
  screen->AttachTo(BuildingType::Hotel, {{TruckLoadingArea, 3, 1}, {TruckLoadingArea, 2, 2}});
  screen->ModelUpdate(0);
  EXPECT_EQ(Read(*screen, "LocalizedBuildingName"), "Hotel");
  EXPECT_EQ(row(""), "Complete truck yards 2/3");
  EXPECT_EQ(row("Second"), "Complete truck yards 2/2 ok");
  EXPECT_TRUE(screen->HasSecondCondition);
  // The same requirements are counted anew at the location on screen. The single yard there has
  // one vehicle and isn't complete.
  Switch(LocationType::Generic, 2);
  screen->ModelUpdate(0);
  EXPECT_EQ(row("Second"), "Complete truck yards 0/2");

  // An empty list must also clear what the previous building left behind. The row is then two
  // empty texts joined by a space.
  screen->AttachTo(BuildingType::Lab, {});
  screen->ModelUpdate(0);
  EXPECT_EQ(Read(*screen, "LocalizedBuildingName"), "");
  EXPECT_EQ(row(""), " ");
  EXPECT_FALSE(screen->HasSecondCondition);
}

}  // namespace
