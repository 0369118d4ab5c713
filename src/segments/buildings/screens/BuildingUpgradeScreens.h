#pragma once
#include "engine/ITexts.h"
#include "gui/ScreenMV.h"
#include "segments/buildings/screens/BuildingUpgradeMV.h"
#include "segments/buildings/screens/BuildingYield.h"

// The window of a built building: what it yields now and at the next level, and the panel that sells the next level.
class BuildingUpgradeScreenMV : public ScreenMV {
 public:
  Property<bool> IsBuoldingBoosted{this, "IsBuoldingBoosted"};
  Property<std::string> descriptionLocalizationString{this, "descriptionLocalizationString"};
  Action OnCloseClicked{this, "OnCloseClicked", [this] { CloseWindow(); }};

  void AttachTo(IBuilding& shown);

  void Describe(Members& m) override;
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 protected:
  explicit BuildingUpgradeScreenMV(const BuildingYield& kind) : yield(kind) {}

 private:
  void ShowDescription();

  Inject<IEconomyController> economy;
  Inject<ISuperBuildingBoosterProxy> superBuildingBooster;
  Inject<ITexts> texts;

  const BuildingYield& yield;
  StatUpgradeMV* statUpgradeMV = nullptr;
  BuildingUpgradeMV* upgradeMV = nullptr;
  Handle<IBuilding> building;  // null when its segment has been rebuilt, which can happen at any time
};

struct HotelUpgradeScreenMV final : BuildingUpgradeScreenMV {
  HotelUpgradeScreenMV() : BuildingUpgradeScreenMV(BuildingYield::hotel) {}
  void Enabled() override {}  // without a sound
};
struct RestaurantUpgradeScreenMV final : BuildingUpgradeScreenMV {
  RestaurantUpgradeScreenMV() : BuildingUpgradeScreenMV(BuildingYield::restaurant) {}
};
struct BankUpgradeScreenMV final : BuildingUpgradeScreenMV {
  BankUpgradeScreenMV() : BuildingUpgradeScreenMV(BuildingYield::bank) {}
};
