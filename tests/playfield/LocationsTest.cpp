/*
 * Exercises the location mediator and the playfield query on top of simple segments and views that
 * count what happens to them. A typical test writes segment states into the saved profile, starts
 * the session, and then drives it with signals, location switches and frames. States have to be
 * saved before the start, or be followed by a profile signal, to have an effect. The last tests
 * leave the simple views aside and check real parts of the playfield instead: arrows, ground, the
 * shade of locked segments and views made from pictures.
 */
#include <fstream>

#include "SegmentsFixture.h"
#include "TemporaryFolder.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "engine/MeshView.h"
#include "playfield/EnvironmentBackground.h"
#include "playfield/ISegmentLock.h"
#include "playfield/SegmentView.h"
#include "playfield/UpgradeIndicator.h"

namespace {

using enum SegmentType;

// Calls `destroyed` when its object is destroyed.
struct Witness final : Component {
  std::function<void()> destroyed;
  void Destroyed() override { destroyed(); }
};

class Locations : public SegmentsFixture {
 protected:
  // Finds a view by kind and by its index within the kind, among the views of the location on
  // screen. The cast holds because the fixture binds each kind to SimpleView. A missing view
  // throws, so the test fails with a message instead of using a null pointer.
  SimpleView& View(SegmentType type, int index = 0) const {
    for (ISegmentViewMediator& view : location->GetActiveSegments(type))
      if (view.SegmentIndex() == index) return static_cast<SimpleView&>(view);
    throw std::logic_error("no such view");
  }
  bool IsRootActive(int locationIndex) const {
    return location->GetLocationRoot(LocationType::Generic, locationIndex).IsActive();
  }
};

// The highest location with lanes wins, whatever the order of the states: {2, 1} leads to 2.
// Location 0 goes before the others, so {0, 1, 3} leads to 0. Without saved states, the session
// starts at 1.
TEST_F(Locations, StartWhereThePlayerCameFurthest) {
  struct Case {
    std::vector<int> locationsWithLanes;
    int expected;
  };
  BindAllKinds();
  StartSession();
  EXPECT_EQ(location->ActiveLocationIndex(), 1);
  for (const Case& example : {Case{{1}, 1}, {{1, 3}, 3}, {{2, 1}, 2}, {{0, 1, 3}, 0}}) {
    saved.playfieldSegmentStates.clear();
    for (int index : example.locationsWithLanes) SaveTrucks(index, 1);
    // The new states reach the playfield through this signal. The command afterwards chooses the
    // location from them.
    context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
    context.Make<SwitchToGenericLocationCommand>()->Execute();
    EXPECT_EQ(location->ActiveLocationIndex(), example.expected);
  }
}

TEST_F(Locations, ShowTheirSegmentsSideBySide) {
  SaveTrucks(1, 1);
  Start();
  // The location doesn't show the bank and the lab, because they stand on the world map.
  ASSERT_EQ(location->ActiveViews().size(), 7u);
  // The line begins at this x, and each of the seven views is 5 wide, so it ends at 1.631 + 35 =
  // 36.631.
  const float start = 1.631f;
  EXPECT_EQ(View(TruckLoadingArea).Position(), Vector3(start, 0));
  EXPECT_EQ(View(Park).Position(), Vector3(start + 5, 0));
  EXPECT_FLOAT_EQ(location->ActiveLocationDimensions().width, start + 7 * 5);

  int placed = 0;
  const Connection counting = context.Get<SegmentsPositionsChangedSignal>()->Add([&placed] { ++placed; });
  // A new width has no effect by itself. The signal makes the location place its views again, and
  // it does so once.
  View(TruckLoadingArea).width = 6;
  View(TruckLoadingArea).SpaceWidthChanged.Dispatch();
  EXPECT_EQ(placed, 1);
  EXPECT_EQ(View(Park).Position(), Vector3(start + 6, 0));

  // The yard begins where the line ends.
  const SceneObject* yard = scene.Root().At("Environment_ParkingLot/Yard");
  ASSERT_TRUE(yard);
  // The first view is now 6 wide and the other six are 5, which gives 36.
  EXPECT_FLOAT_EQ(yard->Position().x, start + 36);
}

// Only the location on screen gets updates. The others keep their views, hidden, and show the same
// ones when the player returns.
TEST_F(Locations, StandStillWhileAnotherOneIsOnScreen) {
  SaveTrucks(1, 1);
  SaveTrucks(2, 1);
  Start();
  std::string announced;
  const Connection listening = context.Get<ActiveLocationChangedSignal>()->Add(
      [&](LocationType, int index, const Rectangle& dimensions, IPlayfieldQuery& asked) {
        // The width is cut to a whole number, so 36.631 is noted as 36. The mediator has already
        // switched its query when it sends the signal.
        announced += std::to_string(index) + ":" + std::to_string(int(dimensions.width)) + " ";
        EXPECT_EQ(&asked, &location->ActiveLocationQuery());
      });
  EXPECT_EQ(location->ActiveLocationIndex(), 2);
  Frame();
  SimpleView& second = View(TruckLoadingArea);
  EXPECT_EQ(second.updates, 1);
  EXPECT_EQ(world.updates.size(), 8u + 1);  // the bank is updated, too, although it has no view here

  Switch(LocationType::Generic, 1);
  // Counted after location 1 was shown, so that views made for it on this switch are included.
  // Returning to location 2 must not add to the number.
  const int made = world.viewsMade;
  Frame();
  EXPECT_EQ(second.updates, 1);
  EXPECT_FALSE(second.root->IsActive());
  EXPECT_TRUE(IsRootActive(1));
  EXPECT_EQ(View(TruckLoadingArea).updates, 1);

  Switch(LocationType::Event, 0);
  Frame();
  // The event has no segments yet, and those of the generic locations rest while it is on screen.
  EXPECT_TRUE(world.updates.empty());
  EXPECT_FALSE(IsRootActive(1));
  EXPECT_TRUE(location->ActiveViews().empty());

  Switch(LocationType::Generic, 2);
  EXPECT_EQ(&View(TruckLoadingArea), &second);
  EXPECT_EQ(world.viewsMade, made);
  // Listening began after the start, so the first showing of location 2 is missing here. Its eight
  // views give 1.631 + 40, noted as 41.
  EXPECT_EQ(announced, "1:36 0:1 2:41 ");
}

TEST_F(Locations, AreInitializedOnce) {
  SaveTrucks(1, 1);
  Start();
  const int made = world.viewsMade;
  // Neither a second initialization nor a signal without a real change may make views again.
  location->Initialize();
  context.Get<SegmentsChangedSignal>()->Dispatch();
  EXPECT_EQ(world.viewsMade, made);
  EXPECT_EQ(location->ActiveViews().size(), 7u);
}

// When segments change, queries know the new ones before any view is made or destroyed.
TEST_F(Locations, FollowChangesAfterTheQueries) {
  // Five lanes complete the first truck area. The second one is locked until the test gives it a
  // vehicle, which makes the segments change in the next frame.
  SaveTrucks(1, 5);
  Start();
  const ISegment* park = &Find(Park, 1);
  // The raw pointer serves to compare addresses, while the handle tells whether the segment still
  // exists.
  const Handle<ISegment> remembered = &Find(Park, 1);
  Handle<SceneObject> parkRoot = View(Park).root;
  int heard = 0;
  const Connection listening = query->SegmentsChanged.Add([&] {
    ++heard;
    EXPECT_EQ(query->GetSegmentIndex(*park), -1);
    EXPECT_EQ(&View(Park).Segment(), park);  // the old segment still exists, and so does its view
  });
  std::vector<int> seen;
  // The park's root is destroyed together with its view. At that moment the witness looks up the
  // segment of each view that is left; an index of -1 would mean that a view outlived its segment
  // in the query.
  parkRoot->Add<Witness>().destroyed = [&] {
    for (const ISegmentViewMediator* view : location->Views()) seen.push_back(query->GetSegmentIndex(view->Segment()));
  };
  Find(TruckLoadingArea, 1, 1).SetVehicles(1);
  Frame();
  // Without this check, a witness that was never called would let the count below pass.
  ASSERT_FALSE(seen.empty());
  EXPECT_EQ(std::count(seen.begin(), seen.end(), -1), 0) << "a remaining view shows a removed segment";
  EXPECT_EQ(heard, 1);
  EXPECT_FALSE(remembered);
  EXPECT_FALSE(parkRoot);
  // The old park was still alive when the queries changed, so its address can't have been used
  // again for the new one.
  EXPECT_NE(&View(Park).Segment(), park);
  EXPECT_EQ(location->ActiveViews().size(), 7u);
  Frame();
  // After one more frame, the living segments are just those in the list, so none of the replaced
  // ones is still held.
  EXPECT_EQ(world.segmentsAlive, int(segments->Segments().size()));
}

TEST_F(Locations, OfTheEventIntroduceThemselvesOnce) {
  Start();
  int visits = 0;
  const Connection listening = context.Get<LocationVisitedFirstTimeSignal>()->Add([&](LocationType) { ++visits; });
  Switch(LocationType::Event, 0);
  Switch(LocationType::Event, 0);
  // Without an event item there is nowhere to remember the visit, so each switch announces it.
  EXPECT_EQ(visits, 2);
  auto& event = items->Create<SpecialEventItem>(catalogue->GetDefinitions<SpecialEventDefinition>().First());
  event.runningStartedTime = 1;
  Switch(LocationType::Event, 0);
  Switch(LocationType::Event, 0);
  // A running event is announced at its first visit, which sets its flag. The second switch finds
  // the flag and stays silent: 2 + 1 = 3.
  EXPECT_EQ(visits, 3);
  EXPECT_TRUE(event.visited);

  // The playfield of an event is made when it is opened for the first time.
  Switch(LocationType::Generic, 1);
  const auto eventSegments = context.Get<ISegmentsController>(LocationType::Event);
  // The listener has to be in place before the island is opened, because it supplies the segments
  // that are then shown.
  const Connection initialize = context.Get<InitializeSpecialEventPlayfieldSignal>()->Add([&](bool create) {
    EXPECT_TRUE(create);
    SegmentStates states;
    states.push_back(TruckLoadingAreaPersistentState::CreateFruitEventInitial());
    eventSegments->Initialize(states, BuildLayoutInstructions(LocationType::Event, true));
  });
  context.Get<OpenWorldMapLocationIslandSignal>()->Dispatch();
  EXPECT_EQ(location->ActiveLocation(), LocationType::Event);
  EXPECT_EQ(location->ActiveViews().size(), 4u);  // trucks, park, trucks, park
  EXPECT_EQ(location->CurrentLine().StartPoint.y, 100);
  EXPECT_EQ(&location->ActiveLocationQuery(), context.Get<IPlayfieldQuery>(LocationType::Event).get());

  // The cleared playfield of an event builds its layout again when another profile comes.
  eventSegments->Initialize({}, {});
  EXPECT_FALSE(eventSegments->HasSegments());
  saved.eventPlayfieldSegmentStates.emplace();
  saved.eventPlayfieldSegmentStates->push_back(TruckLoadingAreaPersistentState::CreateFruitEventInitial());
  context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
  // One saved truck area is enough: the layout adds a park, another truck area and another park.
  EXPECT_EQ(eventSegments->Segments().size(), 4u);
  context.Get<ClearSegmentsSignal>()->Dispatch();
  // Clearing removes the segments but not the state they were built from, so it can still be
  // saved.
  EXPECT_EQ(eventSegments->GetState().size(), 1u);
}

// Two truck areas with 5 and 2 vehicles and an active hotel give different numbers for different
// questions. The first area is complete, the second is in progress, and a building counts as
// complete once it is unlocked.
TEST_F(Locations, AnswerQuestionsAboutTheirSegments) {
  EXPECT_EQ(query->GetSegmentsCount(TruckLoadingArea, 1), 0);
  SaveTrucks(1, 5);
  SaveTrucks(1, 2);
  Save<HotelSegmentPersistentState>(1, TrainStation).level = 3;
  Start();
  SimpleSegment& first = Find(TruckLoadingArea, 1);
  SimpleSegment& second = Find(TruckLoadingArea, 1, 1);
  SimpleSegment& hotel = Find(Hotel, 1);

  EXPECT_EQ(query->GetSegmentsCount(TruckLoadingArea, 1), 2);
  EXPECT_EQ(query->GetUnlockedCount(TruckLoadingArea, 1), 2);
  EXPECT_EQ(query->GetCompletedCount(TruckLoadingArea, 1), 1);
  // Two truck areas and the hotel are unlocked. Of these, the second truck area isn't complete.
  EXPECT_EQ(query->GetTotalUnlockedCount(), 3);
  EXPECT_EQ(query->GetTotalCompletedCount(), 2);
  EXPECT_TRUE(query->HasSegment(TrainStation, 2));
  EXPECT_FALSE(query->HasSegment(TrainStation, 0));

  // The world map counts 7 unlocks for each truck area, 5 for each station, and 1 for each restaurant and hotel.
  EXPECT_EQ(query->GetTotalUnlocksCount(1), 26);
  EXPECT_EQ(query->GetCurrentUnlocksCount(1), 7 + 1);
  // The 7 vehicles bring 10 upgrades each. The hotel, saved at level 3, brings the other 2.
  EXPECT_EQ(query->GetTotalUpgradesCount(1), 70 + 2);
  // For a location outside the range, the number of unlocks is -1 but the number of upgrades is 0.
  for (int index : {-1, 4}) {
    EXPECT_EQ(query->GetTotalUnlocksCount(index), -1);
    EXPECT_EQ(query->GetTotalUpgradesCount(index), 0);
  }

  EXPECT_EQ(query->GetFirstUnlocked(TruckLoadingArea, 1), &first);
  EXPECT_EQ(query->GetFirstCompleted(TruckLoadingArea, 1), &first);
  EXPECT_EQ(query->GetFirstUnLockable(TruckLoadingArea, 2), &Find(TruckLoadingArea, 2));
  // Questions about progress are answered with a view, so they work for the location on screen.
  // Those above return the segment itself.
  EXPECT_EQ(query->GetFirstInProgress(TruckLoadingArea, 1), &View(TruckLoadingArea, 1));
  EXPECT_EQ(query->GetNextInProgress(TruckLoadingArea, 1), nullptr);
  EXPECT_EQ(query->GetNextInProgress(TrainStation, 1), &View(TrainStation));
  EXPECT_EQ(query->GetLastUnlocked(TruckLoadingArea, 1), &View(TruckLoadingArea, 1));
  EXPECT_EQ(query->GetFirstLocked(TrainStation, 1), &View(TrainStation));
  EXPECT_EQ(query->GetFirstLocked(TrainStation, 2), nullptr);  // not on screen

  EXPECT_EQ(query->GetSegmentIndex(first), 0);
  EXPECT_EQ(query->GetPrevSegment(first), nullptr);
  EXPECT_EQ(query->GetNextSegment(first), &Find(Park, 1));
  EXPECT_EQ(query->GetNextSegment(*segments->Segments().back()), nullptr);

  EXPECT_EQ(query->TotalLaneCount(), 7);
  EXPECT_EQ(query->GetTotalLaneCount(), 7);
  EXPECT_EQ(query->TotalMainVehiclesCount(), 7);
  EXPECT_TRUE(query->HasPurchasableLane(1));
  EXPECT_FALSE(query->HasPurchasableLane(2));
  // The second area has two vehicles and its lanes are one unit wide, so the next lane lies 2 to
  // the right of the area.
  EXPECT_EQ(query->GetNextPurchasableLanePosition(), View(TruckLoadingArea, 1).Position() + Vector3(2, 0));
  EXPECT_EQ(query->GetNextPurchasableTrainLanePosition(), Vector3());
  EXPECT_EQ(query->GetAvailableCargoTypes(LocationType::Generic).size(), 2u);
  EXPECT_TRUE(query->GetAvailableCargoTypes(LocationType::Event).empty());

  const PartList<SimpleTruck> trucks(*query, {TruckLoadingArea}, 1);
  EXPECT_EQ(trucks.Count(), 7);
  // The numbers start at 0 in each area, so both have a truck 1. The first area is visited first.
  EXPECT_EQ(trucks.First([](const SimpleTruck& truck) { return truck.number == 1; }), &first.vehicles[1]);
  EXPECT_EQ(query->GetTrucks(1).Count(), 0);  // these simple vehicles are no trucks of the game

  EXPECT_TRUE(query->IsAnyHotelPresent());
  hotel.SetBuildingState(BuildingState::UpgradeInProgress);
  // A hotel that is being upgraded doesn't count as present.
  EXPECT_FALSE(query->IsAnyHotelPresent());
  second.SetVehicles(5);
  EXPECT_EQ(query->GetFirstInProgress(TruckLoadingArea, 1), nullptr);

  // Cleared segments are gone from the list at once. Lists by kind only follow with the next change.
  context.Get<ClearSegmentsSignal>()->Dispatch();
  EXPECT_TRUE(query->Segments().empty());
  // The lists still hold both truck areas, which had 5 vehicles each by now.
  EXPECT_EQ(query->TotalLaneCount(), 10);
}

TEST_F(Locations, ShowArrowsForUpgradesThatCanBePaid) {
  SceneObject* arrow = scene.Instantiate("Playfield/Parts/UpgradeArrow", scene.Root());
  auto& indicator = *arrow->Get<UpgradeIndicator>();
  // Each count lights at most one child of the arrows, and a count of 0 lights none.
  for (const auto& [count, shown] : std::map<int, std::string>{{0, ""}, {1, "One"}, {4, "Some"}, {9, "Many"}}) {
    indicator.SetUpgradeableLevelsCount(count);
    for (const auto& child : arrow->At("Arrows")->Children())
      EXPECT_EQ(child->IsActive(), child->name == shown) << count << " " << child->name;
  }
  indicator.SetActive(false);
  EXPECT_FALSE(arrow->At("Arrows")->IsActive());
}

TEST_F(Locations, StretchTheGroundBetweenKerbs) {
  auto* ground = EnvironmentBackground::Create(scene.Root(), "Playfield/Trucks/TruckBackground");
  ASSERT_TRUE(ground);
  ground->SetSize({5.45f, 20});
  const auto area = [ground](const char* part) { return ground->Object().At(part)->Get<Sprite>()->Bounds(); };
  EXPECT_NEAR(area("CurbLeft").x, 0, 1e-4);
  // Lanes are 1.03 wide, so the middle of the first one lies at 0.235 + 0.515 = 0.75.
  EXPECT_NEAR(area("Lanes").x, 0.235, 1e-4);  // so that lane i lies at 0.75 + 1.03 i
  EXPECT_NEAR(area("Lanes").width, 5 * 1.03, 1e-4);
  EXPECT_NEAR(area("CurbRight").Right(), 5.45, 1e-4);
  for (const char* part : {"CurbLeft", "Lanes", "CurbRight"}) {
    EXPECT_NEAR(area(part).y, -5.9, 0.01) << part;
    EXPECT_GE(area(part).Top(), 5.09) << part;
  }
}

TEST_F(Locations, ShadeLockedSegmentsInTheirWidth) {
  const auto lock = context.Get<ISegmentLock>();
  lock->SetEnabled(true);
  EXPECT_FALSE(lock->Enabled());  // there is no segment to shade yet
  SceneObject& root = scene.Root().CreateChild("Segment");
  root.SetPosition({10, 0});
  // The second call has to reuse the shade of the first, so one child remains and has the later
  // width.
  for (float width : {3.f, 5.f}) lock->SetOverlay(width, root);
  ASSERT_EQ(root.Children().size(), 1u);
  const auto& shade = *root.Find<MeshView>();
  // Setting the overlay doesn't show it; the lock has to be enabled again, now that it has
  // something to shade.
  EXPECT_FALSE(shade.visible);
  lock->SetEnabled(true);
  EXPECT_TRUE(shade.visible && lock->Enabled());
  // The shade starts at the root's x and extends to the right.
  EXPECT_EQ(shade.Bounds().x, 10);
  EXPECT_EQ(shade.Bounds().width, 5);
  EXPECT_EQ(shade.Object().Position().z, -7);
}

TEST_F(Locations, KnowTheSizeOfSegmentsThatArePictures) {
  const std::filesystem::path folder = TemporaryFolder("segment");
  std::filesystem::create_directories(folder);
  // The temporary stream is closed at the end of this statement, so the picture is complete on
  // disk before the assets below read it.
  std::ofstream(folder / "Hut.xml") << R"(
    <Object name="Hut" position="4 0" scale="2 2">
      <SegmentView overlayPivot="Pivot" spriteBoundsReference="Picture"/>
      <Object name="Pivot" position="0 1.5"/>
      <Object name="Picture"><Sprite size="3 2"/></Object>
    </Object>)";
  const Assets files(folder);
  Scene world(files);
  world.SetDefaultContext(&context);
  auto& hut = *world.Instantiate("Hut", world.Root())->Get<SegmentView>();
  // The root's scale counts: the picture of 3 by 2 becomes 6 by 4. The pivot at (0, 1.5) moves to
  // (4, 0) + 2 * (0, 1.5) = (4, 3).
  EXPECT_EQ(hut.Width(), 6);
  EXPECT_EQ(hut.Height(), 4);
  EXPECT_EQ(hut.OverlayWorldPosition(), Vector3(4, 3));
  int taps = 0;
  const Connection tapped = hut.Interacted.Add([&taps] { ++taps; });
  hut.Object().Get<IInteractable>()->Interact();
  EXPECT_EQ(taps, 1);
  std::filesystem::remove_all(folder);
}

}  // namespace
