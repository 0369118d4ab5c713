/*
 * Builds the rows of the shop anew on each opening, then drives them by the office's level. The
 * screen gives a row its state before updating it, and the row passes the time on to its upgrade
 * panel. News travels back by signals: a started upgrade goes from the panel through the row to
 * the screen, which then hides old bars. AttachTo merely stores the office, so it must run before
 * Enabled for rows to appear.
 */
#include "segments/buildings/screens/CargoShopMV.h"

#include <algorithm>

#include "configuration/SegmentTables.h"

namespace {

constexpr const char* SegmentMvPath = "GUI/Canvas Prefabs/SubCanvases/CargoShopSegmentMV";
constexpr const char* UpgradeMvPath = "GUI/Canvas Prefabs/SubCanvases/CargoUpgradeMV";

}  // namespace

// ---- A row

void CargoShopElementMV::Describe(Members& m) {
  m("entriesContainer", entriesContainer);
  m("upgradeMV", upgradeMV);
}

void CargoShopElementMV::Initialize(const ISegment& segment, SalesOfficeSegment& seller) {
  office = seller;
  AssociatedSegmentIndex = segment.Index();
  Number = AssociatedSegmentIndex + 1;
  Keep(upgradeMV->OnProcessStarted.Add([this] { ProcessStarted.Dispatch(); }));
  Keep(upgradeMV->OnProcessCompleted.Add([this] { ShowState(); }));
  std::vector<CargoType> known;
  for (const CargoType cargo : CargoTypesOf(segment.Index(), segment.LocationIndex(), segment.GetLocationType())) {
    // A cargo that is listed twice gets a single entry, at its first place.
    if (std::find(known.begin(), known.end(), cargo) != known.end()) continue;
    known.push_back(cargo);
    SceneObject* made = GetScene().Instantiate(UpgradeMvPath, *entriesContainer);
    CargoUpgradeMV* entry = made ? made->Find<CargoUpgradeMV>() : nullptr;
    if (!entry) continue;
    entry->Initialize(cargo, segment.GetSegmentType());
    entries.push_back(entry);
  }
}

void CargoShopElementMV::SetState(CargoShopSegmentState wanted) {
  // The new state is stored even while work is in progress, but the flags wait. OnProcessCompleted
  // calls ShowState, which then catches up, so the progress isn't hidden when the level rises.
  if (std::exchange(state, wanted) != wanted && !upgradeMV->IsInProgress()) ShowState();
}

void CargoShopElementMV::ShowState() {
  IsClosed = state == CargoShopSegmentState::Locked || state == CargoShopSegmentState::Upgrade;
  IsUpgradeShown = state == CargoShopSegmentState::Upgrade;
}

void CargoShopElementMV::StopSpeedUp() {
  if (upgradeMV->IsSpeedingUp()) IsClosed = IsUpgradeShown = false;
}

void CargoShopElementMV::UpdateTexts() {
  for (CargoUpgradeMV* entry : entries) entry->UpdateTexts();
}

void CargoShopElementMV::ModelUpdate(float deltaTime) {
  // Prices are refreshed before the office is tested, so they stay current even when it is gone.
  for (CargoUpgradeMV* entry : entries) entry->UpdatePrice();
  if (!office) return;
  // isAttached is set in the first frame in which the level equals the row's index, because the
  // exchange runs after that test. The panel stays attached when the level rises, so it can still
  // report the end of the work.
  if (office->BuildingLevel() == AssociatedSegmentIndex && !std::exchange(isAttached, true))
    upgradeMV->AttachTo(*office);
  upgradeMV->ModelUpdate(deltaTime);
}

// ---- The screen

void CargoShopMV::Describe(Members& m) { m("scrollRect", scrollRect); }

void CargoShopMV::Start() {
  Keep(texts->Changed.Add([this] {
    for (CargoShopElementMV* row : rows) row->UpdateTexts();
  }));
}

void CargoShopMV::AttachTo(SalesOfficeSegment& shown) { office = shown; }

void CargoShopMV::Enabled() {
  ScreenMV::Enabled();
  Rebuild();
}

// Creates the rows when the shop opens. A segment that is unlocked later gets its row the next time.
void CargoShopMV::Rebuild() {
  // The connections to the old rows are dropped before the rows are destroyed. Both happen before
  // the office is tested, so a shop without an office is empty instead of showing old rows.
  upgradesStarted.Clear();
  for (CargoShopElementMV* row : std::exchange(rows, {})) row->Object().Destroy();
  if (!office) return;
  scrollRect->Reset();
  for (const ISegment* segment : query->SegmentsOf(office->ContextType())) {
    if (segment->LocationIndex() != office->LocationIndex() || segment->IsLocked()) continue;
    SceneObject* made = GetScene().Instantiate(SegmentMvPath, scrollRect->Content()->Object());
    CargoShopElementMV* row = made ? made->Find<CargoShopElementMV>() : nullptr;
    if (!row) continue;
    row->Initialize(*segment, *office);
    upgradesStarted += row->ProcessStarted.Add([this] {
      // At level 2 with five rows this reaches rows 0 to 2, the last being the one that sells the
      // upgrade. The minimum keeps it inside the list when the office has outgrown the rows, and
      // without an office no row is touched.
      const auto begun = std::min(rows.size(), size_t(office ? office->BuildingLevel() + 1 : 0));
      for (size_t i = 0; i < begun; ++i) rows[i]->StopSpeedUp();
    });
    rows.push_back(row);
  }
  // Sets the states at once, so that the rows don't wait for the next frame.
  ModelUpdate(0);
}

void CargoShopMV::ModelUpdate(float deltaTime) {
  if (!office) return;
  using enum CargoShopElementMV::CargoShopSegmentState;
  const int level = office->BuildingLevel();
  for (size_t i = 0; i < rows.size(); ++i) {
    // At level 2, rows 0 and 1 are active, row 2 sells the upgrade and later rows are locked.
    rows[i]->SetState(int(i) == level ? Upgrade : int(i) > level ? Locked : Active);
    rows[i]->ModelUpdate(deltaTime);
  }
}
