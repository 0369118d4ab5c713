/*
 * Declares a building whose prices, times and idle bonus share one configuration sheet. IdleBonus
 * asks GetIdleBonusByLevel for the current level.
 */
#pragma once
#include "playfield/IHotelSegment.h"
#include "segments/buildings/BuildingSegment.h"
#include "states/BuildingStates.h"

// A hotel earns money while the player is away.
class HotelBuildingSegment final : public BuildingSegmentOf<HotelBuildingSegment, SegmentType::Hotel,
                                                            BuildingType::Hotel, HotelSegmentPersistentState>,
                                   public IHotelSegment {
 public:
  double IdleBonus() const override { return GetIdleBonusByLevel(BuildingLevel()); }
  // Takes the level from the caller, but the building state and the booster as they are now.
  double GetIdleBonusByLevel(int level) const override;

 private:
  void FindSheet() override;
  double GetValue(BuildingColumn column, int level) const override;

  Inject<ISegmentBuildingConfigurationProvider> sheets;
  std::shared_ptr<const IHotelBuildingConfiguration> sheet;
};
