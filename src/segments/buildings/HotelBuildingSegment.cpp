/*
 * Serves a hotel's prices, times and idle profit from one configuration sheet. FindSheet picks the
 * sheet by placement context, location type and location index, and takes the top level from its
 * upgrade prices. GetValue and GetIdleBonusByLevel read that sheet by level, so they depend on
 * FindSheet having run.
 */
#include "segments/buildings/HotelBuildingSegment.h"

void HotelBuildingSegment::FindSheet() {
  sheet = sheets->GetHotelConfiguration(ContextType(), GetLocationType(), LocationIndex());
  maxLevel = TopLevel(sheet, HotelTypes::HotelUpgradePrice);
}

double HotelBuildingSegment::GetValue(BuildingColumn column, int level) const {
  switch (column) {
    case BuildingColumn::ConstructionPrice:
      return Read(sheet, level, HotelTypes::HotelPrice, 99);
    case BuildingColumn::UpgradePrice:
      return Read(sheet, level, HotelTypes::HotelUpgradePrice, 99);
    case BuildingColumn::ConstructionMinutes:
    case BuildingColumn::UpgradeMinutes:
      return Read(sheet, level, HotelTypes::HotelTimeInMinutes, 777);
    case BuildingColumn::ConstructionMinutesByVideo:
    case BuildingColumn::UpgradeMinutesByVideo:
      return Read(sheet, level, HotelTypes::HotelTimeReductionRV, 77);
  }
  return 0;
}

double HotelBuildingSegment::GetIdleBonusByLevel(int level) const {
  const BuildingState state = GetBuildingState();
  // An upgrade doesn't interrupt the idle bonus, but a first construction yields 0.
  if (state != BuildingState::UpgradeInProgress && state != BuildingState::Active) return 0;
  const auto bonus = double(Truncate(Read(sheet, level, HotelTypes::HotelIdleProfit, 3 * level)));
  if (!superBuildingBooster->HasActiveSuperBuildingBooster()) return bonus;
  // The bonus is truncated before and after the boost: 10.7 with a boost of 1.5 becomes 10 and
  // then 15, not 16.
  return double(Truncate(bonus * double(superBuildingBooster->CashBoostMultiplier())));
}
