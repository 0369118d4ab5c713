/*
 * Shows one kind of cargo with its bonuses and the price of its next level. Initialize sets the
 * look once, while UpdateTexts reads level, bonuses and base price again after an upgrade or a
 * change of language. UpdatePrice is the cheap part for each frame. Upgrade just sends a request,
 * and the new values arrive through cargoUpgraded.
 */
#include "segments/buildings/screens/CargoUpgradeMV.h"

#include "engine/Formats.h"

void CargoUpgradeMV::Initialize(CargoType cargo, SegmentType traffic) {
  cargoType = cargo;
  segmentType = traffic;
  ShowLook();
  // Other rows may sell the same kind of cargo.
  Keep(cargoUpgraded->Add([this](CargoType upgraded) {
    if (upgraded == cargoType) UpdateTexts();
  }));
  UpdateTexts();
}

void CargoUpgradeMV::ShowLook() {
  const CargoAssetConfiguration* look = assets->GetConfiguration(cargoType, segmentType);
  if (!look) return;
  cargoBody = look->bodyHorizontal;
  cargoTypeColor = look->color;
  // Moves each channel 40% of the way to white, so 0.5 becomes 0.7.
  cargoTypeColorSoft = Lerp(look->color, Color{1, 1, 1, 1}, 0.4f);
  cargoLogo = segmentType == SegmentType::SeaPort ? look->logo : std::string();
}

void CargoUpgradeMV::UpdateTexts() {
  const int location = locations->ActiveLocationIndex();
  const LocationType locationType = locations->ActiveLocation();
  const int32_t current = cargoManager->GetCargoLevel(segmentType, cargoType);
  const int64_t onDelivery = cargoManager->GetCargoDeliveryBonus(segmentType, cargoType, location, locationType);
  const int64_t byHand = cargoManager->GetCargoDropBonus(segmentType, cargoType, location, locationType);
  if (const CargoAssetConfiguration* look = assets->GetConfiguration(cargoType, false))
    cargoName = texts->GetText(look->LocalizationKey());
  // Levels count from 0 inside and from 1 on the screen.
  level = FillPlaces(texts->GetText("General_Level"), {std::to_string(current + 1)});
  deliveryBonus = "$" + std::to_string(onDelivery);
  dropBonus = "$" + std::to_string(byHand);
  isMaxed = current >= cargoManager->GetCargoMaxLevel(segmentType, cargoType, location, locationType);
  // A cargo without a delivery bonus isn't marked as boosted, even while a booster is active.
  IsBuildingBoosted = superBuildingBooster->HasActiveSuperBuildingBooster() && onDelivery > 0;
  upgradePrice = cargoManager->GetCargoUpgradePrice(segmentType, cargoType, location, locationType);
  // Forgetting the shown price makes UpdatePrice format it again, even if the number is the same.
  shownPrice.reset();
  UpdatePrice();
}

// Called each frame, as discounts come and go.
void CargoUpgradeMV::UpdatePrice() {
  // This comes before the early return below, because the player's money can change while the
  // price doesn't.
  canAffordPrice = economy->CanAfford(upgradePrice);
  affordabilityColor = Color{1, 1, 1, canAffordPrice ? 1 : 0.5f};
  const int64_t price = economy->GetFinalPrice(upgradePrice);
  // Skips the formatting in frames where the final price is the same. After a reset the optional
  // is empty and equals no price.
  if (shownPrice == price) return;
  shownPrice = price;
  priceString = priceFormatter->Format(price);
}

void CargoUpgradeMV::Upgrade() {
  upgradeCargo->Dispatch(segmentType, cargoType, locations->ActiveLocationIndex(), locations->ActiveLocation());
}
