/*
 * Declares the lab as a building whose configuration comes from an injected research sheet instead
 * of one chosen by location. The presence of old segments decides whether it belongs to the world
 * map, which in turn decides whether it always updates.
 */
#pragma once
#include "configuration/IResearchConfiguration.h"
#include "playfield/ISegmentsController.h"
#include "runtime/IAnalytics.h"
#include "runtime/ITutorialManager.h"
#include "segments/buildings/BuildingSegment.h"
#include "states/BuildingStates.h"

// The research lab earns research points. Its level decides how quickly. The player gets it with the second location.
class ResearchLabSegment final : public BuildingSegmentOf<ResearchLabSegment, SegmentType::ResearchLab,
                                                          BuildingType::Lab, ResearchLabPersistentState> {
 public:
  void PostConstruct();

  bool IsWorldMapBuilding() const override { return !segments->HasOldSegments(); }
  bool ShouldAlwaysUpdate() const override { return IsWorldMapBuilding(); }
  int GetAvailableUpgradesCount() const override;  // 0 or 1

 private:
  // The top level follows the column of research points, not the upgrade prices as for hotels and
  // restaurants.
  void FindSheet() override { maxLevel = TopLevel(sheet.Get(), ResearchConfigType::ResearchPointsPerHour); }
  double GetValue(BuildingColumn column, int level) const override;
  // Levels start at 0 here, so ResearchScreenMV adds 1 for display.
  int FirstLevel() const override { return 0; }
  void OnUpgraded() override;

  Inject<IResearchConfiguration> sheet;
  Inject<ISegmentsController> segments;
  Inject<ITutorialManager> tutorial;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<WorldMapLocationUnlockedSignal> locationUnlocked;
};
