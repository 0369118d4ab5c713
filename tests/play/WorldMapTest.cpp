/*
 * Plays the world map: opening locations, travelling between hubs, and the ways to the banks and
 * the lab. Tourist prepares the save, arrives, and offers steps such as OpenMap, Travel and Land,
 * which report success so that tests can chain them. The tests check three things: that each hub
 * keeps earning and stays intact across journeys and restarts, that the map offers only the
 * choices that are allowed, and that signs for something new come and go at the right time.
 * UnlockNextLocation goes through the developer menu, so it needs the settings that SaveYardAt
 * writes.
 */
#include "Boss.h"
#include "FullHub.h"
#include "Readable.h"
#include "architecture/items/IItemManager.h"
#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyController.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IMetricProxy.h"
#include "economy/research/IResearchModel.h"
#include "engine/Controls.h"
#include "gui/worldmap/WorldMapMenuMediator.h"
#include "playfield/ILocationProxy.h"
#include "segments/machines/CraneViewBase.h"
#include "segments/trucks/TruckLoadingSlotView.h"

namespace {

// The paths of objects on the map are built by adding to this name.
const std::string map = "WorldMapMenuMV";
const std::string mark = "HudMV/Side/WorldMap/Button/New";

// Saves a full yard at one location, and the money for another location.
std::function<void(const std::filesystem::path& data)> SaveYardAt(int location) {
  // The location is captured by value, because the function runs later, after SaveYardAt has
  // returned.
  return [=](const std::filesystem::path& data) {
    PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1'000'000'000}, Language::English, 1,
                                                 CargoType::Green, "map", SystemClock().Ticks());
    profile.tutorialState = TutorialState::Completed;
    profile.playfieldSegmentStates.clear();
    profile.playfieldSegmentStates.push_back(FullTruckArea(5));
    profile.playfieldSegmentStates.back()->LocationIndex = location;
    SaveProfile(data, profile);
    // The developer build setting is there for the menu that UnlockNextLocation uses.
    Files(data).Write("Settings.json", R"({"developmentBuild": true})");
  };
}

// Saves the first location with everything that can be unlocked there, except for one lane.
void SaveAlmostAll(const std::filesystem::path& data) {
  PlayerProfile profile = FullHub(SystemClock().Ticks(), 1);
  // The truck yard must be the first segment of the hub; otherwise the cast to a reference throws.
  auto& yard = dynamic_cast<TruckLoadingAreaPersistentState&>(*profile.playfieldSegmentStates.front());
  // The lane and its truck are taken away together, so that the saved yard has no truck without a
  // lane.
  --yard.laneCount;
  yard.truckStates->pop_back();
  profile.researchStateCollection.Breakthroughs = 0;  // so that the lab has nothing to offer
  SaveProfile(data, profile);
}

