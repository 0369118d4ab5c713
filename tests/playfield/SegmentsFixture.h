/*
 * Runs the playfield's controller, query and mediator with segments and views that do little more
 * than count. The context creates both by segment kind, and they report to one shared SimpleWorld
 * that tests read. A test fills the saved profile, calls Start, changes segments through Find and
 * lets Frame carry the changes through segments, views and scene. Kinds have to be bound before
 * the session starts. An error left in the log fails the test at its end.
 */
#pragma once
#include <set>

#include "Traffic.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "configuration/CatalogueFixture.h"
#include "engine/Clip.h"
#include "engine/GameTime.h"
#include "engine/Measures.h"
#include "engine/SceneDrawing.h"
#include "goals/events/SpecialEventsConfig.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/ISegmentsController.h"
#include "playfield/PlayfieldCommands.h"
#include "playfield/SegmentsConfig.h"
#include "profile/ProfileSignals.h"
#include "standins/Profile.h"
#include "standins/Skills.h"
#include "standins/Windows.h"
#include "states/BuildingStates.h"
#include "states/TruckStates.h"

// Settings and records that the segments of these tests share.
struct SimpleWorld {
  // SetState returns false for these, which is how a segment reports that it has no definition.
  std::set<std::pair<SegmentType, int>> withoutDefinition;  // kind and index
  std::vector<std::string> updates;                         // names of the segments that were updated in this frame
  // Rises when a segment has been injected and falls when it is destroyed. The number of views
  // below only rises, so it reveals views that were made again.
  int segmentsAlive = 0;
  int viewsMade = 0;
};

struct SimpleTruck {
  int number;
};

// A segment of any kind that only counts its vehicles. Five vehicles complete it.
struct SimpleSegment : ISegment {
  explicit SimpleSegment(SegmentType kind) : type(kind) {}
  // Counted here and not in the constructor, because `world` is injected only after construction.
  void PostConstruct() { ++world->segmentsAlive; }
  ~SimpleSegment() override { --world->segmentsAlive; }

  // Builds the vehicles anew with numbers from 0, so pointers to earlier ones become invalid. Each
  // call with at least one vehicle sends Unlocked, even if the segment was unlocked before; with
  // five, ProgressionCompleted follows.
  void SetVehicles(int count) {
    vehicles.clear();
    while (int(vehicles.size()) < count) vehicles.push_back({int(vehicles.size())});
    if (count > 0) Unlocked.Dispatch();
    if (IsProgressionCompleted()) ProgressionCompleted.Dispatch();
  }
  // Only for segments with a building state. It writes straight into the saved state, so GetState
  // returns the change.
  void SetBuildingState(BuildingState state) {
    building->buildingState = state;
    changed->Dispatch();
  }

  SegmentType GetSegmentType() const override { return type; }
  int Index() const override { return index; }
  // Read from the saved state, so SetState has to come first.
  int LocationIndex() const override { return saved->LocationIndex; }
  LocationType GetLocationType() const override { return locationType; }
  bool IsLocked() const override {
    return building ? building->buildingState == BuildingState::Locked : vehicles.empty();
  }
  bool IsProgressionCompleted() const override { return building ? !IsLocked() : vehicles.size() >= 5; }
  // Keeps its own copy of the state. `building` points into that copy and is null for other kinds,
  // so it has to be set again whenever the copy is replaced. The state is taken over even when the
  // result is false.
  bool SetState(const SegmentPersistentState& state, LocationType newLocationType, int segmentIndex) override {
    saved = state.Copy();
    building = dynamic_cast<BuildingPersistentState*>(saved.get());
    locationType = newLocationType;
    index = segmentIndex;
    if (const auto* trucks = dynamic_cast<const TruckLoadingAreaPersistentState*>(&state))
      SetVehicles(trucks->laneCount);
    return !world->withoutDefinition.contains({type, index});
  }
  // SetVehicles doesn't touch the saved state, so the current count is written into the copy here.
  // An area saved with 2 lanes and then given 5 vehicles returns 5.
  std::unique_ptr<SegmentPersistentState> GetState() const override {
    auto state = saved->Copy();
    if (auto* trucks = dynamic_cast<TruckLoadingAreaPersistentState*>(state.get()))
      trucks->laneCount = int(vehicles.size());
    return state;
  }
  void Update(float) override { world->updates.push_back(Name()); }
  std::string Name() const { return std::string(ToName(type)) + std::to_string(index); }

