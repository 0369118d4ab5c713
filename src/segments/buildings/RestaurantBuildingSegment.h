#pragma once
#include "segments/buildings/BuildingSegment.h"
#include "states/BuildingStates.h"

// A restaurant earns by the value of the cargo that waits at its line. It is open while its location is on screen, also
// during an upgrade.
class RestaurantBuildingSegment final
    : public BuildingSegmentOf<RestaurantBuildingSegment, SegmentType::RestaurantBuilding, BuildingType::Restaurant,
                               RestaurantBuildingSegmentPersistentState> {
 public:
  // A payout is due; the amount can be 0. The listener must credit it to the player.
  Signal<int64_t, ResourceDefinition&> ProfitTimerFinished;

  int64_t CalculateProfitPerSecond(int level) const;
  int64_t CalculateProfit(int level) const;  // of one payout
  void Update(float deltaTime) override;

 private:
  void FindSheet() override;
  double GetValue(BuildingColumn column, int level) const override;

  Inject<ISegmentBuildingConfigurationProvider> sheets;
  std::shared_ptr<const IRestaurantBuildingConfiguration> sheet;
  float profitDelay = 0;  // seconds between payouts; 0: it never pays
  float sinceProfit = 0;
};
