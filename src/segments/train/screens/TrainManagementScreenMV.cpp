/*
 * Supplies the train-specific content of the fleet screen: two upgradable stats, speed and cargo,
 * and the looks of the shown vehicle. The stats are lists of callbacks that ask for the train on
 * the current page whenever they run, so they follow the player from page to page. Prices, limits
 * and purchases are left to the train itself.
 */
#include "segments/train/screens/TrainManagementScreenMV.h"

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"

void TrainManagementScreenMV::Attach(ITrainManager& shown, TrainModel* train, bool wantsNext) {
  // Set before AttachTo(), because Stats() and ShowLooks() reach the trains through this handle.
  // The train may be null, as when the info board opens the screen.
  trains = shown;
  AttachTo(shown, PageOf(shown.Trains(), train), wantsNext);
}

// The callbacks capture `this`, so they must not outlive the screen. Each idle gain varies the
// level of its own stat and holds the other at the train's current level.
std::vector<VehicleStat> TrainManagementScreenMV::Stats() {
  return {
      {"Speed",
       [this] { return Train().SpeedLevel(); },
       [this] { return Train().ReachedMaxSpeedLevel(); },
       [this](int level) { return Train().GetSpeedUpgradePrice(level); },
       [this] { return Train().TryUpgradeSpeed(); },
       {{"Train_Delivery_Time", ParameterType::Seconds,
         [this](int level) { return Train().GetDeliveryDuration(level); }},
        {"Train_Stop_Time", ParameterType::Seconds, [this](int level) { return Train().GetStopDuration(level); }},
        IdleGain([this](int level) { return Train().GetIdleEconomyTrainGains(level, Train().CargoLevel()); })}},
      {"Cargo",
       [this] { return Train().CargoLevel(); },
       [this] { return Train().ReachedMaxCargoLevel(); },
       [this](int level) { return Train().GetCargoUpgradePrice(level); },
       [this] { return Train().TryUpgradeCargo(); },
       {{"Truck_CargoCapacity", ParameterType::Integer, [](int level) { return TrainModel::CapacityAt(level); }},
        {"Train_CargoValue", ParameterType::Cash, [this](int level) { return CargoValue(level); }},
        IdleGain([this](int level) { return Train().GetIdleEconomyTrainGains(Train().SpeedLevel(), level); })}},
  };
}

ParameterBinding TrainManagementScreenMV::IdleGain(std::function<double(int)> gain) const {
  // The last callback returns nullptr once the gains are calculated for this train, and a text key
  // until then.
  return {"Idle_Gain", ParameterType::IdleCash,
          [gain = std::move(gain)](int level) { return double(Truncate(gain(level))); },
          [this] { return idleEconomy->IdleGainsCalculatedForModel(Train()) ? nullptr : "Screen_Crane_Title"; }};
}

double TrainManagementScreenMV::CargoValue(int level) const {
  // Truncated first, as in the payout for a loaded unit, and only then passed through the
  // economy's modifiers, for a count of one.
  const int64_t value = Truncate(Train().Configuration().GetValue(level, TrainSegmentConfigType::TrainCargoValue, 1));
  const SegmentDefinition& segment = *Train().ParentSegment().Definition();
  return double(economy->GetCargoValueModified(
      {Train().GetCargoType(), 1, value, segment.mainResource, {}, segment.locationIndex, segment.locationType},
      SegmentType::TrainStation));
}

// The page for buying a train has no train to read, so it shows the engine of level 0, one trolley
// and plain white. White also serves when a cargo has no configuration.
void TrainManagementScreenMV::ShowLooks(FleetScreenContext& menu, bool isVehicle) {
  menu.Thumbnail = menu.ThumbnailShadow = sections->GetEngineSprite(isVehicle ? Train().EngineLevel() : 0);
  const CargoAssetConfiguration* cargo =
      isVehicle ? cargoAssets->GetConfiguration(Train().GetCargoType(), SegmentType::TrainStation) : nullptr;
  menu.VehicleColor = cargo ? cargo->vehicleColor : Color{1, 1, 1, 1};
  menu.TrolleyCount = isVehicle ? Train().CargoTrolleysCount() : 1;
}
