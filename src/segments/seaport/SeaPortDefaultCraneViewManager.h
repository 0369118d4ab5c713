#pragma once
#include "segments/seaport/SeaPortCraneOperationLogic.h"
#include "segments/seaport/SeaPortDefaultCraneManager.h"

// Creates the views of a port's cranes on the rail above the quay, also of cranes that are added later. Each injection
// creates a new object.
class SeaPortDefaultCraneViewManager {
 public:
  // Both arguments must outlive this object.
  void Initialize(SeaPortDefaultCraneManager& shown, SeaPortCargoDropZone& quay);

 private:
  void AddMissingViews();
  void AddView(ICraneModel& crane);

  Inject<OpenCraneUpgradeScreenSignal> openScreen;

  SeaPortDefaultCraneManager* cranes = nullptr;
  SeaPortCargoDropZone* zone = nullptr;
  std::vector<std::unique_ptr<SeaPortCraneOperationLogic>> logics;  // one for each crane, in the same order
  Connections connections;
};
