#pragma once
#include "economy/IIdleEconomyManager.h"
#include "segments/airport/AirplanesController.h"
#include "segments/machines/screens/FleetScreenMV.h"

// Sells the levels of an airport's airplanes, and the next airplane.
class AirplanesManagementScreenMV final : public FleetScreenMV {
 public:
  AirplanesManagementScreenMV() : FleetScreenMV({"Airplane_Menu_Header", "Airplane_Menu_PurchaseHeader"}) {}

  // Shows the sale of the next airplane when `airplane` is null.
  void Attach(AirplanesController& shown, AirplaneModel* airplane, const std::string& picture);

 private:
  std::vector<VehicleStat> Stats() override;
  void ShowLooks(FleetScreenContext& menu, bool) override { menu.Thumbnail = thumbnail; }
  // The airplane on the current page.
  AirplaneModel& Airplane() const { return *airplanes->Airplanes()[Focused()]; }

  Inject<IIdleEconomyManager> idleEconomy;

  Handle<AirplanesController> airplanes;
  std::string thumbnail;
};
