/*
 * Gives each crane model a logic object and a view. The length of `logics` tells how many cranes
 * are done, so AddMissingViews can run at any time and adds only the rest.
 */
#include "segments/seaport/SeaPortDefaultCraneViewManager.h"

namespace {

constexpr const char* railCraneTemplate = "Playfield/Vehicles/Cranes/RailCraneView";
const Vector3 firstPlace{-1.5f, 3, -1};
const Vector3 placeForSale{-4, 3, -1};
constexpr float railCraneDistance = 3.2f;

// Bought cranes stand 3.2 apart: index 2 gets x = -1.5 + 6.4 = 4.9. An unbought crane waits at its
// own place on the left.
Vector3 PlaceOf(const ICraneModel& crane, size_t index) {
  return crane.IsCraneUnlocked() ? firstPlace + Vector3{railCraneDistance * float(index), 0} : placeForSale;
}

}  // namespace

void SeaPortDefaultCraneViewManager::Initialize(SeaPortDefaultCraneManager& shown, SeaPortCargoDropZone& quay) {
  cranes = &shown;
  zone = &quay;
  AddMissingViews();
  connections += cranes->CraneCountChanged.Add([this] { AddMissingViews(); });
}

void SeaPortDefaultCraneViewManager::AddMissingViews() {
  while (logics.size() < cranes->Cranes().size()) AddView(*cranes->Cranes()[logics.size()]);
}

void SeaPortDefaultCraneViewManager::AddView(ICraneModel& crane) {
  const size_t index = logics.size();
  zone->AddCrane(crane);
  // Held by pointer, so the reference given to the view stays valid when the vector grows.
  logics.push_back(std::make_unique<SeaPortCraneOperationLogic>(*zone, crane));
  CraneViewBase* view =
      CreateCraneView(crane, *logics.back(), zone->Object(), railCraneTemplate, PlaceOf(crane, index));
  // The logic is already stored, so a crane without a view still counts as done and
  // AddMissingViews ends.
  if (!view) return;
  connections += view->Interacted.Add([this, &crane](ICraneView&) {
    if (crane.Enabled()) openScreen->Dispatch(crane);
  });
  connections += crane.CraneUnlocked.Add([view = Handle<CraneViewBase>(view), index](ICraneModel& bought) {
    if (view) view->SetBasePosition(PlaceOf(bought, index));
  });
}
