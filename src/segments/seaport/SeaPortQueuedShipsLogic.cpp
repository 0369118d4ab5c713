/*
 * Moves the front ship of the row through its delivery states, comparing its time in the state
 * with a duration for its speed level. A ship that has left goes to the back, and the next one
 * gets its turn in the following frame.
 */
#include "segments/seaport/SeaPortQueuedShipsLogic.h"

using DeliveryState = SeaPortShipModel::DeliveryState;

void SeaPortQueuedShipsLogic::AddShip(SeaPortShipModel& ship) {
  queue.push_back(&ship);
  if (queue.size() == 1)
    StartDriveToHarbour(ship);
  else
    ship.SetDeliveryState(DeliveryState::WaitForDriveToHarbour);
}

// Takes at most one step in each frame. An emptied ship leaves from here, not when its last cargo is taken: that can
// happen before the ship has docked.
void SeaPortQueuedShipsLogic::Update() {
  if (queue.empty()) return;
  SeaPortShipModel& ship = *queue.front();
  // Read anew in each frame, so an upgrade also counts for a trip under way.
  const int level = ship.SpeedLevel();
  switch (ship.GetDeliveryState()) {
    case DeliveryState::WaitForDriveToHarbour:
      if (ship.StateTime() > ship.ReadyForDriveToHarbourDuration(level)) StartDriveToHarbour(ship);
      break;
    case DeliveryState::DrivingToHarbour:
      if (ship.StateTime() > ship.ArriveAtHarbourDuration(level)) ship.SetDeliveryState(DeliveryState::DockedAtHarbour);
      break;
    case DeliveryState::DockedAtHarbour:
      if (!ship.CargoFill().empty()) break;
      ship.SetDeliveryState(DeliveryState::LeavingHarbour);
      ShipStartedLeavingHarbour.Dispatch(ship);
      break;
    case DeliveryState::LeavingHarbour:
      if (ship.StateTime() <= ship.DepartFromHarbourDuration(level)) break;
      ship.SetDeliveryState(DeliveryState::WaitForDriveToHarbour);
      queue.pop_front();
      // A lone ship comes straight back to the front, but still has to wait out its absence.
      queue.push_back(&ship);
      break;
  }
}

void SeaPortQueuedShipsLogic::StartDriveToHarbour(SeaPortShipModel& ship) {
  // Draws a kind for each piece until the ship refuses more. Initialize must have set at least one
  // kind, as the result indexes the span.
  while (ship.TryLoadCargo(cargoTypes[size_t(random->Int(0, int64_t(cargoTypes.size())))])) {
  }
  ship.SetDeliveryState(DeliveryState::DrivingToHarbour);
  ShipStartedDriveToHarbour.Dispatch(ship);
}