class Tourist : public Boss {
 public:
  explicit Tourist(int location = 1) : Tourist(SaveYardAt(location)) {}
  explicit Tourist(std::function<void(const std::filesystem::path& data)> prepare) : Boss("map", std::move(prepare)) {
    EXPECT_TRUE(Arrive());
    Wait(1);
  }
  int Location() { return Get<ILocationProxy>()->CurrentLocationIndex(); }
  bool OpenMap() {
    // The result of the tap is not looked at: what counts is whether the map appears within a
    // second.
    Tap("WorldMap/Button");
    return WaitUntil([this] { return See(map) != nullptr; }, 1);
  }
  void UnlockNextLocation() {
    Tap("Settings/Button");
    Wait(0.5);
    Tap("Links/DevMenu");
    Wait(0.5);
    EXPECT_TRUE(Tap("Others/UnlockLocation"));
    Press(Key::Escape);
    Wait(0.2);
  }
  // Each step runs only if the one before it succeeded, so a missing button ends the journey
  // without waiting for a landing.
  bool Travel(const std::string& place) { return OpenMap() && Tap(map + "/World/" + place + "/Travel") && Land(); }
  bool Land() {
    // The journey is over only when the map and the fading transition are both gone. With the map
    // alone, a test could go on in the middle of the switch.
    return WaitUntil([this] { return !See(map) && !See("AnimatedTransitionFadeInOutScreenMV"); }, 3);
  }
  // Returns a location's income per minute while the player is elsewhere.
  double Rate(int location) {
    return double(Get<IIdleEconomyManager>()->GetResourceGainPerIdleMinuteForLocation(
        Get<IResourceProxy>()->SoftCurrency(), location));
  }
  int64_t EarnedIn(double seconds) {
    const int64_t before = Money();
    Wait(seconds);
    return Money() - before;
  }
  // Returns the strongest colour of the ground at the yard's entrance: 0 red, 1 green, 2 blue.
  int Lawn() {
    game->Draw();
    const Vector2 place = At({1.47f, 0.5f, 0});
    const uint32_t pixel =
        game->Picture().Pixels()[size_t(screen.y - 1 - place.y) * size_t(screen.x) + size_t(place.x)];
    // Shifts bind tighter than &, so each part is one byte. The pixel 0x408020 splits into 64, 128
    // and 32, and the result is 1, green. On a tie the earlier colour wins.
    const std::array<uint32_t, 3> parts{pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255};
    return int(std::max_element(parts.begin(), parts.end()) - parts.begin());
  }
  // Returns the buttons on the map that can be pressed.
  std::vector<std::string> Choices() {
    std::vector<std::string> names;
    // The map must be open, since See gives null otherwise.
    for (const Button* button : See(map + "/World")->FindAll<Button>(false))
      if (button->enabled) names.push_back(button->Object().Parent()->name + "/" + button->Object().name);
    // Sorted, so that comparisons don't depend on the order of the objects in the scene.
    std::sort(names.begin(), names.end());
    return names;
  }
};

TEST(WorldMap, ThePlayerTravelsAndBothHubsEarn) {
  Tourist player;
  player.UnlockNextLocation();
  ASSERT_TRUE(player.Travel("Location02"));
  EXPECT_EQ(player.Location(), 2);
  player.Wait(1);

  // The first hub keeps earning without the player.
  EXPECT_GT(player.Rate(1), 0);
  // Nothing has been built at the second location, and the player is there.
  EXPECT_EQ(player.Rate(2), 0);
  // A minute is played because the rate is per minute. The tolerance is a twentieth of the rate
  // plus 60, since the money comes in portions rather than evenly.
  EXPECT_NEAR(double(player.EarnedIn(60)), player.Rate(1), player.Rate(1) / 20 + 60);

  ASSERT_TRUE(player.Tap("OverlayTruckSegmentLockMV/Lock/Lines/Offers/Unlock"));
  player.Wait(0.6);
  ASSERT_TRUE(player.Tap("LaneShopScreenMV/Card/Window/Content/Offers/OfferButton"));
  player.Wait(1);
  const Box* crane = player.All<CraneViewBase>().front()->Object().Find<Box>();
  // The crane is tapped at the middle of its box, which is turned from the crane's own space into
  // the world and then into a place on the screen.
  player.TapAt(player.At(crane->Object().ToWorld(crane->center)));
  player.Wait(0.6);
  ASSERT_TRUE(player.Tap("CraneUpgradeScreenMV/Card/Window/Content/Purchase/OfferRow/Line/Buy"));
  player.Wait(0.6);
  player.Press(Key::Escape);
  player.Wait(0.5);
  // In two minutes the first hub alone would bring twice its rate, so anything above that comes
  // from the lane and crane just bought here.
  EXPECT_GT(player.EarnedIn(120), int64_t(2 * player.Rate(1)));

  ASSERT_TRUE(player.OpenMap() && player.Tap(map + "/World/Location01/Name/Plate") && player.Land());
  EXPECT_EQ(player.Location(), 1);
  // Once the player has left, the second hub earns from afar in its turn.
  EXPECT_GT(player.Rate(2), 0);
  EXPECT_GT(player.EarnedIn(60), 0);

  // The unlocked location must also be in the save, not only in the running game.
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  ASSERT_TRUE(player.OpenMap());
  EXPECT_TRUE(player.See(map + "/World/Location02/Travel"));
}

