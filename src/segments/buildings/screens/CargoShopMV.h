#pragma once
#include "engine/ScrollView.h"
#include "gui/ScreenMV.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/buildings/SalesOfficeSegment.h"
#include "segments/buildings/screens/BuildingUpgradeMV.h"
#include "segments/buildings/screens/CargoUpgradeMV.h"

// A row of the cargo shop, for the cargo that one segment of the line carries. The office's level is the number of open
// rows, which sell upgrades of their cargo. The next row sells the office's upgrade, which opens that row.
class CargoShopElementMV final : public CanvasMV {
 public:
  enum class CargoShopSegmentState { None, Locked, Upgrade, Active };

  Property<int32_t> Number{this, "Number"};
  Property<bool> IsClosed{this, "IsClosed"};              // no cargo upgrades are sold yet
  Property<bool> IsUpgradeShown{this, "IsUpgradeShown"};  // the office's next level is for sale

  Signal<> ProcessStarted;  // the office's upgrade has begun

  void Initialize(const ISegment& segment, SalesOfficeSegment& seller);
  void SetState(CargoShopSegmentState wanted);
  // Called when a new upgrade of the office begins. Hides a bar that still glides after a video: it belongs to the last
  // upgrade.
  void StopSpeedUp();
  void UpdateTexts();

  void Describe(Members& m) override;
  void ModelUpdate(float deltaTime) override;

 private:
  void ShowState();

  SceneObject* entriesContainer = nullptr;
  BuildingUpgradeMV* upgradeMV = nullptr;
  std::vector<CargoUpgradeMV*> entries;
  Handle<SalesOfficeSegment> office;
  CargoShopSegmentState state = CargoShopSegmentState::None;
  int AssociatedSegmentIndex = 0;
  bool isAttached = false;
};

// The shop of a sales office: better goods for its line, one row for each of its segments.
class CargoShopMV final : public ScreenMV {
 public:
  Action OnCloseClicked{this, "OnCloseClicked", [this] { CloseWindow(); }};

  void AttachTo(SalesOfficeSegment& shown);

  void Describe(Members& m) override;
  void Start() override;
  void Enabled() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void Rebuild();

  Inject<IPlayfieldQuery> query;
  Inject<ITexts> texts;

  ScrollView* scrollRect = nullptr;
  std::vector<CargoShopElementMV*> rows;
  Connections upgradesStarted;
  Handle<SalesOfficeSegment> office;  // null when its segment has been rebuilt, which can happen at any time
};
