/*
 * Adds to a building what is special about a bank: it builds itself for free once its location is
 * open, reads its prices and times from the bank sheet, and reports bought upgrades and watched
 * videos. The base class keeps the states and timers.
 */
#include "segments/buildings/BankBuildingSegment.h"

#include "segments/buildings/BankController.h"

void BankBuildingSegment::PostConstruct() {
  BuildingSegment::PostConstruct();
  // Also builds the banks of locations that were unlocked while the game had no banks.
  Listen(*worldMapOpened, [this] {
    // Repeated openings do no harm: BuildForFree returns unless the bank is in the Unlocked state.
    if (IsWorldMapBuilding() && query->GetUnlockedCount(SegmentType::TruckLoadingArea, LocationIndex()) > 0)
      BuildForFree();
  });
  Listen(*locationUnlocked, [this](int unlocked) {
    if (LocationIndex() == unlocked) BuildForFree();
  });
}

void BankBuildingSegment::FindSheet() {
  sheet = sheets->GetBankConfiguration(ContextType(), GetLocationType(), LocationIndex());
  maxLevel = TopLevel(sheet, BankTypes::BankIdleMaxTimeBoost);
}

double BankBuildingSegment::GetValue(BuildingColumn column, int level) const {
  // Construction and upgrades share columns, since the level picks the entry: the base class asks
  // for construction times at 0 and for upgrade times at the current level.
  switch (column) {
    case BuildingColumn::ConstructionPrice:
    case BuildingColumn::UpgradePrice:
      return Read(sheet, level, BankTypes::BankUpgradePrice, 999);
    case BuildingColumn::ConstructionMinutes:
    case BuildingColumn::UpgradeMinutes:
      return Read(sheet, level, BankTypes::BankConstructionTime, 777);
    case BuildingColumn::ConstructionMinutesByVideo:
    case BuildingColumn::UpgradeMinutesByVideo:
      return Read(sheet, level, BankTypes::BankConstructionTimeRvBonus, 77);
  }
  return 0;
}

void BankBuildingSegment::TryUpgrade(Callback callback) {
  // Read before the purchase, because the signal reports the stock before payment.
  const int64_t before = resources->GetStockAmount(resources->HardCurrency());
  BuildingSegment::TryUpgrade(
      [self = Handle<BankBuildingSegment>(*this), before, callback = std::move(callback)](bool isBought) {
        if (self && isBought) self->bankUpgraded->Dispatch(*self, before);
        callback(isBought);
      });
}

void BankBuildingSegment::SpeedUpUpgrade() {
  BuildingSegment::SpeedUpUpgrade();
  videoWatched->Dispatch(*this);
}

float BankBuildingSegment::GetMaxIdleTimeBoost(int level) const {
  // Level 0 is a bank not yet built, which adds nothing.
  return level > 0 ? float(Read(sheet, level, BankTypes::BankIdleMaxTimeBoost, 1)) : 0;
}

int64_t BankBuildingSegment::MaxIdleAccumulationTime(int level) const {
  return controller->MaxIdleAccumulationTime(controller->GetBoostValue(*this, level));
}
