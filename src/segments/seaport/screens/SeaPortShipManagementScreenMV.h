#pragma once
#include "economy/IIdleEconomyManager.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/machines/screens/FleetScreenMV.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"

// Sells the levels of a port's ships, and the next ship.
class SeaPortShipManagementScreenMV final : public FleetScreenMV {
 public:
  SeaPortShipManagementScreenMV() : FleetScreenMV({"Ship_Menu_Header", "Ship_Purchase"}) {}

  // None leads to the next ship.
  void Attach(SeaPortDefaultShipManager& shown, SeaPortShipModel* ship, const std::string& picture);

 private:
  std::vector<VehicleStat> Stats() override;
  void ShowLooks(FleetScreenContext& menu, bool) override { menu.Thumbnail = thumbnail; }
  // The one in focus.
  SeaPortShipModel& Ship() const { return *ships->Ships()[Focused()]; }
  // Why it earns nothing while the player is away: the key of its name, or none.
  const char* MissingMachine() const;

  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IPlayfieldQuery> query;

  Handle<SeaPortDefaultShipManager> ships;
  std::string thumbnail;
};
