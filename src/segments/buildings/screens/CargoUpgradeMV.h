/*
 * Holds what the view shows about one kind of cargo in one kind of traffic, as bound properties,
 * together with the click action that starts an upgrade. Both kinds are None until they are set
 * from the arguments of Initialize. The frame update does nothing, so texts and price are
 * refreshed through UpdateTexts and UpdatePrice.
 */
#pragma once
#include <optional>

#include "architecture/CanvasMV.h"
#include "architecture/IPriceFormatter.h"
#include "configuration/ILocalizationController.h"
#include "economy/IEconomyController.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "playfield/ILocationMediator.h"
#include "playfield/cargo/CargoAssets.h"
#include "playfield/cargo/ICargoManager.h"

// A kind of cargo in the cargo shop: its level in one kind of traffic, its bonuses, and the price of the next level.
class CargoUpgradeMV final : public CanvasMV {
 public:
  Property<std::string> cargoName{this, "cargoName"};
  Property<Color> cargoTypeColor{this, "cargoTypeColor"};
  Property<Color> cargoTypeColorSoft{this, "cargoTypeColorSoft"};
  Property<std::string> cargoBody{this, "cargoBody"};
  Property<std::string> cargoLogo{this, "cargoLogo"};  // only on containers
  Property<std::string> level{this, "level"};
  Property<std::string> priceString{this, "priceString"};
  Property<std::string> dropBonus{this, "dropBonus"};
  Property<std::string> deliveryBonus{this, "deliveryBonus"};
  Property<bool> isMaxed{this, "isMaxed"};
  Property<bool> canAffordPrice{this, "canAffordPrice"};
  // Starts as half-transparent white, the colour that ConstructionPanel gives a price the player
  // cannot pay.
  Property<Color> affordabilityColor{this, "affordabilityColor", Color{1, 1, 1, 0.5f}};
  Property<bool> IsBuildingBoosted{this, "IsBuildingBoosted"};
  // The lambda holds a plain `this`, so it is valid only while this object stays where it is.
  Action OnUpgradeClick{this, "OnUpgradeClick", [this] { Upgrade(); }};

  void Initialize(CargoType cargo, SegmentType traffic);
  void UpdateTexts();
  void UpdatePrice();
  void ModelUpdate(float) override {}

 private:
  void ShowLook();
  void Upgrade();

  Inject<ICargoManager> cargoManager;
  Inject<IEconomyController> economy;
  Inject<ISuperBuildingBoosterProxy> superBuildingBooster;
  Inject<ILocationMediator> locations;
  Inject<CargoAssetsConfigurationCollection> assets;
  Inject<ILocalizationController> texts;
  Inject<IPriceFormatter> priceFormatter;
  Inject<UpgradeCargoSignal> upgradeCargo;
  Inject<CargoUpgradedSignal> cargoUpgraded;

  CargoType cargoType = CargoType::None;
  SegmentType segmentType = SegmentType::None;
  int64_t upgradePrice = 0;
  // Empty is distinct from 0, so a first price of 0 can be told from no price shown yet.
  std::optional<int64_t> shownPrice;  // the price in `priceString`
};
