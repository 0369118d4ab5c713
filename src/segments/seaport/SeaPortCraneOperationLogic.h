#pragma once
#include "segments/machines/CraneViewBase.h"
#include "segments/seaport/SeaPortCargoDropZone.h"

// Has a port's rail crane unload the docked ship onto the quay.
class SeaPortCraneOperationLogic final : public ICraneOperationLogic {
 public:
  // Both must outlive it.
  SeaPortCraneOperationLogic(SeaPortCargoDropZone& quay, const ICraneModel& working) : zone(quay), crane(working) {}
  CargoMono* UpdateGrabbingCargo(LocationType locationType) override;
  Destination UpdateMovingCargo(CargoMono& held, LocationType locationType) override;

 private:
  SeaPortCargoDropZoneSlot* UpdateSlot();

  SeaPortCargoDropZone& zone;
  const ICraneModel& crane;
  Handle<CargoMono> targetCargo;
  SeaPortCargoDropZoneSlot* targetSlot = nullptr;  // kept until something lies there
};
