#pragma once
#include "segments/seaport/SeaPortCraneOperationLogic.h"
#include "segments/seaport/SeaPortDefaultCraneManager.h"

// Puts a port's cranes on their rail above the quay, also those that come later. Each injection makes a new one.
class SeaPortDefaultCraneViewManager {
 public:
  // Both must outlive it.
  void Initialize(SeaPortDefaultCraneManager& shown, SeaPortCargoDropZone& quay);

 private:
  void AddMissingViews();
  void AddView(ICraneModel& crane);

  Inject<OpenCraneUpgradeScreenSignal> openScreen;

  SeaPortDefaultCraneManager* cranes = nullptr;
  SeaPortCargoDropZone* zone = nullptr;
  std::vector<std::unique_ptr<SeaPortCraneOperationLogic>> logics;  // of each crane, in their order
  Connections connections;
};