TEST(WorldMap, LeadsFromGrassToSandAndSnow) {
  Tourist player;
  player.UnlockNextLocation();
  EXPECT_EQ(player.Lawn(), 1);
  ASSERT_TRUE(player.Travel("Location02"));
  EXPECT_EQ(player.Lawn(), 0);
  ASSERT_TRUE(player.Travel("Location01"));
  EXPECT_EQ(player.Lawn(), 1);
  // The third location is reached by starting there, without travelling.
  EXPECT_EQ(Tourist(3).Lawn(), 2);
}

TEST(WorldMap, TheSecondLocationOpensWhenTheFirstIsComplete) {
  Tourist player(SaveAlmostAll);
  // Money is added so that neither the missing lane nor the next location fails for its price.
  player.Get<IEconomyController>()->AddMoney(1'000'000'000, player.Get<IResourceProxy>()->SoftCurrency());
  EXPECT_FALSE(player.See(mark));
  ASSERT_TRUE(player.OpenMap() && player.Tap(map + "/World/Location02/Teaser"));
  player.Wait(0.5);
  player.Photograph("LocationTeaser");
  ASSERT_TRUE(player.Tap("PopupWorldMapLocation02TeaserMV/Teaser/Card/Window/Content/Confirm"));
  player.Wait(1);
  EXPECT_FALSE(player.See("PopupWorldMapLocation02TeaserMV"));
  EXPECT_TRUE(player.See(map)) << "reading what a location waits for leads nowhere else";
  player.Press(Key::Escape);
  player.Wait(0.5);
  // This is the one lane that SaveAlmostAll took away, so buying it completes the location.
  ASSERT_TRUE(player.BuyLane());
  player.Wait(1);
  EXPECT_TRUE(player.See(mark));
  // Here the wait is meant to run out: for 8 s no window may open by itself.
  EXPECT_FALSE(player.WaitUntil([&] { return player.HasWindow(); }, 8)) << "the mark is enough";

  ASSERT_TRUE(player.OpenMap());
  player.Wait(0.5);
  const std::string arrow = map + "/World/Location02/Invitation/Arrow";
  EXPECT_FALSE(player.See(arrow));
  // The place is fixed before the taps, because the unlock button is gone after the first. The
  // other two taps hit whatever has taken its place and must not start a journey.
  const Vector2 unlock = Player::PlaceOf(*player.See(map + "/World/Location02/Unlock"));
  for (int tap = 0; tap < 3; ++tap) player.TapAt(unlock);
  player.Wait(2);
  EXPECT_TRUE(player.See(map + "/World/Location03/Teaser"));
  EXPECT_EQ(player.Location(), 1) << "the map stays open until the player chooses where to go";
  EXPECT_GT(player.Get<IResearchModel>()->GetResearchPointsIncome(), 0);  // the lab opens with the location
  EXPECT_TRUE(player.See(arrow));
  player.Photograph("LocationOpened");

  // The arrow stays until the player goes to the new location.
  player.Press(Key::Escape);
  player.Wait(1);
  // Having seen the map removes the mark from the HUD, while the arrow on the map stays.
  EXPECT_FALSE(player.See(mark));
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  player.LeaveGreetings();
  ASSERT_TRUE(player.OpenMap());
  EXPECT_TRUE(player.See(arrow));
  ASSERT_TRUE(player.Tap(arrow) && player.Land());
  EXPECT_EQ(player.Location(), 2);
  ASSERT_TRUE(player.OpenMap());
  EXPECT_FALSE(player.See(arrow));
}

TEST(WorldMap, HurriedTapsTravelOnce) {
  Tourist player;
  player.UnlockNextLocation();
  int switches = 0;
  // The listener takes any arguments, since only the number of switches matters.
  const Connection counting = player.Get<LocationSwitchedSignal>()->Add([&](auto&&...) { ++switches; });
  ASSERT_TRUE(player.OpenMap());
  player.Wait(0.3);
  const Vector2 place = Player::PlaceOf(*player.See(map + "/World/Location02/Travel"));
  const Vector2 other = Player::PlaceOf(*player.See(map + "/World/Location01/Travel"));
  // A shorter step lets less time pass with each tap, so that all ten fall into the beginning of
  // the journey.
  player.step = 0.01;
  // Taps 2, 5 and 8 go to the first location and the rest to the second. The very first tap
  // decides, so the player must end at location 2 after a single switch.
  for (int i = 0; i < 10; ++i) player.TapAt(i % 3 == 2 ? other : place);
  player.step = 0.05;
  ASSERT_TRUE(player.Land());
  EXPECT_EQ(switches, 1);
  EXPECT_EQ(player.Location(), 2);
}

// Wherever the game is killed during the journey, the player keeps the hub and the money, and can travel again.
TEST(WorldMap, AJourneyCanBeCutShort) {
  Tourist player;
  player.UnlockNextLocation();
  // Saves the unlocked location, as each round below starts again from the folder.
  player.game->Save();
  // The game is cut off after 1, 5, 9, 13, 17 and 21 frames of the journey.
  for (int frames = 1; frames < 24; frames += 4) {
    SCOPED_TRACE(frames);
    ASSERT_TRUE(player.OpenMap());
    ASSERT_TRUE(player.Tap(map + "/World/Location02/Travel"));
    for (int i = 0; i < frames; ++i) player.Frame();
    // True for 1, 9 and 17 frames, so half of the rounds also save in the middle of the journey.
    // Even then the next start must be at the old location.
    if (frames % 8 == 1) player.game->Save();
    player.game.reset();
    // Counted after the game was destroyed, so only errors of the new start matter.
    const int errors = LoggedErrorCount();
    player.Start();
    ASSERT_TRUE(player.Arrive());
    player.Wait(1);
    // A greeting with the money earned meanwhile may appear or not. It is closed so that it
    // doesn't cover the map in the next round.
    if (player.See("PopupIdleCashMV")) player.Press(Key::Escape);
    player.Wait(0.5);
    EXPECT_EQ(player.Location(), 1);
    // One slot for each of the five lanes of the yard from SaveYardAt.
    EXPECT_EQ(player.All<TruckLoadingSlotView>().size(), 5u);
    // Nothing is bought here, so the money can only have grown.
    EXPECT_GE(player.Money(), 1'000'000'000);
    EXPECT_EQ(LoggedErrorCount(), errors);
  }
  EXPECT_TRUE(player.Travel("Location02"));
}

// The mediator does everything that it is asked for, so the template must only offer what is allowed.
TEST(WorldMap, OffersOnlyWhatIsAllowed) {
  struct Case {
    int target;
    bool isReached;
    // The event holds the words that apply, and the choices are the sorted result of Choices
    // joined by spaces.
    std::string_view event, choices;
  };
  const Case cases[] = {
      {1, true, "", "Event/Closed Location01/Travel"},
      {2, false, "", "Event/Closed Location01/Travel Location02/Teaser Location03/ComingSoon"},
      {2, true, "enabled", "Event/Closed Location01/Travel Location02/Ready Location02/Unlock Location03/ComingSoon"},
      {3, false, "enabled started", "Event/Travel Location01/Travel Location02/Travel Location03/Teaser"},
      {3, true, "enabled started ended",
       "Event/Closed Location01/Travel Location02/Travel Location03/Ready Location03/Unlock"},
      {-1, false, "started", "Event/Closed Location01/Travel Location02/Travel Location03/Travel"},
  };
  Tourist player;
  for (const Case& wanted : cases) {
    // Looks for the word anywhere in the text: "enabled started" makes the first two states true
    // and the third false. That works because none of the three words contains another.
    const auto isEvent = [&wanted](std::string_view state) { return wanted.event.find(state) != wanted.event.npos; };
    // The context is filled by hand and sent with the signal, so that each case can be shown
    // without playing up to it.
    const auto context = std::make_shared<WorldMapContext>();
    context->TargetUnlockLocationID = wanted.target;
    context->IsTargetReached = wanted.isReached;
    context->IsTropicalIslandEventEnabled = isEvent("enabled");
    context->IsTropicalIslandEventStarted = isEvent("started");
    context->IsTropicalIslandEventFinished = isEvent("ended");
    context->CurrentLocationUnlocks = 14;
    context->RequiredLocationUnlocks = 26;
    context->WorldMapLocationID = 1;
    context->RemainingEventTimeInSeconds = 100'000;
    context->WorldMapLandmarkFruitIsActive = context->WorldMapLandmarkFruit02IsActive = isEvent("started");
    context->WorldMapLandmarkFruit02IsFirstTimeEncounted = true;
    context->IsBankEnabled = context->IsResearchCenterEnabled = wanted.target != 1;
    player.Get<OpenUiScreenSignal>()->Dispatch(map, context);
    player.Wait(0.1);
    std::string choices;
    for (const std::string& name : player.Choices())
      if (!name.ends_with("/Open")) choices += (choices.empty() ? "" : " ") + name;
    EXPECT_EQ(choices, wanted.choices) << wanted.target << wanted.isReached;
    EXPECT_EQ(player.See(map + "/World/Banks") != nullptr, wanted.target != 1);
    ExpectReadable(player, map, "WorldMap" + std::to_string(wanted.target) + (wanted.isReached ? "Reached" : ""));
  }
}

TEST(WorldMap, LeadsToTheBanksAndBack) {
  Tourist player;
  ASSERT_TRUE(player.OpenMap());
  ASSERT_TRUE(player.Tap(map + "/World/Banks/Open"));
  player.Wait(0.5);
  EXPECT_FALSE(player.See(map));
  // Closing the banks must lead back to the map, while Escape on the map leads back to the hub.
  ASSERT_TRUE(player.Tap("WorldMapBankUpgradeScreenMV/Banks/Window/Head/Close"));
  player.Wait(0.5);
  EXPECT_TRUE(player.See(map));
  EXPECT_FALSE(player.See("WorldMapBankUpgradeScreenMV"));
  player.Press(Key::Escape);
  player.Wait(0.2);
  EXPECT_FALSE(player.See(map));
}

TEST(WorldMap, LeadsToTheLabWhileASkillWaitsThere) {
  Tourist player;
  // The first round begins with a breakthrough in the profile. Its last steps take it away, so the
  // second round must find both signs gone.
  for (const bool canLearn : {true, false}) {
    EXPECT_EQ(player.See(mark) != nullptr, canLearn);
    ASSERT_TRUE(player.OpenMap());
    EXPECT_EQ(player.See(map + "/World/Research/New") != nullptr, canLearn);
    player.Photograph(canLearn ? "MapLabNew" : "MapLab");
    player.Press(Key::Escape);
    player.Get<IProfileModel>()->Profile()->researchStateCollection.Breakthroughs = 0;
    // The mark on the HUD isn't expected to follow at once; it gets a little more than a second.
    player.Wait(1.1);
  }
}

TEST(WorldMap, ALandmarkIsNewOnce) {
  Tourist player;
  const auto items = player.Get<IItemManager>();
  // The item is created once before the loop, so both rounds look at the same landmark.
  items->Create<LandmarkWorldMapItem>(items->Definitions().GetDefinition<LandmarkWorldMapDefinition>(
      "Category.Special.Event.Landmark.TropicalIsland1"));
  for (const bool isNew : {true, false}) {
    ASSERT_TRUE(player.OpenMap());
    EXPECT_FALSE(player.See(map + "/World/Landmark01"));
    EXPECT_TRUE(player.See(map + "/World/Landmark02"));
    // Opening the map in the first round makes the landmark known. The restart in between shows
    // that this is saved.
    EXPECT_EQ(player.See(map + "/World/Landmark02/New") != nullptr, isNew);
    player.Press(Key::Escape);
    player.Wait(0.5);
    player.Restart();
    ASSERT_TRUE(player.Arrive());
    player.Wait(1);
  }
}

// Before there was a world map, everything stood at one location.
TEST(WorldMap, LeavesOldHubsWhereTheyAre) {
  // Index 0 is the place of such old hubs. The map shows it as the first location, and travelling
  // there must leave the index at 0 instead of moving the player to 1.
  Tourist player(0);
  ASSERT_TRUE(player.OpenMap());
  EXPECT_EQ(player.Choices(), (std::vector<std::string>{"Event/Closed", "Location01/Travel"}));
  ASSERT_TRUE(player.Tap(map + "/World/Location01/Travel"));
  ASSERT_TRUE(player.Land());
  EXPECT_EQ(player.Location(), 0);
}

}  // namespace
