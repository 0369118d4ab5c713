#pragma once

// What income was earned by.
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

// What a spend or the execution of an offer was for. Reports carry the names.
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

// The booster menu's two pages: boosters of the cash, and of the event's currency.
enum class BoosterMenuPage { Global, Events };

enum class TruckUpgradeType { Speed, Cargo };
