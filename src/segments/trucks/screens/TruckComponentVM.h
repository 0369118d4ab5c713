#pragma once
#include "economy/IEconomyController.h"
#include "economy/IIdleEconomyManager.h"
#include "engine/ITexts.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "playfield/ICharacterSkinController.h"
#include "playfield/cargo/CargoAssets.h"
#include "segments/trucks/TruckModel.h"
#include "segments/trucks/screens/CharacterPhotoFrameUI.h"

// The part of a screen that shows a truck with its driver, and sells the truck's levels.
class TruckComponentVM final : public CanvasMV {
 public:
  Property<std::string> driverInfo{this, "driverInfo"};
  Property<std::string> driverName{this, "driverName"};
  Property<Color> cargoTypeColor{this, "cargoTypeColor"};
  Property<Color> cargoTypeColorSoft{this, "cargoTypeColorSoft"};
  Property<std::string> cargoLogo{this, "cargoLogo"};

  Signal<TruckModel&> UpgradeSpeedSelected;
  Signal<TruckModel&> UpgradeCargoSelected;

  void AttachToTruck(TruckModel& shown);
  // Makes the next ModelUpdate() announce all values anew.
  void ResetState();

  void Describe(Members& m) override;
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void ShowDriver();
  StatUpgradeMV::MainBinding PriceOf(TruckUpgradeType type, const char* nameKey);
  ParameterBinding IdleGain(std::function<double(int level)> gain);
  double CargoValue(int level) const;

  Inject<IEconomyController> economy;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<ICharacterSkinController> skins;
  Inject<CargoAssetsConfigurationCollection> cargoAssets;
  Inject<ITexts> texts;

  StatUpgradeMV* speedStatMV = nullptr;
  StatUpgradeMV* cargoStatMV = nullptr;
  CharacterPhotoFrameUI* characterPhotoFrameUi = nullptr;
  Handle<TruckModel> truck;  // segments, and with them their trucks, can be made anew at any time
};
