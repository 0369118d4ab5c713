#pragma once
#include "engine/MeshView.h"
#include "playfield/ISegmentViewMediator.h"
#include "segments/airport/AirplaneView.h"
#include "segments/airport/AirportSignals.h"
#include "segments/airport/AirportTransporterZoneView.h"
#include "segments/airport/CargoDeliveryCarView.h"
#include "segments/airport/IAirportSegment.h"
#include "segments/airport/LifterView.h"
#include "segments/machines/VehicleInfoBoard.h"

// Builds the view of an airport, has the player paid for the cargo that airplanes sell, and opens the airport's
// screens.
class AirportSegmentViewMediator final : public ISegmentViewMediator {
 public:
  ~AirportSegmentViewMediator() override;

  void Initialize(ISegment& segment, SceneObject& locationRoot) override;
  void Update(float deltaTime) override;

  ISegment& Segment() const override { return *model; }
  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  float WidthX() const override { return 17.76f; }
  std::optional<HandWork> NextHandWork() const override;

 private:
  void ConnectAirplanes();
  void AddNewAirplanes();
  void Sell(AirplaneModel& airplane, CargoType cargoType);
  void ConnectLifters();
  void AddNewLifters();
  void ConnectTaps(AirportTransporterZoneView& zone);
  void OpenAirplanes(AirplaneModel* airplane);
  void ShowLock();

  Inject<OpenAirplanesManagementScreenSignal> openAirplanes;
  Inject<OpenLiftersManagementScreenSignal> openLifters;
  Inject<OpenAirportTransporterManagementScreenSignal> openTransporters;
  Inject<OpenCargoDeliveryCarManagementScreenSignal> openDeliveryCar;
  Inject<VehicleSounds> sounds;

  IAirportSegment* model = nullptr;
  Handle<SceneObject> root;
  AirplaneLook look;
  std::vector<AirplaneView*> airplanes;  // one for each airplane, in the same order
  size_t lifterCount = 0;                // lifters that already have a view
  CargoDeliveryCarView* deliveryCar = nullptr;
  VehicleInfoBoard* flightTable = nullptr;
  Handle<MeshView> shade;
  Connections connections;
};
