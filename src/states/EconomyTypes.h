#pragma once

// The source of an income.
enum class MoneyGainType {
  None,
  TruckDelivery,
  Building,
  TruckManualPlacement,
  SeaPortManualPlacement,
  AirportManualPlacement,
  SeaPortDelivery,
  AirportDelivery,
  TrainManualPlaced,
  TrainManualPlacedFull
};

// The reason why money was spent or an offer carried out. Analytics reports contain these names.
enum class PurchaseType {
  BuildingConstruction,
  BuildingUpgrade,
  PurchaseTrain,
  UpgradeTrainSpeed,
  UpgradeTrainCargo,
  UpgradeConveyor,
  PurchaseTruckCrane,
  UpgradeTruckCrane,
  TruckLanePurchase,
  TruckSegmentPurchase,
  UpgradeTruckSpeed,
  UpgradeTruckCargo,
  CargoTypeUpgrade,
  Debug,
  PurchaseDrone,
  UpgradeDrone,
  PurchaseSeaPortShip,
  PurchaseSeaportCrane,
  PurchaseSeaPortForklift,
  UpgradeSeaPortShipSpeed,
  UpgradeSeaPortForkliftSpeed,
  UpgradeSeaPortConveyor,
  UpgradeCargoDeliveryCarSpeed,
  UpgradeCargoDeliveryCarLength,
  PurchaseAirplane,
  UpgradeAirplaneSpeed,
  UpgradeAirportLifterSpeed,
  InAppShopMain,
  ProfitBooster,
  Subscription,
  OneTimeOffer,
  DailyRewards,
  Treasure,
  WatchAds,
  Quest,
  SpecialEvent,
  UpgradeAirPortForkliftSpeed,
  PurchaseAirportTransporter,
  PlayerCompensation,
  ContractChallengeBooster,
  ContractChallenge
};

// The two pages of the booster menu: Global has boosters for cash, Events those for the event's currency.
enum class BoosterMenuPage { Global, Events };

enum class TruckUpgradeType { Speed, Cargo };
