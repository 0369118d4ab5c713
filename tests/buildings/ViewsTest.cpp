/*
 * Plays the game with a saved town and checks how its buildings look and react: the parts and the
 * sign shown in each state, the screen that a tap opens, and the place where income appears. Most
 * tests create a player whose save is written first, then look at the scene or listen to a signal
 * while the game runs. The last test needs no player: it builds a session from the buildings
 * fixture and looks at the shades of the parks.
 */
#include "BuildingsFixture.h"
#include "base/Log.h"
#include "economy/EconomySignals.h"
#include "engine/Controls.h"
#include "gui/FloatingMessages.h"
#include "play/FullHub.h"
#include "play/Player.h"
#include "play/Readable.h"
#include "playfield/IBuildingView.h"
#include "playfield/ILocationMediator.h"
#include "runtime/ScreenSignals.h"
#include "segments/buildings/BuildingOverlays.h"
#include "segments/buildings/BuildingSegmentView.h"
#include "segments/buildings/BuildingSignals.h"
#include "segments/buildings/ParkSegmentViewMediator.h"

namespace {

using enum BuildingState;

// Visits a location whose buildings are all in the same state. Its truck areas are complete, unless that would unlock
// buildings that should be locked.
class Tourist : public Player {
 public:
  // The lambda holds copies of the arguments and calls a static function, because it is handed to
  // the base class before the Tourist itself exists.
  explicit Tourist(BuildingState state, int locationIndex = 1, TutorialState tutorial = TutorialState::Completed)
      : Player("town", [=](const auto& data) { SaveTown(data, state, locationIndex, tutorial); }) {
    // ASSERT_TRUE can't be used in a constructor, as it returns a value. After a failed arrival
    // the test therefore goes on, but counts as failed.
    EXPECT_TRUE(Arrive());
    Wait(0.2);
  }

  static void SaveTown(const std::filesystem::path& data, BuildingState state, int locationIndex,
                       TutorialState tutorial) {
    PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green,
                                                 "town", SystemClock().Ticks());
    profile.tutorialState = tutorial;
    // The default segments go first, so that the save holds just the ones built below.
    profile.playfieldSegmentStates.clear();
    const LayoutInstructions places = BuildLayoutInstructions(LocationType::Generic, true);
    for (const auto& place : places[size_t(locationIndex)]) {
      // Here the exception for locked buildings is made: 4 instead of 5.
      auto segment = FullSegment(place, state == Locked ? 4 : 5);
      // Some places give no segment to save.
      if (!segment) continue;
      segment->LocationIndex = locationIndex;
      // Segments that aren't buildings stay as FullSegment made them.
      if (auto* building = dynamic_cast<BuildingPersistentState*>(segment.get())) {
        building->buildingState = state;
        // Both processes stand at half, whatever the state is. The one that fits the state then
        // has time left for the sign to show.
        building->constructionProcess.NormalizedTime = building->upgradeProcess.NormalizedTime = 0.5;
      }
      profile.playfieldSegmentStates.push_back(std::move(segment));
    }
    SaveProfile(data, profile);
    // Pins the price at location 1, so that the sign can be compared with "$7,500" whatever the
    // default sheet says.
    SaveColumns(data, {{"RestaurantPrice", {7500}, "LocSegment_Building_Trucks_Location1", "Restaurant"}});
  }

  // The active location must have a segment of this kind, as the result is dereferenced unchecked.
  const ISegmentViewMediator& First(SegmentType kind) {
    return *Get<ILocationMediator>()->GetActiveSegments(kind).First();
  }
  IBuilding& Restaurant() { return dynamic_cast<IBuilding&>(First(SegmentType::RestaurantBuilding).Segment()); }

