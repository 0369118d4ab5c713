#include "states/BuildingStates.h"

void ConstructionProcessState::Describe(Members& m) {
  m("BoostMultiplier", BoostMultiplier);
  m("IsBoosted", IsBoosted);
  m("NormalizedTime", NormalizedTime);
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
