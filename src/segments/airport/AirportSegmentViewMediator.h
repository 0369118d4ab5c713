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

// Builds what is seen of an airport, asks for the pay of what its airplanes sell, and opens its screens. The segment
// itself lets all of it work.
class AirportSegmentViewMediator final : public ISegmentViewMediator {
 public:
  ~AirportSegmentViewMediator() override;

  void Initialize(ISegment& segment, SceneObject& locationRoot) override;
  void Update(float deltaTime) override;

  ISegment& Segment() const override { return *model; }
  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  float WidthX() const override { return 17.76f; }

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
  std::vector<AirplaneView*> airplanes;  // of each airplane, in their order
  size_t lifterCount = 0;                // that have their views
  CargoDeliveryCarView* deliveryCar = nullptr;
  VehicleInfoBoard* flightTable = nullptr;
  Handle<MeshView> shade;
  Connections connections;
};
