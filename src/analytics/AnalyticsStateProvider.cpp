/*
 * Works out three of the player's figures on demand from the economy, booster and playfield
 * services, storing nothing.
 */
#include "analytics/AnalyticsStateProvider.h"

#include "base/Numbers.h"

int64_t AnalyticsStateProvider::Resource3() const {
  const ResourceDefinition& soft = resources->SoftCurrency();
  // The fraction is dropped before boosting, so a gain of 0.9 goes in as 0.
  return boosters->GetBoostedGainAmount(Truncate(idleEconomy->GetResourceGainPerIdleMinute(soft)), soft);
}

int AnalyticsStateProvider::PowerMeasurement1() const {
  // Ordered from best to worst, since each miss lowers the result by one: a location with a
  // SeaPort but no Airport gives 3, and one with none of the three gives 1.
  constexpr SegmentType fromTheBest[] = {SegmentType::Airport, SegmentType::SeaPort, SegmentType::TrainStation};
  int power = 4;
  for (const SegmentType segmentType : fromTheBest) {
    if (query->GetUnlockedCount(segmentType, location->CurrentLocationIndex()) > 0) return power;
    --power;
  }
  return power;
}

int AnalyticsStateProvider::PowerMeasurement2() const {
  return Truncate<int32_t>(double(boosters->GetTotalBoostFactor(resources->SoftCurrency())));
}
