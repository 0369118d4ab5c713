#pragma once
#include "architecture/IPriceFormatter.h"
#include "engine/ITexts.h"
#include "gui/ScreenMV.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "runtime/ISkipAdsController.h"
#include "segments/trucks/drones/DroneManager.h"

// The screen of an area's drone. It tells what the player still needs for the drone, sells the drone and its levels,
// and boosts it for a watched video.
class DroneManagementScreenMV final : public ScreenMV {
 public:
  Property<std::string> HeaderText{this, "HeaderText"};
  Property<bool> RequirementsMenuEnabled{this, "RequirementsMenuEnabled"};
  Property<bool> PurchaseMenuEnabled{this, "PurchaseMenuEnabled"};
  Property<bool> UpgradeMenuEnabled{this, "UpgradeMenuEnabled"};
  Property<bool> AlternativeDroneSkin{this, "AlternativeDroneSkin"};  // the event's look

  Property<std::string> DroneRequirementsString{this, "DroneRequirementsString"};
  Property<std::string> DroneTruckRequirementsString{this, "DroneTruckRequirementsString"};
  Property<std::string> DroneCargoLevelRequirementsString{this, "DroneCargoLevelRequirementsString"};

  Property<std::string> PurchasePriceString{this, "PurchasePriceString"};
  Property<std::string> PurchaseCurrencyIcon{this, "PurchaseCurrencyIcon"};
  Property<bool> CanAffordNewDrone{this, "CanAffordNewDrone"};
  Property<Color> DronePurchaseColor{this, "DronePurchaseColor"};

  Property<bool> IsFocusedDroneBoosted{this, "IsFocusedDroneBoosted"};
  Property<float> ConstructionTimeNormalized{this, "ConstructionTimeNormalized"};  // how much of the boost has passed
  Property<std::string> BoostTimeLeftString{this, "BoostTimeLeftString"};
  Property<std::string> DroneBoostComment{this, "DroneBoostComment"};
  Property<std::string> BoostForRVString{this, "BoostForRVString"};
  Property<bool> CanUseRVBooster{this, "CanUseRVBooster"};
  Property<Color> RVBoosterColor{this, "RVBoosterColor"};
  Property<bool> SkipAdsBannerActive{this, "SkipAdsBannerActive"};
  Property<int32_t> SkipAdsAmount{this, "SkipAdsAmount"};

  Action OnPurchaseDroneClick{this, "OnPurchaseDroneClick", [this] { Buy(); }};
  Action OnDroneBoostRVClicked{this, "OnDroneBoostRVClicked", [this] { WatchVideo(); }};
  Action OnExitClick{this, "OnExitClick", [this] { CloseWindow(); }};

  void Attach(DroneManager& area);

  void Describe(Members& m) override { m("speedStatMV", speedStatMV); }
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 private:
  DroneModel* Drone() const { return drones ? drones->Drone() : nullptr; }
  void ShowMenu();
  void ShowRequirements();
  void ShowPrice();
  void ShowBoost(const DroneModel& drone);
  void Buy();
  void BuySpeed();
  void WatchVideo();

  Inject<IEconomyController> economy;
  Inject<IPriceFormatter> priceFormatter;
  Inject<StringToSpriteConfigurationCollection> currencySprites;
  Inject<ITexts> texts;
  Inject<IAdsController> ads;
  Inject<ISkipAdsController> videos;
  Inject<ISkipAdsProxy> skipAds;

  StatUpgradeMV* speedStatMV = nullptr;
  Handle<DroneManager> drones;  // segments, and with them their drones, can be made anew at any time
  int secondsLeft = -1;         // seconds of the boost that are left, as shown
};
