#pragma once
#include "runtime/ScreenSignals.h"
#include "segments/trucks/TruckLoadingAreaViewManager.h"
#include "segments/trucks/drones/DroneMarkable.h"
#include "segments/trucks/drones/DroneView.h"
#include "segments/trucks/drones/DronesLandingPadView.h"

// Shows an area's drone with its landing pad, and makes the drone work: it flies to a crate that it has not scanned
// yet, scans the crate, and is paid.
class DroneViewManager {
 public:
  // The arguments must outlive the manager.
  void Initialize(SceneObject& areaRoot, DroneManager& area, const TruckLoadingAreaViewManager& markablesProvider);
  // Called once a frame.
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
  Inject<SpawnFloatingMessageSignal> say;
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
