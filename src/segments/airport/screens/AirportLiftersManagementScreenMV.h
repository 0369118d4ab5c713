#pragma once
#include "segments/airport/LiftersController.h"
#include "segments/machines/screens/FleetScreenMV.h"

// Sells the levels of an airport's lifters. The lifters themselves come with the airplanes.
class AirportLiftersManagementScreenMV final : public FleetScreenMV {
 public:
  AirportLiftersManagementScreenMV() : FleetScreenMV({"Lifter_Menu_Header", {}}) {}

  void Attach(LiftersController& shown, LifterModel* lifter, const std::string& picture);

 private:
  std::vector<VehicleStat> Stats() override;
  void ShowLooks(FleetScreenContext& menu, bool) override { menu.Thumbnail = thumbnail; }
  // The lifter on the current page.
  LifterModel& Lifter() const { return *lifters->Lifters()[Focused()]; }

  Handle<LiftersController> lifters;
  std::string thumbnail;
};
