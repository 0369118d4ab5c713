#include "segments/seaport/screens/SeaPortShipManagementScreenMV.h"

void SeaPortShipManagementScreenMV::Attach(SeaPortDefaultShipManager& shown, SeaPortShipModel* ship,
                                           const std::string& picture) {
  ships = shown;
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
             [this] { return !idleEconomy->IdleGainsCalculatedForModel(Ship()); }}}}};
}
