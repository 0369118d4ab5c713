#pragma once
#include "playfield/cargo/IDropReceiver.h"
#include "segments/machines/CargoTransporterJobsController.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/machines/VehicleInfoBoard.h"
#include "segments/seaport/SeaPortConveyor.h"

// Receives objects that the player drops on it. The callbacks decide whether to take them.
class CallbackDropReceiverView final : public Component, public IDropReceiver, public IDropHoverable {
 public:
  std::function<bool(IPickUpable& object, DropType dropType)> OnReceive;
  std::function<void(IPickUpable& object)> OnHovered;

  bool TryReceive(IPickUpable& object, DropType dropType) override { return OnReceive && OnReceive(object, dropType); }
  void OnHover(IPickUpable& object) override {
    if (OnHovered) OnHovered(object);
  }
  Vector3 Position() const override { return Object().Position(); }
};

// The yard of a port: forklifts carry the cargo from the quay to the belt.
class SeaPortForkliftZoneView final : public Component {
 public:
  // Cargo has come to the belt, brought by a forklift or by the player. The listener must pay for it, and put it onto
  // the belt.
  Signal<CargoMono&> ForkliftFinishedCargo;
  Signal<CargoMono&> ConveyorReceivedCargoManually;
  Signal<CargoMono&> ConveyorCargoReachedEnd;
  // The player has tapped a forklift, the building that manages them, or the belt.
  Signal<CargoTransporterModel&> ForkliftSelected;
  Signal<> ForkliftManagementBuildingSelected;
  Signal<IUpgradeableConveyorEntity&> ConveyorInteracted;

  // Must be called right after the view is created. The port must outlive the view.
  void Initialize(ISeaPortSegment& owner);
  // Lets forklifts fetch cargo that lies on the quay.
  void AddPickableCargo(CargoMono& cargo);
  // Returns where the player drops cargo for the belt.
  Vector3 BeltPosition() const { return conveyorDropReceiver->Position(); }
  // Returns false when the belt is full.
  bool PlaceCargoOnConveyor(CargoMono& cargo) { return conveyorView->AddCargoAtNearestFreeSlot(cargo); }

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  void ShowUpgrades();
  void ConnectConveyor();
  void AddNewForklifts();
  bool TryReceive(IPickUpable& object, DropType dropType);
  void RemoveCargo(CargoMono& cargo);

  Inject<CargoTransporterJobsController> jobs;
  Inject<SeaPortConveyor> conveyor;
  Inject<DropZoneIndicatorController> indicatorController;

  // From the template
  SceneObject* forklift = nullptr;  // hidden; cloned for each forklift
  VehicleInfoBoard* managementBuilding = nullptr;
  std::vector<SceneObject*> pickupPositions;  // one below each column of the quay
  std::vector<SceneObject*> finishPositions;  // each serves one forklift at a time
  ConveyorView* conveyorView = nullptr;
  CallbackDropReceiverView* conveyorDropReceiver = nullptr;

  ISeaPortSegment* port = nullptr;
  std::vector<CargoTransporterView*> forkliftViews;  // one for each forklift, in the same order
  DropZoneIndicatorView* indicator = nullptr;
  bool isHovered = false;
};
