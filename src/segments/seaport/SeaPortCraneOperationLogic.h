#pragma once
#include "segments/machines/CraneViewBase.h"
#include "segments/seaport/SeaPortCargoDropZone.h"

// Tells a port's rail crane how to unload the docked ship onto the quay.
class SeaPortCraneOperationLogic final : public ICraneOperationLogic {
 public:
  // Both arguments must outlive this object.
  SeaPortCraneOperationLogic(SeaPortCargoDropZone& quay, const ICraneModel& working) : zone(quay), crane(working) {}
  CargoMono* UpdateGrabbingCargo(LocationType locationType) override;
  Destination UpdateMovingCargo(CargoMono& held, LocationType locationType) override;

 private:
  SeaPortCargoDropZoneSlot* UpdateSlot();

  SeaPortCargoDropZone& zone;
  const ICraneModel& crane;
  Handle<CargoMono> targetCargo;
  SeaPortCargoDropZoneSlot* targetSlot = nullptr;  // kept until cargo lies there
};
