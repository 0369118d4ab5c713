#pragma once
#include "economy/IEconomyController.h"
#include "economy/IResourceProxy.h"
#include "playfield/cargo/ICargoManager.h"

// Sells the next level of a cargo kind.
class UpgradeCargoCommand {
 public:
  void Execute(SegmentType segmentType, CargoType cargoType, int locationIndex, LocationType locationType);

 private:
  Inject<IEconomyController> economy;
  Inject<ICargoManager> cargoManager;
  Inject<IResourceProxy> resources;
};
