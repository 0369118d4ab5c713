/*
 * Fills the drone's screen from the area's model and passes purchases and boosts back to it.
 * Attach chooses the area, ShowMenu decides which of the three menus is on, and ModelUpdate
 * refreshes the prices, the stats and the boost that change while the screen is open. Purchases
 * end with a refresh, so the screen shows their result at once. The area is held by a handle and
 * the drone is looked up through it each time, so both can be missing whenever a method runs.
 */
#include "segments/trucks/screens/DroneManagementScreenMV.h"

#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Formats.h"
#include "engine/PictureNames.h"

void DroneManagementScreenMV::Start() {
  // The level passed in is ignored, because the drone gives the price of its own next upgrade.
  const auto price = [this](int) {
    return StatUpgradeMV::Price{double(economy->GetFinalPrice(Drone()->GetUpgradePrice(), drones->CostResource())),
                                drones->CostResource()};
  };
  // Takes the price before GetFinalPrice is applied, unlike the price that is shown.
  const auto canAfford = [this](int) { return economy->CanAfford(Drone()->GetUpgradePrice(), drones->CostResource()); };
  // Turns a getter of the drone into a stat's value for a given level, with 0 while there is no
  // drone. The drone is looked up at each call, so the stats follow the screen to another area.
  const auto of = [this](float (DroneModel::*value)(int) const) {
    return [this, value](int level) { return Drone() ? double((Drone()->*value)(level)) : 0; };
  };
  speedStatMV->Initialize({"Speed", price, canAfford},
                          {{"Drone_Marking_Time", ParameterType::Seconds, of(&DroneModel::GetMarkingTime)},
                           {"Drone_Marking_Reward", ParameterType::Float, of(&DroneModel::GetMarkingReward)},
                           {"Idle_Gain", ParameterType::IdleCash, of(&DroneModel::GetIdleEconomyDroneGains)}});
  Keep(speedStatMV->OnClicked.Add([this] { BuySpeed(); }));
  Keep(texts->Changed.Add([this] {
    // No time of zero or more equals -1, so the boost texts are built again in the new language
    // even if the second hasn't changed.
    secondsLeft = -1;
    ShowMenu();
  }));
}

void DroneManagementScreenMV::Attach(DroneManager& area) {
  drones = area;
  AlternativeDroneSkin = area.ParentSegment().Definition()->locationType != LocationType::Generic;
  ShowMenu();
}

void DroneManagementScreenMV::ShowMenu() {
  if (!drones) return;
  // An owned drone counts as complete even if the requirements aren't met, so it always gets the
  // upgrade menu. Exactly one of the three menus is on.
  const bool isComplete = drones->IsDroneRequirementsComplete() || Drone();
  RequirementsMenuEnabled = !isComplete;
  PurchaseMenuEnabled = isComplete && !Drone();
  UpgradeMenuEnabled = isComplete && Drone();
  HeaderText = texts->GetText(UpgradeMenuEnabled ? "Drone_Title" : "Purchase_Drone");
  if (RequirementsMenuEnabled) ShowRequirements();
  speedStatMV->ResetState();
  // Fills in the values now instead of leaving the old ones until the next frame.
  ModelUpdate(0);
}

void DroneManagementScreenMV::ShowRequirements() {
  const std::string count = std::to_string(drones->RequiredTrucksCount());
  // Levels count from 0 in the model but from 1 on the screen: a required level of 4 is shown as
  // 5.
  const std::string level = std::to_string(drones->RequiredTrucksLevel() + 1);
  DroneRequirementsString =
      ReplaceAll(texts->GetText("Drone_Requirements_Description"), {{"{1}", count}, {"{2}", level}});
  DroneTruckRequirementsString = count;
  DroneCargoLevelRequirementsString = level;
}

void DroneManagementScreenMV::ModelUpdate(float deltaTime) {
  if (!drones) return;
  // Must come before the check for a drone, as the price is needed exactly while there is none.
  if (PurchaseMenuEnabled) ShowPrice();
  const DroneModel* drone = Drone();
  if (!drone) return;
  speedStatMV->UpdateState(deltaTime, drone->Level(), drone->ReachedMaxLevel());
  ShowBoost(*drone);
}

void DroneManagementScreenMV::ShowPrice() {
  const ResourceDefinition* currency = drones->CostResource();
  CanAffordNewDrone = economy->CanAfford(drones->DronePrice(), currency);
  // Half transparent when the player can't pay.
  DronePurchaseColor = Color{1, 1, 1, CanAffordNewDrone ? 1 : 0.5f};
  PurchasePriceString = priceFormatter->Format(economy->GetFinalPrice(drones->DronePrice(), currency));
  PurchaseCurrencyIcon = currencySprites->GetSprite(currency->asset);
}

// ---- The boost

void DroneManagementScreenMV::ShowBoost(const DroneModel& drone) {
  IsFocusedDroneBoosted = drone.IsDroneBoosted();
  ConstructionTimeNormalized = float(1 - drone.BoostNormalizedTime());
  // Rounded up, so that 0.2 seconds left still shows as 1 and not as 0.
  const int seconds = int(std::ceil(drone.BoostTimeLeftInSeconds()));
  // Stores the new second and compares the old one in a single step. The texts are built only when
  // the shown second changes, not in each frame.
  if (std::exchange(secondsLeft, seconds) != seconds) {
    BoostTimeLeftString = FormatTimeLeft(seconds, *texts);
    DroneBoostComment =
        ReplaceAll(texts->GetText("Drone_Boost_Comment"), {{"{1}", std::to_string(drone.BoostDurationSeconds() / 60)}});
  }
  const int64_t tickets = skipAds->GetSkipAdsStockAmount();
  SkipAdsBannerActive = tickets > 0;
  SkipAdsAmount = Saturate<int32_t>(double(tickets));
  // With skip tickets in stock, the button offers to use one instead of a video.
  BoostForRVString = texts->GetText(SkipAdsBannerActive ? "Skip_Ad_Button" : "Drone_Boost");
  CanUseRVBooster = ads->GetRVAvailable(RVContext::DroneBoost);
  RVBoosterColor = CanUseRVBooster ? Color() : Color{0.8f, 0.8f, 0.8f, 0.8f};
}

// The video's result may come at once, much later, or never. By then the screen may show another area.
void DroneManagementScreenMV::WatchVideo() {
  if (!Drone()) return;
  if (!ads->GetRVAvailable(RVContext::DroneBoost)) return LogError("DroneManagementScreenMV: There is no video.");
  // Handles are captured because either object may be gone when the result arrives. The drone is
  // boosted even if the screen has been closed; the screen closes only if it is still open and
  // shows that same drone.
  videos->ShowRV(RVContext::DroneBoost, [screen = Handle<DroneManagementScreenMV>(*this),
                                         drone = Handle<DroneModel>(*Drone())](RVResult result) {
    if (result != RVResult::Success || !drone) return;
    drone->SetDroneBoosted();
    if (screen && screen->IsActive() && screen->Drone() == drone.Get()) screen->WindowClosed.Dispatch();
  });
}

// ---- Buying

void DroneManagementScreenMV::Buy() {
  if (!drones || !drones->TryPurchaseDrone()) return;
  sounds->PlayPurchaseSound();
  // Now that there is a drone, this switches from the purchase menu to the upgrade menu.
  ShowMenu();
}

void DroneManagementScreenMV::BuySpeed() {
  if (!Drone()) return;
  if (Drone()->TryUpgrade()) sounds->PlayPurchaseSound();
  // Done after a refused purchase too, so the button and the price match the model again.
  speedStatMV->ResetState();
  ModelUpdate(0);
}
