#pragma once
#include <deque>
#include <span>

#include "base/Random.h"
#include "base/Signal.h"
#include "segments/seaport/SeaPortShipModel.h"

// Sends the ships of one port to the quay, one after the other: the first in the row waits out its absence, comes with
// cargo, leaves when it is empty, and joins the end of the row. The others wait meanwhile. Each injection makes a new
// one.
class SeaPortQueuedShipsLogic {
 public:
  Signal<SeaPortShipModel&> ShipStartedDriveToHarbour;  // with its cargo on board
  Signal<SeaPortShipModel&> ShipStartedLeavingHarbour;

  // The kinds that the ships bring.
  void Initialize(std::span<const CargoType> kinds) { cargoTypes = kinds; }
  // The first ship comes at once. They must outlive the row.
  void AddShip(SeaPortShipModel& ship);
  // Once a frame, when the ships' time has passed.
  void Update();

 private:
  void StartDriveToHarbour(SeaPortShipModel& ship);

  Inject<Random> random;
  std::span<const CargoType> cargoTypes;
  std::deque<SeaPortShipModel*> queue;
};
