/*
 * Runs the yard between quay and belt. AddPickableCargo hands cargo to `jobs`, which drives the
 * forklifts; cargo then reaches the belt by forklift or by the player's hand. Both ways end in
 * RemoveCargo and a signal, whose listener pays and places the cargo. New forklifts get their
 * views through AddNewForklifts, and Update drives jobs and belt.
 */
#include "segments/seaport/SeaPortForkliftZoneView.h"

#include "segments/machines/CargoTransporterManager.h"

namespace {

const Vector3 beltIndicatorPlace{4.13f, -1.95f, -1};
constexpr Vector2 beltIndicatorSize{6.2f, 1.2f};

}  // namespace

void SeaPortForkliftZoneView::Describe(Members& m) {
  m("forklift", forklift);
  m("managementBuilding", managementBuilding);
  m("pickupPositions", pickupPositions);
  m("finishPositions", finishPositions);
  m("conveyorView", conveyorView);
  m("conveyorDropReceiver", conveyorDropReceiver);
}

void SeaPortForkliftZoneView::Initialize(ISeaPortSegment& owner) {
  port = &owner;
  for (const SceneObject* place : pickupPositions) jobs->AddPickupPosition(*place);
  for (const SceneObject* place : finishPositions)
    jobs->AddFinishPosition({[place] { return place->Position(); }, nullptr});
  // Lets the jobs ask for room on the belt at the moment they need to know.
  jobs->Initialize([this] { return conveyorView->HasFreeCargoSlot(); });
  Keep(jobs->TransporterUnloadedCargo.Add([this](const CargoTransporterModel& model, CargoMono& cargo, size_t) {
    // Cargo must be released before the signal, as the listener moves it onto the belt. The jobs
    // hear of the completion only after that.
    RemoveCargo(cargo);
    ForkliftFinishedCargo.Dispatch(cargo);
    jobs->OnCargoRecievingProcessCompleted(model);
  }));
  ConnectConveyor();
  Keep(managementBuilding->Clicked.Add([this] { ForkliftManagementBuildingSelected.Dispatch(); }));
  // Forklifts restored from the save exist already and send no signal any more, so they are added
  // here before listening for later ones.
  AddNewForklifts();
  Keep(port->Forklifts().ItemCountChanged.Add([this] { AddNewForklifts(); }));
}

void SeaPortForkliftZoneView::ConnectConveyor() {
  conveyor->Initialize(*port, *conveyorView);
  Keep(conveyorView->Interacted.Add([this] { ConveyorInteracted.Dispatch(*conveyor); }));
  Keep(
      conveyorView->CargoReachedConveyorEnd.Add([this](CargoMono& cargo) { ConveyorCargoReachedEnd.Dispatch(cargo); }));
  conveyorDropReceiver->OnReceive = [this](IPickUpable& object, DropType type) { return TryReceive(object, type); };
  conveyorDropReceiver->OnHovered = [this](IPickUpable& object) {
    const auto* cargo = dynamic_cast<const CargoMono*>(&object);
    // Only cargo that the yard tracks lights up the indicator; other objects would be refused by
    // TryReceive.
    isHovered = cargo && jobs->IsTracked(*cargo);
  };
  indicator = indicatorController->CreateView(
      Object(), {CargoType::None, SegmentType::SeaPort, SegmentSubtype::SeaPortForkliftZone});
  // The view may be missing, so this part stays at the end of the method, and Update checks the
  // pointer too.
  if (!indicator) return;
  indicator->Object().SetLocalPosition(beltIndicatorPlace);
  indicator->SetSize(beltIndicatorSize);
}

void SeaPortForkliftZoneView::AddNewForklifts() {
  const auto& forklifts = port->Forklifts().Items();
  // The number of views is also the index of the next forklift without one. This keeps both lists
  // in the same order, on which ShowUpgrades relies.
  while (forkliftViews.size() < forklifts.size()) {
    CargoTransporterModel& model = *forklifts[forkliftViews.size()];
    SceneObject& made = *GetScene().Clone(*forklift, Object());
    // The clone is as hidden as its template until this call.
    made.SetActive(true);
    auto& view = *made.Get<CargoTransporterView>();
    Keep(view.Interacted.Add([this, &model] { ForkliftSelected.Dispatch(model); }));
    forkliftViews.push_back(&view);
    jobs->AddTransporter(model, view);
  }
}

// ---- Cargo

void SeaPortForkliftZoneView::AddPickableCargo(CargoMono& cargo) {
  cargo.segmentSubtype = SegmentSubtype::SeaPortForkliftZone;
  jobs->AddPickableCargo(cargo);
}

bool SeaPortForkliftZoneView::TryReceive(IPickUpable& object, DropType dropType) {
  auto* cargo = dynamic_cast<CargoMono*>(&object);
  // Takes only drops by hand; forklift deliveries come through TransporterUnloadedCargo. The check
  // for a free slot comes before anything changes, so on a full belt the cargo stays tracked and
  // no signal is sent.
  if (dropType != DropType::Manual || !cargo || !jobs->IsTracked(*cargo) || !conveyorView->HasFreeCargoSlot())
    return false;
  RemoveCargo(*cargo);
  ConveyorReceivedCargoManually.Dispatch(*cargo);
  return true;
}

// Ends the cargo's time in the yard: no forklift job, no holder, and no way for the player to pick
// it up again from the belt.
void SeaPortForkliftZoneView::RemoveCargo(CargoMono& cargo) {
  jobs->RemoveCargo(cargo);
  cargo.PutDown();
  cargo.SetPickableByPlayer(false);
}

// OnHovered is called late in each frame, as long as cargo hovers here. So `isHovered` is reset after use.
void SeaPortForkliftZoneView::Update(float delta) {
  jobs->Update(delta);
  conveyor->Update(delta);
  // Only the upgrade marks depend on being seen; forklifts and belt go on working off screen.
  if (IsSeen()) ShowUpgrades();
  if (indicator) indicator->SetHoverColorEnabled(isHovered);
  isHovered = false;
}

void SeaPortForkliftZoneView::ShowUpgrades() {
  const auto& forklifts = port->Forklifts().Items();
  for (size_t i = 0; i < forkliftViews.size(); ++i)
    forkliftViews[i]->ShowUpgrades(forklifts[i]->GetAvailableUpgradesCount());
  managementBuilding->ShowUpgrades(port->IsLocked() ? 0 : port->Forklifts().GetAvailableUpgradesCount());
}
