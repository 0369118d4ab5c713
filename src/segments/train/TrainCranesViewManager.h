#pragma once
#include "playfield/camera/ICameraController.h"
#include "segments/train/TrainCranesManager.h"
#include "segments/train/TrainLoadingOperationLogic.h"

// The cranes that are seen of a station: the first one to the left of the lanes, the second to their right, and one
// that is for sale in front.
class TrainCranesViewManager {
 public:
  // All must outlive it.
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
