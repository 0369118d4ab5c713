#include "segments/airport/screens/AirportTransporterManagementScreenMV.h"

#include "base/Numbers.h"

void AirportTransporterManagementScreenMV::Attach(CargoTransporterManager& shown, CargoTransporterModel* transporter) {
  transporters = shown;
  AttachTo(shown, PageOf(shown.Items(), transporter));
}

// A transporter has no income of its own. Its row shows what all locations together would earn while the player is
// away.
std::vector<VehicleStat> AirportTransporterManagementScreenMV::Stats() {
  return {{"Speed",
           [this] { return Transporter().SpeedLevel(); },
           [this] { return Transporter().ReachedMaxSpeedLevel(); },
           [this](int level) { return Transporter().GetSpeedUpgradePrice(level); },
           [this] { return Transporter().TryUpgradeSpeed(); },
           {{"Speed", ParameterType::Float, [this](int level) { return Transporter().MovementSpeed(level); }},
            {"Idle_Gain", ParameterType::IdleCash, [this](int level) {
               return double(Truncate(idleEconomy->SimulateGainPerIdleMinute(Transporter(), level)));
             }}}}};
}
