/*
 * Names the saved members of buildings and brings loaded values back into range. DescribeWork
 * holds the part that the building types share, so each can place it among its own members.
 */
#include "states/BuildingStates.h"

#include <algorithm>

namespace {

// Far above the levels of all sheets. Keeps sums of levels from overflowing.
constexpr int32_t highestLevel = 1'000'000;

}  // namespace

void ConstructionProcessState::Describe(Members& m) {
  m("BoostMultiplier", BoostMultiplier);
  m("IsBoosted", IsBoosted);
  m("NormalizedTime", NormalizedTime);
}

void BuildingPersistentState::ValidateState() {
  // A value without a name is none of the known states, so the building counts as locked.
  if (ToName(buildingState).empty()) buildingState = BuildingState::Locked;
  level = std::min(level, highestLevel);
  // 1 means that all the work remains, so more than that makes no sense: 1.7 becomes 1.
  for (ConstructionProcessState* work : {&constructionProcess, &upgradeProcess})
    work->NormalizedTime = std::min(work->NormalizedTime, 1.);
}

void BuildingPersistentState::DescribeWork(Members& m) {
  m("buildingState", buildingState);
  m("constructionProcess", constructionProcess);
  m("upgradeProcess", upgradeProcess);
}

void BuildingPersistentState::Describe(Members& m) {
  SegmentPersistentState::Describe(m);
  DescribeWork(m);
  m("level", level);
  m("ContextType", ContextType);
}

void ResearchLabPersistentState::Describe(Members& m) {
  // Goes past BuildingPersistentState, whose version would also name ContextType.
  SegmentPersistentState::Describe(m);
  DescribeWork(m);
  m("level", level);
}

void BankSegmentPersistentState::Describe(Members& m) {
  SegmentPersistentState::Describe(m);
  m("level", level);
  m("ContextType", ContextType);
  DescribeWork(m);
}
