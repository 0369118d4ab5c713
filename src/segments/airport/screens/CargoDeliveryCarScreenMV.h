#pragma once
#include "economy/IEconomyController.h"
#include "gui/ScreenMV.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "segments/airport/CargoDeliveryCarModel.h"

// Sells the speed and the carts of an airport's delivery car.
class CargoDeliveryCarScreenMV final : public ScreenMV {
 public:
  Action Close{this, "Close", [this] { CloseWindow(); }};

  void Attach(CargoDeliveryCarModel& shown) { car = shown; }

  void Describe(Members& m) override;
  void Start() override;
  void Enabled() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void BindRow(StatUpgradeMV& row, const char* nameKey, int64_t (CargoDeliveryCarModel::*cost)(int level) const,
               bool (CargoDeliveryCarModel::*tryPurchase)(), const ParameterBinding& parameter);

  Inject<IEconomyController> economy;
  StatUpgradeMV* speedUpgradeMV = nullptr;
  StatUpgradeMV* lengthUpgradeMV = nullptr;
  Handle<CargoDeliveryCarModel> car;  // null when its segment has been rebuilt, which can happen at any time
};