  // Returns the names of the restaurant's visible parts.
  std::string Parts() {
    const SceneObject* restaurant = See("Segment: Restaurant");
    std::string parts;
    // The order of this list, not that of the scene, decides the order of the result. Each part
    // found adds its name and a space, so a restaurant being upgraded gives "Finished Scaffold ".
    for (const char* part : {"Plot", "Site", "Finished", "Scaffold", "Boost"})
      if (See(part, *See("Segment: Restaurant"))) parts += std::string(part) + " ";
    return restaurant ? parts : "nothing";
  }
  // Returns the sign over the restaurant, or nullptr.
  const BuildingOverlayMV* Sign() {
    // Other buildings have signs too, so the sign is recognised by the address of its building.
    for (const auto* sign : All<BuildingOverlayMV>())
      if (sign->Building() == &Restaurant()) return sign;
    return nullptr;
  }
  std::string SignText() {
    const BuildingOverlayMV* sign = Sign();
    if (!sign) return "none";
    // The object's name comes first, then each text after a space: a sign named "Price" with the
    // text "$7,500" gives "Price $7,500".
    std::string text = sign->Object().name;
    for (const Text* line : sign->Object().FindAll<Text>(false)) text += " " + line->text;
    return text;
  }
  // Scrolls until the restaurant is well inside the screen, and returns its place there.
  Vector2 LookAtRestaurant() {
    // This is a lambda, not a value, because the place on the screen changes with each drag and
    // has to be measured again.
    const auto place = [this] { return At(First(SegmentType::RestaurantBuilding).Position() + Vector3(2.1f, -1, 0)); };
    // Each drag moves the finger half a screen to the left, until the restaurant is no further
    // right than 70% of the width.
    while (place().x > screen.x * 0.7f) {
      Drag({screen.x * 0.8f, 20}, {screen.x * 0.3f, 20});
      Wait(1);
    }
    return place();
  }
};

TEST(BuildingViews, ShowWhatIsThereAndOpenWhatFits) {
  struct Case {
    // `sign` is only the beginning of the expected text, since the rest of a running time depends
    // on the moment of reading. "Time 00:2" accepts 20 to 29 in the second field.
    BuildingState state;
    const char* parts;
    const char* sign;
    const char* screen;
  };
  for (const Case& expected :
       {Case{Locked, "Plot ", "Lock", "requirements"}, Case{Unlocked, "Plot ", "Price $7,500", "construction"},
        Case{ConstructionInProgress, "Site ", "Time 00:00:", "construction"},
        Case{UpgradeInProgress, "Finished Scaffold ", "Time 00:2", "restaurant"},
        Case{Active, "Finished ", "none", "restaurant"}}) {
    SCOPED_TRACE(ToName(expected.state));
    Tourist player(expected.state);
    EXPECT_EQ(player.Parts(), expected.parts);
    EXPECT_TRUE(player.SignText().starts_with(expected.sign)) << player.SignText();

    std::string opened;
    Connections screens;
    screens += player.Get<OpenBuildingRequesitesScreenSignal>()->Add([&](auto&&...) { opened = "requirements"; });
    screens += player.Get<OpenBuildingConstructionScreenSignal>()->Add([&](auto&&...) { opened = "construction"; });
    screens += player.Get<OpenRestaurantWindowSignal>()->Add([&](auto&&...) { opened = "restaurant"; });
    const Vector2 place = player.LookAtRestaurant();
    // With a sign, the tap goes to the sign and must still reach the building below it. An active
    // restaurant has none and is tapped directly.
    if (const BuildingOverlayMV* sign = player.Sign()) {
      const Vector2 above = LayoutRect::Find(sign->Object())->ScreenPosition();
      EXPECT_NEAR(above.x, place.x, 20);
      player.TapAt(above);  // the sign lets touches through
    } else {
      player.TapAt(place);
    }
    EXPECT_EQ(opened, expected.screen);
    // Closes what the tap opened and gives it half a second to go, so that the signs are checked
    // without a screen over them.
    player.Get<CloseAllUiScreensSignal>()->Dispatch();
    player.Wait(0.5);
    ExpectReadable(player, "BuildingOverlayManagerMV", "Buildings" + std::string(ToName(expected.state)));
  }
}

TEST(BuildingViews, AreClosedToNewPlayers) {
  for (const TutorialState tutorial : {TutorialState::ConveyorUpgrade, TutorialState::SpeedBooster}) {
    Tourist player(Active, 1, tutorial);
    bool opened = false;
    const Connection screen = player.Get<OpenRestaurantWindowSignal>()->Add([&](auto&&...) { opened = true; });
    // Interacts with the view directly, so the result doesn't depend on scrolling or on where a
    // tap lands.
    player.See("Segment: Restaurant")->Find<BuildingSegmentView>()->Interact();
    EXPECT_EQ(opened, tutorial == TutorialState::SpeedBooster);
    // Exactly one of the two must happen: the window opens, or a message floats up.
    EXPECT_EQ(player.All<FloatingMessageInstance>().empty(), opened) << "a closed building says why";
  }
}

