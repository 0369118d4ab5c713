/*
 * Creates the landing pad and the drone's view for an area, then runs the drone's work as two
 * alternating states. Seek picks a crate and flies to it; on arrival it starts the marking and
 * hands over to Scan, which counts the time down and moves the beam. Both states end their crate
 * through FinishMarking, which clears the target so that the next Seek can choose again.
 * Initialize must come before Update, since it sets the pointers used there.
 */
#include "segments/trucks/drones/DroneViewManager.h"

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/machines/LocationVariant.h"

namespace {

constexpr const char* padTemplate = "Playfield/Trucks/DronesLandingZoneView";
constexpr const char* droneTemplate = "Playfield/Drone/DroneView_Generic";
constexpr const char* eventDroneTemplate = "Playfield/Drone/DroneView_Fruit";
constexpr float besideArea = 1.1f;
constexpr float padHeight = -3.32f;
constexpr float padDepth = -1;
constexpr float droneDepth = -3;

}  // namespace

void DroneViewManager::Initialize(SceneObject& areaRoot, DroneManager& area,
                                  const TruckLoadingAreaViewManager& markablesProvider) {
  root = &areaRoot;
  drones = &area;
  lanes = &markablesProvider;
  if (!drones->IsDronesEnabledInGame()) return;
  // Set before the pad and the drone are made, as both take their place from it.
  basePosition = {lanes->SpaceXWidth() + besideArea, padHeight, padDepth};
  CreatePad();
  if (drones->Drone()) CreateDrone();
  // Covers a drone bought later; one that is already owned was created just above.
  connections += drones->DroneAdded.Add([this] { CreateDrone(); });
}

// Returns null, after logging, when the template can't be made or lacks the component. The callers
// go on without that view.
template <class View>
View* DroneViewManager::Make(std::string_view path) const {
  SceneObject* made = root->GetScene().Instantiate(path, *root);
  View* found = made ? made->template Get<View>() : nullptr;
  if (!found) LogError("DroneViewManager: there is no view at " + std::string(path));
  return found;
}

void DroneViewManager::CreatePad() {
  pad = Make<DronesLandingPadView>(padTemplate);
  if (!pad) return;
  pad->Object().SetLocalPosition(basePosition);
  pad->Init(*drones);
  const auto showPad = [this] { pad->Object().SetActive(drones->Enabled()); };
  // Sets the state at creation; the signal below handles later changes.
  showPad();
  connections += drones->EnabledChanged.Add(showPad);
  connections += pad->Interacted.Add([this] { OpenScreen(); });
}

void DroneViewManager::CreateDrone() {
  const LocationType location = drones->ParentSegment().Definition()->locationType;
  view = Make<DroneView>(VariantFor(location, root->GetScene(), droneTemplate, eventDroneTemplate));
  // Shares the pad's place but has its own depth.
  if (view) view->SetBasePosition({basePosition.x, basePosition.y, droneDepth});
  if (pad) pad->HideGhost();
}

void DroneViewManager::OpenScreen() {
  if (!tutorial->IsHudUnlocked()) return say->Dispatch("Lock_YardFirst", pad->Object().Position().Flat());
  openScreen->Dispatch(*drones);
}

void DroneViewManager::Update(float deltaTime) {
  // While the area is disabled, a scan under way keeps its target and its remaining time, and goes
  // on from there afterwards.
  if (!drones->IsDronesEnabledInGame() || !drones->Enabled()) return;
  if (pad) pad->ModelUpdate(*drones);
  if (!view) return;
  if (isScanning)
    Scan(deltaTime);
  else
    Seek();
}

// ---- Its work

void DroneViewManager::Seek() {
  view->SetNormalizedScanTime(0);
  if (!target) {
    // Takes the first slot that offers a crate, in the order of the lanes, not the nearest one.
    // The choice then holds until FinishMarking.
    for (const TruckLoadingSlotView* slot : lanes->SlotViews())
      if (DroneMarkable* found = slot->FindDroneMarkable()) {
        target = *found;
        // If the truck leaves early, the crate counts as scanned, and is paid.
        targetDeparts = found->TruckDeparted.Add([this] { FinishMarking(); });
        break;
      }
    if (!target) return;  // without work, the drone stays where it is
  }
  // Called each frame until the drone arrives, so it follows a crate that moves.
  if (!view->MoveTo(target->Object().Position().Flat(), drones->Drone()->Speed())) return;
  waitingTimeLeft = drones->Drone()->MarkingTime();
  target->StartMarking();
  isScanning = true;
}

void DroneViewManager::Scan(float deltaTime) {
  // A crate that has gone or can no longer be marked ends the scan early, through the same path as
  // a completed one.
  if (!target || !target->CanBeMarked()) return FinishMarking();
  view->MoveTo(target->Object().Position().Flat(), drones->Drone()->Speed());
  const float duration = drones->Drone()->MarkingTime();
  // With a duration of 2 seconds and 1.5 left, the beam is at 0.25. A duration of zero skips the
  // division and finishes in this frame.
  if (duration > 0) view->SetNormalizedScanTime(1 - waitingTimeLeft / duration);
  waitingTimeLeft -= deltaTime;
  if (waitingTimeLeft <= 0) FinishMarking();
}

void DroneViewManager::FinishMarking() {
  if (target) target->SetMarked();
  target = nullptr;
  // Drops the connection to this crate, so that its truck's later departure can't finish the next
  // crate.
  targetDeparts = {};
  isScanning = false;
  // Passes the drone's own place on the map, which may differ slightly from the crate's.
  drones->Drone()->FinishMarkingCargo(view->MapPosition());
}
