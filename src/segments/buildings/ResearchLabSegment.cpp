/*
 * Gives the research lab its prices and times, and builds it when the right location is unlocked.
 * PostConstruct subscribes to the unlock signal, GetValue reads the research sheet, and the
 * upgrade count combines the tutorial, building state and economy.
 */
#include "segments/buildings/ResearchLabSegment.h"

namespace {

constexpr int locationWithLab = 2;

}  // namespace

void ResearchLabSegment::PostConstruct() {
  BuildingSegment::PostConstruct();
  Listen(*locationUnlocked, [this](int unlocked) {
    // Other locations are ignored: unlocking 3 doesn't build the lab.
    if (unlocked == locationWithLab) BuildForFree();
  });
}

double ResearchLabSegment::GetValue(BuildingColumn column, int level) const {
  switch (column) {
    case BuildingColumn::ConstructionPrice:
    case BuildingColumn::UpgradePrice:
      // Construction and upgrade share one price column, so the level alone tells them apart.
      return sheet->GetValue(level, ResearchConfigType::ResearchBuildingUpgradePrice, 99);
    case BuildingColumn::ConstructionMinutes:
      return sheet->GetValue(level, ResearchConfigType::ResearchTimeInMinutes, 777);
    case BuildingColumn::UpgradeMinutes:
      return sheet->GetValue(level, ResearchConfigType::ResearchTimeInMinutes, 7);
    case BuildingColumn::ConstructionMinutesByVideo:
      return sheet->GetValue(level, ResearchConfigType::ResearchTimeReductionRV, 77);
    case BuildingColumn::UpgradeMinutesByVideo:
      return sheet->GetValue(level, ResearchConfigType::ResearchTimeReductionRV, 0.5);
  }
  return 0;
}

int ResearchLabSegment::GetAvailableUpgradesCount() const {
  if (!tutorial->IsHudUnlocked() || IsMaxlevel()) return 0;
  // The bool from CanAfford becomes the count: 1 if the player can pay, otherwise 0.
  if (GetBuildingState() == BuildingState::Unlocked) return economy->CanAfford(ConstructionPrice());
  return GetBuildingState() == BuildingState::Active && economy->CanAfford(UpgradePrice());
}

void ResearchLabSegment::OnUpgraded() {
  analytics->ReceiveEvent("Research_BuildingUpgraded", std::to_string(BuildingLevel()), 1);
}
