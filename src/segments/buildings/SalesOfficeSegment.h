#pragma once
#include "playfield/ISegmentsController.h"
#include "playfield/cargo/ICargoManager.h"
#include "runtime/ITutorialManager.h"
#include "segments/buildings/BuildingSegment.h"
#include "states/BuildingStates.h"

// Sells better cargo for its line. Each unlocked segment of the line allows one level more.
class SalesOfficeSegment final
    : public BuildingSegmentOf<SalesOfficeSegment, SegmentType::SalesOffice, BuildingType::SalesOffice,
                               SalesOfficeSegmentPersistentState> {
 public:
  bool IsWorldMapBuilding() const override { return !segments->HasOldSegments(); }
  int GetAvailableUpgradesCount() const override;  // 0 or 1; counts cargo upgrades, too

 private:
  void FindSheet() override;
  double GetValue(BuildingColumn column, int level) const override;
  int MaxLevel() const override { return query->GetUnlockedCount(ContextType(), LocationIndex()); }

  Inject<ISegmentBuildingConfigurationProvider> sheets;
  Inject<ISegmentsController> segments;
  Inject<ICargoManager> cargoManager;
  Inject<ITutorialManager> tutorial;
  std::shared_ptr<const ISalesOfficeConfiguration> sheet;
};
