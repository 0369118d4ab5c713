/*
 * Gives each crane of the manager a view and a loading logic of its own. Views are created at the
 * start and whenever the manager adds a crane, and a purchase moves the view from the sale place
 * to its final place. `views` has the same order as the manager's list, so one index serves both
 * lists and `places`.
 */
#include "segments/train/TrainCranesViewManager.h"

#include <algorithm>

namespace {

constexpr const char* craneTemplate = "Playfield/Train Station/CraneView";
const Vector3 placeForSale{0.63f, -3, -1.6f};
// Left and right of the lanes. Their towers stand on the same ground.
const Vector3 places[] = {{1.4f, -1, -1.6f}, {7.5f, -1, -1.6f}};

}  // namespace

void TrainCranesViewManager::Initialize(SceneObject& stationRoot, TrainCranesManager& shown,
                                        const TrainLoadingOperationLogic::Lanes& shownLanes,
                                        const IConveyorViewManager& belt) {
  root = &stationRoot.CreateChild("Cranes Root");
  cranes = &shown;
  lanes = &shownLanes;
  conveyor = &belt;
  // Cranes that were added before the signal is connected get their views here.
  AddViews();
  connections += cranes->CraneCountChanged.Add([this] { AddViews(); });
  // When a purchase brings up another crane, its view is created first, at the sale place, and the
  // bought crane leaves that place only now.
  connections += cranes->CraneUnlocked.Add([this](ICraneModel& bought) { Move(bought); });
}

void TrainCranesViewManager::AddViews() {
  // Starts after the existing views, so repeated calls add only what is missing.
  for (size_t i = views.size(); i < cranes->All().size(); ++i) {
    ICraneModel& crane = *cranes->All()[i];
    logics.push_back(context->Get<TrainLoadingOperationLogic>());
    logics.back()->Initialize(*lanes, *conveyor);
    CraneViewBase* view = CreateCraneView(crane, *logics.back(), *root, craneTemplate,
                                          crane.IsCraneUnlocked() ? places[i] : placeForSale);
    if (!view) return;
    views.push_back(view);
    connections += view->Interacted.Add([this, &crane](ICraneView&) {
      // Taps do nothing while the crane is off, as in a locked station.
      if (crane.Enabled()) openScreen->Dispatch(crane);
    });
  }
}

// The second crane may stand off the screen, so the camera moves to it.
void TrainCranesViewManager::Move(ICraneModel& bought) {
  const size_t index = IndexOf(bought);
  // Covers both a crane that isn't in the list, for which `IndexOf()` returns the size of the
  // list, and one without a view.
  if (index >= views.size()) return;
  if (index > 0) bought.SetFacingLeft(true);
  views[index]->SetBasePosition(places[index]);
  if (index > 0) camera->ShowCrane(views[index]->ViewPosition());
}

size_t TrainCranesViewManager::IndexOf(const ICraneModel& crane) const {
  const auto& all = cranes->All();
  return size_t(std::find_if(all.begin(), all.end(), [&crane](const auto& each) { return each.get() == &crane; }) -
                all.begin());
}
