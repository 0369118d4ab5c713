/*
 * Shows one airport's airplanes on a fleet screen, a page each. The row holds closures rather than
 * values: each asks Airplane() when it runs, so one row serves whichever page has the focus.
 */
#include "segments/airport/screens/AirplanesManagementScreenMV.h"

#include "base/Numbers.h"

void AirplanesManagementScreenMV::Attach(AirplanesController& shown, AirplaneModel* airplane,
                                         const std::string& picture) {
  // Both members are set before AttachTo, because the row and ShowLooks read them.
  airplanes = shown;
  thumbnail = picture;
  AttachTo(shown, PageOf(shown.Airplanes(), airplane));
}

std::vector<VehicleStat> AirplanesManagementScreenMV::Stats() {
  return {{"Speed",
           [this] { return Airplane().SpeedLevel(); },
           [this] { return Airplane().ReachedMaxSpeedLevel(); },
           [this](int level) { return Airplane().GetSpeedUpgradePrice(level); },
           [this] { return Airplane().TryUpgradeSpeed(); },
           {{"Airplane_CargoValue", ParameterType::Cash, [this](int) { return double(Airplane().CargoValue()); }},
            {"Airplane_Delivery_Time", ParameterType::Seconds,
             [this](int level) { return Airplane().GetAbsenceDuration(level); }},
            {"Idle_Gain", ParameterType::IdleCash,
             [this](int level) { return double(Truncate(Airplane().GetIdleEconomyAirplaneGains(level))); },
             [this] {
               const bool isPaid = idleEconomy->IdleGainsCalculatedForModel(Airplane());
               // Null while the idle economy counts this airplane's gains, a text key otherwise.
               return isPaid ? nullptr : "Airport_Transporter_Menu_Header";
             }}}}};
}
