#pragma once
#include "segments/buildings/BuildingSegment.h"
#include "states/BuildingStates.h"

// Feeds those who wait at its line, and earns by the cargo that they have with them. It is open while its location is
// on screen, also during an upgrade.
class RestaurantBuildingSegment final
    : public BuildingSegmentOf<RestaurantBuildingSegment, SegmentType::RestaurantBuilding, BuildingType::Restaurant,
                               RestaurantBuildingSegmentPersistentState> {
 public:
  // A payout, also of nothing. Whoever shows the restaurant credits it.
  Signal<int64_t, ResourceDefinition&> ProfitTimerFinished;

  int64_t CalculateProfitPerSecond(int level) const;
  int64_t CalculateProfit(int level) const;  // of one payout
  void Update(float deltaTime) override;

 private:
  void FindSheet() override;
  double GetValue(BuildingColumn column, int level) const override;

  Inject<ISegmentBuildingConfigurationProvider> sheets;
  std::shared_ptr<const IRestaurantBuildingConfiguration> sheet;
  float profitDelay = 0;  // seconds; without any it never pays
  float sinceProfit = 0;
};
