#pragma once
#include <deque>
#include <span>

#include "base/Random.h"
#include "base/Signal.h"
#include "segments/seaport/SeaPortShipModel.h"

// Sends the ships of one port to the quay, one after the other. The first ship in the row waits out its absence, comes
// with cargo, leaves when it is empty, and joins the end of the row. The others wait meanwhile. Each injection creates
// a new object.
class SeaPortQueuedShipsLogic {
 public:
  Signal<SeaPortShipModel&> ShipStartedDriveToHarbour;  // with its cargo on board
  Signal<SeaPortShipModel&> ShipStartedLeavingHarbour;

  // Sets the kinds of cargo that ships bring. The span must stay valid.
  void Initialize(std::span<const CargoType> kinds) { cargoTypes = kinds; }
  // Adds a ship to the end of the row. The first ship comes at once. All ships must outlive this object.
  void AddShip(SeaPortShipModel& ship);
  // Called once a frame, after the ships' time was advanced.
  void Update();

 private:
  void StartDriveToHarbour(SeaPortShipModel& ship);

  Inject<Random> random;
  std::span<const CargoType> cargoTypes;
  std::deque<SeaPortShipModel*> queue;
};
