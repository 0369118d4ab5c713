#pragma once
#include "engine/ScrollView.h"
#include "gui/ScreenMV.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/buildings/SalesOfficeSegment.h"
#include "segments/buildings/screens/BuildingUpgradeMV.h"
#include "segments/buildings/screens/CargoUpgradeMV.h"

// What one segment of the office's line carries. Rows below the office's level sell; the next one opens with the
// office's upgrade, which is bought in it.
class CargoShopElementMV final : public CanvasMV {
 public:
  enum class CargoShopSegmentState { None, Locked, Upgrade, Active };

  Property<int32_t> Number{this, "Number"};
  Property<bool> IsClosed{this, "IsClosed"};              // nothing is sold yet
  Property<bool> IsUpgradeShown{this, "IsUpgradeShown"};  // the office's next level

  Signal<> ProcessStarted;  // of the office's upgrade

  void Initialize(const ISegment& segment, SalesOfficeSegment& seller);
  void SetState(CargoShopSegmentState wanted);
  // The office's upgrade has begun anew: a bar that still glides after a video belongs to the last one.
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
  Handle<SalesOfficeSegment> office;  // segments can be made anew at any time
};