  int VehiclesCount() const override { return int(vehicles.size()); }
  // True for one to four vehicles: an area without any must be unlocked first, and a full one has
  // no lane left.
  bool HasPurchasableLane() const override { return !building && !IsLocked() && !IsProgressionCompleted(); }
  std::vector<CargoType> GetUnlockedCargoTypes() const override { return {CargoType::Green}; }
  int UnlocksCount() const override { return VehiclesCount(); }
  // The factors 1, 10 and 100 keep the sums apart: 7 vehicles make 7 unlocks, 70 upgrades and a
  // cargo value of 700.
  int UpgradesCount() const override { return 10 * VehiclesCount(); }
  int64_t WaitingCargoValue() const override { return 100 * VehiclesCount(); }
  // The visitor takes parts that can be changed, though this method is const, hence the cast.
  // Parts are offered as SimpleTruck, so a search for another type of truck finds none here.
  void VisitParts(PartVisitor& visitor) const override {
    for (const SimpleTruck& truck : vehicles) visitor.Offer<SimpleTruck>(const_cast<SimpleTruck&>(truck));
  }
  SegmentType ContextType() const override { return building ? building->ContextType : SegmentType::None; }
  void SetPlacementContext(SegmentType context) override {
    if (building) building->ContextType = context;
  }
  // Without a building this is Locked, even if the segment has vehicles; IsLocked tells the real
  // answer.
  BuildingState GetBuildingState() const override { return building ? building->buildingState : BuildingState::Locked; }
  int BuildingLevel() const override { return building ? building->level : 0; }

  Inject<SimpleWorld> world;
  Inject<BuildingStateChangedSignal> changed;
  const SegmentType type;
  int index = 0;
  LocationType locationType = LocationType::Generic;
  std::unique_ptr<SegmentPersistentState> saved;
  BuildingPersistentState* building = nullptr;
  std::vector<SimpleTruck> vehicles;
};
// Fixes the kind in the type, so that a binding can name a class that needs no constructor
// arguments.
template <SegmentType Kind>
struct SimpleSegmentOf final : SimpleSegment {
  SimpleSegmentOf() : SimpleSegment(Kind) {}
};

// A view that is one unit wide for each lane, bought or not.
struct SimpleView final : ISegmentViewMediator {
  void PostConstruct() { ++world->viewsMade; }
  // The handle is empty if the scene has already destroyed the object.
  ~SimpleView() override {
    if (root) root->Destroy();
  }
  // Has to be called before the other methods, which use the segment and the root without a check.
  // The view doesn't own the segment.
  void Initialize(ISegment& shown, SceneObject& locationRoot) override {
    segment = &shown;
    root = locationRoot.CreateChild("View");
  }
  void Update(float) override { ++updates; }
  ISegment& Segment() const override { return *segment; }
  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  float WidthX() const override { return width; }
  // Lanes are counted from the view's left edge, so with 2 vehicles the next one lies at +2. There
  // is a position even when no lane can be bought.
  std::optional<Vector3> NextPurchasableLanePosition() const override {
    return Position() + Vector3(float(segment->VehiclesCount()), 0);
  }

  Inject<SimpleWorld> world;
  ISegment* segment = nullptr;
  Handle<SceneObject> root;
  // A test that changes this has to dispatch SpaceWidthChanged, too, or the neighbours stay where
  // they are.
  float width = 5;
  int updates = 0;
};

// Tests the playfield with simple segments, the default sheets and their catalogue.
class SegmentsFixture : public CatalogueFixture {
 protected:
  // Binds what the playfield needs and resolves its three main parts, but leaves out the segment
  // kinds, which a test binds itself or through Start.
  SegmentsFixture() {
    context.Bind<Scene>().ToValue(scene);
    context.Bind<IMeasures>().ToValue(measures);
    context.Bind<GameTime>().ToValue(time);
    context.Bind<Random>().ToValue(random);
    context.Bind<SceneObject>(ContextElement::ContextView).ToValue(scene.Root());
    context.Bind<IProfileModel>().ToValue(player);
    context.Bind<IProfileSignals>().To<IProfileSignals>().AsSingleton();
    context.Bind<SimpleWorld>().ToValue(world);
    context.Bind<IGuiWindowQuery>().ToValue(windows);
    context.Bind<ISkillProvider, IResearchController>().ToValue(skills);
    scene.SetDefaultContext(&context);
    RegisterDrawingComponents();
    RegisterComponents<ClipPlayer>();
    AddTraffic(context);
    context.AddConfig<SpecialEventsConfig>();
    context.AddConfig<SegmentsConfig>();
    segments = context.Get<ISegmentsController>();
    query = context.Get<IPlayfieldQuery>();
    location = context.Get<ILocationMediator>();
    SetLogHook([this](LogLevel level, const std::string& text) {
      if (level >= LogLevel::Error) errors.push_back(text);
      if (level == LogLevel::Warning) warnings.push_back(text);
    });
  }
  // A test that provokes errors on purpose has to clear the list before it ends. Warnings are
  // collected but don't fail it.
  ~SegmentsFixture() override { EXPECT_EQ(errors, std::vector<std::string>()); }

