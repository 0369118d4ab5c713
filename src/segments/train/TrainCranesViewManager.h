#pragma once
#include "playfield/camera/ICameraController.h"
#include "segments/train/TrainCranesManager.h"
#include "segments/train/TrainLoadingOperationLogic.h"

// The views of a station's cranes: the first crane stands to the left of the lanes, the second to their right, and a
// crane for sale in front.
class TrainCranesViewManager {
 public:
  // All arguments must outlive this object.
  void Initialize(SceneObject& stationRoot, TrainCranesManager& shown, const TrainLoadingOperationLogic::Lanes& lanes,
                  const IConveyorViewManager& belt);
  const std::vector<CraneViewBase*>& Cranes() const { return views; }

 private:
  void AddViews();
  void Move(ICraneModel& bought);
  size_t IndexOf(const ICraneModel& crane) const;

  Inject<Context> context;
  Inject<ICameraController> camera;
  Inject<OpenCraneUpgradeScreenSignal> openScreen;

  SceneObject* root = nullptr;
  TrainCranesManager* cranes = nullptr;
  const TrainLoadingOperationLogic::Lanes* lanes = nullptr;
  const IConveyorViewManager* conveyor = nullptr;
  // One for each crane
  std::vector<std::shared_ptr<TrainLoadingOperationLogic>> logics;
  std::vector<CraneViewBase*> views;
  Connections connections;
};
