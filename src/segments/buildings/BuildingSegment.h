#pragma once
#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/ISegmentBuildingConfigurationProvider.h"
#include "economy/IEconomyController.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/UpdateSignals.h"
#include "segments/buildings/BuildingSignals.h"
#include "segments/buildings/ConstructionProcess.h"

// The values that every kind of building has in its sheet, under column names of its own. Those of a construction are
// read at level 0.
enum class BuildingColumn {
  ConstructionPrice,
  UpgradePrice,
  ConstructionMinutes,
  UpgradeMinutes,
  ConstructionMinutesByVideo,  // what one video takes off
  UpgradeMinutesByVideo
};

// The base of all buildings of the city. The player's progress unlocks a building. Then the player buys it, waits until
// it is built, and upgrades it level by level. Each kind derives from BuildingSegmentOf, and knows its sheet and what
// it is good for.
class BuildingSegment : public virtual IBuilding {
 public:
  void PostConstruct();

  int Index() const override { return index; }
  int LocationIndex() const override { return locationIndex; }
  LocationType GetLocationType() const override { return locationType; }
  SegmentType ContextType() const override { return contextType; }
  void SetPlacementContext(SegmentType context) override;
  bool IsLocked() const override { return buildingState == BuildingState::Locked; }
  bool IsProgressionCompleted() const override { return true; }
  BuildingState GetBuildingState() const override { return buildingState; }
  int BuildingLevel() const override { return level; }

  virtual int MaxLevel() const { return maxLevel; }
  bool IsMaxlevel() const override { return level >= MaxLevel(); }
  bool IsWorldMapBuilding() const override { return false; }
  bool IsSuperBuildingBoostActive() const override;

  int64_t ConstructionPrice() const override { return WholeValue(BuildingColumn::ConstructionPrice, 0); }
  ResourceDefinition& ConstructionPriceResource() const override { return resources->SoftCurrency(); }
  int64_t UpgradePrice() const override { return WholeValue(BuildingColumn::UpgradePrice, level); }
  ResourceDefinition& UpgradePriceResource() const override { return ConstructionPriceResource(); }
  int GetAvailableUpgradesCount() const override;

  ConstructionProcess& GetConstructionProcess() override { return constructionProcess; }
  ConstructionProcess& GetUpgradeProcess() override { return upgradeProcess; }

  void StartConstruction(Callback callback) override { StartConstruction(ConstructionPrice(), std::move(callback)); }
  void TryUpgrade(Callback callback) override;
  void SpeedUpConstruction() override { constructionProcess.SpeedUpProcess(); }
  void SpeedUpUpgrade() override { upgradeProcess.SpeedUpProcess(); }

  void Update(float deltaTime) override;

 protected:
  // ---- What a kind knows

  // Called when the building is placed, and again when it serves another line.
  virtual void FindSheet() = 0;
  virtual double GetValue(BuildingColumn column, int atLevel) const = 0;
  // The level of the building after its construction.
  virtual int FirstLevel() const { return 1; }
  virtual void OnUpgraded() {}

  // Without a sheet, Read returns the fallback, and TopLevel returns -1: there is nothing to upgrade.
  template <class Sheet, class Column>
  static double Read(const Sheet& sheet, int atLevel, Column column, double fallback) {
    return sheet ? sheet->GetValue(atLevel, column, fallback) : fallback;
  }
  template <class Sheet, class Column>
  static int TopLevel(const Sheet& sheet, Column column) {
    return sheet ? sheet->GetValueMax(column) - 1 : -1;
  }

  // ---- For the kinds

  // Calls the function at each signal while this segment is in use. Replaced segments live on for a frame, but must not
  // react any more.
  template <class Signal, class Function>
  void Listen(Signal& signal, Function function) {
    connections += signal.Add([this, function](auto&&... arguments) {
      if (!IsGone()) function(arguments...);
    });
  }
  // Starts the construction for free, and shortens it by as much as one video does.
  void BuildForFree();

  void Restore(const BuildingPersistentState& saved, LocationType type, int segmentIndex);
  void Save(BuildingPersistentState& state) const;

  int maxLevel = -1;

  Inject<IEconomyController> economy;
  Inject<IResourceProxy> resources;
  Inject<IPlayfieldQuery> query;
  Inject<ISuperBuildingBoosterProxy> superBuildingBooster;

 private:
  int64_t WholeValue(BuildingColumn column, int atLevel) const { return Truncate(GetValue(column, atLevel)); }
  int64_t SecondsAt(BuildingColumn column, int atLevel) const;
  void SetBuildingState(BuildingState wanted);
  void TryUnlock();
  void UpdateBoost();
  void AddTimeAway(int64_t seconds);

  void StartConstruction(int64_t price, Callback callback);
  void StartUpgrade(Callback callback);
  void Purchase(int64_t price, PurchaseType purchaseType, const std::string& context, std::function<void()> start,
                Callback callback);

  Inject<ISubscriptionsController> subscriptions;
  Inject<ISubscriptionsSignals> subscriptionSignals;
  Inject<SuperBuildingBoostStartedSignal> boostStarted;
  Inject<SuperBuildingBoostFinishedSignal> boostFinished;
  Inject<IdleTimeCalculatedSignal> returned;
  Inject<ApplicationUnPausedSignal> unPaused;
  Inject<BuildingStateChangedSignal> stateChanged;
  Inject<BuildingPurchasedSignal> purchased;
  Inject<BuildingUpgradedSignal> upgraded;

  int index = 0;
  int locationIndex = 0;
  LocationType locationType = LocationType::Generic;
  SegmentType contextType = SegmentType::TruckLoadingArea;
  bool isPlaced = false;
  BuildingState buildingState = BuildingState::Locked;
  int level = 0;
  bool isPurchasePending = false;  // the player is being asked
  ConstructionProcess constructionProcess;
  ConstructionProcess upgradeProcess;
  Connections connections;
};

// Implements for a kind of building what depends only on its types.
template <class T, SegmentType Segment, BuildingType Building, class State>
class BuildingSegmentOf : public BuildingSegment {
 public:
  SegmentType GetSegmentType() const override { return Segment; }
  BuildingType GetBuildingType() const override { return Building; }

  bool SetState(const SegmentPersistentState& state, LocationType type, int segmentIndex) override {
    const auto* saved = dynamic_cast<const State*>(&state);
    if (saved)
      Restore(*saved, type, segmentIndex);
    else
      LogError(std::string(NameOf<T>()) + ": Unable to parse State object!");
    return saved;
  }
  std::unique_ptr<SegmentPersistentState> GetState() const override {
    auto state = std::make_unique<State>();
    Save(*state);
    return state;
  }
};
