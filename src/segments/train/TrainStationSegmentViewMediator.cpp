/*
 * Builds the scene of a train station under one root object and keeps its info board current.
 * Initialize() goes in a fixed order: the cranes are given the finished lanes and the belt's view,
 * so both come before them. Taps on a lane or on the board are turned into the signal that opens
 * the train screen. After that, updates drive the belt and the board, while the shade changes only
 * when the station is unlocked.
 */
#include "segments/train/TrainStationSegmentViewMediator.h"

#include "base/Log.h"
#include "playfield/EnvironmentBackground.h"
#include "playfield/OverlayMesh.h"

namespace {

constexpr float backgroundHeight = 20;
const Vector3 conveyorPosition{0.1f, 0.3f, -1};

// The lanes, with barriers between them
const Vector3 tracksPosition{0, -3.25f, -0.4f};
constexpr float tracksLeft = 2;
constexpr float firstLaneLeft = 2.6f;
constexpr float barrierWidth = 0.2f;
constexpr float rightOfLanes = 0.1f;

// Returns nullptr when the template can't be instantiated, so a caller that uses the object has to
// check it first.
SceneObject* CreateTrainScenery(SceneObject& root, const char* path, Vector3 position) {
  SceneObject* made = root.GetScene().Instantiate(path, root);
  if (made) made->SetLocalPosition(position);
  return made;
}

}  // namespace

void TrainStationSegmentViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  // Casting to a reference throws std::bad_cast for any other kind of segment, before anything is
  // built.
  model = &dynamic_cast<TrainStationSegment&>(segment);
  root = locationRoot.CreateChild("Segment: TrainStation");
  CreateSurroundings();
  CreateLanes();
  conveyor->Initialize(*root, conveyorPosition, model->Conveyor());
  cranes->Initialize(*root, model->Cranes(), lanes, *conveyor);
  CreateBoard();
  // Sets the shade for the current state, since the signal connected below only tells of a later
  // unlock.
  ShowShade();
  connections += model->Unlocked.Add([this] { ShowShade(); });
}

void TrainStationSegmentViewMediator::Update(float deltaTime) {
  conveyor->Update(deltaTime);
  // The board is missing when its template couldn't be made. Walking through all trains is skipped
  // while nobody sees the result.
  if (board && board->IsSeen()) UpdateBoard();
}

TrainStationSegmentViewMediator::~TrainStationSegmentViewMediator() {
  if (root) root->Destroy();
}

void TrainStationSegmentViewMediator::CreateSurroundings() {
  if (EnvironmentBackground* ground =
          EnvironmentBackground::Create(*root, "Playfield/Train Station/Environment/CargoProviderBackground"))
    ground->SetSize({WidthX(), backgroundHeight});
  CreateTrainScenery(*root, "Playfield/Train Station/Environment/TrainYard", {1.46f, -0.2f, -1.5f});
  CreateTrainScenery(*root, "Playfield/Train Station/Environment/TrainBridge", {4.4f, -4.44f, -1.5f});
}

void TrainStationSegmentViewMediator::CreateLanes() {
  SceneObject& tracks = root->CreateChild("Train Trucks Root");
  tracks.SetLocalPosition(tracksPosition);
  // The left edge of whatever is placed next. Objects are centered, hence the half widths below.
  // With lanes of width W, the lanes start at 2.6, 2.8 + W and 3 + 2W, and the first barrier is
  // centered at 2.7 + W.
  float x = firstLaneLeft;
  for (int lane = 0; lane < TrainTrackManager::MaximumLaneCount; ++lane) {
    if (lane > 0) {
      CreateTrainScenery(tracks, "Playfield/Train Station/Environment/TrainTrackBarrier",
                         {x + barrierWidth / 2, 0, -0.1f});
      x += barrierWidth;
    }
    SceneObject* made =
        CreateTrainScenery(tracks, "Playfield/Train Station/TrainSlot", {x + TrainSlotView::Width / 2, 0, -0.1f});
    auto* view = made ? made->Get<TrainSlotView>() : nullptr;
    // Leaves the whole method, so `lanes` keeps just the views made before and the background is
    // not created.
    if (!view) return LogError("TrainTrackManager: The template of the lanes is missing.");
    view->Initialize(*model, lane);
    connections += view->Interacted.Add([this](TrainModel* train) {
      if (model->Track().Enabled()) openScreen->Dispatch(model->Trains(), train, true);
    });
    lanes.push_back(view);
    x += TrainSlotView::Width;
  }
  if (EnvironmentBackground* ground =
          EnvironmentBackground::Create(tracks, "Playfield/Train Station/Environment/TrainBackground")) {
    ground->Object().SetLocalPosition({tracksLeft, -5});
    // By now x is the right edge of the last lane. Three lanes of width W end at 3 + 3W, which
    // makes the ground 1.1 + 3W wide.
    ground->SetSize({x + rightOfLanes - tracksLeft, backgroundHeight});
  }
}

// ---- The board

void TrainStationSegmentViewMediator::CreateBoard() {
  SceneObject* made = CreateTrainScenery(*root, "Playfield/Train Station/TrainInfoBoard", {7.74f, 3.914f, -2.5f});
  board = made ? made->Get<VehicleInfoBoard>() : nullptr;
  if (board) connections += board->Clicked.Add([this] { openScreen->Dispatch(model->Trains(), nullptr, false); });
}

void TrainStationSegmentViewMediator::UpdateBoard() {
  const ITrainManager& fleet = model->Trains();
  board->enabled = !model->IsLocked();
  // A new train that can be paid for counts along with the upgrades: 1 for it, plus 2 and 0 from
  // two trains, shows 3.
  int upgrades = fleet.CanAffordNewItem();
  for (size_t i = 0; i < fleet.Trains().size(); ++i) {
    const TrainModel& train = *fleet.Trains()[i];
    // An empty value stands for a train that isn't away and so has no arrival to count down to.
    board->ShowVehicle(i, train.IsAway() ? std::optional(float(train.SecondsLeftUntilArrival())) : std::nullopt);
    upgrades += train.GetAvaliableUpgradesCount();
  }
  board->ShowUpgrades(board->enabled ? upgrades : 0);
}

void TrainStationSegmentViewMediator::ShowShade() {
  // Made only when first needed, so a station that is already unlocked gets no shade. Later it is
  // hidden, not destroyed.
  if (model->IsLocked() && !shade) {
    shade = CreateOverlayMesh(*root);
    if (shade) shade->SetSize(WidthX(), 0);
  }
  if (shade) shade->visible = model->IsLocked();
}

std::optional<Vector3> TrainStationSegmentViewMediator::NextPurchasableLanePosition() const {
  // The count of trains is the index of the first lane without one: one train gives lanes[1], and
  // three trains give no position.
  const auto next = size_t(model->VehiclesCount());
  return next < lanes.size() ? std::optional(lanes[next]->Position()) : std::nullopt;
}
