/*
 * Supplies the sales office's prices and times from the sheet for its line, and tells whether
 * there is something to upgrade. The upgrade count looks at the cargo of the line as well as at
 * the building itself.
 */
#include "segments/buildings/SalesOfficeSegment.h"

void SalesOfficeSegment::FindSheet() {
  // No top level is set here, because MaxLevel is overridden to follow the number of unlocked
  // segments.
  sheet = sheets->GetSalesOfficeConfiguration(ContextType(), GetLocationType(), LocationIndex());
}

double SalesOfficeSegment::GetValue(BuildingColumn column, int level) const {
  switch (column) {
    case BuildingColumn::ConstructionPrice:
    case BuildingColumn::UpgradePrice:
      return Read(sheet, level, SalesOfficeTypes::SalesOfficePrice, 99);
    case BuildingColumn::ConstructionMinutes:
      return Read(sheet, level, SalesOfficeTypes::SalesOfficeTimeInMinutes, 777);
    case BuildingColumn::UpgradeMinutes:
      return Read(sheet, level, SalesOfficeTypes::SalesOfficeTimeInMinutes, 7);
    case BuildingColumn::ConstructionMinutesByVideo:
      return Read(sheet, level, SalesOfficeTypes::SalesOfficeTimeReductionRV, 77);
    case BuildingColumn::UpgradeMinutesByVideo:
      return Read(sheet, level, SalesOfficeTypes::SalesOfficeTimeReductionRV, 0.5);
  }
  return 0;
}

int SalesOfficeSegment::GetAvailableUpgradesCount() const {
  if (!tutorial->IsHudUnlocked()) return 0;
  if (GetBuildingState() == BuildingState::Unlocked) return economy->CanAfford(ConstructionPrice());
  if (GetBuildingState() != BuildingState::Active) return 0;
  // The top level rules out only the building upgrade. An office at its top level still reports 1
  // while some cargo can be upgraded.
  return (!IsMaxlevel() && economy->CanAfford(UpgradePrice())) ||
         cargoManager->GetIsAnyCargoUpgradeable(ContextType(), LocationIndex(), GetLocationType());
}
