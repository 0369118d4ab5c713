/*
 * Runs one belt: it makes the view from a template, times its advances and puts new cargo on it.
 * Update counts up to the model's advance duration, shifts the belt and lets a second timer run
 * while the cargo glides; SpawnCargo then fills the free entry. Without a view, because Initialize
 * has not run or found no template, Update does nothing and GetCargo returns nullptr.
 */
#include "segments/machines/ConveyorViewManager.h"

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "segments/machines/LocationVariant.h"

namespace {

constexpr const char* beltTemplate = "Playfield/Cargo/ConveyorBelt";
const Vector3 beltOffset{4.2f, -4, -1.35f};

}  // namespace

void ConveyorViewManager::Initialize(SceneObject& root, Vector3 localPosition, IConveyorManager& shown) {
  model = &shown;
  const LocationType location = shown.ParentSegment().Definition()->locationType;
  SceneObject* made = root.GetScene().Instantiate(VariantFor(location, root.GetScene(), beltTemplate), root);
  view = made ? made->Find<ConveyorView>() : nullptr;
  if (!view) return LogError("ConveyorViewManager: The template of the belt is missing.");
  made->SetLocalPosition(localPosition + beltOffset);
  // Checked at the tap, as the model and the tutorial can change after this.
  connections += view->Interacted.Add([this] {
    if (IsInteractable()) openScreen->Dispatch(*model);
  });
  // The signal names the belt that was upgraded. An upgrade of another belt must not clear a flag
  // that is already set, hence the or.
  connections += upgraded->Add([this](const IConveyorManager& belt) { isNewSpeedHidden |= &belt == model; });
  // The belt moves as soon as the player has been told about the event.
  connections += eventIntroduced->Add([this] { advanceTime = model->AdvanceDuration(); });
}

bool ConveyorViewManager::IsInteractable() const {
  return model->Enabled() && tutorial->GetState() >= TutorialState::ConveyorUpgrade;
}

CargoMono* ConveyorViewManager::GetCargo(CargoType cargoType, bool dragged) const {
  return view ? view->GetCargo(cargoType, dragged) : nullptr;
}

// The belt also runs while its segment is locked.
void ConveyorViewManager::Update(float deltaTime) {
  if (!view) return;
  if (view->IsSeen()) ShowUpgrades();
  advanceTime += deltaTime;
  const float advanceDuration = model->AdvanceDuration();
  if (advanceTime >= advanceDuration) {
    // The overshoot is dropped, so even a long frame gives one advance. A full belt waits a whole
    // duration before it is tried again.
    advanceTime = 0;
    if (view->CanAdvance()) {
      spawnTime = view->AdvanceConveyor(advanceDuration);
      isSpawning = true;
    }
  }
  if (isSpawning) {
    spawnTime -= deltaTime;
    if (spawnTime <= 0) SpawnCargo();
  }
  view->OnUpdate(deltaTime);
}

void ConveyorViewManager::ShowUpgrades() {
  view->SetEnabled(model->Enabled());
  const int count = model->GetAvailableUpgradesCount();
  view->ShowUpgrades(count);
  view->ShowUpgradeIndicator(count > 0 && IsInteractable());
  if (!isNewSpeedHidden || windows->HasOpenedWindow()) return;
  isNewSpeedHidden = false;
  view->ShowNewSpeed();
}

void ConveyorViewManager::SpawnCargo() {
  isSpawning = false;
  cargoCounts.clear();
  // Kinds missing from the belt must be listed with 0: with A and B available and two A on the
  // belt, the counts are A 2, B 0.
  for (const CargoType cargoType : model->GetAvailableCargo()) cargoCounts.emplace_back(cargoType, 0);
  view->ForEachCargo([this](const CargoMono& cargo) {
    for (auto& [cargoType, count] : cargoCounts) count += cargoType == cargo.cargoType;
  });
  const SegmentDefinition& segment = *model->ParentSegment().Definition();
  CargoMono* cargo =
      cargoManager->GetCargoBalanced(cargoCounts, segment.segmentType, segment.locationIndex, segment.locationType);
  // The next try comes only after another advance.
  if (!cargo) return;
  view->AddCargo(*cargo);
  cargo->PlayAppearanceAnimation();
}
