#pragma once
#include "economy/IIdleEconomyManager.h"
#include "playfield/IPlayfieldQuery.h"
#include "segments/machines/screens/FleetScreenMV.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"

// Sells the levels of a port's ships, and the next ship.
class SeaPortShipManagementScreenMV final : public FleetScreenMV {
 public:
  SeaPortShipManagementScreenMV() : FleetScreenMV({"Ship_Menu_Header", "Ship_Purchase"}) {}

  // Shows the sale of the next ship when `ship` is null.
  void Attach(SeaPortDefaultShipManager& shown, SeaPortShipModel* ship, const std::string& picture);

 private:
  std::vector<VehicleStat> Stats() override;
  void ShowLooks(FleetScreenContext& menu, bool) override { menu.Thumbnail = thumbnail; }
  // The ship on the current page.
  SeaPortShipModel& Ship() const { return *ships->Ships()[Focused()]; }
  // Returns the name key of the machine without which the ship earns nothing while the player is away, or nullptr when
  // the ship earns.
  const char* MissingMachine() const;

  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IPlayfieldQuery> query;

  Handle<SeaPortDefaultShipManager> ships;
  std::string thumbnail;
};
