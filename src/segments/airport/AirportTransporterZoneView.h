#pragma once
#include "segments/airport/IAirportSegment.h"
#include "segments/machines/CargoTransporterJobsController.h"
#include "segments/machines/VehicleInfoBoard.h"

// The apron of an airport: transporters carry the cargo from the parked delivery car to the lifters.
class AirportTransporterZoneView final : public Component {
 public:
  // The player has tapped a transporter, or the building that manages them.
  Signal<CargoTransporterModel&> ForkliftSelected;
  Signal<> ForkliftManagementBuildingSelected;

  // Must be called right after the view is created. The airport must outlive the view.
  void Initialize(IAirportSegment& owner);

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  void ShowUpgrades();
  void AddReceivers();
  void ConnectNewLifters();
  void AddNewTransporters();
  void AddCargoOfParkedCar();
  void HandOver(const CargoTransporterModel& transporter, CargoMono& cargo, size_t lifter);
  void Release(size_t lifter);

  Inject<CargoTransporterJobsController> jobs;

  // From the template
  SceneObject* transporter = nullptr;  // hidden; cloned for each transporter
  VehicleInfoBoard* managementBuilding = nullptr;
  std::vector<SceneObject*> pickupPositions;  // one for each cart of the parked car
  std::vector<SceneObject*> finishPositions;  // one for each lifter, in their order

  IAirportSegment* airport = nullptr;
  std::vector<CargoTransporterView*> transporterViews;            // one for each transporter, in the same order
  std::vector<const CargoTransporterModel*> waitingTransporters;  // one for each lifter, or null
  bool wasParked = false;
};
