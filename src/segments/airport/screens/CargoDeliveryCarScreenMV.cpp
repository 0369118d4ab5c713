/*
 * Sells two upgrades of one delivery car, each through its own row. Start binds the rows once, and
 * ModelUpdate then passes them the car's levels. The closures read `car` when they run, not when
 * they are bound, so Attach can change the car without binding again.
 */
#include "segments/airport/screens/CargoDeliveryCarScreenMV.h"

void CargoDeliveryCarScreenMV::Describe(Members& m) {
  m("speedUpgradeMV", speedUpgradeMV);
  m("lengthUpgradeMV", lengthUpgradeMV);
}

void CargoDeliveryCarScreenMV::Start() {
  BindRow(*speedUpgradeMV, "Speed", &CargoDeliveryCarModel::GetSpeedUpgradeCost,
          &CargoDeliveryCarModel::TryPurchaseSpeedLevel,
          {"Train_Delivery_Time", ParameterType::Seconds,
           [this](int level) { return car ? car->GetArrivingDuration(level) : 0; }});
  BindRow(*lengthUpgradeMV, "Cargo", &CargoDeliveryCarModel::GetLengthUpgradeCost,
          &CargoDeliveryCarModel::TryPurchaseCargoCart,
          {"Cargo", ParameterType::Integer, [this](int level) { return car ? car->GetLength(level) : 0; }});
}

// Member pointers let both rows share this code: the speed row passes GetSpeedUpgradeCost and
// TryPurchaseSpeedLevel, the length row GetLengthUpgradeCost and TryPurchaseCargoCart.
void CargoDeliveryCarScreenMV::BindRow(StatUpgradeMV& row, const char* nameKey,
                                       int64_t (CargoDeliveryCarModel::*cost)(int level) const,
                                       bool (CargoDeliveryCarModel::*tryPurchase)(),
                                       const ParameterBinding& parameter) {
  const auto price = [this, cost](int level) {
    ResourceDefinition* currency = car->CostResource();
    return StatUpgradeMV::Price{double(economy->GetFinalPrice((*car.*cost)(level), currency)), currency};
  };
  const auto canAfford = [this, cost](int level) {
    return economy->CanAfford((*car.*cost)(level), car->CostResource());
  };
  row.Initialize({nameKey, price, canAfford}, {parameter});
  Keep(row.OnClicked.Add([this, tryPurchase] {
    // The car may be gone by the time of the click, and a refused purchase plays no sound.
    if (car && (*car.*tryPurchase)()) sounds->PlayPurchaseSound();
  }));
}

void CargoDeliveryCarScreenMV::Enabled() {
  ScreenMV::Enabled();
  speedUpgradeMV->ResetState();
  lengthUpgradeMV->ResetState();
}

void CargoDeliveryCarScreenMV::ModelUpdate(float deltaTime) {
  // Without a car the rows get no update.
  if (!car) return;
  speedUpgradeMV->UpdateState(deltaTime, car->SpeedLevel(), car->MaxSpeedLevelReached());
  lengthUpgradeMV->UpdateState(deltaTime, car->LengthLevel(), car->MaxLengthLevelReached());
}
