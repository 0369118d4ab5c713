/*
 * Keeps a station's cranes in the order of purchase and puts the next one up for sale as soon as
 * all others are bought. `Initialize()` must come first, since adding a crane reads the segment
 * and the configuration. `SetState()` then restores the saved cranes, and each purchase leads back
 * to `OfferNextCrane()`.
 */
#include "segments/train/TrainCranesManager.h"

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"

void TrainCranesManager::Initialize(SegmentItem& segment, const ICraneConfiguration& columns) {
  parentSegment = &segment;
  configuration = &columns;
}

void TrainCranesManager::SetState(const std::vector<CraneState>& states) {
  for (const CraneState& state : states)
    if (int(cranes.size()) < MaxNumberOfCranes) Add(state);
  // Needed even without saved states: `all_of` is true for an empty list, so a new station gets
  // its first crane for sale here.
  OfferNextCrane();
}

std::vector<CraneState> TrainCranesManager::GetState() const {
  std::vector<CraneState> states;
  for (const auto& crane : cranes) states.push_back(crane->GetState());
  return states;
}

// The second crane stands on the other side of the lanes, so it faces left.
void TrainCranesManager::Add(const CraneState& state) {
  const int index = int(cranes.size());
  const auto crane = context->Get<ICraneModel>();
  const ISegmentsProxy::Offers offers = state.unlocked
                                            ? ISegmentsProxy::Offers()
                                            : segmentsProxy->GetTrainsCraneOffers(*parentSegment->Definition(), index);
  // Only a bought second crane faces left from the start. One that is still for sale stands in
  // front and is turned when it is bought.
  crane->Initialize(
      *parentSegment, index, index == 1 && state.unlocked, [] { return true; }, *configuration, offers);
  crane->SetState(state);
  crane->SetEnabled(enabled);
  // The next crane is added first, so listeners hear `CraneCountChanged` for it before
  // `CraneUnlocked` for the bought one.
  connections += crane->CraneUnlocked.Add([this](ICraneModel& bought) {
    OfferNextCrane();
    CraneUnlocked.Dispatch(bought);
  });
  // Must precede the signal, whose listeners read `All()`.
  cranes.push_back(crane);
  CraneCountChanged.Dispatch();
}

void TrainCranesManager::OfferNextCrane() {
  const bool areAllUnlocked =
      std::all_of(cranes.begin(), cranes.end(), [](const auto& crane) { return crane->IsCraneUnlocked(); });
  // The highest index plus one is a count: 0 allows one crane, while 3 would allow four and is cut
  // to two.
  const int forSale = std::min(MaxNumberOfCranes, configuration->GetValueMax(CraneConfigType::UnlockCost) + 1);
  if (areAllUnlocked && int(cranes.size()) < forSale) Add({});
}

bool TrainCranesManager::HasUnlockedCrane() const {
  return std::any_of(cranes.begin(), cranes.end(), [](const auto& crane) { return crane->IsCraneUnlocked(); });
}

bool TrainCranesManager::HasWorkingCrane() const {
  // A bought crane doesn't count while the station is locked or the player has switched it off.
  return enabled && std::any_of(cranes.begin(), cranes.end(),
                                [](const auto& crane) { return crane->IsCraneUnlocked() && !crane->DisabledByUser(); });
}

void TrainCranesManager::SetEnabled(bool wanted) {
  enabled = wanted;
  for (const auto& crane : cranes) crane->SetEnabled(wanted);
}
