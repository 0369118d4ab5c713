/*
 * Builds the scene objects of a truck loading zone under one root and ties them to the segment's
 * model. Initialize has to run first, because the other methods rely on the model, root and lanes
 * it sets up. Afterwards Update passes time on to the belt and the drones, and the model's
 * Unlocked signal decides when the shade goes.
 */
#include "segments/trucks/TruckLoadingZoneSegmentViewMediator.h"

#include "playfield/EnvironmentBackground.h"
#include "playfield/OverlayMesh.h"
#include "segments/machines/LocationVariant.h"

namespace {

constexpr const char* craneTemplate = "Playfield/Trucks/CraneView";
const Vector3 cranePosition{-1, -3.58f, -1};
const Vector3 conveyorPosition{-1.4f, 0};
constexpr float backgroundHeight = 20;

}  // namespace

// The order matters. The lanes come first because the crane logic and the drones use them and
// WidthX reads their width. The crane logic needs lanes and belt before the crane's view gets it.
// A segment of another type makes the cast throw std::bad_cast.
void TruckLoadingZoneSegmentViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  model = &dynamic_cast<TruckLoadingZoneSegment&>(segment);
  root = locationRoot.CreateChild("Segment: Truck Loading Zone");
  lanes->Initialize(*root, *model);
  conveyor->Initialize(*root, conveyorPosition, model->Conveyor());
  craneLogic->Initialize(*lanes, *conveyor);
  CreateCrane();
  drones->Initialize(*root, model->Drones(), *lanes);
  CreateBackground();
  ShowShade();
  connections += model->Unlocked.Add([this] { ShowShade(); });
}

TruckLoadingZoneSegmentViewMediator::~TruckLoadingZoneSegmentViewMediator() {
  if (root) root->Destroy();
}

void TruckLoadingZoneSegmentViewMediator::Update(float deltaTime) {
  conveyor->Update(deltaTime);
  drones->Update(deltaTime);
}

void TruckLoadingZoneSegmentViewMediator::CreateCrane() {
  const std::string path = VariantFor(model->GetLocationType(), root->GetScene(), craneTemplate);
  CraneViewBase* view = CreateCraneView(model->Crane(), *craneLogic, *root, path, cranePosition);
  // Without a view craneView stays null, so callers of CraneView() must expect null.
  if (!view) return;
  craneView = view;
  connections += view->Interacted.Add([this](ICraneView&) {
    if (model->Crane().Enabled()) openCraneScreen->Dispatch(model->Crane());
  });
}

void TruckLoadingZoneSegmentViewMediator::CreateBackground() {
  // Odd indexes get v1 and even ones v2, so the neighbours 0 and 1 look different.
  const char* eventPath =
      model->Index() % 2 ? "Playfield/Trucks/TruckFruitBackground_v1" : "Playfield/Trucks/TruckFruitBackground_v2";
  const std::string path =
      VariantFor(model->GetLocationType(), root->GetScene(), "Playfield/Trucks/TruckBackground", eventPath);
  if (EnvironmentBackground* background = EnvironmentBackground::Create(*root, path))
    background->SetSize({WidthX(), backgroundHeight});
}

void TruckLoadingZoneSegmentViewMediator::ShowShade() {
  // The shade is made on the first call that finds the segment locked; one that starts unlocked
  // never gets any.
  if (model->IsLocked() && !shade) {
    shade = CreateOverlayMesh(*root);
    if (shade) shade->SetSize(WidthX(), 0);
  }
  if (shade) shade->visible = model->IsLocked();
}

std::optional<Vector3> TruckLoadingZoneSegmentViewMediator::NextPurchasableLanePosition() const {
  const TruckPurchasableLaneView* lane = lanes->NextPurchasableLane();
  return lane ? std::optional(lane->Object().Position()) : std::nullopt;
}

ITruckModel* TruckLoadingZoneSegmentViewMediator::GetTruckWaitingForCargo() const {
  const auto* view = lanes->GetTruckSlot([](const TruckLoadingSlot& slot) { return slot.HasParkedTruck(); });
  return view ? view->Slot().Model() : nullptr;
}
