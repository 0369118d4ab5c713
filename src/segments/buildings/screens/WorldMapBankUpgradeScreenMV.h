#pragma once
#include <array>
#include <optional>

#include "engine/ScrollView.h"
#include "gui/ScreenMV.h"
#include "gui/hud/HudSignals.h"
#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/BankController.h"
#include "segments/buildings/screens/BuildingUpgradeMV.h"
#include "segments/buildings/screens/BuildingYield.h"

// Shows the banks of all locations, and how long the crew earns with them while the player is away. Closing the screen
// leads back to the world map.
class WorldMapBankUpgradeScreenMV final : public ScreenMV {
 public:
  Property<bool> isBank1Active{this, "isBank1Active"};
  Property<bool> isBank2Active{this, "isBank2Active"};
  Property<bool> isBank3Active{this, "isBank3Active"};
  Property<bool> isBank1Upgrading{this, "isBank1Upgrading"};
  Property<bool> isBank2Upgrading{this, "isBank2Upgrading"};
  Property<bool> isBank3Upgrading{this, "isBank3Upgrading"};
  Property<std::string> descriptionLocalizationString{this, "descriptionLocalizationString"};
  Property<std::string> totalTimeString{this, "totalTimeString"};
  Action OnCloseClicked{this, "OnCloseClicked", [this] { CloseToWorldMap(); }};

  void Describe(Members& m) override;
  void Start() override;
  void Enabled() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void ShowTotalTime();
  void CloseToWorldMap();

  Inject<IPlayfieldQuery> query;
  Inject<BankController> controller;
  Inject<IEconomyController> economy;
  Inject<ILocalizationController> texts;
  Inject<OpenWorldMapMenuSignal> openWorldMap;

  std::vector<StatUpgradeMV*> statUpgradeMVs;
  std::vector<BuildingUpgradeMV*> upgradeMVs;
  ScrollView* scrollRect = nullptr;

  // One bank for each location and row; null when its segment has been rebuilt, which can happen at any time.
  std::array<Handle<BankBuildingSegment>, 3> banks;
  struct TotalTime {
    int64_t seconds;
    Language language;
    bool operator==(const TotalTime&) const = default;
  };
  std::optional<TotalTime> totalTime;  // the values in `totalTimeString`
};
