/*
 * Shows one stat, speed, for the ship on the current page, with the durations and the idle gain
 * that depend on it. The callbacks fetch the ship anew when they run, so they follow the page.
 */
#include "segments/seaport/screens/SeaPortShipManagementScreenMV.h"

#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/SeaPortDefaultCraneManager.h"

void SeaPortShipManagementScreenMV::Attach(SeaPortDefaultShipManager& shown, SeaPortShipModel* ship,
                                           const std::string& picture) {
  ships = shown;
  // Copied, because `ShowLooks()` still needs the picture after this call.
  thumbnail = picture;
  AttachTo(shown, PageOf(shown.Ships(), ship));
}

std::vector<VehicleStat> SeaPortShipManagementScreenMV::Stats() {
  return {{"Speed",
           [this] { return Ship().SpeedLevel(); },
           [this] { return Ship().ReachedMaxSpeedLevel(); },
           [this](int level) { return Ship().GetSpeedUpgradePrice(level); },
           [this] { return Ship().TryUpgradeSpeed(); },
           {{"Ship_Ready_For_Delivery_Duration", ParameterType::Seconds,
             [this](int level) { return Ship().ReadyForDriveToHarbourDuration(level); }},
            {"Ship_Arrive_At_Harbour_Duration", ParameterType::Seconds,
             [this](int level) { return Ship().ArriveAtHarbourDuration(level); }},
            {"Ship_Depart_From_Harbour_Duration", ParameterType::Seconds,
             [this](int level) { return Ship().DepartFromHarbourDuration(level); }},
            {"Idle_Gain", ParameterType::IdleCash,
             [this](int level) { return double(Ship().GetIdleEconomyShipGains(level)); },
             [this] { return MissingMachine(); }}}}};
}

const char* SeaPortShipManagementScreenMV::MissingMachine() const {
  if (idleEconomy->IdleGainsCalculatedForModel(Ship())) return nullptr;
  // The fleet doesn't name its port, so the port is found by comparing the addresses of the ship
  // managers. If it has an unlocked crane, the forklift is reported as missing; without one, or
  // without a matching port, the crane is.
  for (const ISeaPortSegment& port : query->SeaPortSegments())
    if (&port.Ships() == ships.Get() && port.Cranes().HasUnlockedCrane()) return "Forklift_Menu_Header";
  return "Screen_Crane_Title";
}
