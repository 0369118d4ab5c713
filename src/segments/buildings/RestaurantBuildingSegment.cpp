/*
 * Pays out at a fixed interval, by the value of the cargo that waits at the segments of the
 * restaurant's line. FindSheet loads the interval and the top level, Update counts the time and
 * dispatches the payout, and the two profit methods compute its amount.
 */
#include "segments/buildings/RestaurantBuildingSegment.h"

#include <fmt/format.h>

void RestaurantBuildingSegment::FindSheet() {
  sheet = sheets->GetRestaurantConfiguration(ContextType(), GetLocationType(), LocationIndex());
  // Read at level 0 whatever the building level is, so upgrades don't change the interval.
  profitDelay = float(Read(sheet, 0, RestaurantTypes::RestaurantProfitDelay, 5));
  if (!(KindsOf(ContextType()) & transportSegmentKinds))
    LogError(
        fmt::format("RestaurantBuildingSegment: Unable to calculate profit for ContextType:{}", ToName(ContextType())));
  maxLevel = TopLevel(sheet, RestaurantTypes::RestaurantUpgradePrice);
}

double RestaurantBuildingSegment::GetValue(BuildingColumn column, int level) const {
  switch (column) {
    case BuildingColumn::ConstructionPrice:
      return Read(sheet, level, RestaurantTypes::RestaurantPrice, 99);
    case BuildingColumn::UpgradePrice:
      return Read(sheet, level, RestaurantTypes::RestaurantUpgradePrice, 3);
    case BuildingColumn::ConstructionMinutes:
      return Read(sheet, level, RestaurantTypes::RestaurantTimeInMinutes, 777);
    case BuildingColumn::UpgradeMinutes:
      return Read(sheet, level, RestaurantTypes::RestaurantTimeInMinutes, 7);
    case BuildingColumn::ConstructionMinutesByVideo:
      return Read(sheet, level, RestaurantTypes::RestaurantTimeReductionRV, 77);
    case BuildingColumn::UpgradeMinutesByVideo:
      return Read(sheet, level, RestaurantTypes::RestaurantTimeReductionRV, 0.5);
  }
  return 0;
}

void RestaurantBuildingSegment::Update(float deltaTime) {
  // Taken before the base update, which may change the state. The frame in which a construction
  // ends thus doesn't count towards the first payout.
  const BuildingState before = GetBuildingState();
  BuildingSegment::Update(deltaTime);
  if (before != BuildingState::Active && before != BuildingState::UpgradeInProgress) return;

  sinceProfit += deltaTime;
  if (!(profitDelay > 0) || sinceProfit < profitDelay) return;
  // Subtracting keeps the surplus: with a delay of 5, a timer at 5.2 goes on from 0.2. There is at
  // most one payout per call, so after 12 seconds 7 remain and the next call pays again.
  sinceProfit -= profitDelay;
  ProfitTimerFinished.Dispatch(CalculateProfit(BuildingLevel()), resources->SoftCurrency());
}

int64_t RestaurantBuildingSegment::CalculateProfitPerSecond(int level) const {
  int64_t waiting = 0;
  for (const ISegment& segment :
       SegmentList<ISegment>(query->SegmentsOf(ContextType()), transportSegmentKinds, LocationIndex()))
    waiting = AddSaturating(waiting, segment.WaitingCargoValue());
  // The sheet holds a percentage. With a multiplier of 2, waiting cargo worth 1000 gives 20 per
  // second before any boost.
  double factor = Read(sheet, level, RestaurantTypes::RestaurantCargoMultiplier, 2) / 100;
  if (superBuildingBooster->HasActiveSuperBuildingBooster())
    factor *= double(superBuildingBooster->CashBoostMultiplier());
  return Truncate(double(waiting) * factor);
}

int64_t RestaurantBuildingSegment::CalculateProfit(int level) const {
  // The rate is already a whole number here, so fractions are lost before the delay is applied:
  // 0.9 per second pays 0, not 4, for a delay of 5.
  return Truncate(double(profitDelay * float(CalculateProfitPerSecond(level))));
}
