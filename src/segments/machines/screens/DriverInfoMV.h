#pragma once
#include "architecture/CanvasMV.h"
#include "playfield/ILocationMediator.h"

enum class WorkerProfession { crane, conveyor, shipsCrane };

struct WorkerPhotoVariant {
  WorkerProfession workerProfession = WorkerProfession::crane;
  LocationType location = LocationType::Generic;
  std::string Photo;
  void Describe(Members& m);
};

// The panel with the worker's photo on a machine's screen.
class DriverInfoMV final : public CanvasMV {
 public:
  Property<std::string> WorkerPhoto{this, "WorkerPhoto"};

  // Chooses the photo of a crane's operator: sea ports have their own. The photo changes when the panel is shown the
  // next time.
  void AttachCrane(bool isSeaPort) {
    currentProfession = isSeaPort ? WorkerProfession::shipsCrane : WorkerProfession::crane;
  }

  void Describe(Members& m) override;
  void Enabled() override;
  void ModelUpdate(float) override {}

 private:
  Inject<ILocationMediator> locations;
  std::vector<WorkerPhotoVariant> photos;
  WorkerProfession currentProfession = WorkerProfession::crane;
};