// Buildings can be seen at every location, also in the old world (location 0), where banks, labs and sales offices
// stand on the line, and on the event's island.
TEST(BuildingViews, StandOnEveryLine) {
  for (int locationIndex = 0; locationIndex <= 3; ++locationIndex) {
    SCOPED_TRACE(locationIndex);
    // Counted before the player exists, so that errors logged while the town loads are noticed as
    // well.
    const int errors = LoggedErrorCount();
    Tourist player(Active, locationIndex);
    for (const ISegmentViewMediator* view : player.Get<ILocationMediator>()->ActiveViews())
      EXPECT_GT(view->WidthX(), 3) << ToName(view->GetSegmentType()) << " for "
                                   << ToName(view->Segment().ContextType());
    EXPECT_EQ(LoggedErrorCount(), errors);
  }
  Tourist player(Active);
  // The island gets its segments by hand, a single truck area and the event's layout, before the
  // switch goes there.
  player.Get<ISegmentsController>(LocationType::Event)
      ->Initialize(
          [] {
            SegmentStates states;
            states.push_back(TruckLoadingAreaPersistentState::CreateFruitEventInitial());
            return states;
          }(),
          BuildLayoutInstructions(LocationType::Event, true));
  player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Event, 0);
  player.Wait(1);
  player.Photograph("Island");
  std::string parks;
  for (const auto* park : player.All<BuildingSegmentView>()) parks += park->Object().name + " ";
  // The whole string is compared, so a building view left over from the town would fail here too.
  EXPECT_EQ(parks, "ParkIsland1 ParkIsland2 ");
}

// In the old world, the price of a bank stands over its plot. The player can buy the missing gems, so it is never grey.
TEST(BuildingViews, PricesInGemsAreNeverGrey) {
  Tourist player(Unlocked, 0);
  int banks = 0;
  for (const BuildingOverlayUnlockedMV* sign : player.All<BuildingOverlayUnlockedMV>()) {
    // Signs with prices in other currencies may well be grey and don't count.
    if (!sign->UseHC) continue;
    ++banks;
    EXPECT_TRUE(sign->CanAfford);
  }
  // Without this check the test would pass with no bank in sight.
  EXPECT_GT(banks, 0);
}

TEST(BuildingViews, ARestaurantPaysWhereItStands) {
  Tourist player(Active);
  std::vector<MoneyGainedSignalParameters> gains;
  const Connection income = player.Get<IEconomySignals>()->MoneyGained.Add([&](const auto& gain) {
    // Other kinds of income are ignored; only a building's gain ends the wait below.
    if (gain.GainType == MoneyGainType::Building) gains.push_back(gain);
  });
  // Has to be an ASSERT, because gains[0] is read afterwards. The position must then lie between
  // the left edge of the restaurant and its right edge.
  ASSERT_TRUE(player.WaitUntil([&] { return !gains.empty(); }, 30));
  const ISegmentViewMediator& restaurant = player.First(SegmentType::RestaurantBuilding);
  EXPECT_GT(gains[0].ViewPosition.x, restaurant.Position().x);
  EXPECT_LT(gains[0].ViewPosition.x, restaurant.Position().x + restaurant.WidthX());
}

using ParksTest = BuildingsFixture;

TEST_F(ParksTest, LieInTheShadeBetweenLocks) {
  context.Bind<ISegmentViewMediator>(SegmentType::Park).To<ParkSegmentViewMediator>();
  SaveTrucks(1, 2);
  StartSession({{"SegmentsSpawnAll", {1}}});
  const auto parks = [this] {  // from left to right
    std::string shades;
    for (const MeshView* shade : scene.Root().FindAll<MeshView>())
      if (shade->Object().name == "SegmentOverlayMesh") shades += shade->visible ? "dark " : "light ";
    return shades;
  };
  EXPECT_EQ(parks(), "light dark ");  // the dark park is the one between the stations
  // One vehicle at this station is enough to light the park beside it. The frame after it lets the
  // view catch up before the shades are read again.
  Find(SegmentType::TrainStation, 1).SetVehicles(1);
  Frame();
  EXPECT_EQ(parks(), "light light ");
}

}  // namespace
