#pragma once
#include "economy/IIdleEconomyManager.h"
#include "segments/machines/CargoTransporterManager.h"
#include "segments/machines/screens/FleetScreenMV.h"

// Sells the levels of an airport's transporters, and the next transporter.
class AirportTransporterManagementScreenMV final : public FleetScreenMV {
 public:
  AirportTransporterManagementScreenMV()
      : FleetScreenMV({"Airport_Transporter_Menu_Header", "Airport_Transporter_Purchase"}) {}

  // Shows the sale of the next transporter when `transporter` is null.
  void Attach(CargoTransporterManager& shown, CargoTransporterModel* transporter);

 private:
  std::vector<VehicleStat> Stats() override;
  // The transporter on the current page.
  CargoTransporterModel& Transporter() const { return *transporters->Items()[Focused()]; }

  Inject<IIdleEconomyManager> idleEconomy;

  Handle<CargoTransporterManager> transporters;
};
