#pragma once
#include "segments/airport/IAirportSegment.h"
#include "segments/machines/CargoTransporterJobsController.h"
#include "segments/machines/VehicleInfoBoard.h"

// The apron of an airport: transporters carry the cargo from the parked delivery car to the lifters.
class AirportTransporterZoneView final : public Component {
 public:
  // Tapped
  Signal<CargoTransporterModel&> ForkliftSelected;
  Signal<> ForkliftManagementBuildingSelected;

  // Right after it was made. The airport must outlive the view.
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

  // Of the template
  SceneObject* transporter = nullptr;  // hidden, and copied for each
  VehicleInfoBoard* managementBuilding = nullptr;
  std::vector<SceneObject*> pickupPositions;  // one for each cart of the parked car
  std::vector<SceneObject*> finishPositions;  // one for each lifter, in their order

  IAirportSegment* airport = nullptr;
  std::vector<CargoTransporterView*> transporterViews;            // of each transporter, in their order
  std::vector<const CargoTransporterModel*> waitingTransporters;  // at each lifter, until the cargo is on it
  bool wasParked = false;
};
