#pragma once
#include "economy/IIdleEconomyManager.h"
#include "playfield/cargo/CargoAssets.h"
#include "segments/machines/screens/FleetScreenMV.h"
#include "segments/train/ITrainManager.h"
#include "segments/train/ITrainSectionProvider.h"

// Sells the levels of a station's trains, and the next train.
class TrainManagementScreenMV final : public FleetScreenMV {
 public:
  TrainManagementScreenMV() : FleetScreenMV({"Train_Menu_Header", "Train_Menu_PurchaseHeader"}) {}

  // Takes the arguments of OpenTrainManagementScreenSignal.
  void Attach(ITrainManager& shown, TrainModel* train, bool wantsNext);

 private:
  std::vector<VehicleStat> Stats() override;
  void ShowLooks(FleetScreenContext& menu, bool isVehicle) override;
  // The train on the current page.
  TrainModel& Train() const { return *trains->Trains()[Focused()]; }
  double CargoValue(int level) const;
  ParameterBinding IdleGain(std::function<double(int level)> gain) const;

  Inject<IEconomyController> economy;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<ITrainSectionProvider> sections;
  Inject<CargoAssetsConfigurationCollection> cargoAssets;

  Handle<ITrainManager> trains;
};
