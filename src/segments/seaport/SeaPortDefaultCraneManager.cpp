/*
 * Keeps the crane models of one port, with at most one unbought crane at the end. SetState
 * rebuilds the saved cranes and then tops up the list; each purchase fires CraneUnlocked, which
 * tops it up again. Initialize must come before SetState, because AddCrane uses both stored
 * pointers.
 */
#include "segments/seaport/SeaPortDefaultCraneManager.h"

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"

namespace {

bool IsBought(const std::shared_ptr<ICraneModel>& crane) { return crane->IsCraneUnlocked(); }

}  // namespace

void SeaPortDefaultCraneManager::Initialize(SegmentItem& segment, const ICraneConfiguration& columns) {
  parentSegment = &segment;
  configuration = &columns;
}

void SeaPortDefaultCraneManager::SetState(const std::vector<CraneState>& states) {
  for (const CraneState& state : states) AddCrane(state);
  UpdateCraneCount();
}

std::vector<CraneState> SeaPortDefaultCraneManager::GetState() const {
  std::vector<CraneState> states;
  for (const auto& crane : cranes) states.push_back(crane->GetState());
  return states;
}

bool SeaPortDefaultCraneManager::HasUnlockedCrane() const {
  return std::any_of(cranes.begin(), cranes.end(), IsBought);
}

void SeaPortDefaultCraneManager::SetEnabled(bool wanted) {
  enabled = wanted;
  for (const auto& crane : cranes) crane->SetEnabled(wanted);
}

// Adds the next crane for sale when all others are bought, unless the catalogue has no offer for it.
void SeaPortDefaultCraneManager::UpdateCraneCount() {
  // Rows count from 0, so a highest row of 2 allows three cranes. With no cranes yet, all_of is
  // true, and a new port gets its first offer.
  const int maximum = configuration->GetValueMax(CraneConfigType::UnlockCost) + 1;
  if (int(cranes.size()) >= maximum || !std::all_of(cranes.begin(), cranes.end(), IsBought)) return;
  if (segmentsProxy->GetSeaPortCraneOffers(*parentSegment->Definition(), int(cranes.size())).empty()) return;
  AddCrane({});
}

void SeaPortDefaultCraneManager::AddCrane(const CraneState& state) {
  const auto index = int(cranes.size());
  const bool isFacingLeft = index > 0;
  const std::shared_ptr<ICraneModel> crane = context->Get<ICraneModel>();
  crane->Initialize(
      *parentSegment, index, isFacingLeft, [] { return true; }, *configuration,
      segmentsProxy->GetSeaPortCraneOffers(*parentSegment->Definition(), index));
  crane->SetState(state);
  // A crane added later takes over the current setting, as SetEnabled reaches only those already
  // listed.
  crane->SetEnabled(enabled);
  // Connected after SetState, so restoring a crane can't start UpdateCraneCount before it is in
  // the list.
  connections += crane->CraneUnlocked.Add([this](ICraneModel&) { UpdateCraneCount(); });
  cranes.push_back(crane);
  // Sent last, so that listeners already find the new crane in Cranes().
  CraneCountChanged.Dispatch();
}
