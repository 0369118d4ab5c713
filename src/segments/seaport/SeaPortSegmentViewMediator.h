#pragma once
#include "engine/MeshView.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ISegmentViewMediator.h"
#include "segments/machines/MachineSignals.h"
#include "segments/machines/VehicleSounds.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/SeaPortDefaultCraneViewManager.h"
#include "segments/seaport/SeaPortForkliftZoneView.h"
#include "segments/seaport/SeaPortShipZoneView.h"

// Builds the view of a port, passes cargo on from the ship over the quay to the belt, and has the player paid.
class SeaPortSegmentViewMediator final : public ISegmentViewMediator {
 public:
  ~SeaPortSegmentViewMediator() override;

  void Initialize(ISegment& segment, SceneObject& locationRoot) override;
  void Update(float deltaTime) override;

  ISegment& Segment() const override { return *model; }
  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  float WidthX() const override { return 11.09f; }
  std::optional<HandWork> NextHandWork() const override;

 private:
  void ConnectShips();
  void ConnectForklifts();
  void ConnectTaps();
  void Unload(CargoMono& cargo, DropType dropType);
  void Sell(CargoMono& cargo, int64_t value);
  void ShowInfoBoard();
  void OpenShips(SeaPortShipModel* ship);
  SeaPortShipModel* ShipOfBoard() const;
  CargoDeliverySignalParameters PayFor(const CargoMono& cargo, int64_t value) const;
  int64_t Value(SeaPortSegmentConfigType type) const;
  void ShowShade();

  Inject<SeaPortDefaultCraneViewManager> cranes;
  Inject<SeaPortCargoPlacedManualSignal> cargoPlaced;
  Inject<SeaPortFinishedCargoSignal> cargoSold;
  Inject<OpenSeaPortShipManagementScreenSignal> openShips;
  Inject<OpenSeaPortForkliftManagementScreenSignal> openForklifts;
  Inject<OpenConveyorUpgradeScreenSignal> openConveyor;
  Inject<VehicleSounds> sounds;

  ISeaPortSegment* model = nullptr;
  Handle<SceneObject> root;
  SeaPortShipZoneView* shipZone = nullptr;
  SeaPortCargoDropZone* quay = nullptr;
  SeaPortForkliftZoneView* yard = nullptr;
  VehicleInfoBoard* infoBoard = nullptr;
  Handle<MeshView> shade;
  Connections connections;
};
