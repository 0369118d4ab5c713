#pragma once
#include "segments/trucks/TruckLoadingAreaViewManager.h"
#include "segments/trucks/drones/DroneMarkable.h"
#include "segments/trucks/drones/DroneView.h"
#include "segments/trucks/drones/DronesLandingPadView.h"

// What is seen of an area's drone, and its work: it flies to a crate that it does not know yet, scans it, and is paid.
class DroneViewManager {
 public:
  // All must outlive it.
  void Initialize(SceneObject& areaRoot, DroneManager& area, const TruckLoadingAreaViewManager& markablesProvider);
  // Once a frame.
  void Update(float deltaTime);

 private:
  template <class View>
  View* Make(std::string_view path) const;
  void CreatePad();
  void CreateDrone();
  void OpenScreen();
  void Seek();
  void Scan(float deltaTime);
  void FinishMarking();

  Inject<ITutorialManager> tutorial;
  Inject<OpenDroneUpgradeScreenSignal> openScreen;

  SceneObject* root = nullptr;
  DroneManager* drones = nullptr;
  const TruckLoadingAreaViewManager* lanes = nullptr;
  Vector3 basePosition;
  DronesLandingPadView* pad = nullptr;
  DroneView* view = nullptr;

  Handle<DroneMarkable> target;
  Connection targetDeparts;
  bool isScanning = false;
  float waitingTimeLeft = 0;
  Connections connections;
};
