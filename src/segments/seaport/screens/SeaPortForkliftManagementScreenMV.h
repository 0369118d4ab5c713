#pragma once
#include "economy/IIdleEconomyManager.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/machines/screens/FleetScreenMV.h"

// Sells the levels of a port's forklifts, and the next forklift.
class SeaPortForkliftManagementScreenMV final : public FleetScreenMV {
 public:
  SeaPortForkliftManagementScreenMV() : FleetScreenMV({"Forklift_Menu_Header", "Forklift_Purchase"}) {}

  // Shows the sale of the next forklift when `forklift` is null.
  void Attach(CargoTransporterManager& shown, CargoTransporterModel* forklift);

 private:
  std::vector<VehicleStat> Stats() override;
  // The forklift on the current page.
  CargoTransporterModel& Forklift() const { return *forklifts->Items()[Focused()]; }

  Inject<IIdleEconomyManager> idleEconomy;

  Handle<CargoTransporterManager> forklifts;
};
