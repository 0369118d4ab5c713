/*
 * Shows one airport's lifters on a fleet screen; the row's closures look up the lifter of the
 * focused page when they run.
 */
#include "segments/airport/screens/AirportLiftersManagementScreenMV.h"

void AirportLiftersManagementScreenMV::Attach(LiftersController& shown, LifterModel* lifter,
                                              const std::string& picture) {
  // The row reads `lifters` and ShowLooks reads `thumbnail`, so both are set before AttachTo.
  lifters = shown;
  thumbnail = picture;
  AttachTo(shown, PageOf(shown.Lifters(), lifter));
}

std::vector<VehicleStat> AirportLiftersManagementScreenMV::Stats() {
  return {{"Speed",
           [this] { return Lifter().SpeedLevel(); },
           [this] { return Lifter().ReachMaxSpeedLevel(); },
           [this](int level) { return Lifter().GetSpeedUpgradePrice(level); },
           [this] { return Lifter().TryUpgradeSpeed(); },
           {{"Loading", ParameterType::Seconds, [this](int level) { return Lifter().GetCargoLoadingTime(level); }}}}};
}
