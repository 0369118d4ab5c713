#pragma once
#include "playfield/cargo/IDropReceiver.h"
#include "segments/machines/CargoTransporterJobsController.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/machines/VehicleInfoBoard.h"
#include "segments/seaport/SeaPortConveyor.h"

// The player drops cargo on it. What it takes is up to others.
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
  // Cargo is at the belt, brought by a forklift or by the player's hand. It is to be paid, and put onto the belt.
  Signal<CargoMono&> ForkliftFinishedCargo;
  Signal<CargoMono&> ConveyorReceivedCargoManually;
  Signal<CargoMono&> ConveyorCargoReachedEnd;
  // Tapped
  Signal<CargoTransporterModel&> ForkliftSelected;
  Signal<> ForkliftManagementBuildingSelected;
  Signal<IUpgradeableConveyorEntity&> ConveyorInteracted;

  // Right after it was made. The port must outlive the view.
  void Initialize(ISeaPortSegment& owner);
  // It lies on the quay, and may be fetched from there.
  void AddPickableCargo(CargoMono& cargo);
  // False when the belt is full.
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

  // Of the template
  SceneObject* forklift = nullptr;  // hidden, and copied for each
  VehicleInfoBoard* managementBuilding = nullptr;
  std::vector<SceneObject*> pickupPositions;  // one below each column of the quay
  std::vector<SceneObject*> finishPositions;  // each serves one forklift at a time
  ConveyorView* conveyorView = nullptr;
  CallbackDropReceiverView* conveyorDropReceiver = nullptr;

  ISeaPortSegment* port = nullptr;
  std::vector<CargoTransporterView*> forkliftViews;  // of each forklift, in their order
  DropZoneIndicatorView* indicator = nullptr;
  bool isHovered = false;
};