  // Binds a segment class and the view under each given kind, so that the context can make either
  // when asked for that kind.
  template <SegmentType... Kinds>
  void BindKinds() {
    (context.Bind<ISegment>(Kinds).To<SimpleSegmentOf<Kinds>>(), ...);
    (context.Bind<ISegmentViewMediator>(Kinds).To<SimpleView>(), ...);
  }

  // Only adds to the profile. The segment appears when the session starts or the profile signal is
  // sent. Five lanes save a complete area.
  void SaveTrucks(int locationIndex, int lanes) {
    auto state = std::make_unique<TruckLoadingAreaPersistentState>();
    state->LocationIndex = locationIndex;
    state->laneCount = lanes;
    saved.playfieldSegmentStates.push_back(std::move(state));
  }
  // Saves an active, and so unlocked, building. The reference stays valid while the state is in
  // the list, even when more are added, because the list holds pointers.
  template <class State>
  State& Save(int locationIndex, SegmentType contextType = SegmentType::TruckLoadingArea) {
    auto state = std::make_unique<State>();
    state->LocationIndex = locationIndex;
    state->buildingState = BuildingState::Active;
    state->ContextType = contextType;
    saved.playfieldSegmentStates.push_back(std::move(state));
    return static_cast<State&>(*saved.playfieldSegmentStates.back());
  }
  void BindAllKinds() {
    BindKinds<SegmentType::TruckLoadingArea, SegmentType::TrainStation, SegmentType::SalesOffice, SegmentType::Hotel,
              SegmentType::RestaurantBuilding, SegmentType::SeaPort, SegmentType::Park, SegmentType::Airport,
              SegmentType::Bank, SegmentType::ResearchLab>();
  }
  // Starts the session with simple segments of all kinds.
  void Start() {
    BindAllKinds();
    StartSession();
  }
  // The order matters: the catalogue and the profile come first, then the segments are made from
  // them, and at last a location is chosen and shown.
  void StartSession(const PinnedColumns& columns = {}) {
    Build(columns);
    Restore();
    context.Make<InitializePlayfieldCommand>()->Execute();
    context.Make<SwitchToGenericLocationCommand>()->Execute();
  }
  // Segments of both location types are updated before the mediator, so the views follow changes
  // of the same frame. `updates` is cleared first and holds the names of this frame alone.
  void Frame() {
    world.updates.clear();
    segments->Update(0.01f);
    context.Get<ISegmentsController>(LocationType::Event)->Update(0.01f);
    location->Update(0.01f);
    scene.Step(0.01f);
  }
  void Switch(LocationType type, int index) { context.Get<SwitchLocationSignal>()->Dispatch(type, index); }

  // Returns a letter for each segment of a location. Locked segments have small letters, with "?" if the player may buy
  // them.
  std::string Line(int locationIndex) const {
    std::string text;
    for (const ISegment* segment : segments->Segments()) {
      if (segment->LocationIndex() != locationIndex) continue;
      // The kind's enum value is the place of its letter, so this text has to follow the order of
      // the enum and cover each value.
      const char letter = "-TRSHDPKABL"[size_t(segment->GetSegmentType())];
      text += segment->IsLocked() ? char(std::tolower(letter)) : letter;
      if (segment->isUnLockable) text += '?';
    }
    return text;
  }
  // The index counts down only on segments that match in kind and location: with 1, the first
  // match is passed over and the second returned. The cast relies on the simple kinds being bound.
  SimpleSegment& Find(SegmentType type, int locationIndex, int index = 0) const {
    for (ISegment* segment : segments->Segments())
      if (segment->GetSegmentType() == type && segment->LocationIndex() == locationIndex && index-- == 0)
        return static_cast<SimpleSegment&>(*segment);
    throw std::logic_error("no such segment");
  }

  StandInProfile player;
  // Refers into `player`, so changes made here are seen by whoever reads that profile model.
  PlayerProfile& saved = player.profile;
  SimpleWorld world;
  StandInWindows windows;
  StandInSkills skills;
  GameTime time;
  Random random{7};
  Measures measures{assets};
  Scene scene{assets};
  std::vector<std::string> warnings;
  std::shared_ptr<ISegmentsController> segments;
  std::shared_ptr<IPlayfieldQuery> query;
  std::shared_ptr<ILocationMediator> location;
};
