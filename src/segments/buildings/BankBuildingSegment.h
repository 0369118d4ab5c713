#pragma once
#include "gui/hud/HudSignals.h"
#include "playfield/ISegmentsController.h"
#include "segments/buildings/BuildingSegment.h"
#include "states/BuildingStates.h"

class BankController;

// A bank lets the crew earn for a longer time while the player is away. The player gets it together with its location;
// upgrades cost hard currency.
class BankBuildingSegment final
    : public BuildingSegmentOf<BankBuildingSegment, SegmentType::Bank, BuildingType::Bank, BankSegmentPersistentState> {
 public:
  void PostConstruct();

  bool IsProgressionCompleted() const override { return BuildingLevel() > 0; }
  bool IsWorldMapBuilding() const override { return !segments->HasOldSegments(); }
  bool ShouldAlwaysUpdate() const override { return IsWorldMapBuilding(); }
  ResourceDefinition& ConstructionPriceResource() const override { return resources->HardCurrency(); }

  void TryUpgrade(Callback callback) override;
  void SpeedUpUpgrade() override;

  // The share that a bank of this level adds to the longest absence that is paid: 0.5 adds half of it.
  float GetMaxIdleTimeBoost(int level) const;
  // The longest absence that would be paid if this bank had the level, in ticks. Includes all other banks and all
  // extensions.
  int64_t MaxIdleAccumulationTime(int level) const;

 private:
  void FindSheet() override;
  double GetValue(BuildingColumn column, int level) const override;

  Inject<ISegmentBuildingConfigurationProvider> sheets;
  Inject<ISegmentsController> segments;
  Inject<BankController> controller;
  Inject<WorldMapLocationUnlockedSignal> locationUnlocked;
  Inject<OpenWorldMapMenuSignal> worldMapOpened;
  Inject<BankUpgradedSignal> bankUpgraded;
  Inject<BankWatchAdSignal> videoWatched;
  std::shared_ptr<const IBankConfiguration> sheet;
};
